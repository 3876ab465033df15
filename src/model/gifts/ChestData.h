#pragma once
#include <vector>

#include "model/SavedTypes.h"
#include "model/economy/RewardRow.h"
#include "model/heroes/HeroRarityRatioDefinition.h"

struct NormalChestDefinition : RewardRow {
    FIELDS_WITH_BASE(NormalChestDefinition, RewardRow)
};

struct PremiumChestDefinition : RewardRow {
    FIELDS_WITH_BASE(PremiumChestDefinition, RewardRow)
};

// The common chest. The first one ever holds the Knight.
class NormalChestData : public DataGroup {
public:
    explicit NormalChestData(int id);

    const std::vector<NormalChestDefinition>& NormalChests() const { return mNormalChests; }
    int SpinCount() const { return mSpinCount->Value(); }  // chests opened
    RewardInfo Open();                                     // grants nothing yet

    // The chest on the main screen: 0 when it appears, -1 while it is hidden.
    int CountShowedChest() const { return mCountShowedChest->Value(); }
    void ShowChest() { mCountShowedChest->SetValue(0); }
    void CountShowChest() { mCountShowedChest->SetValue(CountShowedChest() + 1); }
    void HideChest() { mCountShowedChest->SetValue(-1); }

    int RandomRarity() const;
    int GetOrderedIdHero();  // one after the other in a fixed order, then any of them
    // The best hero of the highest rarity that the player can have by now and has not.
    int GetBestHero() const;

private:
    IntegerData* const mSpinCount = AddCount(0);
    IntegerData* const mOrderGot = AddCount(1, 2);  // the next place in the fixed order
    IntegerData* const mCountShowedChest = AddData<IntegerData>(2, 1)->Within(-1, 2'000'000'000);
    std::vector<NormalChestDefinition> mNormalChests;
    std::vector<HeroRarityRatioDefinition> mHeroRarityRatioDefinitions;
};

// The precious chest. The first one ever holds a hero.
class PremiumChestData : public DataGroup {
public:
    explicit PremiumChestData(int id);

    const std::vector<PremiumChestDefinition>& PremiumChests() const { return mPremiumChests; }
    int SpinCount() const { return mSpinCount->Value(); }
    int Open();  // the place of a row of PremiumChests; -1 when none can be drawn
    int RandomRarity() const;

private:
    IntegerData* const mSpinCount = AddCount(0);
    std::vector<PremiumChestDefinition> mPremiumChests;
    std::vector<HeroRarityRatioDefinition> mHeroRarityRatioDefinitions;
};
