// The draws of UnitsGroup that bring new heroes.
#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/economy/LogicAPI.h"
#include "model/gifts/WheelData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"

bool UnitsGroup::CheckContainIdUnitBasic(int id) const {
    return std::ranges::count(mHeroRollBasic, id, &RatioHeroRollBasicDefinition::idHero) > 0;
}

void UnitsGroup::CheckAddUnlockMapUnitBasic() {
    int wins = GameData::Instance()->MissionsGroup()->CountMissionWin();
    auto join = [&](int afterWins, RatioHeroRollBasicDefinition row) {
        if (wins >= afterWins && !CheckContainIdUnitBasic(row.idHero)) mHeroRollBasic.push_back(row);
    };
    join(5, {IDs::UNIT_3_KNIGHT, 150});
    join(10, {IDs::UNIT_10_ARMORED_WARRIOR, 50});
}

int UnitsGroup::DrawHero(std::optional<int> ratioOfUnlocked) const {
    std::vector<int> ratios;
    for (const auto& row : mHeroRollBasic)
        ratios.push_back(ratioOfUnlocked && !IsLocked(row.idHero) ? *ratioOfUnlocked : row.ratio);
    int index = LogicAPI::CalcRandomWithChances(ratios);
    return index < 0 ? -1 : mHeroRollBasic[size_t(index)].idHero;
}

int UnitsGroup::GetIdUnitBasicRd() const { return DrawHero(std::nullopt); }
int UnitsGroup::GetIdUnitBasicLockRd() const { return DrawHero(0); }
int UnitsGroup::GetIdUnitBasicMysteryBox() const { return DrawHero(0); }
int UnitsGroup::GetIdUnitBasicRdHelpBox() const { return DrawHero(50); }

int UnitsGroup::GetIdUnitBasicRdFromSpin() const {
    HeroSpinRatios spin =
        GetListRatioHeroFromSpin(GameData::Instance()->WheelData()->CountRollRewardHeroGetGem());
    int index = LogicAPI::CalcRandomWithChances(spin.weights);
    return index < 0 ? -1 : spin.entries[size_t(index)].id;
}

// How much of the owned heroes' weight one failed spin can move to a hero, in percent: the commoner, the
// more.
static float BonusPerSpin(int ratio) {
    int step = ratio <= 100 ? 20 : ratio <= 200 ? 40 : ratio <= 350 ? 80 : 160;
    return float(step) / 5;
}

HeroSpinRatios UnitsGroup::GetListRatioHeroFromSpin(int failedSpins) const {
    constexpr float MAX_RATE_GET_FROM_GEM_SPIN = 10;  // percent for each failed spin
    HeroSpinRatios spin{.entries = {{.id = -1}}};
    float lockedRatio = 0, maxBonus = 0;
    for (const auto& row : mHeroRollBasic) {
        spin.total += row.ratio;
        if (!IsLocked(row.idHero)) {
            spin.entries[0].baseRatio += row.ratio;
            continue;
        }
        float most = float(failedSpins) * BonusPerSpin(row.ratio);
        spin.entries.push_back({.id = row.idHero, .baseRatio = row.ratio, .maxBonusRatio = most});
        lockedRatio += float(row.ratio);
        maxBonus += most;
    }

    int& owned = spin.entries[0].baseRatio;
    int moved = 0;
    if (failedSpins >= 1 && owned >= 1) {
        float percent = std::min(maxBonus, MAX_RATE_GET_FROM_GEM_SPIN * float(failedSpins));
        moved = std::max(int(percent / 100 * float(owned)), 1);
        owned -= moved;
    }
    spin.weights.push_back(owned);
    for (auto entry = spin.entries.begin() + 1; entry != spin.entries.end(); ++entry) {
        entry->rateRatioNonGem = std::nearbyint(float(entry->baseRatio) / lockedRatio * 100) / 100;
        if (moved >= 1) {
            entry->bonusRatio = std::min(moved, int(std::nearbyint(entry->rateRatioNonGem * float(moved))));
            moved -= entry->bonusRatio;
        }
        spin.weights.push_back(entry->baseRatio + entry->bonusRatio);
    }
    return spin;
}

std::vector<InfoUnitRatioData> UnitsGroup::GetListRatioRollBasic() const {
    std::vector<InfoUnitRatioData> ratios{{.idUnit = -1}};
    for (const auto& row : mHeroRollBasic)
        if (IsLocked(row.idHero))
            ratios.push_back({row.idHero, row.ratio});
        else
            ratios[0].ratio += row.ratio;
    return ratios;
}

CharacterData* UnitsGroup::GetRandomCharacter(int rarity) const {
    int wins = GameData::Instance()->MissionsGroup()->CountMissionWin();
    auto select = [&](auto test) {
        auto units = GetUnits(true, false);
        std::erase_if(units,
                      [&](UnitData* unit) { return !test(static_cast<CharacterData*>(unit)->baseData()); });
        return units;
    };
    bool smallTeam = mCharactersEquipped->Count() <= 3;
    auto units = select([&](const CharacterDefinition& row) {
        return !(smallTeam && HasEquippedUnit(false, row.id)) &&
               (rarity == -1 || (row.rarity == rarity && row.levelToUnlock <= wins));
    });
    if (units.empty() && rarity != -1)
        units = select([&](const CharacterDefinition& row) {
            return (row.rarity == IDs::HERO_RARITY_COMMON || row.rarity == IDs::HERO_RARITY_RARE) &&
                   row.levelToUnlock <= wins;
        });
    if (units.empty()) return nullptr;
    return static_cast<CharacterData*>(units[size_t(engine::Random::Range(0, int(units.size())))]);
}
