#pragma once
#include <map>
#include <memory>
#include <vector>

#include "ai/conditions/ConditionCheck.h"
#include "ai/plans/PlanChoice.h"

class BrainUnit;
class ControlPlanAI;
struct AllPlanUse;

// The AI of a battle. Its tick goes over the units three times, so that all decide on the same picture of the
// field and nobody gains from standing early in the list:
//
//  1. each unit decides: which plan to start, which action comes next, whether its action or plan is over;
//  2. units without a target get one;
//  3. the decisions are carried out and the running actions are moved on.
//
// Last, the targets that conditions have found are handed over, whether or not their plan was chosen.
class CoreMainGameHelper {
public:
    // deltaTime is BattleClock::kAiTickSeconds. The units must have been listed in the battle's
    // UnitFindTargetSystem. Ends with what follows every tick: each plan may be broken off once again.
    void UpdatePlanUnit(const std::vector<BrainUnit*>& listBrainUnit, float deltaTime);

    // The plans of a kind of unit. Random waits are drawn into them, so each battle has a copy of its own.
    std::shared_ptr<AllPlanUse> PlansOf(int idUnit);

private:
    struct Decision {
        ControlPlanAI* plans = nullptr;
        int typeCheck = 0;  // a TYPE_CONDITION_CHECK_ of Config; 0: nothing but the plan's end is in question
        int result = -1;    // the place of the plan or action; for an action's end 0 means yes
        bool isTriggerPlan = false;
        bool endsPlan = false;
    };

    void ChoosePlan(Decision& decision);
    void FollowPlan(Decision& decision, float deltaTime);
    int ChooseNextAction(const ControlPlanAI& plans);
    ConditionCheck CheckFor(const ControlPlanAI& plans, int idAttack, float countTime);
    static void CarryOut(const Decision& decision, float deltaTime);

    std::vector<Decision> mDecisions;
    std::vector<TargetChange> mTargetChanges;
    PlanChoice mChoice;
    std::map<int, std::shared_ptr<AllPlanUse>> mPlanSets;
};
