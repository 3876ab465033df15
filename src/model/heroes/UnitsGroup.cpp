#include "model/heroes/UnitsGroup.h"

#include <algorithm>
#include <ranges>
#include <tuple>

#include "engine/base/Log.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/GameEvents.h"
#include "model/design/Rows.h"
#include "model/missions/MissionsGroup.h"

using Utilities::Common::EventDispatcher;

UnitsGroup::UnitsGroup(int id) : DataGroup(id) {
    auto characters = GameData::GetTable<CharacterDefinition>("Data/Units", nullptr, /*mayBeEmpty=*/false);
    // Every game begins with this hero, so somebody has to be it.
    constexpr int kFirst = Constants::DEFAULT_CHARACTER_ID;
    if (!FindRow(characters, &CharacterDefinition::id, kFirst)) {
        if (characters.empty()) characters.emplace_back();
        auto first = std::ranges::min_element(characters, {}, &CharacterDefinition::id);
        engine::Log::Error("Data/Units: row " + std::to_string(first - characters.begin()) +
                           ": id: " + std::to_string(first->id) + " should be " + std::to_string(kFirst));
        first->id = kFirst;
    }
    std::ranges::stable_sort(characters, {}, &CharacterDefinition::id);
    for (auto& row : characters) mCharactersGroup->AddData<CharacterData>(row.id, row);
    for (auto& row : GameData::GetTable<UnitPerkDefinition>("Data/UnitPerks"))
        if (GetCharacterData(row.unitId))
            mPerksGroup->AddData<UnitPerkData>(row.id, row);
        else
            engine::Log::Error("Data/UnitPerks: perk " + std::to_string(row.id) + " is for unit " +
                               std::to_string(row.unitId) + ", which Data/Units lacks");
    for (auto& row : GameData::GetTable<VehicleSkillDefinition>("Data/VehicleSkills"))
        mSkillsGroup->AddData<VehicleSkillData>(row.id, row);
    mHeroRollBasic = GameData::GetTable<RatioHeroRollBasicDefinition>("Data/RatioHeroRollBasic");
}

// A team holds only what the player owns, each once, and no more than fit.
void UnitsGroup::Mend() {
    DataGroup::Mend();
    size_t room = Constants::MAX_UNITS_CAN_EQUIP;
    for (bool isSkill : {false, true}) {
        std::vector<int> team;
        for (int id : Equipped(isSkill)->Values()) {
            const UnitData* unit = isSkill || IsHero(id) ? GetUnit(isSkill, id) : nullptr;
            bool isOwned = unit && (unit->Unlocked() || (!isSkill && id == Constants::DEFAULT_CHARACTER_ID));
            if (isOwned && team.size() < room && !std::ranges::count(team, id)) team.push_back(id);
        }
        // A new game has no team until it is given its first hero.
        if (!isSkill && team.empty() && Equipped(isSkill)->Count() > 0)
            team = {Constants::DEFAULT_CHARACTER_ID};
        room -= std::max<size_t>(team.size(), !isSkill);
        Equipped(isSkill)->MendTo(team);
    }
    if (!IsHero(ClaimHeroId())) mClaimHeroId->MendTo(-1);
    if (!GetCharacterData(LastZombieViewedId())) mLastZombieViewedId->MendTo(-1);
}

bool UnitsGroup::IsHero(int id) const {
    const CharacterData* character = GetCharacterData(id);
    return character && character->baseData().recruitable;
}

void UnitsGroup::PostLoad() {
    DataGroup::PostLoad();
    EnsureStartingHero();
}

void UnitsGroup::EnsureStartingHero() {
    CharacterData* hero = GetCharacterData(Constants::DEFAULT_CHARACTER_ID);
    hero->Unlock();
    hero->Buzz(false);
    if (mCharactersEquipped->Count() == 0) mCharactersEquipped->Add(hero->Id());
}

// ---- look-ups

template <class T, class Test>
std::vector<T*> UnitsGroup::Select(const DataGroup* group, Test test) const {
    std::vector<T*> found;
    for (FunData* child : group->Children())
        if (auto* item = static_cast<T*>(child); test(*item)) found.push_back(item);
    return found;
}

std::vector<UnitPerkData*> UnitsGroup::GetPerks(int characterId) const {
    return Select<UnitPerkData>(mPerksGroup,
                                [&](auto& perk) { return perk.baseData().unitId == characterId; });
}

UnitData* UnitsGroup::GetUnit(bool isSkill, int id) const {
    if (isSkill) return GetSkillData(id);
    return GetCharacterData(id);
}

UnitData* UnitsGroup::GetUnitDataByOldId(bool isSkill, int oldId) const {
    auto fits = [&](auto& unit) { return unit.baseData().oldId == oldId; };
    if (isSkill) {
        auto skills = Select<VehicleSkillData>(mSkillsGroup, fits);
        return skills.empty() ? nullptr : skills[0];
    }
    auto characters = Select<CharacterData>(mCharactersGroup, fits);
    return characters.empty() ? nullptr : characters[0];
}

std::vector<UnitData*> UnitsGroup::GetUnits(bool equippableOnly, bool withSkills) const {
    std::vector<UnitData*> units;
    for (auto* character : Select<CharacterData>(mCharactersGroup, [&](auto& character) {
             return !equippableOnly || character.baseData().recruitable;
         }))
        units.push_back(character);
    if (withSkills)
        for (auto* skill :
             Select<VehicleSkillData>(mSkillsGroup, [](auto& skill) { return skill.baseData().visible; }))
            units.push_back(skill);
    return units;
}

std::vector<CharacterData*> UnitsGroup::GetZombieUnits() const {
    return Select<CharacterData>(mCharactersGroup,
                                 [](auto& character) { return !character.baseData().recruitable; });
}

std::vector<UnitData*> UnitsGroup::GetUnitsUnlocked() const {
    auto units = GetUnits(true, false);
    std::erase_if(units, [](UnitData* unit) { return !unit->Unlocked(); });
    return units;
}

int UnitsGroup::GetCountUnitUnlock() const {
    return int(std::ranges::count_if(GetUnits(false, false), &UnitData::Unlocked));
}

std::vector<UnitData*> UnitsGroup::GetUnitsCanUnlock() const {
    int wins = GameData::Instance()->MissionsGroup()->CountMissionWin();
    auto row = [](UnitData * unit) -> auto& { return static_cast<CharacterData*>(unit)->baseData(); };
    auto units = GetUnits(true, false);
    std::erase_if(units, [&](UnitData* unit) { return row(unit).levelToUnlock > wins; });
    // Among equals the order decides who is the best hero, so no other sort will do.
    for (size_t i = 0; i < units.size(); ++i)
        for (size_t j = i + 1; j < units.size(); ++j)
            if (row(units[j]).rarity < row(units[i]).rarity) std::swap(units[i], units[j]);
    return units;
}

// ---- the battle team

std::vector<UnitData*> UnitsGroup::GetEquippedUnits() const {
    std::vector<UnitData*> units;
    for (int id : CharactersEquipped())
        if (auto* character = GetCharacterData(id); character && character->baseData().recruitable)
            units.push_back(character);
    for (int id : SkilsEquipped())
        if (auto* skill = GetSkillData(id)) units.push_back(skill);
    return units;
}

bool UnitsGroup::IsMaxEquippedUnits() const {
    return mCharactersEquipped->Count() + mSkillsEquipped->Count() >= Constants::MAX_UNITS_CAN_EQUIP;
}

bool UnitsGroup::EquipUnit(bool isSkill, int id) {
    if (HasEquippedUnit(isSkill, id) || IsMaxEquippedUnits()) return false;
    Equipped(isSkill)->Add(id);
    EventDispatcher::Raise(UnitEquipEvent(isSkill, id));
    return true;
}

bool UnitsGroup::ReplaceUnit(bool isSkill, int oldId, int newId) {
    if (!HasEquippedUnit(isSkill, oldId)) return false;
    std::ranges::replace(Equipped(isSkill)->GetValues(), oldId, newId);
    Equipped(isSkill)->MarkChange();
    EventDispatcher::Raise(UnitEquipEvent(isSkill, oldId));
    return true;
}

// ---- unlocking

void UnitsGroup::UnlockUnit(bool isSkill, int id) {
    UnitData* unit = GetUnit(isSkill, id);
    if (!unit) return;
    if (!isSkill && !unit->Unlocked()) mNewestHeroId->SetValue(id);
    unit->Unlock();
    // Heroes can be exchanged at any time, but a truck item has only this chance to join.
    if (isSkill && IsMaxEquippedUnits() && !HasEquippedUnit(true, id) && mCharactersEquipped->Count() > 1)
        mCharactersEquipped->Remove(LeastOfTeam());
    EquipUnit(isSkill, id);
}

// Never the newest, who is not trained yet and whom the player may have just paid for.
int UnitsGroup::LeastOfTeam() const {
    std::vector<int> team = CharactersEquipped();
    std::erase(team, mNewestHeroId->Value());
    return std::ranges::min(std::views::reverse(team), {}, [this](int id) {
        const CharacterData& hero = *GetCharacterData(id);
        return std::tuple(hero.Rank(), hero.Level(), hero.baseData().rarity);
    });
}

void UnitsGroup::UnlockAllUnits() {
    for (UnitData* character : GetUnits(false, false)) UnlockUnit(false, character->Id());
    for (FunData* skill : mSkillsGroup->Children()) static_cast<VehicleSkillData*>(skill)->Unlock();
}

void UnitsGroup::UnlockPerk(int id) {
    if (UnitPerkData* perk = GetPerk(id)) perk->Unlock();
}

// The devils stay: no profile tells whom the player has met.
void UnitsGroup::ResetLockUnitAll() {
    for (UnitData* hero : GetUnits(true, false)) hero->ResetLockUnit();
    mCharactersEquipped->Reset();
}

void UnitsGroup::SetLastUnlockedUnit(UnitData* unit) {
    bool isNoNews = unit->IsSkill() ? !static_cast<VehicleSkillData*>(unit)->baseData().visible
                                    : unit->Id() == Constants::DEFAULT_CHARACTER_ID;
    if (!isNoNews) mLastUnlockedUnits.push_back(unit);
}

void UnitsGroup::SetClaimHero(int count) {
    mCountClaimHero->SetValue(count);
    ResetClaimHero();
}
