/*
 * Chooses a card for automatic play. Each decision scores the ready cards afresh, lowers those
 * whose hero is already fielded, adds what the army lacks and presses one of the highest.
 */
#include "battle/hud/buttons/AutoSpawnUnit.h"

#include "battle/hud/buttons/InfoBtnSpawm.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/base/Random.h"
#include "model/ConfigGP.h"
#include "units/unit/BaseUnit.h"

namespace {

constexpr int kMelee = TypeManager::TYPE_COMBAT_MELEE, kRanged = TypeManager::TYPE_COMBAT_RANGE,
              kMiddle = TypeManager::TYPE_COMBAT_MID_RANGE;

int RangeTypeOf(const InfoUnitData& unit) {
    return ConfigGP::GetTypeRangeUnit(unit.basedata.id, unit.basedata.combatType);
}

// The larger the army, the more energy is kept for whoever must be replaced.
int EnergyReserve(int armySize) { return armySize >= 5 ? 50 : armySize >= 3 ? 40 : 26; }

}  // namespace

void AutoSpawnUnit::ActiveCheckThingking() {
    ScoreReadyButtons();
    // Must follow the scoring, as it also takes points from the entries.
    auto [melee, ranged, middle] = CountArmy();
    // An army needs a front line before anything else.
    if (melee == 0 && (Prefer(kMelee) || Prefer(kMiddle))) return ThinkingSpawn();
    // With fewer than two melee heroes nothing is saved. Two melee and one ranged make an army of
    // 3, for which 40 energy is asked.
    if (melee >= 2 && !MainGamePlay::Instance->CheckEnergy(EnergyReserve(melee + ranged + middle))) return;

    for (PointAutoBtnUnit& entry : listPoinBtn) {
        int type = RangeTypeOf(entry.button->info);
        // For 2 melee, 1 ranged and no middle, a melee card gains 250, a ranged one 300 and a
        // middle one 370.
        if (type == kMelee) entry.point += (middle + ranged) * 250;
        if (type == kRanged) entry.point += middle * 100 + melee * 150;
        if (type == kMiddle) entry.point += melee * 120 + ranged * 130;
    }
    ThinkingSpawn();
}

void AutoSpawnUnit::ScoreReadyButtons() {
    // Level 10, rank 3 and rarity 2 give 10 + 2 * (2 * 5 + 20) = 70.
    listPoinBtn.clear();
    for (InfoBtnSpawm* button : listInfoBtnSpawn)
        if (button->CheckCanSpawn())
            listPoinBtn.push_back(
                {button, button->info.level + (button->info.rankUnit - 1) * (button->rarityUnit * 5 + 20)});
}

// Each hero who is on the field already also makes another of the same kind less wanted.
AutoSpawnUnit::Army AutoSpawnUnit::CountArmy() {
    const MainGamePlay& battle = *MainGamePlay::Instance;
    Army army;
    for (int key : battle.GetListUnit(TypeManager::TAG_INDEX_ALLY)) {
        const BaseUnit* unit = battle.GetUnitDic(key);
        // The steered hero does not count as part of the army.
        if (!unit || unit->IsDead() || key == battle.keyUnitControl) continue;
        int type = RangeTypeOf(unit->infoUnit);
        army.melee += type == kMelee;
        army.ranged += type == kRanged;
        army.middle += type == kMiddle;
        auto own = std::ranges::find(listPoinBtn, unit->infoUnit.basedata.id,
                                     [](const PointAutoBtnUnit& entry) { return entry.button->idUnit; });
        if (own != listPoinBtn.end()) own->point -= 50;
    }
    return army;
}

// Puts the ready buttons of that type before all others. False when the team has no such hero.
bool AutoSpawnUnit::Prefer(int rangeType) {
    auto isOfType = [rangeType](const InfoBtnSpawm* button) {
        return RangeTypeOf(button->info) == rangeType;
    };
    for (PointAutoBtnUnit& entry : listPoinBtn)
        if (isOfType(entry.button)) entry.point += 999999;
    // Asks the whole team, not just the ready cards, so middle heroes are preferred only when the
    // team has no melee hero at all.
    return std::ranges::any_of(listInfoBtnSpawn, isOfType);
}

void AutoSpawnUnit::ThinkingSpawn() {
    if (listPoinBtn.empty()) return;
    int best = std::ranges::max(listPoinBtn, {}, &PointAutoBtnUnit::point).point;
    // The best entry itself stays, so the list cannot become empty here.
    std::erase_if(listPoinBtn, [best](const PointAutoBtnUnit& entry) { return entry.point < best; });
    int count = int(listPoinBtn.size());
    // Equal scores are settled by chance; a single candidate draws no random number.
    listPoinBtn[size_t(count > 1 ? engine::Random::Range(0, count) : 0)].button->ClickBtn();
}
