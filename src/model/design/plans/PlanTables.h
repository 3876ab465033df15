#pragma once
#include "model/design/plans/PlanAction.h"
#include "model/design/tables/FieldsOfRow.h"

// The flat tables of plans. Lists of numbers hold the ids of rows of the other tables.

struct ConditionActionDefinition : ConditionAction {
    int id = 0;
    FIELDS_OF_ROW(ConditionActionDefinition, ConditionAction, (isDataOutMy), id)
};
struct ListConditionActionDefinition {
    int id = 0;
    std::vector<int> dkActions;
    FIELDS(ListConditionActionDefinition, id, dkActions)
};
struct ActionAIUnitDefinition : InfoActionAI {
    int id = 0;
    std::vector<int> dkAction, dkEndAction;
    FIELDS_OF_ROW(ActionAIUnitDefinition, InfoActionAI, (dkAction, dkEndAction), id, dkAction, dkEndAction)
};
struct PlanAIUnitDefinition : PlanAction {
    int id = 0;
    std::vector<int> listInfoActionAI, dkEndKh, dkKh;
    FIELDS_OF_ROW(PlanAIUnitDefinition, PlanAction, (listInfoActionAI, dkEndKh, dkKh), id, listInfoActionAI,
                  dkEndKh, dkKh)
};

// The plans that units are given, with all that they consist of.
struct JsonPlanAIUnitDefinition {
    std::vector<PlanAIUnitDefinition> PlanAIApplyAll;  // for everybody
    std::vector<PlanAIUnitDefinition> PlanAI;
    // For fighting in the player's hands.
    std::vector<PlanAIUnitDefinition> PlanAIControlAutoAtk, PlanAIControlAutoAtkMelee;
    std::vector<ActionAIUnitDefinition> ActionAI;
    std::vector<ListConditionActionDefinition> ListConditionAction;
    std::vector<ConditionActionDefinition> ConditionAction;
    FIELDS(JsonPlanAIUnitDefinition, PlanAIApplyAll, PlanAI, PlanAIControlAutoAtk, PlanAIControlAutoAtkMelee,
           ActionAI, ListConditionAction, ConditionAction)
};

// A unit that has plans.
struct PlanAIUnitAllDefinition {
    int id = 0;
    int idUnit = 0;
    FIELDS(PlanAIUnitAllDefinition, id, idUnit)
};
struct JsonPlanAIUnitAllDefinition {
    std::vector<PlanAIUnitAllDefinition> InfoAllUnit;
    FIELDS(JsonPlanAIUnitAllDefinition, InfoAllUnit)
};

// A plan of one unit: a plan of the tables with changes, which stand side by side.
struct InfoAIUnitDefinition {
    int id = 0;
    int typeBaseXLPlan = 0;  // the list that it joins: an XL_PLAN_ of TypeManager
    int idBaseKH = 0;        // an ID_KEHOACH_ of ConfigToolPlanAI
    int tileGetKH = 0, tileGiamGetKH = 0;
    std::vector<int> typeCS;     // what changes: CS_ of ConfigToolPlanAI
    std::vector<float> valueCS;  // to what
    std::vector<int> posCS;      // where: TO_ of ConfigToolPlanAI
    std::vector<int> indexAction, indexListCondition, indexCondition;
    FIELDS(InfoAIUnitDefinition, id, typeBaseXLPlan, idBaseKH, tileGetKH, tileGiamGetKH, typeCS, valueCS,
           posCS, indexAction, indexListCondition, indexCondition)
};
struct JsonInfoPlanAIUnitDefinition {
    std::vector<InfoAIUnitDefinition> InfoPlanAIUnit;
    FIELDS(JsonInfoPlanAIUnitDefinition, InfoPlanAIUnit)
};

// The same with the usual changes only.
struct InfoUnitPlanAIDefinition {
    int id = 0;
    int typeBaseXLPlan = 0;
    int typeBaseKH = 0;  // a KEHOACH_ of TypeManager
    int tileGetKH = 0, tileGiamGetKH = 0;
    int indexAtk = 0;
    float timeEndAtk = 0, timeEndBeHit = 0;
    float kcAction = 0;
    FIELDS(InfoUnitPlanAIDefinition, id, typeBaseXLPlan, typeBaseKH, tileGetKH, tileGiamGetKH, indexAtk,
           timeEndAtk, timeEndBeHit, kcAction)
};
