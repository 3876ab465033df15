#pragma once
#include <span>
#include <vector>

#include "model/design/plans/ConditionAction.h"

class BaseUnit;

// A condition has found a unit another target. It is handed over when all conditions have been tested.
struct TargetChange {
    BaseUnit* unit = nullptr;
    int keyTarget = -1;
    bool offActiveAIFire = false;  // the unit also stops waiting before a fire

    void Apply() const;
};

// Tests conditions (DK, dieu kien) on one unit as it stands now. All kinds, each with its meaning, stand in
// one table in ConditionKinds.cpp.
struct ConditionCheck {
    BaseUnit& unit;
    std::vector<TargetChange>& targetChanges;  // gets what the conditions ask for
    int indexAttack = -1;                      // the attack meant where a condition names none, from 0
    float countTime = 0;                       // of the plan or action
    int indexSkillCheck = 0;                   // the skill in question, from 1; 0 for the one in use
    int keySkill = 0;                          // whose uses count where a condition names no skill
    bool isDataOutMy = false;                  // attacks are those of the table of added attacks

    // Whether one group holds whole; empty groups do not count. Conditions that look for a target do so
    // even where the answer is known without them.
    bool AnyGroupHolds(std::span<const ListConditionAction> groups) const;

    // An empty group asks for nothing, so what follows it is never looked at.
    static std::span<const ListConditionAction> BeforeEmptyGroup(std::span<const ListConditionAction> groups);
    static bool IsUnconditional(std::span<const ListConditionAction> groups) {
        return groups.empty() || BeforeEmptyGroup(groups).size() < groups.size();
    }
};
