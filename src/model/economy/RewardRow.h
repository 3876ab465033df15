#pragma once
#include <vector>

#include "engine/data/Fields.h"
#include "model/economy/LogicAPI.h"
#include "model/economy/RewardInfo.h"

// One row of a table from which gifts are drawn. The greater its ratio, the more often it comes.
struct RewardRow {
    int id = 0;
    int rewardType = 0;
    int rewardId = 0;
    int rewardValue = 0;
    int ratio = 0;
    FIELDS(RewardRow, id, rewardType, rewardId, rewardValue, ratio)

    RewardInfo GetReward() const { return {rewardType, rewardId, rewardValue}; }
    // Grants the row's gift, or the one that was picked from it before, and asks for a backup of the save.
    RewardInfo ClaimReward(const RewardInfo* prePicked = nullptr) const;
};

// The place of a row drawn by the rows' ratios; -1 when none has any.
template <class Row>
int DrawByRatio(const std::vector<Row>& rows) {
    std::vector<float> ratios;
    for (const Row& row : rows) ratios.push_back(float(row.ratio));
    return LogicAPI::CalcRandomWithChances(ratios);
}
