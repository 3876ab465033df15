#include "battle/field/GoldDrop.h"

#include "battle/effects/ControlPoolsGP.h"
#include "battle/hud/ControlUIGamePlay.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/draw/components/TextRenderer.h"
#include "engine/scene/RegisterComponent.h"
#include "model/GameData.h"
#include "model/settings/GameConfigGroup.h"

void GoldDrop::OnCreate() {
    if (MainGamePlay::Instance) MainGamePlay::Instance->listGoldDrop.push_back(this);
    tap->tapped.Add({this, &GoldDrop::Collect});
}

void GoldDrop::OnEnable() {
    constexpr float kCollectsItselfAfter = 3;
    tap->SetEnabled(true);
    txtSl->SetActive(false);
    if (hand)
        hand->SetActive(!Config::stageGamePlay.IsOver() &&
                        !GameData::Instance()->GameConfigGroup()->HasTakenFood());
    ActiveWaitFace();
    animator->SetInt("DropIndex", 1);
    animator->SetTrigger("triggerDrop");
    if (typeItem == Kind::Bonus) eCtAutoPick.Start(kCollectsItselfAfter, {this, &GoldDrop::Collect});
}

void GoldDrop::ActiveWaitFace() {
    isFace = false;
    countTimeFace = 0;
}

void GoldDrop::ActiveFace() {
    isFace = true;
    countTimeFace = timeFace;
    animator->SetTrigger("triggerWarning");
}

void GoldDrop::UpdateMe(float deltaTime) {
    if (!CanBeCollected()) return;
    if (isFace && countTimeFace <= 0)
        Hide();
    else if (isFace)
        countTimeFace -= deltaTime;
    else if (countTimeFace < timeWaitFace)
        countTimeFace += deltaTime;
    else
        ActiveFace();
}

void GoldDrop::Collect() {
    if (!CanBeCollected()) return;
    tap->SetEnabled(false);
    eCtAutoPick.Stop();
    MainGamePlay& battle = *MainGamePlay::Instance;
    int amount = 0;
    switch (typeItem) {
        case Kind::Food:
            battle.AddEnergy(amount = foodAdd);
            GameData::Instance()->GameConfigGroup()->SetHasTakenFood(true);
            break;
        case Kind::Gold:
            battle.controlUI->AddGoldUI(amount = goldAdd);
            break;
        case Kind::Bonus:
            battle.AddBonusIndex(amount = bonusAdd);
            break;
    }
    if (auto* label = txtSl->GetComponent<engine::TextRenderer>()) label->text = "+" + std::to_string(amount);
    txtSl->SetActive(true);
    if (hand) hand->SetActive(false);
    animator->SetTrigger("isTouch");
}

void GoldDrop::Hide() {
    eCtAutoPick.Stop();
    MainGamePlay::Instance->controlPoolsGP->Release(GetObject());
}

bool GoldDrop::IsMeantAt(engine::Vec2 place) const {
    constexpr double kSecondsLate = 0.4;
    const bool isOrWas =
        GetObject()->ActiveInHierarchy() || (mGoneAt && engine::Time::SinceStart() - *mGoneAt < kSecondsLate);
    return isOrWas && tap->LiesAt(place);
}

void HideSceneObject::OnCreate() {
    if (auto* animator = GetComponent<engine::FrameAnimator>())
        animator->called.Add({this, [this](const std::string& name, int) {
                                  if (name == "Hide") Hide();
                              }});
}

void HideSceneObject::Hide() {
    if (objNeedHide) objNeedHide->SetActive(false);
    if (goldDrop) goldDrop->Hide();
}

REGISTER_COMPONENT(GoldDrop)
REGISTER_COMPONENT(HideSceneObject)
