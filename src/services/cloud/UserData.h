#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Json.h"
#include "model/heroes/CharacterInfoCloud.h"

// A player as the others see them: the profile kept in the cloud, the rivals of battles between players, and
// the rivals that come with the game. The database holds these names.
struct UserData {
    std::vector<CharacterInfoCloud> m_CharacterInfos;  // the unlocked heroes
    int m_FreeVideoAds = 0;                            // 1: bought
    int m_RemoveAds = 0;                               // 1: bought
    int m_PlayingLevel = 0;                            // missions won
    int m_PlayingArea = 1;
    int m_PlayingBoss = 1;
    int m_VehicleLevel = 1;
    int m_ChefLevel = 1;
    int m_WinStreak = 0;
    int m_Money = 0;
    int m_Diamond = 0;
    int m_PVPMedal = 0;
    int m_SaveCount = 0;  // the greater one is the newer profile
    std::string m_UserName = "Guess";
    std::string m_FacebookId = "none";
    std::vector<int> m_PVPSlotChoosing;  // the hero in each slot of the formation, -1 for nobody
    std::vector<int> m_Uploads;          // see SyncMark; left out while empty
    FIELDS(UserData, m_CharacterInfos, m_FreeVideoAds, m_RemoveAds, m_PlayingLevel, m_PlayingArea,
           m_PlayingBoss, m_VehicleLevel, m_ChefLevel, m_WinStreak, m_Money, m_Diamond, m_PVPMedal,
           m_SaveCount, m_UserName, m_FacebookId, m_PVPSlotChoosing, m_Uploads)

    std::string ToJsonString() const;

    // Of what another device wrote; none when that is no profile. Whatever was written, the result is safe to
    // use: its heroes are unlocked heroes of this game, each once; its numbers are ones that the game can
    // reach; and each of the five slots of its formation holds -1 or one of its heroes.
    static std::optional<UserData> From(const engine::Json& json);
    static std::optional<UserData> Parse(std::string_view text);
    // A rival fights with five: in a formation with a gap, the first heroes take all places, as far as they
    // reach.
    void FillFormation();
    int Power() const;  // of the formation
};

// Limits of what is played and shown online.
class GlobalConfig {
public:
    static constexpr int CHARACTER_COUNT = 10;
    static constexpr int MAX_BOSS = 3;
    static constexpr int MAX_PVP_SLOT = 5;
    static constexpr int MAX_LEADERBOARD = 100;
};
