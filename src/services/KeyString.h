#pragma once

// Names for the values of a player's profile, for services that keep them one by one.
class KeyString {
public:
    static constexpr const char* KEY_PLAYING_AREA = "key_playing_area";
    static constexpr const char* KEY_PLAYING_LEVEL = "key_playing_level";
    static constexpr const char* KEY_PLAYING_BOSS = "key_playing_boss";
    static constexpr const char* KEY_CHARACTER_INFOS = "key_character_infos";
    static constexpr const char* KEY_CHARACTER_ID = "key_character_id";
    static constexpr const char* KEY_CHARACTER_UNLOCKED = "key_character_unlocked";
    static constexpr const char* KEY_CHARACTER_LEVEL = "key_character_level";
    static constexpr const char* KEY_CHARACTER_RANK = "key_character_rank";
    static constexpr const char* KEY_VEHICLE_LEVEL = "key_vehicle_level";
    static constexpr const char* KEY_CHEF_LEVEL = "key_chef_level";
    static constexpr const char* KEY_WIN_STREAK = "key_win_streak";
    static constexpr const char* KEY_MONEY = "key_money";
    static constexpr const char* KEY_DIAMOND = "key_diamond";
    static constexpr const char* KEY_PVP_MEDAL = "key_pvp_medal";
    static constexpr const char* KEY_PVP_SLOT_CHOOSING = "key_pvp_slot_choosing";
    static constexpr const char* KEY_FREE_VIDEO_ADS = "key_free_video_ads";
    static constexpr const char* KEY_REMOVE_ADS = "key_remove_ads";
    static constexpr const char* KEY_SAVE_COUNT = "key_save_count";
    static constexpr const char* KEY_USER_NAME = "key_user_name";
    static constexpr const char* KEY_FACEBOOK_ID = "key_facebook_id";
    static constexpr const char* KEY_RATED = "key_rated";
    static constexpr const char* KEY_WILL_SHOW_RATE_US = "key_will_show_rate_us";
};
