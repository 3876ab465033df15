#pragma once
#include <optional>
#include <string>
#include <vector>

#include "model/design/DesignFile.h"
#include "model/design/plans/ConditionAction.h"

// One step of a plan: what the unit does, and when the step may begin and must end.
struct InfoActionAI {
    int typeAction = 0;  // an ACTION_ of TypeManager
    int indexLayer = 0;
    float TimeEndAction = 0;
    std::vector<ListConditionAction> dkAction, dkEndAction;
    float timeReAction = 0, timeDelayEnd = 0;
    int idAttack = 0;                  // the unit's attack, counted from 1
    float minIndex = 0, maxIndex = 0;  // between these the length of a timed action is drawn
    int idStageAnimator = 0;
    std::vector<int> typeActionEnd;  // what happens at the end: TYPE_ACTIONEND_
    bool notEndByAreaFireWaitHide = false;
    bool notEndByClearTarget = false;
    bool notEndByBeHit = false;
    FIELDS(InfoActionAI, typeAction, indexLayer, TimeEndAction, dkAction, dkEndAction, timeReAction,
           timeDelayEnd, idAttack, minIndex, maxIndex, idStageAnimator, typeActionEnd,
           notEndByAreaFireWaitHide, notEndByClearTarget, notEndByBeHit)
};

// One plan of a unit: its steps in order, when it can be chosen, when it ends by force, and how often it is
// chosen among others (KH, ke hoach: plan; tile: share; giam: lessen).
struct PlanAction {
    int typeKH = 0;  // a KEHOACH_ of TypeManager; 0 is no plan
    std::vector<InfoActionAI> listInfoActionAI;
    std::vector<ListConditionAction> dkEndKh, dkKh;  // an empty dkKh: at any time
    int tileGetKH = 0;                               // weight; 0 is never chosen by weight
    int tileGiamGetKH = 0;                           // taken off the weight after each run
    bool isNeedTarget = false;
    int idAttack = 0;  // the attack that its conditions look at, counted from 1
    int idSkill = 0;
    bool notEndByAreaFireWaitHide = false;
    bool notEndByClearTarget = false;
    bool notEndByBeHit = false;
    FIELDS(PlanAction, typeKH, listInfoActionAI, dkEndKh, dkKh, tileGetKH, tileGiamGetKH, isNeedTarget,
           idAttack, idSkill, notEndByAreaFireWaitHide, notEndByClearTarget, notEndByBeHit)

    static bool NeedsTarget(int typeKH);  // what isNeedTarget is set to for a battle
    static const PlanAction defaultNew;   // stands for no plan
};
inline const PlanAction PlanAction::defaultNew{};

// All that one kind of unit can mean to do.
struct AllPlanUse {
    std::vector<PlanAction> arrXLUnknow, arrXLBarrier;  // never chosen
    std::vector<PlanAction> arrXLAttackTarget;          // how it fights by itself
    std::vector<PlanAction> arrPlanTrigger;             // answers to what happens to it; these come first
    // How it fights in the player's hands: with a ranged weapon, and with its fists.
    std::vector<PlanAction> arrPlanTriggerAutoAttack, arrPlanTriggerAutoAttackMelee;
    FIELDS(AllPlanUse, arrXLUnknow, arrXLBarrier, arrXLAttackTarget, arrPlanTrigger, arrPlanTriggerAutoAttack,
           arrPlanTriggerAutoAttackMelee)

    // None when there is no such resource, which the log then says.
    static std::optional<AllPlanUse> CreateFromJSON(const std::string& path);
};

// The resource "Datas/DataPlanAIUnit/PlanAIUnit" + battle unit id.
struct SetInfoPlanUnitScriptable : DesignFile {
    std::string idUnit;
    AllPlanUse allPlanUse;
    FIELDS(SetInfoPlanUnitScriptable, idUnit, allPlanUse)
};
