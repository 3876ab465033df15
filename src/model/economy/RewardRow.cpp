/*
 * Asks GameData for a backup, then grants a row's gift through LogicAPI.
 */
#include "model/economy/RewardRow.h"

#include "model/GameData.h"

RewardInfo RewardRow::ClaimReward(const RewardInfo* prePicked) const {
    GameData::Instance()->WaitForAutoBackup(true);
    return LogicAPI::ClaimReward(prePicked ? *prePicked : GetReward());
}
