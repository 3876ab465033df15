#include "units/unit/BaseUnit.h"
#include "ai/targets/UnitFindTargetSystem.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/spawning/ElementInfoSpawnUnit.h"
#include "battle/spawning/UpdateZ.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/time/Routine.h"
#include "model/design/unit/InfoSkillAttackAdd.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/effects/items/AnimationUnitSkillBase.h"
#include "units/movement/ControlArcUnit.h"
#include "units/movement/MotionUnit.h"
#include "units/records/LinkedSkill.h"
#include "units/records/TriggerCheckActionAI.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/ActionUnit.h"

void BaseUnit::SetInfoUnitChangeToSkill(const SoulSkillOrder& order) {
    if (!isSetInfoEnd) return void(StartRoutine(WhenSetUp([=, this] { SetInfoUnitChangeToSkill(order); })));
    MainGamePlay& battle = *MainGamePlay::Instance;
    const DamageIntoUnit& infoDamage = order.infoDamage;
    otherHelp->SetInfoDmgUnitSkill(infoDamage, order.infoAttackUnit);
    checkMoveColl.SetTypeMove(order.typeItemUnitMove);
    infoUnit.moveSpeed = order.speedMoveItem;
    motitionData.moveSpeed = order.speedMoveItem * kTenth;
    baseUnitData.SetIsChangeAtkGroup(order.idGroupAtk);
    if (order.isRight != baseUnitData.facingRight) motionUnit->TrFlip();
    updateZ->isNotFixZ = !order.isUpdateZ;

    AnimationUnitSkillBase* picture =
        battle.controlPoolsGP->GetAnimSkillUnit(order.idItemDrop, infoDamage.idWeponUse);
    // What is not seen, or has no speed, is at its target at once.
    const engine::Vec2 target = order.posFinal;
    if (order.typeItemMove == TypeManager::TYPE_ITEM_MOVE_TO_TARGET &&
        (!picture || order.speedMoveItem <= 0)) {
        baseUnitData.position = baseUnitData.positionOld = {target, target.y + Config::tamZ};
        trMySelf->SetPosition(baseUnitData.position);
    }
    if (!picture) {
        otherHelp->ActiveDmgUnitSkill(0);
        return DieBienMatLuon();
    }

    float seconds = AimSkillItem(order.typeItemMove, target, order.timeMoveItem, infoDamage.mKeyDicUnit);
    posLocalImg = {};
    engine::Vec2 scale{1, 1};
    bool isDamageAtEnd = battle.SetInfoAnimSkillUnit(order, *this, seconds, scale);
    engine::Object& image = *picture->GetObject();
    image.SetParent(otherHelp->trAnimUnit, false);
    image.SetLocalPosition(posLocalImg);
    image.SetLocalScale(scale);
    picture->SetAnimationActive(actionUnit, seconds > 0, seconds, isDamageAtEnd, order.timeActiveDMG,
                                order.idGroupAtk);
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

void BaseUnit::SetCountClone(const SummonOrder& order) {
    baseUnitData.countClone = order.countClone;
    SetScaleSizeUnit(order.addStatCloneSize * order.sizeUnitMainSummon);
    auto inherited = [&](float factor) { return std::pow(factor, float(order.countClone)); };
    SetScaleStatUnit(inherited(order.addStatCloneHp), inherited(order.addStatCloneAtk),
                     inherited(order.addStatCloneSpeed), inherited(order.addStatCloneAtkSpeed));
}

void BaseUnit::SetScaleStatUnit(float rateHp, float rateAtk, float rateSpeed, float rateSpeedAtk) {
    infoUnit.SetScaleStatUnit(rateHp, rateAtk, rateSpeed, rateSpeedAtk);
    unitHpData.SetFull(infoUnit.hp);
    RefreshMoveSpeed();
}

void BaseUnit::ActiveWaitAppear() {
    Triggers().appearTrigger = true;
    HideInBattle();
    actionUnit->AppearAction();  // or it would stand there until its AI looks up
}

void BaseUnit::LeapOutOfGround() {
    constexpr float kHeight = 0.6f, kSeconds = 0.5f;  // as a share of its own
    ActiveWaitAppear();
    otherHelp->controlHeightUnit->SetInfo(0, 0, kHeight * infoUnit.basedata.heightObject, kSeconds, 0.5f);
}

void BaseUnit::AppearSummonUnitJumpActive() {
    constexpr float kHop = 0.5f, kSpeed = -3;
    ActiveWaitAppear();
    float seconds = engine::Random::Range(0.2f, 0.6f);
    otherHelp->controlHeightUnit->SetInfo(baseUnitData.heightGravity, 0, kHop, seconds, 0.5f);
    actionUnit->AddMoreMove(engine::Random::InUnitCircle(), kSpeed, seconds);
}

void BaseUnit::ActiveSkillIntoUnit(const LinkedSkill& linked, float delaySkillLink) {
    otherHelp->SetTriggerSkillIntoUnit(linked);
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
    if (InfoSkillUnitData* added = controlSkillUnit->allSkillUnitData.ById(entry.id, true))
        added->SetLevel(entry.level);
}

void BaseUnit::AddBoPhatIntoUnit(const BoPhatSkillData& boPhatSkillData,
                                 const std::vector<InfoSkillItemDrop>& infoItemDrops, bool isDataOutMy) {
    listBoPhatSkill.emplace_back(boPhatSkillData, infoItemDrops, isDataOutMy).ActiveFire();
}
