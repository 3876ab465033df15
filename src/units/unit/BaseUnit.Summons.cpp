#include "units/unit/BaseUnit.h"
#include "ai/targets/UnitFindTargetSystem.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/spawning/UpdateZ.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/time/Routine.h"
#include "model/design/unit/InfoSkillAttackAdd.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/effects/items/AnimationUnitSkillBase.h"
#include "units/movement/ControlArcUnit.h"
#include "units/movement/MotionUnit.h"
#include "units/records/TriggerCheckActionAI.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/ActionUnit.h"

void BaseUnit::SetInfoUnitChangeToSkill(bool isUpdateZ, int idGroup, bool isRight, engine::Vec3 posTarget,
                                        int idItemDrop, int typeItemMove, float timeMoveItem,
                                        int typeItemUnitMove, float sppedMoveItem,
                                        const DamageIntoUnit& infoDamage, const InfoBlow& infoAttackUnit,
                                        float timeActiveDMG) {
    if (!isSetInfoEnd) {
        StartRoutine(WhenSetUp([=, this] {
            SetInfoUnitChangeToSkill(isUpdateZ, idGroup, isRight, posTarget, idItemDrop, typeItemMove,
                                     timeMoveItem, typeItemUnitMove, sppedMoveItem, infoDamage,
                                     infoAttackUnit, timeActiveDMG);
        }));
        return;
    }
    MainGamePlay& battle = *MainGamePlay::Instance;
    otherHelp->SetInfoDmgUnitSkill(infoDamage, infoAttackUnit);
    checkMoveColl.SetTypeMove(typeItemUnitMove);
    infoUnit.moveSpeed = sppedMoveItem;
    motitionData.moveSpeed = sppedMoveItem * kTenth;
    baseUnitData.SetIsChangeAtkGroup(idGroup);
    if (isRight != baseUnitData.facingRight) motionUnit->TrFlip();
    updateZ->isNotFixZ = !isUpdateZ;

    AnimationUnitSkillBase* picture =
        battle.controlPoolsGP->GetAnimSkillUnit(idItemDrop, infoDamage.idWeponUse);
    // What is not seen, or has no speed, is at its target at once.
    if (typeItemMove == TypeManager::TYPE_ITEM_MOVE_TO_TARGET && (!picture || sppedMoveItem <= 0)) {
        baseUnitData.position =
            baseUnitData.positionOld = {posTarget.x, posTarget.y, posTarget.y + Config::tamZ};
        trMySelf->SetPosition(baseUnitData.position);
    }
    if (!picture) {
        otherHelp->ActiveDmgUnitSkill(0);
        return DieBienMatLuon();
    }

    float seconds = AimSkillItem(typeItemMove, posTarget, timeMoveItem, infoDamage.mKeyDicUnit);
    bool isDamageAtEnd = false;
    posLocalImg = {};
    engine::Vec2 scale{1, 1};
    battle.SetInfoAnimSkillUnit(idItemDrop, seconds, isDamageAtEnd, posLocalImg, scale, baseUnitData,
                                otherHelp, infoDamage);
    engine::Object& image = *picture->GetObject();
    image.SetParent(otherHelp->trAnimUnit, false);
    image.SetLocalPosition(posLocalImg);
    image.SetLocalScale(scale);
    picture->SetAnimationActive(actionUnit, seconds > 0, seconds, isDamageAtEnd, timeActiveDMG, idGroup);
}

// Sets the carrier on its way, and gives the seconds that the item lasts.
float BaseUnit::AimSkillItem(int typeItemMove, engine::Vec2 posTarget, float timeMoveItem, int keyThrower) {
    constexpr float kEverSoFar = 9999;
    engine::Vec2 place = baseUnitData.position;
    switch (typeItemMove) {
        case TypeManager::TYPE_ITEM_MOVE_DIRECTION_TO_TARGET_ROCKET:
            motitionData.SetActiveMoveRocket();
            [[fallthrough]];
        case TypeManager::TYPE_ITEM_MOVE_DIRECTION_TO_TARGET:
            motionUnit->SetPositionMove(posTarget.x < place.x ? -kEverSoFar : kEverSoFar, place.y);
            Triggers().moveToDirection = true;
            break;
        case TypeManager::TYPE_ITEM_MOVE_TO_TARGET:
            baseUnitData.isActiveMovePathfinding = false;
            timeMoveItem =
                infoUnit.moveSpeed > 0 ? (posTarget - place).Length() * 10 / infoUnit.moveSpeed : 0;
            motionUnit->SetPositionMove(posTarget.x, posTarget.y);
            Triggers().moveToTrigger = true;
            break;
        case TypeManager::TYPE_ITEM_MOVE_TO_FOLLOW_MYSELF:
            baseUnitData.isActiveMovePathfinding = false;
            if (keyThrower >= 1) MainGamePlay::Instance->unitFindTargetSystem->LockTarget(*this, keyThrower);
            [[fallthrough]];
        case TypeManager::TYPE_ITEM_MOVE_TO_FOLLOW_LOCK_TARGET:
            Triggers().moveFollowTargetTrigger = true;
            break;
        default:
            return timeMoveItem;  // it stays where it was put
    }
    EndPlan();
    return timeMoveItem;
}

void BaseUnit::SetCountClone(int countClone, float addStatCloneHp, float addStatCloneAtk,
                             float addStatCloneSpeed, float addStatCloneAtkSpeed, float addStatCloneSize,
                             float sizeUnitMainSummon) {
    baseUnitData.countClone = countClone;
    SetScaleSizeUnit(addStatCloneSize * sizeUnitMainSummon);
    auto inherited = [&](float factor) { return std::pow(factor, float(countClone)); };
    SetScaleStatUnit(inherited(addStatCloneHp), inherited(addStatCloneAtk), inherited(addStatCloneSpeed),
                     inherited(addStatCloneAtkSpeed));
}

void BaseUnit::SetScaleStatUnit(float rateHp, float rateAtk, float rateSpeed, float rateSpeedAtk) {
    infoUnit.SetScaleStatUnit(rateHp, rateAtk, rateSpeed, rateSpeedAtk);
    unitHpData.SetFull(infoUnit.hp);
    RefreshMoveSpeed();
}

void BaseUnit::ActiveWaitAppear() {
    Triggers().appearTrigger = true;
    HideInBattle();
}

void BaseUnit::AppearSummonUnitJumpActive() {
    constexpr float kHop = 0.5f, kSpeed = -3;
    ActiveWaitAppear();
    float seconds = engine::Random::Range(0.2f, 0.6f);
    otherHelp->controlHeightUnit->SetInfo(baseUnitData.heightGravity, 0, kHop, seconds, 0.5f);
    actionUnit->AddMoreMove(engine::Random::InUnitCircle(), kSpeed, seconds);
}

void BaseUnit::ActiveSkillIntoUnit(const InfoSkillUnitData& infoSkillIntoTrigger,
                                   const DamageIntoUnit& infoDamage, const InfoBlow& infoAttackUnit,
                                   engine::Vec3 posTargetTriggerSkillInto, int keyTarget,
                                   float delaySkillLink) {
    otherHelp->SetTriggerSkillIntoUnit(infoSkillIntoTrigger, infoDamage, infoAttackUnit,
                                       posTargetTriggerSkillInto, keyTarget);
    ctSkillIntoUnit.Start(delaySkillLink, {this, &BaseUnit::CompleteCTSkillIntoUnit});
}

void BaseUnit::CompleteCTSkillIntoUnit() {
    if (controlSkillUnit && !isHpZero && !IsDead())
        controlSkillUnit->CheckSKillActive(TypeManager::SKILL_TYPE_INTO_UNIT_LINK);
}

void BaseUnit::AddSkillIntoUnit(const InfoSkillAddIntoUnitData& entry) {
    if (!controlSkillUnit) return;
    const InfoSkillAttackAdd& table = *MainGamePlay::Instance->infoSkillAttackAdd;
    if (table.GetIndexInfoSkillUnit(entry.id) < 0)
        return engine::Log::Error("Unit " + std::to_string(idUnit) + ": there is no added skill " +
                                  std::to_string(entry.id));
    controlSkillUnit->AddSkill(table.GetInfoSkillAdd(entry.id));
    AllSkillInfoSkillUnitData& skills = controlSkillUnit->allSkillUnitData;
    if (InfoSkillUnitData* added = skills.At(skills.GetIndexSkillById(entry.id, true)))
        added->SetLevel(entry.level);
}

void BaseUnit::AddBoPhatIntoUnit(const BoPhatSkillData& boPhatSkillData,
                                 const std::vector<InfoSkillItemDrop>& infoItemDrops, bool isDataOutMy) {
    listBoPhatSkill.emplace_back(boPhatSkillData, infoItemDrops, isDataOutMy).ActiveFire();
}
