#include "ai/plans/ControlPlanAI.h"

#include "ai/actions/ActionAI.h"
#include "ai/plans/CoreMainGameHelper.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"
#include "model/design/plans/PlanAction.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

REGISTER_COMPONENT(ControlPlanAI)

namespace {

constexpr double kSecondsUntilTurningBack = 2;

std::vector<PlanOption> OptionsOf(std::vector<PlanAction>& plans) {
    std::vector<PlanOption> options;
    for (PlanAction& plan : plans) options.push_back({&plan, plan.tileGetKH});
    return options;
}

void RestoreWeights(std::vector<PlanOption>& options) {
    for (PlanOption& option : options) option.tileGetKHNow = option.basedata->tileGetKH;
}

// A plan that has just run becomes less likely, until its weight is used up or one of another kind has run.
void WearWeights(std::vector<PlanOption>& options, int typeKHActive) {
    for (PlanOption& option : options) {
        const PlanAction& plan = *option.basedata;
        if (plan.tileGiamGetKH > 0) option.tileGetKHNow -= plan.tileGiamGetKH;
        if (plan.typeKH != typeKHActive || option.tileGetKHNow < 1) option.tileGetKHNow = plan.tileGetKH;
    }
}

bool HasFlag(const PlantActionData& plan, bool PlanAction::*ofPlan, bool InfoActionAI::*ofAction) {
    return (plan.basedata && plan.basedata->*ofPlan) ||
           (plan.actionActive && plan.actionActive->infoActionAI->*ofAction);
}

}  // namespace

void ControlPlanAIData::SetCuongCheEndKH(BaseUnit& baseUnit) {
    // Nobody would break the plan off, yet the brain would stop running it and the corpse lie for ever.
    if (baseUnit.IsDead()) return;
    isCuongCheEndKH = true;
    baseUnit.brainUnit->stateBrain = 0;
    baseUnit.triggerMethodBaseUnitData.triggerStartKh = false;
}

ControlPlanAI::ControlPlanAI() = default;
ControlPlanAI::~ControlPlanAI() = default;

void ControlPlanAI::SetupStart(engine::Delegate<void()> onEnd, engine::Delegate<void()> onStart) {
    cbEndAction = std::move(onEnd);
    startActionActive = std::move(onStart);
}

void ControlPlanAI::FistSetup() {
    activeDKAction = {};
    triggerCheckActionAI = {};
}

void ControlPlanAI::Setup() {
    baseUnit = GetComponent<BaseUnit>();
    allKHUse = MainGamePlay::Instance->coreMainGameHelper->PlansOf(baseUnit->idUnit);
    allKHUseData = {OptionsOf(allKHUse->arrXLAttackTarget), OptionsOf(allKHUse->arrPlanTrigger),
                    OptionsOf(allKHUse->arrPlanTriggerAutoAttack),
                    OptionsOf(allKHUse->arrPlanTriggerAutoAttackMelee)};
    khActive = {};
    hasInfoActionActive.clear();
    for (const auto* options :
         {&allKHUseData.arrXLAttackTarget, &allKHUseData.arrPlanTrigger,
          &allKHUseData.arrPlanTriggerAutoAttack, &allKHUseData.arrPlanTriggerAutoAttackMelee})
        for (const PlanOption& option : *options)
            for (const InfoActionAI& action : option.basedata->listInfoActionAI) ActionOf(action.typeAction);
}

ActionAI& ControlPlanAI::ActionOf(int typeAction) {
    for (const auto& action : hasInfoActionActive)
        if (action->typeAction == typeAction) return *action;
    return *hasInfoActionActive.emplace_back(ActionAI::Create(typeAction, *baseUnit));
}

void ControlPlanAI::ResetPool() {
    isEndCuongCheKH = false;
    mKeyLeftTarget = -1;
    ResetTileGetPlanAll();
    activeDKAction.idleActive = false;
    triggerCheckActionAI.ResetPool();
    khActive = {};
}

void ControlPlanAI::ResetTileGetPlanAll() { RestoreWeights(allKHUseData.arrXLAttackTarget); }

std::vector<PlanOption>& ControlPlanAI::AttackPlans() {
    const MotitionData& motion = baseUnit->motitionData;
    const bool isSteered = motion.autoFindtargetAttack ||
                           (motion.activeJoystick && MainGamePlay::Instance->modeControlUnit ==
                                                         TypeManager::MODE_CONTROL_UNIT_NOT_AUTO_ATTACK);
    if (!isSteered) return allKHUseData.arrXLAttackTarget;
    return baseUnit->infoUnit.basedata.isTypeRange ? allKHUseData.arrPlanTriggerAutoAttack
                                                   : allKHUseData.arrPlanTriggerAutoAttackMelee;
}

void ControlPlanAI::StartKHActive(bool isTriggerPlan, int indexPlan) {
    const std::vector<PlanOption>& options = isTriggerPlan ? allKHUseData.arrPlanTrigger : AttackPlans();
    // The player may have let go of the unit since the choice; it then chooses again.
    if (size_t(indexPlan) >= options.size()) return;
    PlanAction& plan = *options[size_t(indexPlan)].basedata;
    if (isTriggerPlan) {
        triggerCheckActionAI.ActiveStartTrigger(plan.typeKH);
        // A skill that comes between two plans would break this one off, and its trigger is spent.
        baseUnit->controlPlanAIData.triggerJustEndKh = false;
    }
    khActive = {.basedata = &plan, .typeKH = plan.typeKH};
    for (auto* groups : {&plan.dkEndKh, &plan.dkKh})
        for (ListConditionAction& group : *groups) ConditionAction::SetupRandomDKs(group.dkActions);
    StartAction(0);
    startActionActive();
}

void ControlPlanAI::StartAction(int index) {
    InfoActionAI& record = khActive.basedata->listInfoActionAI[size_t(index)];
    khActive.actionActive = &ActionOf(record.typeAction);
    khActive.countAction = index + 1;
    khActive.actionActive->StartAction(record);
}

void ControlPlanAI::EndKH() {
    if (khActive.isEndKeHoach) return;
    baseUnit->infoUnit.EndPlanAIReset();
    WearWeights(allKHUseData.arrXLAttackTarget, khActive.typeKH);
    if (baseUnit->infoUnit.luck > 0) baseUnit->infoUnit.CheckCrit();
    baseUnit->controlPlanAIData.TriggerJustEndKh();
    khActive.actionActive = nullptr;
    khActive.isEndKeHoach = true;
}

void ControlPlanAI::BreakOffKH() {
    if (khActive.actionActive) khActive.actionActive->CuongCheEndAction();
    EndKH();
}

void ControlPlanAI::CuongCheEndKH() {
    if (isEndCuongCheKH) return;
    isEndCuongCheKH = true;
    if (khActive.typeKH != TypeManager::KEHOACH_NONE) BreakOffKH();
    baseUnit->controlPlanAIData.isEndKHHienTai = true;
}

void ControlPlanAI::EndKHHienTai() {
    cbEndAction();
    khActive = {};
}

void ControlPlanAI::ChangeTargetKH() {
    if (khActive.actionActive && khActive.actionActive->infoActionAI->notEndByClearTarget) return;
    baseUnit->EndPlan();
}

void ControlPlanAI::NoteLeftTarget(int key) {
    mKeyLeftTarget = key;
    mTimeOfLeaving = MainGamePlay::Instance->timePlayBattle;
}

bool ControlPlanAI::HasJustLeft(int key) const {
    return key == mKeyLeftTarget &&
           MainGamePlay::Instance->timePlayBattle < mTimeOfLeaving + kSecondsUntilTurningBack;
}

int ControlPlanAI::TypeActionNow() const {
    return khActive.actionActive ? khActive.actionActive->typeAction : TypeManager::ACTION_NONE;
}

bool ControlPlanAI::IsAttackOrSkillRunning() const {
    return TypeActionNow() == TypeManager::ACTION_ATTACK ||
           TypeActionNow() == TypeManager::ACTION_ACTIVE_SKILL;
}

bool ControlPlanAI::NotEndByBeHit() const {
    return HasFlag(khActive, &PlanAction::notEndByBeHit, &InfoActionAI::notEndByBeHit);
}

bool ControlPlanAI::NotEndByClearTarget() const {
    return HasFlag(khActive, &PlanAction::notEndByClearTarget, &InfoActionAI::notEndByClearTarget);
}

bool ControlPlanAI::NotEndByAreaFireWaitHide() const {
    return HasFlag(khActive, &PlanAction::notEndByAreaFireWaitHide, &InfoActionAI::notEndByAreaFireWaitHide);
}
