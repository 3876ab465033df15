/*
 * Keeps the battle's books: which unit belongs to which key, who fights on which side, how many of
 * each kind there are, and which bodies and areas exist. AddDicUnitAll has to come first for a
 * unit, since the other lists store the key it gives out and GetUnitDic turns that key back into
 * the unit. AddUnitInBattle and RemoveBattle then keep the army groups, the free mounts and the
 * counts in step. Lists filled through ListOnce hold no entry twice, so adding again does no harm.
 */
#include <algorithm>

#include "battle/loop/BattleMainGame.h"
#include "battle/spawning/ControlGroupArmy.h"
#include "battle/stage/ControlStageBase.h"
#include "engine/base/Log.h"
#include "units/damage/InfoMySelf.h"
#include "units/ground/BaseArea.h"
#include "units/ground/UnitAreaJoinSystem.h"
#include "units/records/LinkedSkill.h"
#include "units/unit/BaseUnit.h"

namespace {

constexpr int kMaxFixedKey = 1'000'000'000;  // leaves room for fresh keys above it

bool IsHostileSide(int indexTag) {
    return indexTag == TypeManager::TAG_INDEX_ENEMY || indexTag == TypeManager::TAG_INDEX_ZOMBIE;
}

template <class T>
void ListOnce(std::vector<T>& list, T entry) {
    if (std::ranges::find(list, entry) == list.end()) list.push_back(entry);
}

// A missing key yields a null pointer or 0, and unlike operator[] the lookup adds no entry to the
// map.
template <class Map>
typename Map::mapped_type ValueOrNone(const Map& map, int key) {
    auto found = map.find(key);
    return found != map.end() ? found->second : typename Map::mapped_type{};
}

}  // namespace

void BattleMainGame::SetupCountDicCountUnit() {
    const std::vector<int>& keys = controlStage->infoStage.listKeyUnitStart;
    // Fresh keys start above those the stage has listed. With a largest key of 57 the counter
    // becomes 58, and the first fresh key is 59, because AddDicUnitAll raises it before use. An
    // empty list leaves the counter alone.
    if (!keys.empty()) countDicCountUnit = std::clamp(std::ranges::max(keys), 0, kMaxFixedKey) + 1;
}

void BattleMainGame::AddDicUnitAll(BaseUnit* unit, int keyDicUnit) {
    // Registering the same unit again under its key is fine. A second unit with a taken key is
    // logged and gets a fresh one through the loop below, so the first keeps its entry.
    if (GetUnitDic(keyDicUnit) && GetUnitDic(keyDicUnit) != unit) {
        engine::Log::Error("The key " + std::to_string(keyDicUnit) + " is given to two units");
        keyDicUnit = 0;
    }
    // A stage may have fixed a key without listing it, so a fresh one can be taken too.
    while (keyDicUnit <= 0)
        if (!GetUnitDic(++countDicCountUnit)) keyDicUnit = countDicCountUnit;
    // The key is written back to the unit, since it may differ from the one asked for.
    unit->baseUnitData.keyDicMain = keyDicUnit;
    dicCountUnit[keyDicUnit] = unit;
}

BaseUnit* BattleMainGame::GetUnitDic(int keyDicUnit) const { return ValueOrNone(dicCountUnit, keyDicUnit); }
void BattleMainGame::RemoveDicUnitAll(int keyDicMain) { dicCountUnit.erase(keyDicMain); }
void BattleMainGame::AddBrainUnitIntoList(BrainUnit* brain) { ListOnce(listBrainUnit, brain); }
void BattleMainGame::RemoveBrainUnitList(BrainUnit* brain) { std::erase(listBrainUnit, brain); }

void BattleMainGame::AddUnitInBattle(const BaseUnit& unit) {
    const InfoUnit& design = unit.infoUnit.basedata;
    const int side = unit.baseUnitData.indexTag;
    controlGroupArmy->AddUnitIntoBattle(side, unit.Key(), design.isFly, unit.IsBase());
    // A mount that arrives already linked is not free, so it is not offered to other heroes.
    if (design.isMount && !unit.baseUnitData.linkedMount) AddMountBattle(unit.Key());
    if (IsHostileSide(side)) CheckAllyFear();
    AddCountUnit(unit.idUnit, side);
}

void BattleMainGame::RemoveBattle(const BaseUnit& unit) {
    const InfoUnit& design = unit.infoUnit.basedata;
    const int side = unit.baseUnitData.indexTag;
    controlGroupArmy->RemoveUnitIntoBattle(side, unit.Key(), design.isFly, unit.IsBase());
    // A ridden mount has already left this list; erasing a key that is absent changes nothing.
    if (design.isMount) RemoveMountBattle(unit.Key());
    if (IsHostileSide(side)) CheckAllyFear();
    RemoveItemVat(unit.Key());
    RemoveCountUnit(unit.idUnit, side);
}

void BattleMainGame::AddMountBattle(int key) { ListOnce(listUnitMount, key); }
void BattleMainGame::RemoveMountBattle(int key) { std::erase(listUnitMount, key); }

void BattleMainGame::AddCountUnit(int idUnit, int indexTag) {
    if (indexTag == TypeManager::TAG_INDEX_ALLY) ++dicCountUnitAlly[idUnit];
    // Enemies and zombies share one tally, so asking for either side gives the sum of both.
    if (IsHostileSide(indexTag)) ++dicCountUnitZombie[idUnit];
}

void BattleMainGame::RemoveCountUnit(int idUnit, int indexTag) {
    // Keeps a count from falling below 0. Sides without a tally always count 0, so they never
    // reach the choice of map below.
    if (GetCountUnit(idUnit, indexTag) > 0)
        --(IsHostileSide(indexTag) ? dicCountUnitZombie : dicCountUnitAlly)[idUnit];
}

int BattleMainGame::GetCountUnit(int idUnit, int indexTag) const {
    if (indexTag == TypeManager::TAG_INDEX_ALLY) return ValueOrNone(dicCountUnitAlly, idUnit);
    return IsHostileSide(indexTag) ? ValueOrNone(dicCountUnitZombie, idUnit) : 0;
}

void BattleMainGame::AddListEnemyInBattle(int key, int indexTag) {
    if (IsHostileSide(indexTag)) ListOnce(listEnemyInBattle, key);
}

void BattleMainGame::RemoveListEnemyInBattle(const BaseUnit* unit) {
    std::erase(listEnemyInBattle, unit->Key());
}

// This and the getters below hand out a reference, not a copy. Adding or removing units while
// looping over it can invalidate the loop.
const std::vector<int>& BattleMainGame::GetListBase(int idGroup) const {
    return controlGroupArmy->GetInfoGroupArmy(idGroup).listBase;
}

const std::vector<int>& BattleMainGame::GetListUnit(int idGroup) const {
    return controlGroupArmy->GetInfoGroupArmy(idGroup).listUnit;
}

const std::vector<int>& BattleMainGame::GetListAllUnit(int idGroup) const {
    return controlGroupArmy->GetInfoGroupArmy(idGroup).listAll;
}

const std::vector<int>& BattleMainGame::GetListUnitGround(int idGroup) const {
    return controlGroupArmy->GetInfoGroupArmy(idGroup).listUnitGround;
}

const std::vector<int>& BattleMainGame::GetListUnitFly(int idGroup) const {
    return controlGroupArmy->GetInfoGroupArmy(idGroup).listUnitFly;
}

void BattleMainGame::GetListFindTargetUnit(std::vector<int>& listResult, int idGroupCheck,
                                           float rangFindTargetFly) const {
    controlGroupArmy->GetListFindTargetUnit(listResult, idGroupCheck, rangFindTargetFly);
}

// The first body stored under a key stays: a second call with the same key changes nothing until
// RemoveItemVat has cleared it.
void BattleMainGame::AddInfoVatThe(int key, InfoMySelf* body) { dicInfoUnit.try_emplace(key, body); }
InfoMySelf* BattleMainGame::GetInfoVatThe(int key) const { return ValueOrNone(dicInfoUnit, key); }
void BattleMainGame::RemoveItemVat(int key) { dicInfoUnit.erase(key); }

void BattleMainGame::AddArea(BaseArea* area) {
    ListOnce(listSurface, area);
    // The join system has to hear of each change to listSurface, here and in RemoveArea.
    unitAreaJoinSystem->NoteAreasChanged();
}

void BattleMainGame::RemoveArea(BaseArea* area) {
    std::erase(listSurface, area);
    unitAreaJoinSystem->NoteAreasChanged();
}

// Heroes notice a new fire at once, not a step later.
void BattleMainGame::ActiveAreaOnBattle(const BaseArea* area) {
    if (area->id != TypeManager::ID_AREA_SURFACE_FIRE) return;
    for (int key : GetListUnit(TypeManager::TAG_INDEX_ALLY)) {
        BaseUnit* unit = GetUnitDic(key);
        if (!unit || unit->IsDead()) continue;
        // Brings the unit's areas up to date before the fire check that follows.
        unitAreaJoinSystem->UpdateCheckJoinArea(key);
        unit->CheckTriggerOnAllAreaFire();
    }
}

void BattleMainGame::FirstSpawmUnitPlayer() {
    isFirstSpawmUnitPlayer = true;
    // The stored action is taken out before it runs, so it fires once, and one set during the call
    // is kept for later. The flag above is already up by then, which stops ClickBtn from calling
    // this again.
    std::exchange(actionActiveFirstSpawm, {})();
}

void BattleMainGame::UnitUseGun(int key, int idGun) {
    if (BaseUnit* unit = GetUnitDic(key)) unit->UseGun(idGun);
}

void BattleMainGame::ActiveSkillUnitLink(std::span<const int> keys, const LinkedSkill& linked,
                                         float delayPerLink) {
    // The delay grows with the place in the list, not with the number of living units. At 0.2 per
    // link the first three get 0, 0.2 and 0.4, and if the second is dead the third still waits
    // 0.4.
    for (size_t i = 0; i < keys.size(); ++i)
        if (BaseUnit* unit = GetUnitDic(keys[i]); unit && !unit->IsDead())
            unit->ActiveSkillIntoUnit(linked, float(i) * delayPerLink);
}
