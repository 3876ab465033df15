#pragma once
#include <string>

#include "model/truck/UpgradableData.h"

struct VehicleLevelDefinition {
    int level = 0;
    int cost = 0;          // gold, for the next level
    int startingFood = 0;  // what a battle begins with
    float hp = 0;
    float atk = 0;
    float atkSpeed = 0;
    float atkSkill = 0;
    std::string skin;
};

// The food truck, which stands in every battle as the player's base.
class VehicleData : public UpgradableData<VehicleLevelDefinition> {
public:
    using UpgradableData::UpgradableData;

    float GetHp() const { return GetCurrentLevelInfo().hp; }
    float GetAtk() const { return GetCurrentLevelInfo().atk; }
    float GetAtkSpeed() const { return GetCurrentLevelInfo().atkSpeed; }
    float GetAtkSkill() const { return GetCurrentLevelInfo().atkSkill; }
    int GetStartFood() const { return GetCurrentLevelInfo().startingFood; }
    std::string GetSkillName() const { return "skin1"; }  // the skin on the home screen

protected:
    VehicleLevelDefinition DefinitionOf(int level) const override;
    int LevelMax() const override;
    void RaiseUpgraded() const override;
};
