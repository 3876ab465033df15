/*
 * Moves a unit in and out of the battle, runs its step, and clears it for its next life.
 * isShowInBattle guards the lists, so entering or leaving twice does nothing. UpdateMe runs the
 * timers, while a death is only marked by isDieAc and carried out in LateUpdateBase, which hides
 * the unit, strikes it from the battle and gives it back to the pool. ResetPoolUnit then brings
 * timers, listeners, flags and companions back to their start.
 */
#include "units/unit/BaseUnit.h"
#include "ai/plans/ControlPlanAI.h"
#include "ai/targets/UnitFindTargetSystem.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/spawning/UpdateZ.h"
#include "model/ConfigGP.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/damage/ManagerCollision.h"
#include "units/damage/SystemDamPerS.h"
#include "units/movement/MotionUnit.h"
#include "units/overhead/HpBarUnit.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BrainUnit.h"

// The old value of the flag decides, so the battle is told once for each entry, also when
// SetBaseMission or UnHideInBattle calls this.
void BaseUnit::EnterLists() {
    if (std::exchange(baseUnitData.isShowInBattle, true)) return;
    MainGamePlay& battle = *MainGamePlay::Instance;
    battle.AddUnitInBattle(*this);
    battle.AddInfoVatThe(Key(), infoMyself);
}

void BaseUnit::LeaveLists() {
    if (!std::exchange(baseUnitData.isShowInBattle, false)) return;
    MainGamePlay::Instance->RemoveBattle(*this);
}

// Used both for death and for a unit that goes out of sight for a while. The links are cut both
// ways: those who follow this unit let go, and it drops its own target.
void BaseUnit::HideInBattle() {
    otherHelp->attackColl->GetObject()->SetActive(false);
    otherHelp->bodyColl->SetEnabled(false);
    StopWaitAreaFire();
    LeaveLists();
    // Whoever was after it lets go for good, also if it comes back.
    for (BaseUnit* follower : engine::RecycledList(std::move(followers)))
        if (follower) follower->ClearTarget();
    // The list is taken out before it is called, so a listener that removes itself does not change
    // the list being run through.
    std::exchange(actionRvLockTarget, {})();
    DropOwnTarget();
    DropHeldSkill();
    RefrestUISkillTouch(false);
    if (isBeFear) MainGamePlay::Instance->ActionFearAlly.Remove({this, &BaseUnit::CheckActiveFear});
}

void BaseUnit::UnHideInBattle() {
    // A dead unit must not come back into the lists, and one already shown has nothing to undo.
    if (baseUnitData.isShowInBattle || isHpZero || IsDead()) return;
    otherHelp->bodyColl->SetEnabled(true);
    brainUnit->managerCollision->ResetPool();
    EnterLists();
    triggerMethodBaseUnitData.findTarget = true;
    RefrestUISkillTouch(!MainGamePlay::Instance->isActiveAutoSpawnUnit);
    if (controlSkillUnit) controlSkillUnit->SetActiveUpdateAllSkill();
    // HideInBattle took the fear listener off. Joining again also picks up a fear that began or
    // ended meanwhile.
    ListenToFear();
}

void BaseUnit::HideAndDontAttack(float bonusMove) {
    HideInBattle();
    SetNotFindTarget();
    // The bonus is a share of the present speed: a moveSpeed of 2 with a bonusMove of 0.5 adds 1.
    motitionData.ActiveAddSpeedBySkill(motitionData.moveSpeed * bonusMove);
    actionUnit->InviAction();
}

void BaseUnit::UnHideAndDontAttack() {
    UnHideInBattle();
    UnSetNotFindTarget();
    motitionData.UnActiveSpeedAddBySkill();
    actionUnit->UnInviAction();
}

// The key -1 stands for no target. The flag then marks the unit as one that looks for none until
// UnSetNotFindTarget.
void BaseUnit::SetNotFindTarget() {
    MainGamePlay::Instance->unitFindTargetSystem->SetTarget(*this, -1);
    baseUnitData.isNotFindTarget = true;
}

// Even one that is locked, so that no target keeps a listener of a unit that is gone.
void BaseUnit::DropOwnTarget() {
    MainGamePlay& battle = *MainGamePlay::Instance;
    // The listener has to go first, while keyDicMainTarget still tells whose it is. The target may
    // already have left the dictionary, hence the check.
    if (BaseUnit* target = battle.GetUnitDic(baseUnitData.keyDicMainTarget))
        target->actionRvLockTarget.Remove({this, &BaseUnit::ClearLockTarget});
    ClearLockTarget();
    battle.unitFindTargetSystem->SetTarget(*this, -1);
}

void BaseUnit::ClearTarget() {
    baseUnitData.isActiveAIFire = true;
    UnitFindTargetSystem::ForgetTarget(*this);
    // A dead unit keeps its plan, and so does one whose plan says that it goes on without a
    // target.
    if (!IsDead() && !Plans().NotEndByClearTarget()) EndPlan();
    triggerMethodBaseUnitData.findTarget = true;
}

bool BaseUnit::CheckCollUnit(engine::Vec2 posCenter, float halfWidth, float halfHeight) const {
    engine::Vec2 off = posCenter - baseUnitData.position;
    // The edge does not count: with a half width of 2, a unit 1.9 away is inside and one 2 away is
    // not.
    return std::abs(off.x) < halfWidth && std::abs(off.y) < halfHeight;
}

void BaseUnit::UpdateMe(float deltaTime) {
    constexpr float kLongestWithoutTarget = 100000, kSpeedOfBarsClock = 3;
    UpdateTouchSkill();
    float x = baseUnitData.position.x;
    // Ends the hurry once, on the first step in which the unit stands between the two lines of a
    // mission.
    if (!mMoveJoinBattle && MainGamePlay::IsMission() && x >= ConfigGP::xMinMap &&
        x <= ConfigGP::xRightJoinBattle) {
        mMoveJoinBattle = true;
        motitionData.UnActiveMoveJoinBattle();
    }
    // Counts the time without a target, up to a cap. Keys from 0 down mean none.
    if (baseUnitData.keyDicMainTarget <= 0)
        baseUnitData.countTimeNotHasTarget =
            std::min(baseUnitData.countTimeNotHasTarget + deltaTime, kLongestWithoutTarget);
    UpdateCountTimeDelay(deltaTime);
    unitAllLinkUnitData.UpdateMe(deltaTime);
    hpbar->UpdateMe(kSpeedOfBarsClock * deltaTime);
}

// A wait of 0.05 with steps of 0.02 runs through 0.03, 0.01 and -0.01, and the fourth call clears
// the flag.
void BaseUnit::UpdateCountTimeDelay(float deltaTime) {
    if (!infoUnit.updateTimeSpeedAttack) return;
    if (infoUnit.timeWaitAttack > 0)
        infoUnit.timeWaitAttack -= deltaTime;
    else
        infoUnit.updateTimeSpeedAttack = false;
}

void BaseUnit::UpdateMeSystemDPS(float deltaTime) { systemDPS->UpdateSystem(deltaTime); }

void BaseUnit::LateUpdateBase() {
    baseUnitData.positionOld = baseUnitData.position;
    // The old value is taken and cleared in one go, so a death is carried out once.
    if (!std::exchange(isDieAc, false)) return;
    MainGamePlay& battle = *MainGamePlay::Instance;
    // Hiding comes while the unit is still in the dictionary, and its key is struck out
    // afterwards.
    HideInBattle();
    battle.RemoveBrainUnitList(brainUnit);
    battle.actionActiveFirstSpawm.Remove({this, &BaseUnit::ActiveFirstSpawm});
    battle.RemoveDicUnitAll(Key());
    actionUnit->ResetPool();
    // A base is switched off and stays where it is, while other units go back to the pool.
    if (IsBase())
        trMySelf->SetActive(false);
    else
        battle.controlPoolsGP->Release(this);
}

void BaseUnit::ResetPoolUnit() {
    // The timers stop first, so none of them fires into a unit that is half cleared.
    for (KeyedTimer* timer : {&ctSkillIntoUnit, &CtImmBonus, &mEct}) timer->Stop();
    ClearBoPhatOnUnit();
    StopTalkHelp();
    listTriggerEventWave.clear();
    listDkTalkHelp.clear();
    EndPowerUps();
    EndSteering();
    HideWarnings();
    DropHandTutPerk();
    infoAreaJoinData = {};
    posLocalImg = {};
    unitAllLinkUnitData.linkUnitDatas.clear();
    // This has to stay above baseUnitData.ResetValue, because it compares the present facing with
    // the first one.
    ResetCompanions();

    // With isSetInfoEnd down, calls for the next life wait in WhenSetUp until its own set-up has
    // ended.
    isSetInfoEnd = mMoveJoinBattle = isHpZero = isFear = isBeFear = false;
    isTouchSkill = baseUnitData.isActiveAIFire = true;
    trangThaiBeHitData = {};
    baseUnitData.ResetValue();
    baseUnitData.ResetLateUpdate();
    awarenessUnitData.ResetPool();
    controlPlanAIData.ResetPool();
    triggerMethodBaseUnitData.ResetPool();
    motitionData.ResetValue();
    motitionData.RemoveJoystick();
    checkMoveColl.ResetValue();
    infoPathfindingUnit.ResetPool();
}

void BaseUnit::ResetCompanions() {
    brainUnit->ResetPool();
    motionUnit->ResetPool();
    updateZ->ResetPool();
    updateZ->isNotFixZ = false;
    hpbar->ResetBar(unitHpData);
    otherHelp->ResetPool();
    if (controlSkillUnit) controlSkillUnit->ResetPool();
    systemDPS->ResetPool();
    // The flip is a turn and not a fixed direction, so it is made only if the unit faces the other
    // way than at first.
    if (baseUnitData.facingRight != firstFacingRight) motionUnit->TrFlip();
    trMySelf->SetLocalAngle(0);
    if (shadownUnit) shadownUnit->SetActive(true);
}
