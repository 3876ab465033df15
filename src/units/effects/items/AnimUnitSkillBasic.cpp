/*
 * Turns the moments of a skeleton animation into blows and into the end of the carrier. The
 * listeners sit on the leading skeleton and are added once, at creation, so they serve every later
 * ride. Play picks the animation, UpdateMe moves it at the item's own time scale, and the base
 * class does the dealing and the ending.
 */
#include "units/effects/items/AnimUnitSkillBasic.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "model/design/TypeManager.h"

void AnimUnitSkillBasic::OnCreate() {
    AnimationUnitSkillBase::OnCreate();
    mFigures.Collect(*GetObject());
    engine::SkeletonPlayer& player = mFigures.Lead().Player();
    player.keyEvent.Add({this, &AnimUnitSkillBasic::CheckEvent});
    player.completed.Add({this, &AnimUnitSkillBasic::CompAnimation_skill});
}

void AnimUnitSkillBasic::Play(bool loop, int raceUnit) {
    if (!warning.empty())
        mFigures.Lead().Player().SetAttachment(warning,
                                               raceUnit == TypeManager::TAG_INDEX_ALLY ? "none" : "");
    mFigures.Play(loop || animOnce.empty() ? animActive : animOnce, loop);
}

void AnimUnitSkillBasic::UpdateMe(float deltaTime) {
    if (timeScale != 0) mFigures.Advance(deltaTime * timeScale);
}

void AnimUnitSkillBasic::CheckEvent(engine::TrackEntry&, const engine::SkeletonEvent& event) {
    if (event.name == eventNameAttack) ActiveDmgUnitSkillActive();
    if (event.name == eventNameSkill) ActiveDmgUnitSkillActive();
}

void AnimUnitSkillBasic::CompAnimation_skill(engine::TrackEntry& entry) {
    // A loop also completes, once in each round, so a looping item leaves its end to the base's
    // timer.
    if (!entry.loop) ActiveDestroy();
}

REGISTER_COMPONENT(AnimUnitSkillBasic)
