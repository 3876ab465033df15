#include "ai/plans/CoreMainGameHelper.h"

#include "ai/actions/ActionAI.h"
#include "ai/plans/ControlPlanAI.h"
#include "ai/plans/Triggers.h"
#include "ai/targets/UnitFindTargetSystem.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/base/Log.h"
#include "engine/data/Resources.h"
#include "model/design/plans/PlanAction.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

std::shared_ptr<AllPlanUse> CoreMainGameHelper::PlansOf(int idUnit) {
    std::shared_ptr<AllPlanUse>& plans = mPlanSets[idUnit];
    if (plans) return plans;
    const std::string path = "Datas/DataPlanAIUnit/PlanAIUnit" + std::to_string(idUnit);
    const auto* file = engine::Resources::Load<SetInfoPlanUnitScriptable>(path);
    plans = std::make_shared<AllPlanUse>(file ? file->allPlanUse : AllPlanUse());
    for (auto* list : {&plans->arrXLAttackTarget, &plans->arrPlanTrigger, &plans->arrPlanTriggerAutoAttack,
                       &plans->arrPlanTriggerAutoAttackMelee}) {
        if (std::erase_if(*list, [](const PlanAction& plan) { return plan.listInfoActionAI.empty(); }))
            engine::Log::Error(path + ": a plan has no action");
        for (PlanAction& plan : *list) plan.isNeedTarget = PlanAction::NeedsTarget(plan.typeKH);
    }
    return plans;
}

void CoreMainGameHelper::UpdatePlanUnit(const std::vector<BrainUnit*>& listBrainUnit, float deltaTime) {
    mDecisions.clear();
    mTargetChanges.clear();
    for (BrainUnit* brain : listBrainUnit) {
        if (brain->timeScale <= 0) continue;
        Decision decision{brain->controlPlanAI};
        if (brain->stateBrain != 0)
            FollowPlan(decision, deltaTime);
        else if (!brain->baseUnit->IsDead())
            ChoosePlan(decision);
        mDecisions.push_back(decision);
    }
    MainGamePlay::Instance->unitFindTargetSystem->UpdateOwnTargets(listBrainUnit);
    for (const Decision& decision : mDecisions) CarryOut(decision, deltaTime);
    for (const TargetChange& change : mTargetChanges) change.Apply();
    for (BrainUnit* brain : listBrainUnit) brain->controlPlanAI->isEndCuongCheKH = false;
}

ConditionCheck CoreMainGameHelper::CheckFor(const ControlPlanAI& plans, int idAttack, float countTime) {
    BaseUnit& unit = *plans.baseUnit;
    return {.unit = unit,
            .targetChanges = mTargetChanges,
            .indexAttack = unit.infoUnit.GetIndexInfoAttackUnit(idAttack - 1),
            .countTime = countTime};
}

// A trigger plan that is called for wins; otherwise one of the attack plans is drawn. The conditions of both
// are tested either way, for the targets that they may find.
void CoreMainGameHelper::ChoosePlan(Decision& decision) {
    ControlPlanAI& plans = *decision.plans;
    const bool hasTarget = plans.baseUnit->baseUnitData.keyDicMainTarget != -1;
    auto offer = [&](const PlanAction& plan, int index, int value) {
        if (plan.typeKH == TypeManager::KEHOACH_NONE || (plan.isNeedTarget && !hasTarget)) return;
        if (auto groups = ConditionCheck::BeforeEmptyGroup(plan.dkKh); !groups.empty())
            mChoice.Offer({index, value}, CheckFor(plans, plan.idAttack, 0).AnyGroupHolds(groups));
        if (ConditionCheck::IsUnconditional(plan.dkKh)) mChoice.OfferUnconditional({index, value});
    };

    mChoice.Clear();
    for (int index = 0; const PlanOption& option : plans.allKHUseData.arrPlanTrigger) {
        const PlanAction& plan = *option.basedata;
        if (plans.triggerCheckActionAI.IsRaisedFor(plan.typeKH))
            offer(plan, index, GetValueTypeTrigger(plan.typeKH));
        ++index;
    }
    const int triggerPlan = mChoice.MostUrgent();

    mChoice.Clear();
    for (int index = 0; const PlanOption& option : plans.AttackPlans()) {
        if (option.tileGetKHNow > 0) offer(*option.basedata, index, option.tileGetKHNow);
        ++index;
    }
    decision.typeCheck = Config::TYPE_CONDITION_CHECK_GET_PLAN;
    decision.isTriggerPlan = triggerPlan >= 0;
    decision.result = decision.isTriggerPlan ? triggerPlan : mChoice.DrawByWeight();
}

void CoreMainGameHelper::FollowPlan(Decision& decision, float deltaTime) {
    ControlPlanAI& plans = *decision.plans;
    PlantActionData& plan = plans.khActive;
    if (plan.typeKH == TypeManager::KEHOACH_NONE) return;
    BaseUnit& unit = *plans.baseUnit;

    if (ActionAI* action = plan.actionActive; action && !action->isEndAction) {
        action->countTimeActive += deltaTime;
        const InfoActionAI& record = *action->infoActionAI;
        bool isOver = CheckFor(plans, record.idAttack, action->countTimeActive)
                          .AnyGroupHolds(ConditionCheck::BeforeEmptyGroup(record.dkEndAction));
        decision.typeCheck = Config::TYPE_CONDITION_CHECK_END_ACTION;
        decision.result = isOver ? 0 : -1;
    } else if (action && plan.countAction < int(plan.basedata->listInfoActionAI.size())) {
        decision.typeCheck = Config::TYPE_CONDITION_CHECK_GET_NEXT_ACTION;
        decision.result = ChooseNextAction(plans);
    } else {
        plans.EndKH();
    }

    if (unit.baseUnitData.keyDicMainTarget > 0 && !UnitFindTargetSystem::TargetOf(unit))
        UnitFindTargetSystem::ForgetTarget(unit);
    if (plan.isEndKeHoach)
        unit.controlPlanAIData.isEndKHHienTai = true;
    else
        plan.countTimeActiveKH += deltaTime * (BattleClock::kPlanSpeed / BattleClock::kActionSpeed);
    decision.endsPlan = CheckFor(plans, plan.basedata->idAttack, plan.countTimeActiveKH)
                            .AnyGroupHolds(plan.basedata->dkEndKh);
}

// The first of the remaining actions that may start.
int CoreMainGameHelper::ChooseNextAction(const ControlPlanAI& plans) {
    const std::vector<InfoActionAI>& actions = plans.khActive.basedata->listInfoActionAI;
    int next = -1;
    for (int index = plans.khActive.countAction; index < int(actions.size()); ++index) {
        const InfoActionAI& action = actions[size_t(index)];
        bool holds = CheckFor(plans, action.idAttack, 0)
                         .AnyGroupHolds(ConditionCheck::BeforeEmptyGroup(action.dkAction));
        if (next < 0 && (holds || ConditionCheck::IsUnconditional(action.dkAction))) next = index;
    }
    return next;
}

void CoreMainGameHelper::CarryOut(const Decision& decision, float deltaTime) {
    ControlPlanAI& plans = *decision.plans;
    const bool hasResult = decision.result >= 0;
    switch (decision.typeCheck) {
        case Config::TYPE_CONDITION_CHECK_GET_PLAN:
            if (hasResult)
                plans.baseUnit->triggerMethodBaseUnitData.triggerStartKhActive(decision.isTriggerPlan,
                                                                               decision.result);
            else
                plans.ResetTileGetPlanAll();
            break;
        case Config::TYPE_CONDITION_CHECK_GET_NEXT_ACTION:
            if (hasResult)
                plans.StartAction(decision.result);
            else
                plans.EndKH();
            break;
        case Config::TYPE_CONDITION_CHECK_END_ACTION:
            if (hasResult) plans.khActive.actionActive->EndAction();
            plans.khActive.actionActive->UpdateAction(deltaTime);
            break;
    }
    if (decision.endsPlan) plans.BreakOffKH();
}
