#include "model/heroes/HeroRarityRatioDefinition.h"

#include "model/GameData.h"
#include "model/economy/RewardRow.h"

std::vector<HeroRarityRatioDefinition> HeroRarityRatioDefinition::GetTable(const std::string& path) {
    return GameData::GetTable<HeroRarityRatioDefinition>(path, &HeroRarityRatioDefinition::heroRarity);
}

int HeroRarityRatioDefinition::RandomRarity(const std::vector<HeroRarityRatioDefinition>& table) {
    return table.at(size_t(DrawByRatio(table))).heroRarity;
}
