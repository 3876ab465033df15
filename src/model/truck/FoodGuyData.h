#pragma once
#include <string>

#include "model/truck/UpgradableData.h"

struct FoodGuyLevelDefinition {
    int level = 0;
    int cost = 0;  // gold, for the next level
    int startingFood = 0;
    int foodSpeed = 0;  // percent by which food comes faster
    std::string skin;
};

// The cook, who makes food come faster in battle.
class FoodGuyData : public UpgradableData<FoodGuyLevelDefinition> {
public:
    using UpgradableData::UpgradableData;

    int GetFoodSpeed() const { return GetCurrentLevelInfo().foodSpeed; }
    int GetStartingFood() const { return GetCurrentLevelInfo().startingFood; }
    // The skin on the home screen; there are four for the five levels.
    std::string GetSkillName() const { return "skin" + std::to_string(Level() > 4 ? 4 : Level()); }

protected:
    FoodGuyLevelDefinition DefinitionOf(int level) const override;
    int LevelMax() const override;
    void RaiseUpgraded() const override;
};
