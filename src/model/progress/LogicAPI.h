#pragma once
#include <vector>

#include "model/progress/RewardInfo.h"

struct FoodGuyLevelDefinition;
struct VehicleLevelDefinition;

// The rule book of the economy: turns the player's progress into prices, rewards and strengths.
class LogicAPI {
public:
    static constexpr int VEHICLE_LEVEL_MAX = 9000;
    static constexpr int START_FOOD = 100;
    static constexpr int FOOD_LEVEL_MAX = 5;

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

    static VehicleLevelDefinition GetVehicleLevelDefinition(int level);
    static FoodGuyLevelDefinition GetFoodGuyLevelDefinition(int level);

    // Enough heroes in the battle team for the safe to be there.
    static bool CanShowSafe1Panel();
    static bool CanShowSafe2Panel();
    static bool CanShowSafe3Panel();

    // Grants the gift and gives back what came of it.
    static RewardInfo ClaimReward(RewardInfo reward, bool fromGiftCode = false, bool fromWheel = false);

    // A place drawn by weight; -1 when the weights sum to 0 or less.
    static int CalcRandomWithChances(const std::vector<float>& weights);
};
