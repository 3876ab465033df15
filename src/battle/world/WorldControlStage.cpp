#include "battle/world/WorldControlStage.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "battle/loop/MainGamePlay.h"
#include "battle/world/HeroAbilities.h"
#include "battle/world/WorldInfoGameplayCurrent.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "model/design/stage/InfoStage.h"
#include "model/design/stage/InfoWorldStage.h"
#include "model/heroes/SetInfoIntoUnit.h"
#include "units/unit/BaseUnit.h"

struct WorldControlStage::State {
    DataPlayerInWorldSave run;
    InfoWorldStage infoWorldStage;
    Ferrowind::WorldInfoGameplay tables;
    WorldInfoGameplayCurrent current;
};

namespace {

constexpr float kShareOfBosses = 0.67f;
constexpr int kAbilitiesInOffer = 3;
// The shares of health that the medkit gives back, and that the end of each stage does.
constexpr int kAttributeOfHealing = 9, kAttributeOfDigestion = 10;

std::vector<size_t> StagesOfMode(const std::vector<int>& modes, int mode) {
    std::vector<size_t> stages;
    for (size_t i = 0; i < modes.size(); ++i)
        if (modes[i] == mode) stages.push_back(i);
    return stages;
}

// Two stages in a row differ from the even share by the same amount, down and up.
void SpreadGold(int gold, const std::vector<size_t>& stages, std::vector<int>& shares) {
    if (stages.empty()) return;
    int even = gold / int(stages.size()), swing = 0;
    for (size_t i = 0; i + 1 < stages.size(); ++i) {
        swing = i % 2 == 0 ? -engine::Random::Range(0, int(float(even) * 0.1f)) : -swing;
        shares[stages[i]] = even + swing;
        gold -= even + swing;
    }
    shares[stages.back()] = gold;
}

void SpreadItems(int items, const std::vector<size_t>& stages, std::vector<int>& shares) {
    if (stages.empty()) return;
    int count = int(stages.size());
    for (size_t stage : stages) shares[stage] = items / count;
    for (int lucky : Config::GetListRd(count, items % count)) ++shares[stages[size_t(lucky)]];
}

int EntryOrZero(const std::vector<int>& list, int index) {
    return size_t(index) < list.size() ? list[size_t(index)] : 0;
}

BaseUnit* SteeredHero() {
    const MainGamePlay* game = MainGamePlay::Instance;
    return game ? game->GetUnitDic(game->keyUnitControl) : nullptr;
}

// Only a fight heals at its end, and after the last stage nobody needs it.
bool HealsAfterAStage(const DataPlayerInWorldSave& run) {
    for (int index = run.indexStageInWorld; index + 1 < int(run.listIdStageCreate.size()); ++index) {
        std::optional<InfoStage> stage = Config::LoadInfoStage(run.listIdStageCreate[size_t(index)]);
        if (stage && stage->typeModeGame != Config::TYPE_MODE_REST) return true;
    }
    return false;
}

using Ability = Ferrowind::AbilitiesSkillDefinition;

// What has no weight is never offered.
template <class Test>
void Drop(WorldInfoGameplayCurrent& rules, const Ferrowind::WorldInfoGameplay& tables, Test isDropped) {
    for (size_t row = 0; row < rules.SkillAbilitiesId.size(); ++row) {
        const Ability* ability = tables.GetAbilitySkill(rules.SkillAbilitiesId[row]);
        if (!ability || !isDropped(*ability)) continue;
        for (auto* weights :
             {&rules.randomRatio, &rules.randomRatioArmoryLeft, &rules.randomRatioArmoryRight})
            if (row < weights->size()) (*weights)[row] = 0;
    }
}

// Abilities that still do something: none heals who is whole.
std::vector<int> DrawOffer(int amount, WorldInfoGameplayCurrent::Weights weights,
                           const DataPlayerInWorldSave& run, WorldInfoGameplayCurrent rules,
                           const Ferrowind::WorldInfoGameplay& tables) {
    const BaseUnit* hero = SteeredHero();
    const bool isWhole = hero && hero->unitHpData.hp >= hero->unitHpData.maxHp;
    const bool healsLater = HealsAfterAStage(run);
    Drop(rules, tables, [=](const Ability& ability) {
        return std::ranges::all_of(ability.Attributes, [=](const auto& attribute) {
            return (attribute.id == kAttributeOfHealing && isWhole) ||
                   (attribute.id == kAttributeOfDigestion && !healsLater);
        });
    });
    return rules.RandomAbilitySkillWorld(amount, weights, run.listIdAbilitiesSkillPick, tables);
}

}  // namespace

WorldControlStage::State& WorldControlStage::Get() {
    static State state;
    return state;
}

DataPlayerInWorldSave& WorldControlStage::dataPlayerInWorldSave() { return Get().run; }
WorldInfoGameplayCurrent& WorldControlStage::worldInfoGameplayCurrent() { return Get().current; }
Ferrowind::WorldInfoGameplay& WorldControlStage::worldInfoGameplay() { return Get().tables; }

bool WorldControlStage::CreateNewMapWorld(int idWorld) {
    std::optional<InfoWorldStage> world =
        Config::gpTestWorld
            ? Config::LoadWorldLocal(idWorld)
            : InfoWorldStage::CreateFromJSON("Datas/WorldMap/world" + std::to_string(idWorld));
    if (!world) {
        engine::Log::Error("ko thay file world map nay : world" + std::to_string(idWorld));
        return false;
    }
    world->id = idWorld;
    StartRun(*world);
    return true;
}

void WorldControlStage::StartRun(const InfoWorldStage& world) {
    State& state = Get();
    state.tables.Init();
    state.infoWorldStage = world;
    state.run = {.idWorld = world.id};
    CreateListStage();
    const auto* rules = state.tables.GetRulesOfWorld(world.id);
    state.current = rules ? WorldInfoGameplayCurrent{*rules} : WorldInfoGameplayCurrent{};
    SpreadTreasures();
    if (int gold = SetInfoIntoUnit::GetGoldStartBonus(); gold > 0 && MainGamePlay::Instance)
        MainGamePlay::Instance->ActiveGoldStart(gold);
}

void WorldControlStage::CreateListStage() {
    DataPlayerInWorldSave& run = Get().run;
    std::map<int, std::vector<InfoStageInGroupInWorld>> left;  // by group
    for (const InfoGroupStage& group : Get().infoWorldStage.listInfoGroup)
        for (int i = 0; i < int(group.listIdStage.size()); ++i)
            left[group.idGroup].push_back(
                {group.listIdStage[size_t(i)], EntryOrZero(group.listAmounSkillComp, i)});

    for (const InfoPoolInWorldStage& draw : Get().infoWorldStage.listInfoPoolInWorld) {
        std::vector<InfoStageInGroupInWorld>& stages = left[draw.idGroupGet];
        for (int i = 0; i < draw.amountGet; ++i) {
            if (stages.empty()) {
                engine::Log::Error("stage trong group ko du : " + std::to_string(draw.idGroupGet));
                continue;
            }
            auto drawn = stages.begin() + engine::Random::Range(0, int(stages.size()));
            engine::Log::Info(std::to_string(run.listIdStageCreate.size()) + "  ---   " +
                              std::to_string(drawn->idStage));
            run.listIdStageCreate.push_back(drawn->idStage);
            run.listAmountSkillStageCreate.push_back(drawn->amounSkillComp);
            stages.erase(drawn);
        }
    }
}

void WorldControlStage::SpreadTreasures() {
    DataPlayerInWorldSave& run = Get().run;
    std::vector<int> modes;
    for (int idStage : run.listIdStageCreate) {
        std::optional<InfoStage> stage = Config::LoadInfoStage(idStage);
        modes.push_back(stage ? stage->typeModeGame : Config::TYPE_MODE_REST);
    }
    int gold = SetInfoIntoUnit::GetGoldAfterBonus(SetInfoIntoUnit::GetTotalGoldInWorld(run.idWorld));
    run.listGoldInStage = CalculatorGoldInStage(int(float(gold) * engine::Random::Range(0.9f, 1.1f)), modes);
    int parts = int(SetInfoIntoUnit::GetTotalPartInWorld(run.idWorld) + float(engine::Random::Range(-2, 2)));
    run.listPartInStage = CalculatorItemInStage(float(std::max(parts, 0)), modes);
    run.listEquipmentInStage =
        CalculatorItemInStage(SetInfoIntoUnit::GetTotalEquipCommonInWorld(run.idWorld), modes);
}

std::vector<int> WorldControlStage::CalculatorGoldInStage(int total, const std::vector<int>& modes) {
    std::vector<int> shares(modes.size());
    int ofBosses = int(float(total) * kShareOfBosses);
    SpreadGold(ofBosses, StagesOfMode(modes, Config::TYPE_MODE_SOLO_CLEAR_MAP_BOSS), shares);
    SpreadGold(total - ofBosses, StagesOfMode(modes, Config::TYPE_MODE_SOLO_CLEAR_MAP), shares);
    return shares;
}

std::vector<int> WorldControlStage::CalculatorItemInStage(float total, const std::vector<int>& modes) {
    std::vector<int> shares(modes.size());
    int count = int(total);
    if (engine::Random::Range(0, 100) < int((total - float(count)) * 100)) ++count;
    int ofBosses = int(std::nearbyint(float(count) * kShareOfBosses));
    SpreadItems(count - ofBosses, StagesOfMode(modes, Config::TYPE_MODE_SOLO_CLEAR_MAP), shares);
    SpreadItems(ofBosses, StagesOfMode(modes, Config::TYPE_MODE_SOLO_CLEAR_MAP_BOSS), shares);
    return shares;
}

bool WorldControlStage::IsRunning() { return !Get().run.listIdStageCreate.empty(); }

void WorldControlStage::CompleteStage(int /*typeStage*/) {
    ++Get().run.indexStageInWorld;
    ++Get().run.indexBonusEnemy;
}

bool WorldControlStage::IsFinishWorld() {
    return Get().run.indexStageInWorld >= int(Get().run.listIdStageCreate.size()) - 1;
}

void WorldControlStage::ResetWorld() {
    Get().run.listIdStageCreate.clear();
    Get().run.listAmountSkillStageCreate.clear();
}

int WorldControlStage::GetStageInWorldNow() {
    return EntryOrZero(Get().run.listIdStageCreate, Get().run.indexStageInWorld);
}

int WorldControlStage::GetAmountSkillCompStageInWorldNow() {
    return EntryOrZero(Get().run.listAmountSkillStageCreate, Get().run.indexStageInWorld);
}

float WorldControlStage::BonusOfEnemies(float InfoBonusByStageWin::*bonus, const char* name) {
    int index = Get().run.indexBonusEnemy;
    if (const InfoBonusByStageWin* row = Get().infoWorldStage.GetListStatsBonusByStageWin(index))
        return row->*bonus;
    engine::Log::Error(std::string("ERROR ko co du index bonus ") + name +
                       " enemy ??? : " + std::to_string(index));
    return 0;
}

float WorldControlStage::GetStatsBonusAtkEnemy() {
    return BonusOfEnemies(&InfoBonusByStageWin::statsBonusAtkEnemy, "ATK");
}

float WorldControlStage::GetStatsBonusHpEnemy() {
    return BonusOfEnemies(&InfoBonusByStageWin::statsBonusHpEnemy, "HP");
}

void WorldControlStage::DropAbilitiesForShots() {
    Drop(Get().current, Get().tables, HeroAbilities::IsForShots);
}

void WorldControlStage::ActivePickAbilitySkill() {
    State& state = Get();
    state.run.listIdAbilitiesRdPick = DrawOffer(kAbilitiesInOffer, &Ferrowind::AbilityOffer::randomRatio,
                                                state.run, state.current, state.tables);
    state.run.isActivePickAbilitiesSkill = true;
    --state.run.indexShowPick;
}

void WorldControlStage::PickedAbilitySkill(int idAbility) {
    Get().run.isActivePickAbilitiesSkill = false;
    AddIdAbiliteSkillIntoList(idAbility);
    Get().run.listIdAbilitiesRdPick.clear();
}

void WorldControlStage::ActivePickAbilitySkillArmory() {
    State& state = Get();
    state.run.listIdAbilitiesRdPickArmory.clear();
    for (auto side :
         {&Ferrowind::AbilityOffer::randomRatioArmoryLeft, &Ferrowind::AbilityOffer::randomRatioArmoryRight})
        for (int id : DrawOffer(1, side, state.run, state.current, state.tables))
            state.run.listIdAbilitiesRdPickArmory.push_back(id);
    state.run.isActivePickAbilitiesSkillArmory = true;
    if (MainGamePlay::Instance) MainGamePlay::Instance->PauseGame();
}

void WorldControlStage::PickedAbilitySkillArmory(const std::vector<int>& idsAbility) {
    DataPlayerInWorldSave& run = Get().run;
    run.isActivePickAbilitiesSkillArmory = false;
    run.stageVuaNhanSkillArmory = run.indexStageInWorld;
    for (int id : idsAbility) AddIdAbiliteSkillIntoList(id);
    run.listIdAbilitiesRdPickArmory.clear();
    if (MainGamePlay::Instance) MainGamePlay::Instance->ResumeGame();
}

// The medkit is not kept: it heals the steered hero at once.
void WorldControlStage::AddIdAbiliteSkillIntoList(int idAbility) {
    if (idAbility != TypeManager::ID_ABILITIES_SKILL_MEDKIT)
        return Get().run.listIdAbilitiesSkillPick.push_back(idAbility);
    BaseUnit* hero = SteeredHero();
    const auto* medkit = Get().tables.GetAbilitySkill(idAbility);
    if (!hero || !medkit) return;
    float share = medkit->GetAttValue(kAttributeOfHealing, 0) + hero->infoUnit.healingEffency;
    hero->RegenhpByValue(int(share * float(hero->infoUnit.hp)));
}
