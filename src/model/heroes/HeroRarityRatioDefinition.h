#pragma once
#include <string>
#include <vector>

#include "engine/data/Fields.h"

// How often a hero of a rarity comes, beside the others of its table.
struct HeroRarityRatioDefinition {
    int heroRarity = 0;  // 1 to 4
    int ratio = 0;
    FIELDS(HeroRarityRatioDefinition, heroRarity, ratio)

    static std::vector<HeroRarityRatioDefinition> GetTable(const std::string& path);  // the rarest last
    static int RandomRarity(const std::vector<HeroRarityRatioDefinition>& table);
};
