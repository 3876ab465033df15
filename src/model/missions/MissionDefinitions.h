#pragma once
#include <string>
#include <vector>

#include "engine/data/Fields.h"
#include "model/economy/RewardRow.h"

// A mission ("Data/Missions"), or a fight against one of the bosses ("Data/BossMissions").
struct MissionDefinition {
    int id = 0;
    std::string name;
    std::string battleJsonFile;                             // its stage
    std::vector<int> rewardTypes, rewardIds, rewardValues;  // one of each for every gift
    bool hasBonus = false;
    bool hasBoss = false;
    bool bigBoss = false;
    int area = 0;
    int bossMissionId = 0;  // the boss fight that opens when the player gets here; 0 for none
    FIELDS(MissionDefinition, id, name, battleJsonFile, rewardTypes, rewardIds, rewardValues, hasBonus,
           hasBoss, bigBoss, area, bossMissionId)
};

struct AreaDefinition {
    int id = 0;
    std::string name;
    std::vector<int> rewardTypes, rewardIds, rewardValues;
    FIELDS(AreaDefinition, id, name, rewardTypes, rewardIds, rewardValues)
};

// A gift of the box that stands before a battle.
struct WinStreakRewardDefinition : RewardRow {
    FIELDS_WITH_BASE(WinStreakRewardDefinition, RewardRow)
};
