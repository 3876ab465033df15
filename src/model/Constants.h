#pragma once

// Names under which the analytics service knows what players do ({0} is a number), and fixed numbers of the
// player's progress.
class Constants {
public:
    static constexpr const char* EVENT_AUTO_ACTIVE = "auto_active";
    static constexpr const char* EVENT_AUTO_UNACTIVE = "auto_unactive";
    static constexpr const char* EVENT_CHEST_GOLD_OPEN = "chest_gold_open";
    static constexpr const char* EVENT_CLAIM_HERO_REWARDED = "claim_hero_rewarded";
    static constexpr const char* EVENT_CLAIM_HERO_SHOW = "claim_hero_show";
    static constexpr const char* EVENT_EVOLVE_REWARDED = "evolve_rewarded";
    static constexpr const char* EVENT_EXPLORE_CLAIM_REWARDED = "main_explore_claim_rewarded";
    static constexpr const char* EVENT_FIRST_UPGRADE = "first_upgrade";
    static constexpr const char* EVENT_INGAME_PAUSE_HOME = "ingame_pause_home";
    static constexpr const char* EVENT_INGAME_PAUSE_RETRY = "ingame_pause_retry";
    static constexpr const char* EVENT_INTER_REWARD_SHOW = "inter_reward_show";
    static constexpr const char* EVENT_LEVEL_COMPLETED = "level_completed";
    static constexpr const char* EVENT_LEVEL_COMPLETED_ = "level_completed_{0}";
    static constexpr const char* EVENT_LEVEL_FAILED = "level_failed";
    static constexpr const char* EVENT_LOSE_PVP = "lose_pvp";
    static constexpr const char* EVENT_MAIN_GEM_REWARDED = "main_gem_rewarded";
    static constexpr const char* EVENT_MAIN_GOLD_REWARDED = "main_gold_rewarded";
    static constexpr const char* EVENT_MYSTERY_BOX_REWARDED = "mystery_box_rewarded";
    static constexpr const char* EVENT_MYSTERY_BOX_SHOW = "mystery_box_show";
    static constexpr const char* EVENT_PLAY_FIRST_MISSION_1 = "play_level_1";
    static constexpr const char* EVENT_PLAY_LEVEL = "play_level";
    static constexpr const char* EVENT_PLAY_LEVEL_ = "play_level_{0}";
    static constexpr const char* EVENT_PLAY_ON_REWARDED = "play_on_rewarded";
    static constexpr const char* EVENT_PLAY_ON_SHOW = "play_on_show";
    static constexpr const char* EVENT_PLAY_PVP = "play_pvp";
    static constexpr const char* EVENT_PREBOOST_REWARDED = "preboost_rewarded";
    static constexpr const char* EVENT_PREBOOST_SHOW = "preboost_show";
    static constexpr const char* EVENT_PURCHASE_IAP = "purchase_iap";
    static constexpr const char* EVENT_REWARD_VIDEO_COMP = "reward_video_comp";
    static constexpr const char* EVENT_SAUSAGE_SHOW = "sausage_show";
    static constexpr const char* EVENT_SAUSAGE_UPGRADE = "sausage_upgrade";
    static constexpr const char* EVENT_SHOW_INTER = "show_interstitial";
    static constexpr const char* EVENT_SPIN_GEM = "spin_gem";
    static constexpr const char* EVENT_SPIN_REWARDED = "spin_rewarded";
    static constexpr const char* EVENT_SPIN_SHOW = "spin_show";
    static constexpr const char* EVENT_VEHICLE_UPGRADE = "vehicle_upgrade";
    static constexpr const char* EVENT_WIN_PVP = "win_pvp";
    static constexpr const char* EVENT_WIN_X3_REWARDED = "win_x3_rewarded";
    static constexpr const char* EVENT_WIN_X3_SHOW = "win_x3_show";

    static constexpr const char* PARAM_CHEST_NAME = "chest_name";
    static constexpr const char* PARAM_COMP_VIDEO = "placement";
    static constexpr const char* PARAM_ID_HERO = "id_hero";
    static constexpr const char* PARAM_LEVEL_COMP = "level_comp";
    static constexpr const char* PARAM_LEVEL_FAIL = "level_fail";
    static constexpr const char* PARAM_LEVEL_NAME = "level_name";
    static constexpr const char* PARAM_LEVEL_START = "level_start";
    static constexpr const char* PARAM_NETWORK = "network";
    static constexpr const char* PARAM_PACK_NAME = "pack_name";
    static constexpr const char* PARAM_SOURCE = "source";
    static constexpr const char* PARAM_TIME_COMP = "time_comp";
    static constexpr const char* PARAM_TIME_FAIL = "time_fail";
    static constexpr const char* PARAM_TIME_QUIT = "time_quit";
    static constexpr const char* PARAM_TIME_RETRY = "time_retry";
    static constexpr const char* PARAM_TIME_START = "time_start";

    static constexpr int DEFAULT_CHARACTER_ID = 1;
    static constexpr int MAX_UNITS_CAN_EQUIP = 8;  // heroes and vehicle skills of the battle team together
    static constexpr int START_STAGE_LOOP = 74;    // where play goes on after the last mission
    static constexpr int MIN_STAGE_RD = 50;        // nothing reads these two
    static constexpr int MAX_STAGE_RD = 109;
};
