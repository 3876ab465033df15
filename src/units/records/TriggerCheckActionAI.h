#pragma once

// What has happened to a unit and waits for its answer. A raised flag makes the trigger plans of its kind
// candidates at the next choice of a plan; whoever cannot wait for that also ends the running plan by force.
// Which flag calls for which plan, and which comes first, stands in the table of ai/plans/Triggers.cpp.
struct TriggerCheckActionAI {
    // Events: lowered when their plan starts.
    bool hsTrigger = false;  // hoi sinh: falls and rises again
    bool dieTrigger = false;
    bool dieExplosionTrigger = false;
    bool dungDoiTrigger = false;  // dung doi: stands and waits for the player's first hero
    bool beHitTrigger = false;
    bool immExplosionTrigger = false;  // braces itself against a blast
    bool evadeTrigger = false;
    bool attackSkillTrigger = false;
    bool appearTrigger = false;
    bool summonTrigger = false;
    bool allyMoveFinishTrigger = false;  // leaves the field
    bool blinkTargetBackTrigger = false;
    bool touchSkillTuTat = false;  // a skill that the player asked for (tu tat: ends by itself)
    bool touchAttack = false;
    bool rideMountTrigger = false;
    bool waitRideMountTrigger = false;
    bool dropOutMountTrigger = false;
    bool disobeyTrigger = false;  // a mount throws its rider

    // States: they call for their plan again and again until somebody lowers them.
    bool reloadTrigger = false;
    bool sitTrigger = false;
    bool moveToTrigger = false;
    bool moveFollowTargetTrigger = false;
    bool moveToDirection = false;
    bool dropOilTrigger = false;
    bool stunTrigger = false;
    bool firstAttackTrigger = false;  // the opening charge
    bool activeSkillTuTat = false;    // a skill that the unit chose itself
    bool tiredStaminaTrigger = false;
    bool waitOffFireTrigger = false;  // calls for no plan

    void ClearTriggerByControlUnit() { activeSkillTuTat = false; }
    void ClearTriggerByTargetNullByMoveUseSkill() { activeSkillTuTat = false; }
    void ClearTriggerByDie() { activeSkillTuTat = false; }
    void ResetPool() { *this = {}; }

    // Whether a flag calls for plans of that KEHOACH_ kind.
    bool IsRaisedFor(int typeKH) const;
    // A trigger plan of that kind starts: the event that it answers is over.
    void ActiveStartTrigger(int typeKH);
    void logTrigger() const;  // all flags in one line of the log
};
