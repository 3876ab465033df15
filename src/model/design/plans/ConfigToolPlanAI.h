#pragma once

// The numbers by which the tables of plans refer to each other and to what can be changed in a plan.
class ConfigToolPlanAI {
public:
    // What a change of a plan sets (CS).
    static constexpr int CS_IDATTACK = 1;
    static constexpr int CS_CONDITION_KC_ACTION = 2;
    static constexpr int CS_CONDITION_TIME_END = 3;
    static constexpr int CS_CONDITION_KC_MIN = 4;
    static constexpr int CS_CONDITION_KC_MAX = 5;

    // Where the change goes: to the plan itself, to one of its actions, or to a condition of either.
    static constexpr int TO_PLAN = 1;
    static constexpr int TO_PLAN_DK_ACTIVE = 2;
    static constexpr int TO_PLAN_DK_END = 3;
    static constexpr int TO_ACTION = 4;
    static constexpr int TO_ACTION_DK_ACTIVE = 5;
    static constexpr int TO_ACTION_DK_END = 6;

    // Rows of the table of actions. These are no kinds of action.
    static constexpr int ID_ACTION_MOVE_FOLLOW_TARGET = 1;
    static constexpr int ID_ACTION_ATTACK = 2;
    static constexpr int ID_ACTION_DUNG_NHIN = 3;
    static constexpr int ID_ACTION_DELAY_ATTACK = 4;
    static constexpr int ID_ACTION_DIE = 5;
    static constexpr int ID_ACTION_HS = 6;
    static constexpr int ID_ACTION_WAIT_TARGET = 7;
    static constexpr int ID_ACTION_BE_HIT = 8;
    static constexpr int ID_ACTION_DUNG_NHIN_STUN = 9;
    static constexpr int ID_ACTION_MOVE_TO = 10;
    static constexpr int ID_ACTION_DUNG_NHIN_WAIT_TARGET = 11;
    static constexpr int ID_ACTION_MOVE_FOLLOW_TARGET_ZOMBIE = 12;
    static constexpr int ID_ACTION_ZOMBIE_DUNG_NHIN = 13;
    static constexpr int ID_ACTION_ATTACK_RANGE = 14;
    static constexpr int ID_ACTION_MOVE_MAX_RANGE = 15;
    static constexpr int ID_ACTION_MOVE_FOLLOW_NOT_RESET_DELAY_ATTACK = 16;
    static constexpr int ID_ACTION_DUNG_NHIN_ZOMBIE = 17;
    static constexpr int ID_ACTION_RELOAD = 18;
    static constexpr int ID_ACTION_ACTIVE_SKILL = 19;
    static constexpr int ID_ACTION_ACTIVE_SKILL_TIME_END = 20;
    static constexpr int ID_ACTION_MOVE_MAX_RANGE_ZOMBIE = 21;
    static constexpr int ID_ACTION_MOVE_MAX_RANGE_ATTACK_ZOMBIE = 22;

    // Rows of the table of plans. These are no kinds of plan.
    static constexpr int ID_KEHOACH_ATTACK_MELEE = 1;
    static constexpr int ID_KEHOACH_DUNG_NHIN = 2;
    static constexpr int ID_KEHOACH_DELAY_ATTACK = 3;
    static constexpr int ID_KEHOACH_DIE = 4;
    static constexpr int ID_KEHOACH_HS = 5;
    static constexpr int ID_KEHOACH_WAIT_TARGET = 6;
    static constexpr int ID_KEHOACH_CRIT_ATTACK = 7;
    static constexpr int ID_KEHOACH_BE_HIT = 8;
    static constexpr int ID_KEHOACH_BE_STUN = 9;
    static constexpr int ID_KEHOACH_DUNG_CHO_FIRE = 10;
    static constexpr int ID_KEHOACH_ATTACK_MELEE_ZOMBIE = 11;
    static constexpr int ID_KEHOACH_ZOMBIE_DUNG_NHIN = 12;
    static constexpr int ID_KEHOACH_ATTACK_RANGE = 13;
    static constexpr int ID_KEHOACH_MOVE_FOLLOW_MAX_RANGE = 14;
    static constexpr int ID_KEHOACH_ATTACK_MELEE_RANGE = 15;
    static constexpr int ID_KEHOACH_DUNG_NHIN_BASE = 16;
    static constexpr int ID_KEHOACH_RELOAD = 17;
    static constexpr int ID_KEHOACH_CRIT_ATTACK_RANGE = 18;
    static constexpr int ID_KEHOACH_ACTIVE_SKILL_TU_TAT = 19;
    static constexpr int ID_KEHOACH_ATTACK_RANGE_ZOMBIE = 20;
    static constexpr int ID_KEHOACH_ATTACK_MELEE_RANGE_ZOMBIE = 21;
    static constexpr int ID_KEHOACH_MOVE_MAX_RANGE_ATTACK_ZOMBIE = 22;
};
