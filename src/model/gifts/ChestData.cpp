/*
 * Opens two chests by drawing a row by its ratio, with the first opening steered to a hero.
 * NormalChestData gives back the gift itself, PremiumChestData the place of its row; Open counts
 * the opening but grants nothing. The choices of rarity and hero are separate calls that Open does
 * not make.
 */
#include "model/gifts/ChestData.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/heroes/UnitsGroup.h"

// A row of the fixed order in which the common chest hands out heroes.
struct OrderHero {
    int order = 0;
    int id = 0;
    FIELDS(OrderHero, order, id)
};

NormalChestData::NormalChestData(int id)
    : DataGroup(id),
      mNormalChests(
          GameData::GetTable<NormalChestDefinition>("Data/NormalChest", &NormalChestDefinition::id)),
      mHeroRarityRatioDefinitions(HeroRarityRatioDefinition::GetTable("Data/NormalRatioUnlockCharacters")) {}

RewardInfo NormalChestData::Open() {
    // Read before the count goes up, or no opening would be the first.
    bool first = SpinCount() == 0;
    mSpinCount->SetValue(SpinCount() + 1);
    if (first) return {IDs::REWARD_TYPE_UNLOCK_CHARACTER, IDs::UNIT_3_KNIGHT, 1};
    // A draw of -1, when the ratios sum to 0, turns into a huge index and at() throws.
    return mNormalChests.at(size_t(DrawByRatio(mNormalChests))).GetReward();
}

int NormalChestData::RandomRarity() const {
    return HeroRarityRatioDefinition::RandomRarity(mHeroRarityRatioDefinitions);
}

int NormalChestData::GetOrderedIdHero() {
    auto heroes = GameData::GetTable<OrderHero>("Data/NormalOrderUnlockCharacter");
    auto next = std::ranges::find(heroes, mOrderGot->Value(), &OrderHero::order);
    // Past the end of the order a row is drawn at random and the counter stays, so later calls
    // draw too.
    if (next == heroes.end()) return heroes.at(size_t(engine::Random::Range(0, int(heroes.size())))).id;
    mOrderGot->SetValue(mOrderGot->Value() + 1);
    return next->id;
}

int NormalChestData::GetBestHero() const {
    auto heroes = GameData::Instance()->UnitsGroup()->GetUnitsCanUnlock();
    // Takes the last row's rarity for the highest, so the table must end with it.
    int highest = mHeroRarityRatioDefinitions.back().heroRarity;
    auto best = std::find_if(heroes.rbegin(), heroes.rend(), [&](UnitData* hero) {
        return !hero->Unlocked() && static_cast<CharacterData*>(hero)->baseData().rarity == highest;
    });
    return (best != heroes.rend() ? *best : heroes.back())->Id();
}

PremiumChestData::PremiumChestData(int id)
    : DataGroup(id),
      mPremiumChests(
          GameData::GetTable<PremiumChestDefinition>("Data/PremiumChest", &PremiumChestDefinition::id)),
      mHeroRarityRatioDefinitions(HeroRarityRatioDefinition::GetTable("Data/PremiumRatioUnlockCharacters")) {}

int PremiumChestData::Open() {
    mSpinCount->SetValue(SpinCount() + 1);
    // The count is already raised, so 1 is the first opening. A table without a hero row falls
    // through to the draw.
    if (SpinCount() == 1) {
        auto hero = std::ranges::find(mPremiumChests, int(IDs::REWARD_TYPE_UNLOCK_CHARACTER),
                                      &PremiumChestDefinition::rewardType);
        if (hero != mPremiumChests.end()) return int(hero - mPremiumChests.begin());
    }
    return DrawByRatio(mPremiumChests);
}

int PremiumChestData::RandomRarity() const {
    return HeroRarityRatioDefinition::RandomRarity(mHeroRarityRatioDefinitions);
}
