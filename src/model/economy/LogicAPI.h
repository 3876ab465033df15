#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "model/economy/RewardInfo.h"

struct FoodGuyLevelDefinition;
struct VehicleLevelDefinition;

// The rule book of the economy: turns the player's progress into prices, rewards and strengths, and draws
// whatever is left to luck. Most answers follow the number of missions won, so they are worked out anew at
// each call.
class LogicAPI {
public:
    static constexpr int VEHICLE_LEVEL_MAX = 9000;
    static constexpr int START_FOOD = 100;  // the most food that a battle begins with
    static constexpr int FOOD_LEVEL_MAX = 5;
    static constexpr int HERO_LEVEL_MAX = 25;
    static constexpr int HERO_RANK_MAX = 9000;

    // What a battle pays. The factors are those of a gift of gold; 1 and 1 for the battle itself.
    static int GetRewardGoldByMission(int factor, int value);
    static int GetRewardGoldLoseByMission(int factor, int value, int kills);
    static int GetRewardGoldWinByPVP(int factor, int value, int kills);
    static int GetRewardGoldLoseByPVP(int factor, int value, int kills);
    static int GetRewardGoldBoss();
    static int GetRewardGemBoss();
    static int GoldBonus(int bonusCount, int goldEarned);

    // Heroes of the player's army. A rank is worth as much health and attack as 24 levels.
    static int GetHeroLevelMax(int rank);
    static int GetHeroRankMax();
    static float GetHeroHP(float base, int level, int rank);
    static float GetHeroAtk(float base, int level, int rank);
    static float GetHeroATKSpeed(float base, int level, int rank);   // seconds between two attacks
    static int GetHeroCostUpgrade(int level, int rank, int rarity);  // gold
    static int GetHeroCostUpRank(int rank, int rarity);              // gems

    static VehicleLevelDefinition GetVehicleLevelDefinition(int level);
    static FoodGuyLevelDefinition GetFoodGuyLevelDefinition(int level);
    static int GetCoinUpdateVehicle(int level);
    static int GetCoinUpdateFoodGuy(int level);

    // What enemies gain for each mission won, by the mission that is played.
    static inline float ENEMY_BONUS_BY_MAP_1_TO_10 = 0;
    static inline float ENEMY_BONUS_BY_MAP_11_TO_19 = 0.003f;
    static inline float ENEMY_BONUS_BY_MAP_20_TO_28 = 0.006f;
    static inline float ENEMY_BONUS_BY_MAP_29_TO_37 = 0.009f;
    static inline float ENEMY_BONUS_BY_MAP_38_TO_46 = 0.011f;
    static inline float ENEMY_BONUS_BY_MAP_47_TO_55 = 0.014f;
    static inline float ENEMY_BONUS_BY_MAP_56_TO_64 = 0.017f;
    static inline float ENEMY_BONUS_BY_MAP_65_TO_73 = 0.02f;
    static inline float ENEMY_BONUS_BY_MAP_74_TO_82 = 0.02322222f;
    static inline float ENEMY_BONUS_BY_MAP = 0.025f;
    static constexpr int VERSION_ENEMY_BONUS = 1;  // of these values
    // The last mission for which each holds.
    static constexpr int STAGE_CHECK_1 = 10;
    static constexpr int STAGE_CHECK_2 = 19;
    static constexpr int STAGE_CHECK_3 = 28;
    static constexpr int STAGE_CHECK_4 = 37;
    static constexpr int STAGE_CHECK_5 = 46;
    static constexpr int STAGE_CHECK_6 = 55;
    static constexpr int STAGE_CHECK_7 = 64;
    static constexpr int STAGE_CHECK_8 = 73;
    static constexpr int STAGE_CHECK_9 = 82;
    static constexpr int START_COUNT_MISSION_HESO = 3;  // enemies grow with each win beyond these
    static float GetBonusEnemy(int level);
    // What is added to such a base. In a boss fight it is less than nothing for the bosses themselves.
    static int GetEnemyHP(int base);
    static int GetEnemyAtk(int base);
    static int GetAtkBonusSurfaceArea(int base);
    static int GetEnemyHPModeBoss(int base, int level);
    static int GetEnemyAtkModeBoss(int base, int level);

    // The home screen shows its features one by one.
    static bool CanShowUpgrade();
    static bool CanShowWheelPanel();
    static bool CanShowWatchGetGemPanel();
    static bool CanShowPreUnit();
    static bool CanShowBossPanel();
    static bool CanShowRatePanel();
    static bool CanShowSafe1Panel();  // with enough heroes in the battle team
    static bool CanShowSafe2Panel();
    static bool CanShowSafe3Panel();
    static int LevelUnlocedkBoss(int boss);  // the mission from which a boss (1 to 3) can be fought
    // A chest on the main panel: at the panel's first showing, then after two wins without one ever more
    // likely.
    static bool CanShowNormalChestOnMainPanelAfterWinMission(int mainMenuShowCount);
    static inline int countLockDaXuatHien = 0;    // wins without it that are still due
    static inline int countLockChuaXuatHien = 5;  // wins without it so far

    // How a hero feels about a stage, as a TYPE_MOOD_UI_UNIT_ of TypeManager: weaker or stronger, and from so
    // many levels of difference on much weaker or much stronger.
    static constexpr int LEVEL_VERRY_LOW_CHENH = 5;
    static constexpr int LEVEL_VERRY_HIGHT_CHENH = 5;
    static int GetTypeMoodUnitUI(int stageLevel, int rank, int level);

    // A place drawn by weight; -1 when the weights sum to 0 or less.
    static int CalcRandomWithChances(const std::vector<int>& weights);
    static int CalcRandomWithChances(const std::vector<float>& weights);
    // So many different places, or all of them when there are not more.
    static std::vector<int> CalcRandomWithChancesNotDuplicate(const std::vector<int>& weights, int amount);
    template <class Key>
    static Key CalcRandomWithDictionary(const std::map<Key, float>& weights) {
        if (weights.empty()) return Key();
        std::vector<float> values;
        for (const auto& [key, weight] : weights) values.push_back(weight);
        return std::next(weights.begin(), std::max(CalcRandomWithChances(values), 0))->first;
    }

    // Grants the gift and gives back what came of it: heroes and power-ups left to luck are known then, and a
    // hero whom the player has already is 40 gems.
    // An id that is drawn is also written into the given reward, unless gems take that reward's place.
    static RewardInfo ClaimReward(RewardInfo& reward, bool fromGiftCode = false, bool fromWheel = false);
    static RewardInfo ClaimReward(const RewardInfo& reward, bool fromGiftCode = false,
                                  bool fromWheel = false) {
        RewardInfo copy = reward;
        return ClaimReward(copy, fromGiftCode, fromWheel);
    }
    static std::vector<RewardInfo> ClaimRewards(const std::vector<RewardInfo>& rewards,
                                                bool fromGiftCode = false);
    // The same for what a battle has brought. Its heroes wait at home to be rescued, and its tokens add gold.
    static std::vector<RewardInfo> ClaimRewardsOfBattle(const std::vector<RewardInfo>& rewards,
                                                        int bonusCount);
    static int GetRandomRewardId(int type);
    static std::string GetRewardName(int type, int id);
    static std::string GetShortDescription(int type, int id, int value);
    static std::string GetDescription(int type, int id, int value);
    static engine::SpriteRef GetRewardIcon(int type, int id, int value);
};
