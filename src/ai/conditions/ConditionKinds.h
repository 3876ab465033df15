#pragma once
#include "ai/conditions/ConditionCheck.h"
#include "ai/targets/TargetSearch.h"

struct BaseUnitData;

// One condition, asked of one unit: the words in which the table of kinds is written.
struct Question {
    // The gaps between which an attack or a skill reaches.
    struct Reach {
        float minX = 0, maxX = 0, minY = 0, maxY = 0;
    };

    const ConditionCheck& check;
    const ConditionAction& asked;
    BaseUnit& unit;
    const BaseUnitData& own;
    const BaseUnit* target;  // may be none

    // These need a target. Places are those at the start of the step.
    engine::Vec2 Way() const;
    float EdgeX() const;  // the distance to its nearer edge, also from inside its body
    bool ReachesX(const Reach& reach) const;
    bool ReachesY(const Reach& reach) const;  // a target below the unit has a negative gap
    bool IsTargetBase() const;

    Reach AttackReach() const;
    Reach AttackOrSkillReach() const;  // the skill's where no attack is named
    Reach SkillReach() const;
    int IndexSkill() const;
    int SkillUses() const;
    float HealthShare() const;

    // Each looks for the best target in the window.
    bool SeesNobody(FindWindow window) const;
    bool TurnsToAnybody(FindWindow window) const;  // there is one; it becomes the target
    bool TurnsToAnother(FindWindow window,
                        bool offActiveAIFire = false) const;  // neither the target nor the one just left
    bool LosesEverybody(FindWindow window) const;  // there is none; the target follows the answer either way

private:
    int Find(FindWindow window) const;
    bool TurnTo(int key, bool offActiveAIFire) const;
};

struct ConditionKind {
    int typeDk = -1;
    bool needsTarget = false;  // without one it does not hold
    bool searches = false;     // it may give the unit another target
    bool (*holds)(const Question&) = nullptr;

    // None for a number that is no DKACTION_ of TypeManager.
    static const ConditionKind* Of(int typeDk);
};
