#pragma once
#include <array>

// What the store sells. All can be bought again and again; what one unlocks for good is in the save.
struct Products {
    static constexpr const char* kRemoveAds = "quarnfell.removeads";
    static constexpr const char* kFreeVideoAds = "quarnfell.freevideoads";
    static constexpr const char* kStarterPack = "quarnfell.starterpack";
    static constexpr const char* kGem1 = "quarnfell.gem1";
    static constexpr const char* kGem2 = "quarnfell.gem2";
    static constexpr std::array kAll{kRemoveAds, kFreeVideoAds, kStarterPack, kGem1, kGem2};
};
