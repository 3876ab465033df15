/*
 * Gives compile-time numbers and nothing else: there is no state, no function and no order of
 * calls. Code compares its ints with these constants, and KindNames turns the words of design
 * files into them, with a table made from the names in this header. So a name matters as much as
 * its number: a constant must begin like its group for its word to be found. Since plain ints
 * carry no group, the compiler accepts a number from the wrong one, and many groups use the same
 * small numbers with other meanings.
 */
#pragma once

// The battle's vocabulary: the numbers by which units, attacks, skills, areas, waves and the unit AI call
// things, kept as plain ints everywhere. Stages, unit designs and AI plans hold the same numbers, so none may
// change. A number means something only within its group; the names mix English and Vietnamese, and what a
// Vietnamese word means stands at its group.
class TypeManager {
public:
    // How a plan may be chosen.
    static constexpr int XL_PLAN_UNKNOW = 1;
    // UNKNOW is 1 in this group, not 0 as in the movement kinds, so an int left at 0 equals none
    // of these plans.
    static constexpr int XL_PLAN_BARRIER = 2;
    static constexpr int XL_PLAN_ATTACK_TARGET = 3;
    static constexpr int XL_PLAN_TRIGGER = 4;
    static constexpr int XL_PLAN_TRIGGER_AUTO_ATTACK = 5;

    // What a cell of the path grid holds.
    static constexpr int NODE_FINDPATH_GROUND = 1;
    // Cell kinds are not surface ids: fire is 3 here but ID_AREA_SURFACE_FIRE is 2, while water
    // happens to be 4 in both. A cell kind has to be translated before it is used as an area id.
    static constexpr int NODE_FINDPATH_WALL = 2;
    static constexpr int NODE_FINDPATH_FIRE = 3;
    static constexpr int NODE_FINDPATH_WATER = 4;

    // Movement kinds of a unit.
    static constexpr int TYPE_UNIT_MOVE_UNKNOW = 0;
    static constexpr int TYPE_UNIT_MOVE_GROUND = 1;
    static constexpr int TYPE_UNIT_MOVE_FLY = 2;

    // Manual-control modes.
    static constexpr int MODE_CONTROL_UNIT_NONE = 1;
    static constexpr int MODE_CONTROL_UNIT_AUTO_ATTACK = 2;
    static constexpr int MODE_CONTROL_UNIT_NOT_AUTO_ATTACK = 3;

    // Group tags (sides).
    static constexpr int TAG_INDEX_ALLY = 1;
    // Hit targets number the sides differently: TAG_INDEX_ALLY is 1 and HIT_ATTACK_ALLY 2,
    // TAG_INDEX_ENEMY is 2 and HIT_ATTACK_ENEMY 1. A tag used as a hit target would swap friend
    // and foe, though zombies, 3 in both, would look right.
    static constexpr int TAG_INDEX_ENEMY = 2;
    static constexpr int TAG_INDEX_ZOMBIE = 3;
    static constexpr int TAG_INDEX_WILD = 4;
    static constexpr int TAG_INDEX_SOUL = 5;

    // Unit action states.
    static constexpr int UNIT_STATE_IDLE = 0;
    // States and actions are numbered apart. ATTACK is 2 in both, but UNIT_STATE_DIE is 3 and
    // ACTION_DIE 9; state 3 read as an action would be ACTION_DUNG_NHIN.
    static constexpr int UNIT_STATE_RUN = 1;
    static constexpr int UNIT_STATE_ATTACK = 2;
    static constexpr int UNIT_STATE_DIE = 3;
    static constexpr int UNIT_STATE_FACE_DIE = 4;
    static constexpr int UNIT_STATE_ACTIVE_SKILL = 5;
    static constexpr int UNIT_STATE_APPEAR = 6;
    static constexpr int UNIT_STATE_DISOBEY = 7;
    static constexpr int UNIT_STATE_TIRED = 8;

    // Links between units (mounts).
    static constexpr int TYPE_LINK_UNIT_NONE = 1;
    static constexpr int TYPE_LINK_UNIT_MOUNT = 2;
    // A second group starts here, the place within the link. Both groups begin at 1, for no link
    // or an unknown place, so the number alone does not tell which of them is meant.
    static constexpr int TYPE_LINK_POS_UNKNOW = 1;
    static constexpr int TYPE_LINK_POS_MOUNT = 2;
    static constexpr int TYPE_LINK_POS_ON_MOUNT = 3;

    // What kind of body something is (vat the: body).
    static constexpr int VATTHE_Unknow = 0;
    // The word for 0 is "Unknow" in mixed case, and KindNames minds the case, so "UNKNOW" is not
    // found for typeVatThe.
    static constexpr int VATTHE_UNIT = 1;
    static constexpr int VATTHE_BARRIER_MISSION = 2;
    static constexpr int VATTHE_BULLET = 3;
    static constexpr int VATTHE_SOUL = 4;
    // The numbers go from 4 to 8. For 5, 6 or 7 KindNames::ConstantOf gives an empty name and
    // WordOf the digits.
    static constexpr int VATTHE_EXPLOSION = 8;
    static constexpr int VATTHE_AREA_SURFACE = 9;
    static constexpr int VATTHE_DISEASES = 10;

    // Attack warning kinds and positions.
    static constexpr int HELP_ACTIVE_ATTACK_NONE = 0;
    static constexpr int HELP_ACTIVE_ATTACK_DIRECTION = 1;
    static constexpr int HELP_ACTIVE_ATTACK_AREA = 2;
    static constexpr int HELP_ACTIVE_ATTACK_WARNING_1 = 3;
    // From here on it is the place, for posHelpActiveAttack. It has no 0, unlike the kinds above,
    // so WordOf turns 0 into "NONE" for typeHelpActiveAttack but into "0" for this field.
    static constexpr int TYPE_POS_HELP_ATTACK_ATTACK = 1;
    static constexpr int TYPE_POS_HELP_ATTACK_CHARGE = 2;

    // Hit targets.
    static constexpr int HIT_UNKNOW = 0;
    static constexpr int HIT_ATTACK_ENEMY = 1;
    static constexpr int HIT_ATTACK_ALLY = 2;
    static constexpr int HIT_ATTACK_ZOMBIE = 3;
    static constexpr int HIT_ATTACK_ALL = 4;
    static constexpr int HIT_ATTACK_AREA = 5;
    static constexpr int HIT_ATTACK_MYSELF = 6;
    static constexpr int HIT_ATTACK_SOUL = 7;

    // Hit strengths.
    static constexpr int LEVELHIT_NONE = 0;
    // The three levels stand in order of strength, so they can be compared by size. A new level
    // put at the end would have to be the strongest to keep that.
    static constexpr int LEVELHIT_NORMAL = 1;
    static constexpr int LEVELHIT_STRONG = 2;

    // Conditions of an action or plan (DK, dieu kien: condition; KC, khoang cach: distance; XAC_SUAT: chance;
    // KH, ke hoach: plan).
    static constexpr int DKACTION_NONE = 0;
    // IN and OUT are separate conditions, and the step from one to the other differs: KC_TARGET_IN
    // is 1 and OUT 2, KC_TARGET_IN_X is 7 and OUT_X 9, RANGE_ATTACK_IN_X is 14 and OUT_X 15. The
    // opposite has to be looked up by name, not reckoned.
    static constexpr int DKACTION_KC_TARGET_IN = 1;
    static constexpr int DKACTION_KC_TARGET_OUT = 2;
    static constexpr int DKACTION_XAC_SUAT = 3;
    // In a design, "COUNT_TIME" as typeDk becomes 4: KindNames puts DKACTION_ before the word and
    // looks up the whole name, so COUNT_TIME_RANDOM, 22, is not mistaken for it.
    static constexpr int DKACTION_COUNT_TIME = 4;
    static constexpr int DKACTION_RANGE_ATTACK_IN = 5;
    static constexpr int DKACTION_RANGE_ATTACK_OUT = 6;
    static constexpr int DKACTION_KC_TARGET_IN_X = 7;
    static constexpr int DKACTION_KC_TARGET_IN_Y = 8;
    static constexpr int DKACTION_KC_TARGET_OUT_X = 9;
    static constexpr int DKACTION_KC_TARGET_OUT_Y = 10;
    static constexpr int DKACTION_OTHER_TARGET_IN = 11;
    static constexpr int DKACTION_SWITCH_TARGET_IN = 12;
    static constexpr int DKACTION_SWITCH_TARGET_IN_X = 13;
    static constexpr int DKACTION_RANGE_ATTACK_IN_X = 14;
    static constexpr int DKACTION_RANGE_ATTACK_OUT_X = 15;
    static constexpr int DKACTION_RANGE_ATTACK_IN_Y = 16;
    static constexpr int DKACTION_RANGE_ATTACK_OUT_Y = 17;
    static constexpr int DKACTION_SWITCH_TARGET_IN_RANGE_ATTACK_X = 18;
    static constexpr int DKACTION_SWITCH_TARGET_IN_RANGE_ATTACK_XY = 19;
    static constexpr int DKACTION_TARGET_NULL = 20;
    static constexpr int DKACTION_ACTIVE_IDLE = 21;
    static constexpr int DKACTION_COUNT_TIME_RANDOM = 22;
    static constexpr int DKACTION_SWITCH_TARGET_END_KH_IN_X = 23;
    static constexpr int DKACTION_ID_SKILL = 24;
    static constexpr int DKACTION_FIRST_UNIT_PLAYER = 25;
    static constexpr int DKACTION_HAVE_TARGET_CAN_ATTACK = 26;
    static constexpr int DKACTION_UNIT_IN_RANGE_ATTACK_XY = 27;
    static constexpr int DKACTION_UNIT_OUT_RANGE_ATTACK_XY = 28;
    static constexpr int DKACTION_UNIT_IN_RANGE_ATTACK_XY_IDATTACK = 29;
    static constexpr int DKACTION_UNIT_OUT_RANGE_ATTACK_XY_IDATTACK = 30;
    static constexpr int DKACTION_TARGET_IS_BARRIER = 31;
    static constexpr int DKACTION_TARGET_IS_NOT_BARRIER = 32;
    static constexpr int DKACTION_ACTIVE_TRIGGER_DELAY_ATTACK = 33;
    static constexpr int DKACTION_END_ACTIVE_SKILL = 34;
    static constexpr int DKACTION_SWITCH_TARGET_IN_RANGE_XY = 35;
    static constexpr int DKACTION_COUNT_USE_SKILL = 36;
    static constexpr int DKACTION_TYPE_ATTACK = 37;
    static constexpr int DKACTION_NOT_STUN = 38;
    static constexpr int DKACTION_OUT_MAP = 39;
    static constexpr int DKACTION_RAGE_OUT = 40;
    // No condition is 41, so WordOf gives "41" for it. The other numbers from 0 to 77 each have a
    // name.
    static constexpr int DKACTION_SWITCH_TARGET_RANGER_IN_RANGE_X = 42;
    static constexpr int DKACTION_TARGET_NOT_NULL = 43;
    static constexpr int DKACTION_CD_ATTACK_SPEED_DONE = 44;
    static constexpr int DKACTION_CD_ATTACK_SPEED_NOT_DONE = 45;
    static constexpr int DKACTION_IS_JUST_ACTIVE_ATTACK_IN_ANIM = 46;
    static constexpr int DKACTION_IS_WILL_CRIT_ATTACK = 47;
    static constexpr int DKACTION_NOT_IS_WILL_CRIT_ATTACK = 48;
    static constexpr int DKACTION_COMPLETE_MOVE_TO = 49;
    static constexpr int DKACTION_IN_MAX_RANGE_ATTACK = 50;
    static constexpr int DKACTION_JOYSTICK_ACTIVE = 51;
    static constexpr int DKACTION_JOYSTICK_NOT_ACTIVE = 52;
    static constexpr int DKACTION_MOVE_DIRECTION_NOT_ZERO = 53;
    static constexpr int DKACTION_MOVE_DIRECTION_ZERO = 54;
    static constexpr int DKACTION_NOT_ENEMY_IN_KC_AUTO_XY = 55;
    static constexpr int DKACTION_SWITCH_ENEMY_IN_KC_AUTO_XY = 56;
    static constexpr int DKACTION_END_ACTIVE_ATTACK = 57;
    static constexpr int DKACTION_RANGE_SKILL_IN_X = 58;
    static constexpr int DKACTION_RANGE_SKILL_IN_Y = 59;
    static constexpr int DKACTION_RANGE_SKILL_OUT_X = 60;
    static constexpr int DKACTION_RANGE_SKILL_OUT_Y = 61;
    // COUNTCLONE goes GREATER, LESS, EQUALS from 62, but HP_RATE and STAMINA go LESS, GREATER,
    // EQUALS, from 72 and 75. A comparison worked out from the first number of a set would
    // therefore swap greater and less in one of them.
    static constexpr int DKACTION_GREATER_COUNTCLONE = 62;
    static constexpr int DKACTION_LESS_COUNTCLONE = 63;
    static constexpr int DKACTION_EQUALS_COUNTCLONE = 64;
    static constexpr int DKACTION_END_ACTIVE_APPEAR = 65;
    static constexpr int DKACTION_INDEX_SKILL = 66;
    static constexpr int DKACTION_END_ACTIVE_CHARGE = 67;
    static constexpr int DKACTION_SWITCH_TARGET_END_KH_BY_GOAL_UNIT = 68;
    static constexpr int DKACTION_GREATER_RANK = 69;
    static constexpr int DKACTION_DONT_ACTIVE_RELOAD_BULLET = 70;
    static constexpr int DKACTION_ACTIVE_RELOAD_BULLET = 71;
    static constexpr int DKACTION_LESS_HP_RATE = 72;
    static constexpr int DKACTION_GREATER_HP_RATE = 73;
    static constexpr int DKACTION_EQUALS_HP_RATE = 74;
    static constexpr int DKACTION_LESS_STAMINA = 75;
    static constexpr int DKACTION_GREATER_STAMINA = 76;
    static constexpr int DKACTION_EQUALS_STAMINA = 77;

    // Unit goals and personalities.
    static constexpr int TYPE_GOAL_UNIT_NORMAL = 1;
    // Goals and personalities agree on the names of 1 and 2 and part at 3: goal 3 is
    // DEFENSE_SKIP_PASS_X, personality 3 is ATTACK. KindNames has a field for the personalities
    // and none for the goals.
    static constexpr int TYPE_GOAL_UNIT_DEFENSE = 2;
    static constexpr int TYPE_GOAL_UNIT_DEFENSE_SKIP_PASS_X = 3;
    static constexpr int TYPE_GOAL_UNIT_ATTACK_VEHICLE = 4;
    static constexpr int TYPE_GOAL_UNIT_ATTACK_ENEMY_NEAR = 5;
    static constexpr int TYPE_PERSONALITY_UNIT_NORMAL = 1;
    static constexpr int TYPE_PERSONALITY_UNIT_DEFENSE = 2;
    static constexpr int TYPE_PERSONALITY_UNIT_ATTACK = 3;

    // What a unit does now (DUNG_NHIN: stand and look; LAN: roll; HS: revive).
    static constexpr int ACTION_NONE = 0;
    // Up to 16, what is both an action and a plan has one number: ATTACK 2, DUNG_NHIN 3, LAN 5, HS
    // 8, DIE 9, BE_HIT 15, MOVE_TO 16. Above that they part: 17 is ACTION_ACTIVE here but
    // KEHOACH_SIT among the plans, so a plan's number can't simply be taken as an action.
    static constexpr int ACTION_MOVE_FOLLOW_TARGET = 1;
    static constexpr int ACTION_ATTACK = 2;
    static constexpr int ACTION_DUNG_NHIN = 3;
    // No action is 4, 7, 13 or 14. As plans, 4, 13 and 14 do have a meaning: MOVE_FORWARD,
    // DIE_EXPLOSION and CRIT_ATTACK.
    static constexpr int ACTION_LAN = 5;
    static constexpr int ACTION_MOVE_MAX_RANGE = 6;
    static constexpr int ACTION_HS = 8;
    static constexpr int ACTION_DIE = 9;
    static constexpr int ACTION_WAIT_TARGET = 10;
    static constexpr int ACTION_RELOAD = 11;
    static constexpr int ACTION_ACTIVE_SKILL = 12;
    static constexpr int ACTION_BE_HIT = 15;
    static constexpr int ACTION_MOVE_TO = 16;
    static constexpr int ACTION_ACTIVE = 17;
    static constexpr int ACTION_FASH_RUN = 18;
    static constexpr int ACTION_APPEAR = 19;
    // The eight actions from 20 to 27 have counterparts among the plans in the same order, 38 to
    // 45, a step of 18. The step is not general: MOVE_TO_DIRECTION is 29 here and 46 there, which
    // is 17.
    static constexpr int ACTION_MOVE_AUTO_IDLE = 20;
    static constexpr int ACTION_MOVE_AUTO_STAND_ATK = 21;
    static constexpr int ACTION_MOVE_AUTO_RUN_ATK = 22;
    static constexpr int ACTION_MOVE_AUTO_RUN = 23;
    static constexpr int ACTION_RIDE_ON_MOUNT = 24;
    static constexpr int ACTION_WAIT_RIDE_ON_MOUNT = 25;
    static constexpr int ACTION_DROP_OUT_MOUNT = 26;
    static constexpr int ACTION_DISOBEY_MOUNT = 27;
    static constexpr int ACTION_MOVE_MAX_RANGE_SKILL = 28;
    static constexpr int ACTION_MOVE_TO_DIRECTION = 29;
    static constexpr int ACTION_CHARGE_BEFORE_ATK = 30;
    static constexpr int ACTION_TIRED = 31;

    // What a unit means to do (KEHOACH: plan; TU_TAT: ends by itself).
    static constexpr int KEHOACH_NONE = 0;
    static constexpr int KEHOACH_MOVE_FOLLOW = 1;
    static constexpr int KEHOACH_ATTACK = 2;
    static constexpr int KEHOACH_DUNG_NHIN = 3;
    static constexpr int KEHOACH_MOVE_FORWARD = 4;
    static constexpr int KEHOACH_LAN = 5;
    static constexpr int KEHOACH_MOVE_MAX_RANGE = 6;
    // No plan is 7, and 12, 20, 22, 27, 31 and 36 have no name either. For such a number in
    // typeKH, ConstantOf is empty and WordOf gives the digits.
    static constexpr int KEHOACH_HS = 8;
    static constexpr int KEHOACH_DIE = 9;
    static constexpr int KEHOACH_WAIT_TARGET = 10;
    static constexpr int KEHOACH_RELOAD = 11;
    static constexpr int KEHOACH_DIE_EXPLOSION = 13;
    static constexpr int KEHOACH_CRIT_ATTACK = 14;
    static constexpr int KEHOACH_BE_HIT = 15;
    static constexpr int KEHOACH_MOVE_TO = 16;
    static constexpr int KEHOACH_SIT = 17;
    static constexpr int KEHOACH_DROP_OIL = 18;
    static constexpr int KEHOACH_WAIT_THING = 19;
    static constexpr int KEHOACH_CRIT_ATTACK_RANGE = 21;
    // Several plans share a word with a skill id but not the number: IMM_EXPLOSION is 23 here and
    // 8 as IDSKILL_, EVADE_MELEE 24 and 9, SUMMON_NEAR 30 and 13, BLINK_TARGET_BACK 35 and 23. A
    // skill id taken for a plan would turn BLINK_TARGET_BACK into IMM_EXPLOSION.
    static constexpr int KEHOACH_IMM_EXPLOSION = 23;
    static constexpr int KEHOACH_EVADE_MELEE = 24;
    static constexpr int KEHOACH_ACTIVE_SKILL_ATTACK = 25;
    static constexpr int KEHOACH_BE_STUN = 26;
    static constexpr int KEHOACH_FASH_RUN_FIRST_POINT = 28;
    // One word with three numbers: the plan is 29, ACTION_APPEAR 19 and UNIT_STATE_APPEAR 6. In
    // design files the field, typeKH or typeAction, decides between the first two.
    static constexpr int KEHOACH_APPEAR = 29;
    static constexpr int KEHOACH_SUMMON_NEAR = 30;
    static constexpr int KEHOACH_DUNG_CHO_FIRE = 32;
    static constexpr int KEHOACH_JUMP_TO_RANGER = 33;
    static constexpr int KEHOACH_ALLY_MOVE_FINISH = 34;
    static constexpr int KEHOACH_BLINK_TARGET_BACK = 35;
    static constexpr int KEHOACH_ACTIVE_SKILL_TU_TAT = 37;
    static constexpr int KEHOACH_AUTO_IDLE = 38;
    static constexpr int KEHOACH_AUTO_STAND_ATTACK = 39;
    static constexpr int KEHOACH_AUTO_RUN_ATTACK = 40;
    static constexpr int KEHOACH_AUTO_RUN = 41;
    static constexpr int KEHOACH_ACTIVE_RIDE_ON_MOUNT = 42;
    static constexpr int KEHOACH_ACTIVE_WAIT_RIDE_ON_MOUNT = 43;
    static constexpr int KEHOACH_ACTIVE_DROP_OUT_MOUNT = 44;
    static constexpr int KEHOACH_ACTIVE_DISOBEY_MOUNT = 45;
    static constexpr int KEHOACH_MOVE_TO_DIRECTION = 46;
    static constexpr int KEHOACH_ACTIVE_SKILL_TU_TAT_TOUCH = 47;
    static constexpr int KEHOACH_TOUCH_ATTACK = 48;
    static constexpr int KEHOACH_TIRED = 49;

    // Attack types.
    static constexpr int ATTACK_TYPE_MELEE = 1;
    static constexpr int ATTACK_TYPE_RANGE = 2;
    // The spelling counts: a design has to write "EXPLOTION" for typeAttack, since Find compares
    // letter by letter and gives nothing for "EXPLOSION".
    static constexpr int ATTACK_TYPE_EXPLOTION = 3;
    static constexpr int ATTACK_TYPE_MELEE_KNOCKBACK = 4;
    static constexpr int ATTACK_TYPE_MYSELF = 5;
    static constexpr int ATTACK_TYPE_AREA = 6;
    // EXPLOTION, EXPLOTION_ALL and EXPLOTION_DELETE are 3, 7 and 9, so a test for explosions has
    // to name each. A range from 3 to 9 would also take in MELEE_KNOCKBACK, MYSELF, AREA and
    // ELEMENT.
    static constexpr int ATTACK_TYPE_EXPLOTION_ALL = 7;
    static constexpr int ATTACK_TYPE_ELEMENT = 8;
    static constexpr int ATTACK_TYPE_EXPLOTION_DELETE = 9;

    // Attack elements (races).
    static constexpr int ATTACK_RACE_NORMAL = 0;
    // An element and the ground of that name have different numbers: fire is 1 here and 2 as an
    // area, oil 4 and 1. From water to thunder the race is one more than the area, which makes a
    // mix-up easy to miss: race 5 is water, area 5 is ice.
    static constexpr int ATTACK_RACE_FIRE = 1;
    static constexpr int ATTACK_RACE_POISON = 2;
    static constexpr int ATTACK_RACE_CRIT_NORMAL = 3;
    static constexpr int ATTACK_RACE_OIL = 4;
    static constexpr int ATTACK_RACE_WATER = 5;
    static constexpr int ATTACK_RACE_ICE = 6;
    static constexpr int ATTACK_RACE_SMOKE = 7;
    static constexpr int ATTACK_RACE_LIGHTING = 8;
    static constexpr int ATTACK_RACE_THUNDER = 9;
    static constexpr int ATTACK_RACE_FREEZE = 10;
    static constexpr int ATTACK_RACE_CRIT_NORMAL_RANGE = 11;
    static constexpr int ATTACK_RACE_WIND = 12;
    // An element is not the status of the same name: STUN is 13 here and 5 as TYPE_EFFECT_STUN,
    // FREEZE 10 and 2, COLD 15 and 7.
    static constexpr int ATTACK_RACE_STUN = 13;
    static constexpr int ATTACK_RACE_REGEN_HEAL = 14;
    static constexpr int ATTACK_RACE_COLD = 15;

    // Skill kinds.
    static constexpr int SKILL_TYPE_PASS_ATTACK = 1;
    // These kinds belong to the field typeSkill and the IDSKILL_ numbers to idSkill: 10 is
    // INTO_UNIT_LINK as a kind but ATTACK as an id.
    static constexpr int SKILL_TYPE_PASS_BE_ATTACK = 2;
    static constexpr int SKILL_TYPE_ACTIVE_ATTACK = 3;
    static constexpr int SKILL_TYPE_TOUCH_SKILL = 4;
    static constexpr int SKILL_TYPE_DIE_SKILL = 5;
    static constexpr int SKILL_TYPE_IN_RANGE = 6;
    static constexpr int SKILL_TYPE_TIME_ACTIVE = 7;
    static constexpr int SKILL_TYPE_TRIGGER = 8;
    static constexpr int SKILL_TYPE_ADD_DMG_ATK = 9;
    static constexpr int SKILL_TYPE_INTO_UNIT_LINK = 10;
    static constexpr int SKILL_TYPE_COUNT_ATTACK = 11;
    static constexpr int SKILL_TYPE_LINK_BUTTON = 12;

    // Added skills (attacks that do not belong to a unit).
    static constexpr int ID_SKILL_ADD_AIR_STRIKE = 1;
    // ID_SKILL_ and IDSKILL_ are different groups, told apart by one underscore. The field idSkill
    // uses IDSKILL_, so "SPRAY" is not found there, and the number 8 reads back as IMM_EXPLOSION.
    static constexpr int ID_SKILL_ADD_FATAL_EXPLOSION = 2;
    static constexpr int ID_SKILL_ADD_EXPLOSION_RELOAD = 3;
    static constexpr int ID_SKILL_ADD_ROCKET_LAUNCHER = 4;
    static constexpr int ID_SKILL_ADD_BULLET_ONE = 5;
    static constexpr int ID_SKILL_25_SYMMETRIC_5 = 6;
    static constexpr int ID_SKILL_RND_BURST_1 = 7;
    static constexpr int ID_SKILL_SPRAY = 8;
    static constexpr int ID_SKILL_ADD_CONVERT_ATTACK_EXOPLOSION = 9;
    static constexpr int ID_SKILL_ADD_CONVERT_ATTACK_NITO = 10;
    static constexpr int ID_SKILL_ADD_SHOKE_WAVE = 11;
    static constexpr int ID_SKILL_AOE_DURATION = 12;
    static constexpr int ID_SKILL_ADD_HIDE = 13;

    // Guns, gun models and bullets (CHAI_THUOC: potion bottle).
    static constexpr int ID_GUN_SHOOTGUN = 1;
    // For typeGun, KindNames looks for names that begin with ID_GUN_. This one begins with
    // ID_TYPE_GUN_, so 2 has no word there and WordOf gives the digit.
    static constexpr int ID_TYPE_GUN_U8 = 2;
    static constexpr int ID_GUN_ONE_BULLET = 3;
    static constexpr int ID_GUN_SNIPER = 4;
    static constexpr int ID_GUN_PISTOL = 5;
    static constexpr int ID_GUN_ARROW = 6;
    static constexpr int ID_CHAI_THUOC = 7;
    static constexpr int ID_GUN_ROCKET = 8;
    static constexpr int ID_GUN_BULLET_DIRECTION = 9;
    static constexpr int ID_GUN_EXPLOSION = 10;
    static constexpr int ID_TYPE_GUN_BASIC = 17;
    static constexpr int ID_TYPE_GUN_REVOLVER = 18;
    static constexpr int ID_TYPE_GUN_RIFLE = 19;
    // The lines do not follow the numbers: 24 to 30 stand before 20 to 23, and 31 and 32 are
    // bullets further down. Before a number is taken for something new, the whole group has to be
    // looked through.
    static constexpr int ID_TYPE_GUN_SHOTGUN_MEO = 24;
    static constexpr int ID_GUN_CROSSBOW = 25;
    static constexpr int ID_GUN_SOL = 26;
    static constexpr int ID_GUN_LUNA = 27;
    static constexpr int ID_GUN_DESOLATOR = 28;
    static constexpr int ID_GUN_HAVOC = 29;
    static constexpr int ID_GUN_SHREDDER = 30;
    static constexpr int ID_TYPE_GUN_U14 = 20;
    static constexpr int ID_TYPE_U13_SKILL_1 = 21;
    static constexpr int ID_TYPE_GUN_U3 = 22;
    static constexpr int ID_TYPE_GUN_U32 = 23;
    static constexpr int ID_GUN_U25 = 33;
    static constexpr int ID_GUN_BULLET_NON_LIMIT = 34;
    // 6 is also ID_GUN_ARROW. ConstantOf still gives ID_GUN_ARROW for a typeGun of 6, because this
    // name does not begin with ID_GUN_.
    static constexpr int ID_BULLET_RED_BULLET = 6;
    static constexpr int ID_BULLET_SOL_EXPLOSION = 31;
    static constexpr int ID_BULLET_LUNA_EXPLOSION = 32;

    // Skill ids.
    static constexpr int IDSKILL_HS = 1;
    static constexpr int IDSKILL_TOUCH_REGEN_HP = 2;
    static constexpr int IDSKILL_DIE_EXPLOSION = 3;
    static constexpr int IDSKILL_ATTACK_ARENA = 4;
    static constexpr int IDSKILL_DONT_BE_HIT = 5;
    static constexpr int IDSKILL_TAUNT = 6;
    static constexpr int IDSKILL_DROP_BOOM = 7;
    static constexpr int IDSKILL_IMM_EXPLOSION = 8;
    static constexpr int IDSKILL_EVADE_MELEE = 9;
    static constexpr int IDSKILL_ATTACK = 10;
    static constexpr int IDSKILL_BUFF = 11;
    static constexpr int IDSKILL_SELF_EXPLOSION = 12;
    static constexpr int IDSKILL_SUMMON_NEAR = 13;
    static constexpr int IDSKILL_DROP_BOX = 14;
    static constexpr int IDSKILL_DIE_DROP_BOX = 15;
    static constexpr int IDSKILL_WIND_ALL_ENEMY = 16;
    static constexpr int IDSKILL_JUMP_TO_RANGER = 17;
    static constexpr int IDSKILL_FIRST_ATTACK = 18;
    static constexpr int IDSKILL_BUFF_HEAL_AREA = 19;
    static constexpr int IDSKILL_BUFF_HEAL_MYSELF = 20;
    static constexpr int IDSKILL_DIE_TRANSFORMATION = 21;
    static constexpr int IDSKILL_DMG_AOE = 22;
    static constexpr int IDSKILL_BLINK_TARGET_BACK = 23;
    static constexpr int IDSKILL_MULTI_ARROW_TARGET = 24;
    static constexpr int IDSKILL_ACTIVE_ATTACK_TU_TAT = 25;
    static constexpr int IDSKILL_ACTIVE_DROP_ITEM = 26;
    // The IMMUTE_DMG ids are 27, 29, 30 and 33. A range test from 27 to 33 would let in
    // ATTACK_SKILL_TU_TAT, ACTIVE_NOW and CONVERT_ATTACK, so each has to be named.
    static constexpr int IDSKILL_IMMUTE_DMG = 27;
    static constexpr int IDSKILL_ATTACK_SKILL_TU_TAT = 28;
    static constexpr int IDSKILL_IMMUTE_DMG_MELEE = 29;
    static constexpr int IDSKILL_IMMUTE_DMG_RANGE = 30;
    static constexpr int IDSKILL_ACTIVE_NOW = 31;
    static constexpr int IDSKILL_CONVERT_ATTACK = 32;
    static constexpr int IDSKILL_IMMUTE_DMG_EXPLOSION = 33;

    // What a unit does when its appearance ends.
    static constexpr int TYPE_ACTIONEND_DELETE_MYSELF = 1;
    static constexpr int TYPE_ACTIONEND_DELETE_MYSELF_AND_RUN = 2;
    // The numbers go from 2 to 5, so a table indexed by them needs seven places, 0 to 6, with
    // nothing at 0, 3 and 4.
    static constexpr int TYPE_ACTIONEND_ADD_IN_BATTLE = 5;
    static constexpr int TYPE_ACTIONEND_FINDTARGET = 6;

    // Surface areas.
    static constexpr int ID_AREA_SURFACE_GROUND = 0;
    // OIL and MEDKIT are the bounds that InfoSurfaceAreaData::SetLevel checks. GROUND, 0, lies
    // outside them and is logged, and so would a new area 10 be until that check is widened.
    static constexpr int ID_AREA_SURFACE_OIL = 1;
    static constexpr int ID_AREA_SURFACE_FIRE = 2;
    static constexpr int ID_AREA_SURFACE_SMALL_FIRE = 3;
    static constexpr int ID_AREA_SURFACE_WATER = 4;
    static constexpr int ID_AREA_SURFACE_ICE = 5;
    static constexpr int ID_AREA_SURFACE_SMOKE = 6;
    static constexpr int ID_AREA_SURFACE_LIGHTING = 7;
    static constexpr int ID_AREA_SURFACE_THUNDER = 8;
    static constexpr int ID_AREA_SURFACE_MEDKIT = 9;

    // Dropped skill items.
    static constexpr int ID_ITEM_DROP_BOOM_U14 = 1;
    // Items and skill animations share the field typeItem, so their numbers must not meet: items
    // take 1 to 5 and animations start at 6. For 3, WordOf finds no animation and goes on to the
    // item CHAI_THUOC_U47. An item numbered 6 would read back as the animation UNIT_2_1.
    static constexpr int ID_ITEM_DROP_BOX_U22 = 2;
    static constexpr int ID_ITEM_DROP_CHAI_THUOC_U47 = 3;
    static constexpr int ID_ITEM_DROP_BOOM_U48 = 4;
    static constexpr int ID_ITEM_DROP_ARROW = 5;

    // Skill animations.
    static constexpr int ID_ANIM_SKILL_UNIT_2_1 = 6;
    static constexpr int ID_ANIM_SKILL_UNIT_2_2 = 7;
    static constexpr int ID_ANIM_SKILL_UNIT_12_1 = 8;
    static constexpr int ID_ANIM_SKILL_UNIT_12_2 = 9;
    static constexpr int ID_ANIM_SKILL_UNIT_49_1 = 10;
    static constexpr int ID_ANIM_SKILL_UNIT_49_2 = 11;
    static constexpr int ID_ANIM_SKILL_UNIT_13_1 = 12;
    static constexpr int ID_ANIM_SKILL_UNIT_13_2 = 13;
    static constexpr int ID_ANIM_SKILL_UNIT_13_CRIT = 14;
    static constexpr int ID_ANIM_SKILL_UNIT_3_1 = 15;
    static constexpr int ID_ANIM_SKILL_UNIT_3_CRIT = 16;
    static constexpr int ID_ANIM_SKILL_UNIT_1_1 = 17;
    static constexpr int ID_ANIM_SKILL_UNIT_1_2 = 18;
    static constexpr int ID_ANIM_SKILL_UNIT_7_1 = 19;
    static constexpr int ID_ANIM_SKILL_UNIT_27_1 = 20;
    static constexpr int ID_ANIM_SKILL_UNIT_25_1 = 21;
    static constexpr int ID_ANIM_SKILL_UNIT_25_CRIT = 22;
    static constexpr int ID_ANIM_SKILL_UNIT_8_CRIT = 23;
    static constexpr int ID_ANIM_SKILL_UNIT_29_2 = 24;
    static constexpr int ID_ANIM_SKILL_UNIT_32_CRIT = 25;
    static constexpr int ID_ANIM_SKILL_UNIT_32_1 = 26;
    static constexpr int ID_ANIM_SKILL_UNIT_24_1 = 27;
    static constexpr int ID_ANIM_SKILL_UNIT_24_2 = 28;
    // The 1001 is part of the name; the number is 29. As a number, 1001 is
    // ID_ANIM_SKILL_AIR_STRIKE.
    static constexpr int ID_ANIM_SKILL_UNIT_1001_1 = 29;
    static constexpr int ID_ANIM_SKILL_UNIT_9_1 = 30;
    static constexpr int ID_ANIM_SKILL_UNIT_1_3 = 31;
    static constexpr int ID_ANIM_SKILL_UNIT_1_4 = 32;
    static constexpr int ID_ANIM_SKILL_UNIT_1_5 = 33;
    static constexpr int ID_ANIM_SKILL_UNIT_16_1 = 34;
    static constexpr int ID_ANIM_SKILL_UNIT_16_2 = 35;
    static constexpr int ID_ANIM_SKILL_UNIT_16_3 = 36;
    static constexpr int ID_ANIM_SKILL_UNIT_18_1 = 37;
    static constexpr int ID_ANIM_SKILL_UNIT_18_2 = 38;
    // A second run of numbers starts here, 1000 to 1006 after 38, so these ids do not suit as
    // direct indexes into a short list.
    static constexpr int ID_ANIM_SKILL_ACTIVE_NOW = 1000;
    static constexpr int ID_ANIM_SKILL_AIR_STRIKE = 1001;
    static constexpr int ID_ANIM_SKILL_EXPLOSION_RELOAD = 1002;
    static constexpr int ID_ANIM_SKILL_ROCKET_LAUNCHER = 1003;
    static constexpr int ID_ANIM_SKILL_BULLET_1 = 1004;
    static constexpr int ID_ANIM_SKILL_UNIT_EXPLOSION = 1005;
    static constexpr int ID_ANIM_SKILL_AOE_DMG_H2 = 1006;

    // Movement of thrown items.
    static constexpr int TYPE_ITEM_MOVE_NOW_TARGET = 1;
    static constexpr int TYPE_ITEM_MOVE_DIRECTION_TO_TARGET = 2;
    static constexpr int TYPE_ITEM_MOVE_NOW_TARGET_RANDOM = 3;
    static constexpr int TYPE_ITEM_MOVE_STAND_MY_FACING = 4;
    static constexpr int TYPE_ITEM_MOVE_TO_TARGET = 5;
    static constexpr int TYPE_ITEM_MOVE_TO_FOLLOW_LOCK_TARGET = 6;
    static constexpr int TYPE_ITEM_MOVE_DIRECTION_TO_TARGET_ROCKET = 7;
    static constexpr int TYPE_ITEM_MOVE_TO_FOLLOW_MYSELF = 8;

    // Weather.
    static constexpr int ID_WEATHER_LIGHTING = 1;

    // Status effects.
    static constexpr int TYPE_EFFECT_POISION = 1;
    static constexpr int TYPE_EFFECT_FREEZE = 2;
    static constexpr int TYPE_EFFECT_BURN_FIRE = 3;
    static constexpr int TYPE_EFFECT_THUNDER = 4;
    static constexpr int TYPE_EFFECT_STUN = 5;
    static constexpr int TYPE_EFFECT_REGEN_HP = 6;
    static constexpr int TYPE_EFFECT_COLD = 7;

    // Death kinds.
    static constexpr int TYPE_DIE_NORMAL_STAND = 1;
    static constexpr int TYPE_DIE_EXPLOSION_BROKEN = 2;
    static constexpr int TYPE_DIE_PUSH_SMALL = 3;
    static constexpr int TYPE_DIE_PUSH_LARGE = 4;

    // Summons.
    static constexpr int TYPE_SKILL_SUMMON_UNIT_CLONE = 1;
    static constexpr int TYPE_SKILL_SUMMON_UNIT_NEW = 2;
    // The next three say how the summoned unit appears, for the field typeAppearSummon. Its
    // numbers are not those of typeSkillSummonUnit: 2 is NEW there and JUMP here.
    static constexpr int TYPE_APPEAR_SUMMON_UNIT_STAND = 1;
    static constexpr int TYPE_APPEAR_SUMMON_UNIT_JUMP = 2;
    static constexpr int TYPE_APPEAR_SUMMON_UNIT_DIG = 3;  // out of the ground, as waves do on the open field

    // Wave triggers.
    static constexpr int TYPE_TRIGGERWAVE_DIE = 1;
    static constexpr int TYPE_TRIGGERWAVE_RATE_HP = 2;
    static constexpr int TYPE_TRIGGERWAVE_START = 3;
    static constexpr int TYPE_TRIGGERWAVE_CLEAR_MAP = 4;

    // Wave spawning and spawn positions.
    static constexpr int TYPE_SPAWN_WAVE_DELAY = 1;
    static constexpr int TYPE_SPAWN_WAVE_CLEAR = 2;
    // Positions count from 1 again, so 2 is CLEAR as a way to spawn and RANDOM as a position.
    static constexpr int TYPE_SPAWN_POS_SINGLE = 1;
    static constexpr int TYPE_SPAWN_POS_RANDOM = 2;
    static constexpr int TYPE_SPAWN_POS_CUSTOM = 3;

    // Doors.
    static constexpr int TYPE_DOOR_PLAYER_SPAWN = 1;
    static constexpr int TYPE_DOOR_MOVE_TO_STAGE = 2;
    static constexpr int TYPE_DOOR_COMPLETE_STAGE = 3;
    static constexpr int TYPE_DOOR_OPEN_ARMORY = 4;
    static constexpr int TYPE_DOOR_OPEN_SHOP = 5;

    // Attack effects.
    static constexpr int ID_EFFECT_EXPLOSION_BOOMB = 1;
    static constexpr int ID_EFFECT_SMASH_BOSS1 = 2;
    static constexpr int ID_EFFECT_EXPLOSION_FLY = 3;
    static constexpr int ID_EFFECT_EXPLOSION_POISON_FLY = 4;
    static constexpr int ID_EFFECT_EXPLOSION_SKILL_U1_2 = 5;
    static constexpr int ID_EFFECT_EXPLOSION_SMALL_BOOM = 6;
    static constexpr int ID_EFFECT_EXPLOSION_MAGIC_FIRE = 7;
    static constexpr int ID_EFFECT_SHOCKWAVE = 8;
    static constexpr int ID_EFFECT_EXPLOSION_MAGIC_TIM = 9;
    static constexpr int ID_EFFECT_EXPLOSION_MAGIC_1 = 10;
    static constexpr int ID_EFFECT_EXPLOSION_MAGIC_2 = 11;
    // A second name for 1. As a word it gives 1, but the way back gives EXPLOSION_BOOMB, which
    // comes first in the alphabet, so a design translated to numbers and back would change its
    // word though not its number.
    static constexpr int ID_EFFECT_HIT_ON_DMG_DIE_EXPLOSION = 1;

    // Camera shakes.
    static constexpr int TYPE_SHAKE_SMALL = 1;
    static constexpr int TYPE_SHAKE_NORMAL = 2;
    static constexpr int TYPE_SHAKE_LARGE = 3;

    // World-run abilities.
    static constexpr int ID_ABILITIES_SKILL_EXTRA_SHOT = 1;
    static constexpr int ID_ABILITIES_SKILL_RICOCHET = 2;
    static constexpr int ID_ABILITIES_SKILL_BRUST_SHOT = 3;
    static constexpr int ID_ABILITIES_SKILL_PIERCING = 4;
    // From here the ids and the kinds part, because two levels have two ids but one kind:
    // ATK_BOOST is 5 and 6 with kind 5, ATK_SPEED_BOOST 7 and 8 with kind 6, CRIT_BOOST 9 and 10
    // with kind 7.
    static constexpr int ID_ABILITIES_SKILL_ATK_BOOST_LV1 = 5;
    static constexpr int ID_ABILITIES_SKILL_ATK_BOOST_LV2 = 6;
    static constexpr int ID_ABILITIES_SKILL_ATK_SPEED_BOOST_LV1 = 7;
    static constexpr int ID_ABILITIES_SKILL_ATK_SPEED_BOOST_LV2 = 8;
    static constexpr int ID_ABILITIES_SKILL_CRIT_BOOST_LV1 = 9;
    static constexpr int ID_ABILITIES_SKILL_CRIT_BOOST_LV2 = 10;
    // After three pairs of levels the id is 3 ahead of the kind, from MAX_HP_BOOST, 11 and 8, to
    // INVINCIBLE_SHIELD, 15 and 12. It ends there: id 16 is a conversion kit, kind 13 is
    // PERCENT_ATK_BASE.
    static constexpr int ID_ABILITIES_SKILL_MAX_HP_BOOST = 11;
    static constexpr int ID_ABILITIES_SKILL_MEDKIT = 12;
    static constexpr int ID_ABILITIES_SKILL_HEALING_FACTOR = 13;
    static constexpr int ID_ABILITIES_SKILL_VAMPIRE = 14;
    static constexpr int ID_ABILITIES_SKILL_INVINCIBLE_SHIELD = 15;
    static constexpr int ID_ABILITIES_SKILL_SMG_CONVERSION_KIT = 16;
    static constexpr int ID_ABILITIES_SKILL_SNAKE_SHOT_CONVERSION_KIT = 17;
    static constexpr int ID_ABILITIES_SKILL_LMG_CONVERSION_KIT = 18;
    static constexpr int ID_ABILITIES_SKILL_SNIPER_CONVERSION_KIT = 19;
    static constexpr int ID_ABILITIES_SKILL_FULL_AUTO_CONVERSION_KIT = 20;
    static constexpr int ID_ABILITIES_SKILL_DOUBLE_BARREL_CONVERSION_KIT = 21;
    // AIR_STRIKE is 22 as an ability, 1 as an added skill and 1001 as an animation, so going from
    // one to another needs a mapping. The same holds for EXPLOSION_RELOAD, with 23, 3 and 1002,
    // and ROCKET_LAUNCHER, with 25, 4 and 1003.
    static constexpr int ID_ABILITIES_SKILL_AIR_STRIKE = 22;
    static constexpr int ID_ABILITIES_SKILL_EXPLOSION_RELOAD = 23;
    static constexpr int ID_ABILITIES_SKILL_FATAL_EXPLOSION = 24;
    static constexpr int ID_ABILITIES_SKILL_ROCKET_LAUNCHER = 25;

    // World-run ability kinds.
    static constexpr int TYPE_ABILITIES_SKILL_EXTRA_SHOT = 1;
    static constexpr int TYPE_ABILITIES_SKILL_RICOCHET = 2;
    static constexpr int TYPE_ABILITIES_SKILL_BRUST_SHOT = 3;
    static constexpr int TYPE_ABILITIES_SKILL_PIERCING = 4;
    static constexpr int TYPE_ABILITIES_SKILL_ATK_BOOST = 5;
    static constexpr int TYPE_ABILITIES_SKILL_ATK_SPEED_BOOST = 6;
    static constexpr int TYPE_ABILITIES_SKILL_CRIT_BOOST = 7;
    static constexpr int TYPE_ABILITIES_SKILL_MAX_HP_BOOST = 8;
    static constexpr int TYPE_ABILITIES_SKILL_MEDKIT = 9;
    static constexpr int TYPE_ABILITIES_SKILL_HEALING_FACTOR = 10;
    static constexpr int TYPE_ABILITIES_SKILL_VAMPIRE = 11;
    static constexpr int TYPE_ABILITIES_SKILL_INVINCIBLE_SHIELD = 12;
    // The eleven kinds from 13 to 23 end in _BASE. CRIT_CHANCE_BASE and CRIT_DMG_BASE are the two
    // of them without PERCENT in the name, so a search for that word does not give the whole set.
    static constexpr int TYPE_ABILITIES_SKILL_PERCENT_ATK_BASE = 13;
    static constexpr int TYPE_ABILITIES_SKILL_PERCENT_RANGLE_BASE = 14;
    static constexpr int TYPE_ABILITIES_SKILL_PERCENT_FIRE_RATE_BASE = 15;
    static constexpr int TYPE_ABILITIES_SKILL_CRIT_CHANCE_BASE = 16;
    static constexpr int TYPE_ABILITIES_SKILL_CRIT_DMG_BASE = 17;
    static constexpr int TYPE_ABILITIES_SKILL_PERCENT_ACCURACY_BASE = 18;
    static constexpr int TYPE_ABILITIES_SKILL_PERCENT_VELOCITY_BASE = 19;
    static constexpr int TYPE_ABILITIES_SKILL_PERCENT_MAGAZINE_BASE = 20;
    static constexpr int TYPE_ABILITIES_SKILL_PERCENT_RELOAD_TIME_BASE = 21;
    static constexpr int TYPE_ABILITIES_SKILL_PERCENT_PELLET_BASE = 22;
    static constexpr int TYPE_ABILITIES_SKILL_PERCENT_SIZE_BULLET_BASE = 23;
    static constexpr int TYPE_ABILITIES_SKILL_AMOUNT = 24;
    static constexpr int TYPE_ABILITIES_SKILL_DPS_INCREASE = 25;
    // COUNTDOWN is 26 here and 1 as TYPE_ABILITY_LU_COUNTDOWN. The field typeAbilityLU uses the
    // latter, so "COUNTDOWN" in a design gives 1.
    static constexpr int TYPE_ABILITIES_SKILL_COUNTDOWN = 26;
    static constexpr int RACE_ABILITY_SKILL_NORMAL = 1;

    // Combat ranges and unit ranks.
    static constexpr int TYPE_COMBAT_MELEE = 1;
    static constexpr int TYPE_COMBAT_RANGE = 2;
    // MID_RANGE is 3, above RANGE, so the numbers do not follow the distance and can't be used to
    // sort units by reach. MELEE and RANGE agree with ATTACK_TYPE_, but 3 is EXPLOTION there.
    static constexpr int TYPE_COMBAT_MID_RANGE = 3;
    static constexpr int TYPE_UNIT_IN_BATTLE_NORMAL = 1;
    static constexpr int TYPE_UNIT_IN_BATTLE_BOSS = 2;

    // Grabbing (TOM: grab; NGUOI_TOM: who grabs; BI_TOM: who is grabbed; KHONG_CHE: hold down; BAT_TINH:
    // knock out).
    static constexpr int TYPE_ATTACK_TOM_NONE = 0;
    static constexpr int TYPE_ATTACK_TOM_KHONG_CHE_FULL = 1;
    static constexpr int BI_TOM_STATE_NONE = 0;
    static constexpr int BI_TOM_STATE_NGUOI_TOM = 1;
    // State 2 says that a unit is grabbed, while TYPE_BI_TOM_ below says in what way, so a 2 there
    // means BAT_TINH.
    static constexpr int BI_TOM_STATE_BI_TOM = 2;
    static constexpr int TYPE_BI_TOM_KHONG_CHE = 1;
    static constexpr int TYPE_BI_TOM_BAT_TINH = 2;

    // Forces.
    static constexpr int TYPE_FORE_KNOCKBACK = 1;

    // Ability level-up kinds.
    static constexpr int TYPE_ABILITY_LU_COUNTDOWN = 1;
    static constexpr int TYPE_ABILITY_LU_DMG_BASE = 2;
    static constexpr int TYPE_ABILITY_LU_AMOUNT_ITEM_DROP = 3;
    static constexpr int TYPE_ABILITY_LU_SIZE_COLL_ACTIVE_X = 4;
    static constexpr int TYPE_ABILITY_LU_SIZE_COLL_ACTIVE_Y = 5;

    // Indexes of added skill animations.
    static constexpr int ID_INDEX_ANIM_SKILL_ADD = 1001;
    // 1001 and 1002 are also ID_ANIM_SKILL_AIR_STRIKE and ID_ANIM_SKILL_EXPLOSION_RELOAD.
    // KindNames does not mix them up for typeItem, since these two names begin with ID_INDEX_.
    static constexpr int ID_INDEX_ANIM_SKILL_ADD_2 = 1002;

    // Skill emitters and their fire angles (BP, bo phat: emitter).
    static constexpr int ID_BP_SKILL_LINE_FIRE = 1;
    static constexpr int ID_BP_SKILL_25_SYMMETRIC_5 = 2;
    static constexpr int ID_BP_SKILL_RND_BURST_1 = 3;
    static constexpr int ID_BP_SKILL_SPRAY = 4;
    static constexpr int TYPE_ANGLE_BP_FIRE_NONE = 1;
    // NONE is 1 in this group, so a design that means it writes "NONE" or 1 for typeAngleFire; 0
    // has no name.
    static constexpr int TYPE_ANGLE_BP_FIRE_SYMMETRIC = 2;
    static constexpr int TYPE_ANGLE_BP_FIRE_RANDOM_AREA = 3;
    static constexpr int TYPE_ANGLE_BP_FIRE_RANDOM_SYMMETRIC = 4;
    static constexpr int TYPE_ANGLE_BP_FIRE_RANDOM_LEFT_RIGHT = 5;

    // Animation directions.
    static constexpr int TYPE_ANIM_DIR_RIGHT = 1;
    // Directions go counterclockwise from right in steps of 45 degrees, so the angle is the number
    // less 1, times 45: UP is 3 and gives 90. Opposites are 4 apart, such as UPRIGHT, 2, and
    // DOWNLEFT, 6.
    static constexpr int TYPE_ANIM_DIR_UPRIGHT = 2;
    static constexpr int TYPE_ANIM_DIR_UP = 3;
    static constexpr int TYPE_ANIM_DIR_UPLEFT = 4;
    static constexpr int TYPE_ANIM_DIR_LEFT = 5;
    static constexpr int TYPE_ANIM_DIR_DOWNLEFT = 6;
    static constexpr int TYPE_ANIM_DIR_DOWN = 7;
    static constexpr int TYPE_ANIM_DIR_DOWNRIGHT = 8;

    // Mood of a unit card.
    static constexpr int TYPE_MOOD_UI_UNIT_LOW_LV = 1;
    // The numbers are not a scale: LOW_LV is 1 and VERRY_LOW_LV 2, so the lower mood has the
    // higher number, while from NORMAL_LV, 3, to VERRY_HIGHT_LV, 5, they do rise. Moods have to be
    // compared by name, not by size.
    static constexpr int TYPE_MOOD_UI_UNIT_VERRY_LOW_LV = 2;
    static constexpr int TYPE_MOOD_UI_UNIT_NORMAL_LV = 3;
    static constexpr int TYPE_MOOD_UI_UNIT_HIGHT_LV = 4;
    static constexpr int TYPE_MOOD_UI_UNIT_VERRY_HIGHT_LV = 5;
};
