#pragma once
#include <memory>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"
#include "units/records/TriggerCheckActionAI.h"

class ActionAI;
class BaseUnit;
struct AllPlanUse;
struct PlanAction;

// The plan that a unit is carrying out (KH, ke hoach).
struct PlantActionData {
    PlanAction* basedata = nullptr;  // its design
    int typeKH = 0;                  // a KEHOACH_ of TypeManager; 0: the unit has no plan
    ActionAI* actionActive = nullptr;
    int countAction = 0;  // the place after that of the action that was started last
    float countTimeActiveKH = 0;
    bool isEndKeHoach = false;
};

// A plan that a unit may choose, and how likely it is just now (tile: share).
struct PlanOption {
    PlanAction* basedata = nullptr;
    int tileGetKHNow = 0;
};

// The lists of AllPlanUse from which plans are chosen.
struct AllPlanUseData {
    std::vector<PlanOption> arrXLAttackTarget, arrPlanTrigger;
    std::vector<PlanOption> arrPlanTriggerAutoAttack, arrPlanTriggerAutoAttackMelee;
};

struct ActiveDKAction {
    bool idleActive = true;  // until the object goes to its pool for the first time
};

// One unit's plans, and the one that it is carrying out. The tick (CoreMainGameHelper) decides; this class
// starts and ends. A plan that was chosen starts in the battle's unit pass of the same step, and one that has
// ended is forgotten there. To interrupt a unit, raise a trigger and end its plan by force:
//
//     plans.triggerCheckActionAI.beHitTrigger = true;
//     unit.EndPlan();
class ControlPlanAI : public engine::Component {
public:
    FIELDS(ControlPlanAI)
    ControlPlanAI();
    ~ControlPlanAI() override;

    // Once for each object, in this order. The callbacks tell of the end and the start of each plan.
    void SetupStart(engine::Delegate<void()> onEnd, engine::Delegate<void()> onStart);
    void FistSetup();
    void Setup();  // takes the plan set of the unit's id
    void ResetPool();

    // For the battle's unit pass, in this order.
    void CuongCheEndKH();  // breaks the plan off (cuong che: forced)
    void EndKHHienTai();   // forgets the plan that has ended (hien tai: current)
    void StartKHActive(bool isTriggerPlan, int indexPlan);

    // The unit has another target: the plan ends, unless its action is one that is seen through.
    void ChangeTargetKH();

    // For a moment no condition turns the unit back to the target that another has made it leave. Two
    // searches with different windows, or two foes side by side, would else turn it to and fro in every step.
    void NoteLeftTarget(int key);
    bool HasJustLeft(int key) const;

    // The ACTION_ of TypeManager that is running; ACTION_NONE without one.
    int TypeActionNow() const;
    bool IsAttackOrSkillRunning() const;
    // Whether the running plan or its action goes on in spite of that; false without a plan.
    bool NotEndByBeHit() const;
    bool NotEndByClearTarget() const;
    bool NotEndByAreaFireWaitHide() const;

    // For the tick.
    std::vector<PlanOption>& AttackPlans();  // the unit's own, or those for the player's hands
    void StartAction(int index);
    void EndKH();
    void BreakOffKH();  // with the action's forced end
    void ResetTileGetPlanAll();

    BaseUnit* baseUnit = nullptr;
    TriggerCheckActionAI triggerCheckActionAI;
    ActiveDKAction activeDKAction;
    PlantActionData khActive;
    AllPlanUseData allKHUseData;
    bool isEndCuongCheKH = false;  // the plan was broken off since the last tick

private:
    ActionAI& ActionOf(int typeAction);  // made when first asked for

    int mKeyLeftTarget = -1;
    double mTimeOfLeaving = 0;  // on the battle's clock

    engine::Delegate<void()> cbEndAction, startActionActive;
    std::shared_ptr<AllPlanUse> allKHUse;                        // shared by all units of a kind
    std::vector<std::unique_ptr<ActionAI>> hasInfoActionActive;  // one for each kind that its plans use
};
