#include "units/projectiles/ArrowU41.h"

#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"
#include "units/damage/DmgUnitHelper.h"
#include "units/damage/InfoMySelf.h"
#include "units/unit/BaseUnit.h"

void ArrowU41::SetInfo(engine::Vec3 start, const InfoBlow& attack, const BaseUnit& pMyBase,
                       const BaseUnit& pTargetBase, float kcYMax, float speedXBullet) {
    posStart = start;
    infoAttack = attack;
    mKeyShooter = pMyBase.Key();
    mKeyTarget = pTargetBase.Key();
    mKcYFirst = kcYMax;
    isTargetDie = false;
    posEndDie = pTargetBase.baseUnitData.position;
    GetObject()->SetPosition(start);
    GetObject()->SetAngle(0);
    bool flies = kcYMax != 0 && speedXBullet > 0;
    mEct.Start(flies ? std::abs(posEndDie.x - start.x) / speedXBullet : 0.01f, {this, &ArrowU41::ActionComp},
               {this, &ArrowU41::UpdateMove});
    UpdatePosTarget();
}

void ArrowU41::UpdatePosTarget() {
    const BaseUnit* target = MainGamePlay::Instance->GetUnitDic(mKeyTarget);
    isTargetDie = isTargetDie || !target || target->IsDead();
    if (!isTargetDie) posEndDie = target->baseUnitData.position;
}

void ArrowU41::UpdateMove(float rest) {
    UpdatePosTarget();
    float t = 1 - rest;
    float height =
        mKcYFirst != 0 ? mKcYFirst * animCurve.At(t) : (posEndDie.y - posStart.y) * (1 - animCurve.At(t));
    engine::Vec3 before = GetObject()->Position();
    engine::Vec3 now{engine::Lerp(posStart.x, posEndDie.x, t), posStart.y + height, before.z};
    GetObject()->SetPosition(now);
    GetObject()->SetAngle(std::atan2(now.y - before.y, now.x - before.x) * engine::kRadiansToDegrees + 90);
}

void ArrowU41::ActionComp() {
    engine::Vec3 place = GetObject()->Position();
    GetObject()->SetPosition({place.x, place.y, place.y + 500});
    ComArrowU41();
}

void ArrowU41::ComArrowU41() {
    ActiveHitArrow(infoAttack);
    Hide();
}

void ArrowU41::ActiveHitArrow(const InfoBlow& attack) {
    BaseUnit* shooter = MainGamePlay::Instance->GetUnitDic(mKeyShooter);
    BaseUnit* target = MainGamePlay::Instance->GetUnitDic(mKeyTarget);
    if (isTargetDie || !shooter || !target) return;
    target->infoMyself->AddDmgIntoVT(
        DmgUnitHelper::GetDmgIntoUnit({.keyDicUnit = mKeyShooter,
                                       .typeHit = TypeManager::HIT_ATTACK_ALL,
                                       .typeVatThe = shooter->baseUnitData.typeVatThe,
                                       .posStartHit = GetObject()->Position()},
                                      shooter->infoUnit, shooter->controlSkillUnit, attack));
}

REGISTER_COMPONENT(ArrowU41)
