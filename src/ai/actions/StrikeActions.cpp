#include "ai/actions/StrikeActions.h"

#include "ai/paths/PathfindingGridSetup.h"
#include "ai/targets/UnitFindTargetSystem.h"
#include "battle/loop/MainGamePlay.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/movement/MotionUnit.h"
#include "units/records/TriggerCheckActionAI.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"

namespace {

// A figure without an animation for the charge keeps the one that it has, which must not be its run.
void ShowCharge(BaseUnit& unit) {
    if (unit.baseUnitData.actionState == TypeManager::UNIT_STATE_RUN) unit.actionUnit->IdleAction();
    unit.motionUnit->ChargeActive();
}

}  // namespace

bool StrikeAction::Countdown::IsOver(float deltaTime) {
    if (!isRunning) return false;
    isRunning = left > 0;
    left -= deltaTime;
    return !isRunning;
}

void StrikeAction::Prepare(const InfoAttackUnit& attack) {
    infoAtk = &attack;
    mCharge = mFollowing = mWarningDelay = {};
    isStopDirectionWhenCharge = false;
    HoldStill(true);
}

bool StrikeAction::IsSteered() const {
    const MainGamePlay& battle = *MainGamePlay::Instance;
    return battle.keyUnitControl == unit.Key() &&
           battle.modeControlUnit == TypeManager::MODE_CONTROL_UNIT_NOT_AUTO_ATTACK;
}

// At the nearest foe in reach, or else straight ahead.
void StrikeAction::AimByHand() {
    const MainGamePlay& battle = *MainGamePlay::Instance;
    const int key = battle.unitFindTargetSystem->GetTargetInRangeGanNhat(
        unit, infoAtk->minRangeAttackX, infoAtk->maxRangeAttackX, infoAtk->minRangeAttackY,
        infoAtk->maxRangeAttackY);
    if (const BaseUnit* foe = battle.GetUnitDic(key)) return AimAt(*foe);
    const float ahead = Own().facingRight ? infoAtk->maxRangeAttackX : -infoAtk->maxRangeAttackX;
    Own().SetPostionTarget(Own().position + engine::Vec3(ahead, 0), -1, TypeManager::VATTHE_Unknow);
}

void StrikeAction::StrikeOrCharge() {
    posTarget = Own().positionTargetAttack;
    if (infoAtk->timeCharge <= 0) return Strike();
    mCharge.StartIfAny(infoAtk->timeCharge);
    mFollowing.StartIfAny(infoAtk->timeStopCheckDirection);
    ShowCharge(unit);
    if (infoAtk->posHelpActiveAttack != TypeManager::TYPE_POS_HELP_ATTACK_CHARGE) return;
    mWarningDelay.StartIfAny(infoAtk->delayHelpActive);
    if (!mWarningDelay.isRunning) unit.ActiveHelpAttack(*infoAtk, TurnWarning());
}

engine::Vec2 StrikeAction::TurnWarning() {
    posTarget = Own().positionTargetAttack;
    Motion().DoiMatTarget(posTarget);
    return Config::GetDirection(Own().position, posTarget, Own().facingRight);
}

void StrikeAction::FollowWithWarning() {
    const engine::Vec2 direction = TurnWarning();
    OnWarningTurns();
    const BaseUnit* target = TargetAtStart();
    unit.actionUnit->LookTargetPosition(
        Own().position, posTarget, target ? target->infoMyself->basedata.heightHalf : 0, Own().facingRight);
    unit.ChangeActiveHelpAttack(*infoAtk, direction);
}

void StrikeAction::UpdateAction(float deltaTime) {
    if (const BaseUnit* target = TargetAtStart(); target && target->Key() == Own().keyDicMainTarget)
        AimAt(*target);
    if (mFollowing.IsOver(deltaTime)) isStopDirectionWhenCharge = true;
    if (mCharge.IsOver(deltaTime))
        ReleaseCharge();
    else if (mCharge.isRunning && !isStopDirectionWhenCharge &&
             infoAtk->posHelpActiveAttack == TypeManager::TYPE_POS_HELP_ATTACK_CHARGE)
        FollowWithWarning();
    if (mWarningDelay.IsOver(deltaTime)) unit.ActiveHelpAttack(*infoAtk, TurnWarning());
}

void StrikeAction::CuongCheEndAction() {
    if (mCharge.isRunning) unit.HideWarnings();  // That blow will not come.
    EndAction();
}

void ActionAttackTarget::Start() {
    idAttackSave = IsSteered() ? Own().idAttackTouchAttackUse : infoActionAI->idAttack;
    mStop = {};
    Prepare(unit.otherHelp->AttackById(std::max(idAttackSave, 0), false));
    if (const BaseUnit* target = Target()) AimAt(*target);
    if (idAttackSave <= 0) return EndAction();
    if (IsSteered()) AimByHand();
    Motion().DoiMatTarget(Own().positionTargetAttack);
    StrikeOrCharge();
}

void ActionAttackTarget::Strike() { SetAttackActive(Own().positionTargetAttack); }

void ActionAttackTarget::ReleaseCharge() {
    const bool keepsWarnedPoint = isStopDirectionWhenCharge || infoAtk->delayHelpActive > 0;
    const engine::Vec3 point = keepsWarnedPoint ? posTarget : Own().positionTargetAttack;
    Motion().DoiMatTarget(point);
    SetAttackActive(point);
}

void ActionAttackTarget::SetAttackActive(engine::Vec3 point) {
    const BaseUnit* target = TargetAtStart();
    Motion().AttackActive(idAttackSave - 1, target ? target->trMySelf : nullptr, point);
    mStop.StartIfAny(infoAtk->timeStopAtk);
}

void ActionAttackTarget::UpdateAction(float deltaTime) {
    StrikeAction::UpdateAction(deltaTime);
    if (mStop.IsOver(deltaTime)) EndAction();
}

void ActionAttackTarget::EndAction() {
    ActionAI::EndAction();
    Motion().StopMove();
    HoldStill(false);
}

InfoSkillUnitData* ActionActiveSkill::SkillInUse() const {
    if (unit.otherHelp->triggerSkillInto) return &unit.otherHelp->infoSkillIntoTrigger;
    return unit.controlSkillUnit ? unit.controlSkillUnit->allSkillUnitData.ByKey(Own().keySkillUse) : nullptr;
}

void ActionActiveSkill::Start() {
    InfoSkillUnitData* skill = SkillInUse();
    const bool isHandedOver = unit.otherHelp->triggerSkillInto && skill->basedata.idAttack >= 1;
    Prepare(!skill         ? InfoAttackUnit::defauntData
            : isHandedOver ? unit.otherHelp->infoAttackUnitSkill
                           : skill->Attack());
    mKeyGrabbed = -1;
    if (TypeKH() == TypeManager::KEHOACH_ACTIVE_SKILL_TU_TAT) Triggers().activeSkillTuTat = false;
    if (!skill) return EndAction();

    // An added skill has picked its own victim; any other must not leap at whom the unit struck long ago.
    const bool grabs = skill->basedata.typeAttackTomUnit == TypeManager::TYPE_ATTACK_TOM_KHONG_CHE_FULL;
    if (const BaseUnit* target = Target(); target && !(grabs && skill->basedata.isDataOutMy)) AimAt(*target);
    if (grabs) Grab();
    if (IsSteered()) AimByHand();
    skill->ActiveSkill();
    StrikeOrCharge();
}

void ActionActiveSkill::Grab() {
    BaseUnit* victim = MainGamePlay::Instance->GetUnitDic(Own().keyTargetAttackUnit);
    if (!victim) return;
    AimAt(*victim);
    BaseUnitData& held = victim->baseUnitData;
    if (held.unitBiTom.stateBiTom != TypeManager::BI_TOM_STATE_NONE) return;
    mKeyGrabbed = victim->Key();
    held.SetInfoBiTom(TypeManager::BI_TOM_STATE_BI_TOM, TypeManager::TYPE_BI_TOM_BAT_TINH, unit.Key());
    Own().SetInfoBiTom(TypeManager::BI_TOM_STATE_NGUOI_TOM, TypeManager::TYPE_BI_TOM_BAT_TINH, mKeyGrabbed);
    // A hair nearer to the eye, or its victim would hide it; and on the bank if that flies over water.
    const engine::Vec2 landing = MainGamePlay::Instance->pathfindingGridSetup->NearestOpenPlace(
        held.position - engine::Vec3{0, 0.02f}, unit.checkMoveColl.typeMove);
    Own().position = Own().positionOld = {landing, held.position.z};
    unit.triggerMethodBaseUnitData.triggerUpdatePos();
    unit.GetObject()->Leap();  // its animation begins where it stood
}

void ActionActiveSkill::LetGo() {
    if (mKeyGrabbed < 0) return;
    Own().SetInfoBiTom(TypeManager::BI_TOM_STATE_NONE, 0, -1);
    if (BaseUnit* victim = MainGamePlay::Instance->GetUnitDic(mKeyGrabbed)) {
        AimAt(*victim);
        victim->baseUnitData.SetInfoBiTom(TypeManager::BI_TOM_STATE_NONE, 0, -1);
    }
    mKeyGrabbed = -1;
}

void ActionActiveSkill::OnWarningTurns() {
    Own().SetPositionTargetAttackSkillOutMy(posTarget, Own().keyDicMainTarget);
}

void ActionActiveSkill::ReleaseCharge() {
    Motion().DoiMatTarget(infoAtk->delayHelpActive > 0 ? posTarget : Own().positionTargetAttack);
    Strike();
}

void ActionActiveSkill::Strike() {
    if (const BaseUnit* target = Target()) FaceAndLookAt(*target);
    if (IsSteered()) {
        AimByHand();
        Motion().DoiMatTarget(Own().positionTargetAttack);
    }
    if (const InfoSkillUnitData* skill = SkillInUse()) Motion().SkillAction(*skill);
}

void ActionActiveSkill::EndAction() {
    ActionAI::EndAction();
    HoldStill(false);
    LetGo();
    unit.otherHelp->triggerSkillInto = false;
    // A skill that stood in for the unit's death must not leave it fighting on without health.
    if (unit.isHpZero && !unit.IsDead() && !Triggers().activeSkillTuTat && !Triggers().hsTrigger) {
        Triggers().dieTrigger = true;
        unit.EndPlan();
    }
}

void ActionCharge::Start() { ShowCharge(unit); }
