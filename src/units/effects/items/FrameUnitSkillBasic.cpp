/*
 * Shows the look of the item's side, plays its frame animation and ends the carrier one battle
 * step after the animation asks for it. The call from the frames only raises compSkillTrigger,
 * which UpdateMe takes down again.
 */
#include "units/effects/items/FrameUnitSkillBasic.h"

#include "engine/frames/FrameAnimator.h"
#include "engine/scene/RegisterComponent.h"
#include "model/design/TypeManager.h"

void FrameUnitSkillBasic::OnCreate() {
    AnimationUnitSkillBase::OnCreate();
    GetComponent<engine::FrameAnimator>()->called.Add({this, [this](const std::string& name, int) {
                                                           if (name == "CompAnimation_skill")
                                                               CompAnimation_skill();
                                                       }});
}

void FrameUnitSkillBasic::Play(bool /*loop*/, int raceUnit) {
    // An end asked for in an earlier use but never taken would otherwise finish this one at its
    // first step.
    compSkillTrigger = false;
    // A side outside this range leaves both looks as they are.
    if (raceUnit >= TypeManager::TAG_INDEX_ALLY && raceUnit <= TypeManager::TAG_INDEX_WILD) {
        bool isAlly = raceUnit == TypeManager::TAG_INDEX_ALLY;
        for (const auto& object : arrObjAlly) object->SetActive(isAlly);
        for (const auto& object : arrObjEnemy) object->SetActive(!isAlly);
    }
    GetComponent<engine::FrameAnimator>()->Play(animActive);
}

void FrameUnitSkillBasic::UpdateMe(float) {
    if (std::exchange(compSkillTrigger, false)) ActiveDestroy();
}

REGISTER_COMPONENT(FrameUnitSkillBasic)
