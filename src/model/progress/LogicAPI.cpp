#include "model/progress/LogicAPI.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/groups/CurrenciesGroup.h"
#include "model/groups/FoodGuyData.h"
#include "model/groups/VehicleData.h"
#include "model/progress/UnitsGroup.h"

VehicleLevelDefinition LogicAPI::GetVehicleLevelDefinition(int level) {
    return {.level = level,
            .cost = 2000 * level,
            .startingFood = std::min(5 * level + 15, START_FOOD),
            .hp = float(1000 * level + 7000),
            .atk = float(4 * level + 16),
            .skin = "default"};
}

FoodGuyLevelDefinition LogicAPI::GetFoodGuyLevelDefinition(int level) {
    return {.level = level, .cost = 2000 * level, .foodSpeed = 5 * level + 5, .skin = "1"};
}

static bool HasInTeam(int heroes) {
    return std::ranges::count_if(GameData::Instance()->UnitsGroup()->GetEquippedUnits(), &UnitData::Unlocked) >=
           heroes;
}
bool LogicAPI::CanShowSafe1Panel() { return HasInTeam(3); }
bool LogicAPI::CanShowSafe2Panel() { return HasInTeam(5); }
bool LogicAPI::CanShowSafe3Panel() { return HasInTeam(7); }

RewardInfo LogicAPI::ClaimReward(RewardInfo reward, bool /*fromGiftCode*/, bool /*fromWheel*/) {
    if (reward.Type() == IDs::REWARD_TYPE_CURRENCY)
        GameData::Instance()->CurrenciesGroup()->Add(reward.Id(), reward.Value());
    return reward;
}

int LogicAPI::CalcRandomWithChances(const std::vector<float>& weights) {
    float total = 0;
    for (float weight : weights) total += weight;
    if (!(total > 0)) return -1;
    float drawn = engine::Random::Range(0.0f, total);
    float sum = 0;
    for (size_t i = 0; i < weights.size(); ++i)
        if (drawn < (sum += weights[i])) return int(i);
    return 0;
}
