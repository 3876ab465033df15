#pragma once
#include <vector>

class BaseUnit;
struct InfoSkillUnitData;
struct ListConditionAction;

// The skills' share of a step: fires those that go off when a foe comes near, and lets their timers run.
class SkillUpdateUnitSystem {
public:
    void Init() { indexRangeJustActive = -1; }
    // A unit without skills is passed over.
    void UpdateSkillUnit(BaseUnit& baseUnit, float deltaTime);
    // Tries the skill at that place of the unit's list of in-range skills.
    void CheckActiveSkillRange(BaseUnit& baseUnit, int index);

    // Tests conditions of a skill at once, as the AI would: one group must hold whole. An empty group holds,
    // an empty list does not. A condition that finds another target turns the unit on it.
    static bool CheckConditionSkillFast(BaseUnit& baseUnit, const InfoSkillUnitData& skill,
                                        const std::vector<ListConditionAction>& groups);

    // The place of the in-range skill that fired last, whoever's it was. It is tried last.
    int indexRangeJustActive = -1;
};
