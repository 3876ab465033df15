#include "units/figures/frames/AnimUnitH1.h"

#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/frames/FrameAnimator.h"
#include "engine/scene/RegisterComponent.h"
#include "model/design/Rows.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"

REGISTER_COMPONENT(Animation2dGun)
REGISTER_COMPONENT(Animation2dHand)
REGISTER_COMPONENT(GunObject)
REGISTER_COMPONENT(HandObject)
REGISTER_COMPONENT(AnimUnitH1)

void Animation2dGun::OnEnable() { GetComponent<engine::FrameAnimator>()->Play(strIdle); }
void Animation2dGun::ActiveFire() { GetComponent<engine::FrameAnimator>()->SetTrigger(strTriggerFire); }
void GunObject::Hide() { MainGamePlay::Instance->controlPoolsGP->Release(this); }

void AnimUnitH1::SetupInfo() {
    Animation2dUnit::SetupInfo();
    actionUnit->LookTargetPosition.Add({this, &AnimUnitH1::LookTargetPosition});
    actionUnit->UseGun.Add({this, &AnimUnitH1::UseGun});
}

void AnimUnitH1::AttackUnit(int idAttack, bool isOutDataMy, bool isUseSkillOnAttack, engine::Object* target) {
    Animation2dUnit::AttackUnit(idAttack, isOutDataMy, isUseSkillOnAttack, target);
    if (idAttack != 0 && !isOutDataMy) return LogUnknown("attack", idAttack);
    if (gunObject && gunObject->animation2DGun) gunObject->animation2DGun->ActiveFire();
    ActiveAttack();
    EndAnimAttackActive();
}

void AnimUnitH1::LookTargetPosition(engine::Vec3 myPos, engine::Vec3 posTarget, float heightHalf,
                                    bool isMyRight) {
    engine::Vec2 direction;
    if (!Aim(myPos, posTarget, heightHalf, isMyRight, direction)) return;
    mSecondsToLowering = 0.5f;
    TurnHand(direction,
             std::atan2(direction.y, direction.x) * engine::kRadiansToDegrees - (isMyRight ? 0.f : 180.f));
}

void AnimUnitH1::UpdateMe(float deltaTime) {
    Animation2dUnit::UpdateMe(deltaTime);
    if (mSecondsToLowering > 0 && (mSecondsToLowering -= deltaTime) <= 0) TurnHand({}, 0);
}

void AnimUnitH1::TurnHand(engine::Vec2 direction, float angle) {
    // The angle is one of the screen, and the hand is mirrored with its unit.
    if (HandObject* hand = RowAt(handObject, indexHandNow, "hand"))
        hand->GetObject()->SetLocalAngle(baseUnit->baseUnitData.facingRight ? angle : -angle);
    actionUnit->SetDirectLookPosition(direction, angle);
}

void AnimUnitH1::UseGun(int id) {
    if (gunObject && gunObject->id == id) return;
    if (gunObject) gunObject->Hide();
    gunObject = MainGamePlay::Instance->controlPoolsGP->SpawmGun(id);
    if (!gunObject) return;
    OtherHelpUnit& attacks = *baseUnit->otherHelp;
    attacks.posBullet = gunObject->posBulletFire;
    attacks.posBulletMuzzle = gunObject->posBulletMuzzle;
    attacks.posBulletShell = gunObject->posBulletShell;

    indexHandNow = HandFor(id);
    for (int i = 0; i < int(handObject.size()); ++i)
        handObject[size_t(i)]->GetObject()->SetActive(i == indexHandNow);
    engine::Object& gun = *gunObject->GetObject();
    gun.SetParent(RowAt(handObject, indexHandNow, "hand")->posGunObject, false);
    gun.SetLocalPosition({});
    gun.SetLocalScale({1, 1});
    gun.SetLocalAngle(0);
}

int AnimUnitH1::HandFor(int idGun) const {
    for (size_t i = 1; i < handByGunDatas.size(); ++i)
        if (std::ranges::count(handByGunDatas[i].idGuns, idGun) > 0) return handByGunDatas[i].indexHand;
    return 0;
}
