#pragma once

// The game's numbers for heroes, rewards, currencies, attributes and sounds, kept as plain ints everywhere.
// The design tables and the player's saved progress hold the same numbers, so none may change. A number means
// something only within its group.
class IDs {
public:
    // Sound effects: places in the sound manager's list, from 1. UI are menu sounds, CB battle sounds.
    static constexpr int SOUND_UI_POPUP_OPEN = 1;
    static constexpr int SOUND_UI_POPUP_CLOSE = 2;
    static constexpr int SOUND_UI_BUTTON_CLICK = 3;
    static constexpr int SOUND_CB_ENEMY_EXPLOSION = 4;
    static constexpr int SOUND_CB_FINAL_WAVE = 5;
    static constexpr int SOUND_CB_GAMEOVER = 6;
    static constexpr int SOUND_CB_USE_POWERUP = 7;
    static constexpr int SOUND_CB_CLICK_BUY_UNIT = 8;
    static constexpr int SOUND_UI_VICTORY = 9;
    static constexpr int SOUND_UI_REWARD = 10;
    static constexpr int SOUND_CB_BODY_FALL = 11;
    static constexpr int SOUND_CB_EARTH_SKILL_1 = 12;
    static constexpr int SOUND_CB_DOG_BITE = 13;
    static constexpr int SOUND_CB_DOG_DIE = 14;
    static constexpr int SOUND_CB_DOG_HIT = 15;
    static constexpr int SOUND_CB_DOG_MOVE = 16;
    static constexpr int SOUND_CB_E1_ATK = 17;
    static constexpr int SOUND_CB_E2_ATK = 18;
    static constexpr int SOUND_CB_FEMALE_HIT = 19;
    static constexpr int SOUND_CB_E_HIT = 20;
    static constexpr int SOUND_CB_GUARD_S2 = 21;
    static constexpr int SOUND_CB_GUN_AK = 22;
    static constexpr int SOUND_CB_KNIGHT_SLASH = 23;
    static constexpr int SOUND_CB_MALE_HIT = 24;
    static constexpr int SOUND_CB_MONSTER_BIG_WALK = 25;
    static constexpr int SOUND_CB_MONSTER_WALK = 26;
    static constexpr int SOUND_CB_PUNCH = 27;
    static constexpr int SOUND_CB_ROCK_HIT = 28;
    static constexpr int SOUND_CB_SMITH_HIT = 29;
    static constexpr int SOUND_CB_SWING = 30;
    static constexpr int SOUND_CB_GUARD_ATK = 31;
    static constexpr int SOUND_CB_WIND_START = 32;
    static constexpr int SOUND_CB_WITCH_ATK = 33;
    static constexpr int SOUND_CB_WITCH_S2 = 34;
    static constexpr int SOUND_CB_ENEMYBASE_HIT = 35;
    static constexpr int SOUND_CB_VEHICLE_HIT = 36;
    static constexpr int SOUND_CB_LIGHT_ARMOR_RUN = 37;
    static constexpr int SOUND_CB_WHOOSH_1 = 38;
    static constexpr int SOUND_CB_WHOOSH_2 = 39;
    static constexpr int SOUND_CB_HEAVY_ARMOR_CONC_RUN = 40;
    static constexpr int SOUND_CB_HEAVY_ARMOR_RUN = 41;
    static constexpr int SOUND_CB_EVIL_1_S1 = 42;
    static constexpr int SOUND_CB_EXPLOSION_POISON = 43;
    static constexpr int SOUND_CB_START = 44;

    // Music, likewise.
    static constexpr int MUSIC_CB_MAP1 = 1;
    static constexpr int MUSIC_MAINMENU = 2;

    // Heroes and enemies as the player's progress and "Data/Units" know them.
    static constexpr int UNIT_1_GUARD = 1;
    static constexpr int UNIT_2_GUNNER = 2;
    static constexpr int UNIT_3_KNIGHT = 3;
    static constexpr int UNIT_4_FIGHTER = 4;
    static constexpr int UNIT_5_WATER_WITCH = 5;
    static constexpr int UNIT_6_DARK_WITCH = 6;
    static constexpr int UNIT_7_WITCH = 7;
    static constexpr int UNIT_8_BLACKSMITH = 8;
    static constexpr int UNIT_9_ROYALGUARD = 9;
    static constexpr int UNIT_10_ARMORED_WARRIOR = 10;
    static constexpr int UNIT_11_DEVIL = 11;
    static constexpr int UNIT_12_DEVIL_DOG = 12;
    static constexpr int UNIT_13_DEVIL_TREE = 13;
    static constexpr int UNIT_14_DEVIL_BIG = 14;
    static constexpr int UNIT_15_DEVIL_ROCK = 15;
    static constexpr int UNIT_16_DEVIL_EARTH = 16;
    static constexpr int UNIT_17_DEVIL_BOOM = 17;
    static constexpr int UNIT_18_DEVIL_ONE_EYE = 18;
    static constexpr int UNIT_19_DEVIL_FIRE_TREE = 19;
    static constexpr int UNIT_20_DEVIL_KNIGHT = 20;
    static constexpr int UNIT_21_DEVIL_ROYAL_KNIGHT = 21;
    static constexpr int UNIT_22_DEVIL_DRAGON = 22;
    static constexpr int UNIT_23_DEVIL_GUNNER = 23;
    static constexpr int UNIT_24_ANNE_BONNY = 24;
    static constexpr int UNIT_25_FIRE_GOLEM = 25;
    static constexpr int UNIT_26_GHOST_GLADIATOR = 26;
    static constexpr int UNIT_27_HEADLESS_KNIGHT = 27;
    static constexpr int UNIT_28_ICE_DRAKE = 28;
    static constexpr int UNIT_29_DEVIL_DOG_MINI = 29;
    static constexpr int UNIT_30_ROBIN_H = 30;
    static constexpr int UNIT_31_MORGAN_LEFAY = 31;
    static constexpr int UNIT_32_STALE_BREAD = 32;

    // The same, in the same order, as the battle knows them: the ids of unit designs, stages and spawn
    // buttons. The last three do not follow the numbers in their names.
    static constexpr int OLD_UNIT_1_GUARD = 2;
    static constexpr int OLD_UNIT_2_GUNNER = 14;
    static constexpr int OLD_UNIT_3_KNIGHT = 5;
    static constexpr int OLD_UNIT_4_FIGHTER = 17;
    static constexpr int OLD_UNIT_5_WATER_WITCH = 13;
    static constexpr int OLD_UNIT_6_DARK_WITCH = 12;
    static constexpr int OLD_UNIT_7_WITCH = 3;
    static constexpr int OLD_UNIT_8_BLACKSMITH = 45;
    static constexpr int OLD_UNIT_9_ROYALGUARD = 48;
    static constexpr int OLD_UNIT_10_ARMORED_WARRIOR = 49;
    static constexpr int OLD_UNIT_11_DEVIL = 1;
    static constexpr int OLD_UNIT_12_DEVIL_DOG = 7;
    static constexpr int OLD_UNIT_13_DEVIL_TREE = 6;
    static constexpr int OLD_UNIT_14_DEVIL_BIG = 4;
    static constexpr int OLD_UNIT_15_DEVIL_ROCK = 22;
    static constexpr int OLD_UNIT_16_DEVIL_EARTH = 19;
    static constexpr int OLD_UNIT_17_DEVIL_BOOM = 27;
    static constexpr int OLD_UNIT_18_DEVIL_ONE_EYE = 20;
    static constexpr int OLD_UNIT_19_DEVIL_FIRE_TREE = 25;
    static constexpr int OLD_UNIT_20_DEVIL_KNIGHT = 23;
    static constexpr int OLD_UNIT_21_DEVIL_ROYAL_KNIGHT = 29;
    static constexpr int OLD_UNIT_22_DEVIL_DRAGON = 24;
    static constexpr int OLD_UNIT_23_DEVIL_GUNNER = 32;
    static constexpr int OLD_UNIT_24_ANNE_BONNY = 8;
    static constexpr int OLD_UNIT_25_FIRE_GOLEM = 9;
    static constexpr int OLD_UNIT_26_GHOST_GLADIATOR = 10;
    static constexpr int OLD_UNIT_27_HEADLESS_KNIGHT = 11;
    static constexpr int OLD_UNIT_28_ICE_DRAKE = 15;
    static constexpr int OLD_UNIT_50_DEVIL_DOG_MINI = 50;
    static constexpr int OLD_UNIT_29_ROBIN_H = 16;
    static constexpr int OLD_UNIT_30_MORGAN_LEFAY = 18;
    static constexpr int OLD_UNIT_32_STALE_BREAD = 33;

    // Attributes that perks, power-ups and vehicle skills raise. Their texts are ATT_NAME_n and ATT_BONUS_n.
    static constexpr int ATT_BUFF_RANGER = 1;
    static constexpr int ATT_BUFF_LUCK = 2;
    static constexpr int ATT_BUFF_HP = 3;
    static constexpr int ATT_BUFF_MELEE = 4;
    static constexpr int ATT_BUFF_DMG = 5;
    static constexpr int ATT_BUFF_HP_REGEN = 6;
    static constexpr int ATT_BUFF_COURAGE_REGEN = 7;
    static constexpr int ATT_BUFF_PERCENT_RANGER = 8;
    static constexpr int ATT_BUFF_PERCENT_LUCK = 9;
    static constexpr int ATT_BUFF_PERCENT_HP = 10;
    static constexpr int ATT_BUFF_PERCENT_MELEE = 11;
    static constexpr int ATT_BUFF_PERCENT_DMG = 12;
    static constexpr int ATT_BUFF_RESISTANCE_FIRE = 13;
    static constexpr int ATT_BUFF_RESISTANCE_POISON = 14;
    static constexpr int ATT_BUFF_RESISTANCE_STUN = 15;
    static constexpr int ATT_BUFF_RESISTANCE_BULLET = 16;
    static constexpr int ATT_BUFF_RESISTANCE_MELEE = 17;
    static constexpr int ATT_BUFF_RESISTANCE_MAX_FIRE = 18;
    static constexpr int ATT_BUFF_RESISTANCE_MAX_POISON = 19;
    static constexpr int ATT_BUFF_RESISTANCE_MAX_STUN = 20;
    static constexpr int ATT_BUFF_RESISTANCE_MAX_BULLET = 21;
    static constexpr int ATT_BUFF_RESISTANCE_MAX_MELEE = 22;
    static constexpr int ATT_BUFF_PERCENT_MOVE_SPEED = 23;
    static constexpr int ATT_BUFF_PERCENT_HP_REGEN = 24;
    static constexpr int ATT_BUFF_PERCENT_PREPARE_TIME = 25;
    static constexpr int ATT_BUFF_PERCENT_COURAGE_REGEN = 26;
    static constexpr int ATT_BUFF_RESISTANCE_LIGHTNING = 27;
    static constexpr int ATT_BUFF_RESISTANCE_EXPLOSION = 28;
    static constexpr int ATT_BUFF_RESISTANCE_FEAR = 29;
    static constexpr int ATT_BUFF_RESISTANCE_KNOCKBACK = 30;
    static constexpr int ATT_BUFF_RESISTANCE_CRITICAL = 31;
    static constexpr int ATT_BUFF_ATK_SAME_UNITS = 32;
    static constexpr int ATT_BUFF_ARMOUR = 33;
    static constexpr int ATT_BUFF_INVINCIBLE = 34;
    static constexpr int ATT_BUFF_RESISTANCE_ALL = 35;

    // Attributes that are the numbers of one vehicle skill or power-up.
    static constexpr int ATT_DURATION = 100;
    static constexpr int ATT_DMG = 101;
    static constexpr int ATT_DMG_BURN = 102;
    static constexpr int ATT_DMG_AOE = 103;
    static constexpr int ATT_AREA_SIZE = 104;
    static constexpr int ATT_HP = 106;
    static constexpr int ATT_COOLDOWN = 107;
    static constexpr int ATT_STUN_DURATION = 108;
    static constexpr int ATT_POISON_DMG = 109;
    static constexpr int ATT_VEHICLE_DMG = 110;
    static constexpr int ATT_STARTING_COURAGE = 111;
    static constexpr int ATT_SUPPLY_COURAGE = 112;
    static constexpr int ATT_DELOY_SUPPLY = 113;
    static constexpr int ATT_REGEN_PERCENT_HP = 114;
    static constexpr int ATT_REVIVE_CHANCE = 115;
    static constexpr int ATT_STUN_CHANCE = 116;
    static constexpr int ATT_KNOCKBACK_CHANCE = 117;
    static constexpr int ATT_FREEZE_CHANCE = 118;
    static constexpr int ATT_REGEN_HP = 119;

    // Attributes that are special abilities.
    static constexpr int ATT_SPREAD_ATK = 200;
    static constexpr int ATT_SMASH_ATK = 201;
    static constexpr int ATT_SHIELD_MODE = 202;
    static constexpr int ATT_LONG_RANGE = 203;
    static constexpr int ATT_PERCING_BULLET = 204;
    static constexpr int ATT_HIGH_FIRE_RATE = 205;
    static constexpr int ATT_SELF_DESTRUCTION = 206;
    static constexpr int ATT_THROW_GENERADE = 207;
    static constexpr int ATT_EVADE = 208;
    static constexpr int ATT_FAST_MOVEMENT = 209;
    static constexpr int ATT_POISON_NOVA = 210;
    static constexpr int ATT_DEAD_SPIKE = 211;
    static constexpr int ATT_STINGER = 212;
    static constexpr int ATT_BATTLE_CRY = 213;
    static constexpr int ATT_SUMMON = 214;
    static constexpr int ATT_FLY = 215;
    static constexpr int ATT_LIMIT = 216;
    static constexpr int ATT_CLEAR_POISON = 217;

    // Power-up items.
    static constexpr int PW_SPEED = 1;
    static constexpr int PW_POWER = 2;
    static constexpr int PW_QUICKEN = 3;
    static constexpr int PW_REGEN = 4;
    static constexpr int PW_PROTECT = 5;
    static constexpr int PW_FIRE_SPIRIT = 6;
    static constexpr int PW_CLEANSE = 7;
    static constexpr int PW_MAGNETIC = 8;
    static constexpr int PW_SUPPLY = 9;

    // Reward types.
    static constexpr int REWARD_TYPE_CURRENCY = 1;
    static constexpr int REWARD_TYPE_UNLOCK_FEATURE = 2;
    static constexpr int REWARD_TYPE_UNLOCK_CHARACTER = 3;
    static constexpr int REWARD_TYPE_UNLOCK_SKILL = 4;
    static constexpr int REWARD_TYPE_POWER_UP = 5;
    static constexpr int REWARD_TYPE_GOLD_FACTOR = 6;
    static constexpr int REWARD_TYPE_PRE_UNIT = 7;

    // Currencies; cash are the gems.
    static constexpr int CURRENCY_GOLD = 1;
    static constexpr int CURRENCY_CASH = 2;
    static constexpr int CURRENCY_MEDAL = 3;

    // Vehicle skills.
    static constexpr int SKILL_1_OLD_BARREL = 1;
    static constexpr int SKILL_2_SPIKE_WALL = 2;
    static constexpr int SKILL_3_GRENADE = 3;
    static constexpr int SKILL_4_NITROGEL = 4;
    static constexpr int SKILL_5_PHASR_RIFLE = 5;
    static constexpr int SKILL_6_GALTING_GUN = 6;
    static constexpr int SKILL_7_RPG = 7;
    static constexpr int SKILL_8_WATER_BOMB = 8;
    static constexpr int SKILL_9_LAND_MINE = 9;
    static constexpr int SKILL_10_MIDKIT = 10;
    static constexpr int SKILL_11_TURRET = 11;
    static constexpr int SKILL_12_GENERATOR = 12;

    // Mission areas.
    static constexpr int AREA_1 = 1;
    static constexpr int AREA_2 = 2;
    static constexpr int AREA_3 = 3;
    static constexpr int AREA_4 = 4;
    static constexpr int AREA_5 = 5;
    static constexpr int AREA_6 = 6;
    static constexpr int AREA_7 = 7;
    static constexpr int AREA_8 = 8;
    static constexpr int AREA_9 = 9;

    // How a unit is unlocked.
    static constexpr int UNLOCK_BY_MISSION = 1;
    static constexpr int UNLOCK_BY_PAYING = 2;

    // Features of the home screen.
    static constexpr int FEATURE_SHOP = 1;
    static constexpr int FEATURE_BOSS = 2;

    // No value.
    static constexpr int NONE = 0;

    // Seasonal events.
    static constexpr int EVENT_NEW_YEAR = 1;
    static constexpr int EVENT_VALENTINE = 2;
    static constexpr int EVENT_EASTER = 3;
    static constexpr int EVENT_HALLOWEEN = 4;
    static constexpr int EVENT_CHRISTMAS = 5;

    // How a unit fights.
    static constexpr int MELEE = 1;
    static constexpr int RANGE = 2;

    // Rarity of a hero.
    static constexpr int HERO_RARITY_COMMON = 1;
    static constexpr int HERO_RARITY_RARE = 2;
    static constexpr int HERO_RARITY_EPIC = 3;
    static constexpr int HERO_RARITY_LEGENDARY = 4;

    // Difficulty of an enemy.
    static constexpr int ENEMY_DIFFICULT_COMMON = 1;
    static constexpr int ENEMY_DIFFICULT_RARE = 2;
    static constexpr int ENEMY_DIFFICULT_EPIC = 3;
    static constexpr int ENEMY_DIFFICULT_LEGENDARY = 4;

    // Where a randomly drawn hero comes from.
    static constexpr int RANDOM_FROM_WHEEL = -1;
    static constexpr int RANDOM_FROM_NORMAL_CHEST = -2;
    static constexpr int RANDOM_FROM_PREMIUM_CHEST = -3;
};
