#pragma once
#include <vector>

#include "engine/data/Fields.h"

// One condition of the unit AI, told in numbers: which of the fields count depends on the kind (DK, dieu
// kien: condition; kc, khoang cach: distance).
struct ConditionAction {
    int typeDk = 0;  // a DKACTION_ of TypeManager
    float kcMin = 0, kcMax = 0, kcAction = 0;
    int indexAction = 0;  // a count, a percentage or a kind
    float timeEnd = 0;
    int indexMin = 0, indexMax = 0;
    int idAttack = 0;    // the unit's attack that it looks at, counted from 1; 0: that of the plan or action
    int indexSkill = 0;  // the skill, likewise
    int isDataOutMy = 0;
    FIELDS(ConditionAction, typeDk, kcMin, kcMax, kcAction, indexAction, timeEnd, indexMin, indexMax,
           idAttack, indexSkill, isDataOutMy)

    // Draws the seconds of a random wait anew.
    void SetupRandomDK();
    static void SetupRandomDKs(std::vector<ConditionAction>& conditions);
};

// All conditions of a group must hold. Where there is a list of groups, one group is enough.
struct ListConditionAction {
    std::vector<ConditionAction> dkActions;
    FIELDS(ListConditionAction, dkActions)
};
