/*
 * Finds the stage to be played, adds the heroes whom the battle places by itself, and puts them on
 * the field. SetupInfo has to come first: it fills infoStage, mArmy and mLentHero, and the rest
 * reads them. SetUpCountUnit turns them into pool sizes and lists of designs, and the set-up steps
 * for boss battles, battles between players and lent heroes hand the same members to Place. The
 * talk of entries and the wave warning are handled here as well.
 */
#include "battle/stage/ControlStage.h"

#include <algorithm>

#include "ai/plans/ControlPlanAI.h"
#include "battle/hud/ControlUIGamePlay.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/spawning/UnitFactory.h"
#include "battle/stage/StageCheck.h"
#include "battle/world/WorldControlStage.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Routine.h"
#include "engine/ui/graphics/Text.h"
#include "model/ConfigGP.h"
#include "model/ConfigMethod.h"
#include "model/GameData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "services/cloud/CloudInfo.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

REGISTER_COMPONENT(ControlStage)

namespace {

constexpr float kSecondsBetweenHeroes = 0.8f;  // of the army that marches in
constexpr float kSecondsOfTalk = 6;
constexpr int kLuckOfArmies = 30;
constexpr int kPoolOfCard = 10, kPoolOfTeamMember = 2;
constexpr std::pair<int, const char*> kBossLines[] = {
    {23, "DIE!!"}, {29, "I am a lord!! Hahaha"}, {24, "Ghuu.. Ghuu.."}};

const UnitsGroup& PlayerUnits() { return *GameData::Instance()->UnitsGroup(); }

// Takes the hero's oldId, since units in battle go by that id and not by the one in the player's
// progress.
InfoEnemyWave ArmyEntry(const CharacterData& hero, int rank, int level, int side, int point) {
    return {.id = hero.baseData().oldId,
            .amount = 1,
            .indexPosition = point,
            .typeTag = side,
            .timeShowTalk = kSecondsOfTalk,
            .rank = rank,
            .level = level,
            .luckAdd = kLuckOfArmies};
}

std::string NameOfChosenStage() {
    GameData& data = *GameData::Instance();
    switch (Config::typeMenuInGameMode) {
        case Config::TYPE_MODE_DESTROY_BARRIER_PVP:
            return "stage55001";
        case Config::TYPE_MODE_BOSS:
            // The number is put straight after the name, so boss 3 plays stage56003.
            return "stage5600" + std::to_string(data.GameConfigGroup()->PlayingBoss());
        case Config::TYPE_MODE_DESTROY_BARRIER:
            return data.MissionsGroup()->GetCurrentMission().battleJsonFile;
    }
    const MissionDefinition* boss = data.MissionsGroup()->GetCurrentBossMission();
    return boss ? boss->battleJsonFile : "";
}

}  // namespace

// Asks three sources in a fixed order: a run in the world, a stage on trial, then the menus. If
// one of the first two applies but can't load, the result is none, and the menus' choice is not
// tried in its place.
std::optional<ControlStage::StageFile> ControlStage::LoadChosenStage() {
    if (WorldControlStage::IsRunning()) {
        int id = WorldControlStage::GetStageInWorldNow();
        std::string name = "stage " + std::to_string(id);
        if (auto stage = Config::LoadInfoStage(id)) return StageFile{*stage, name};
        engine::Log::Error(name + ": the run can't go on");
        return std::nullopt;
    }
    if (Config::gpTestStage) {
        std::string file =
            ConfigGP::GetFileTool(ConfigGP::pathDirStage, ConfigGP::nameFileStage, Config::stageTryTest)
                .string();
        if (auto stage = Config::LoadStageLocal(Config::stageTryTest)) return StageFile{*stage, file};
        engine::Log::Error(file + ": no stage to try");
        return std::nullopt;
    }
    std::string path = "Datas/Map/" + NameOfChosenStage();
    if (auto stage = InfoStage::CreateFromJSON(path)) return StageFile{*stage, "assets/" + path + ".json"};
    return std::nullopt;
}

bool ControlStage::SetupInfo() {
    if (objWarning) objWarning->SetActive(false);
    std::optional<StageFile> file = givenStage ? std::move(givenStage) : LoadChosenStage();
    if (!file) return false;
    infoStage = std::move(file->stage);
    // Comes before GatherMembers, and touches only the stage's own entries, so the heroes gathered
    // below get no bonus from it.
    if (WorldControlStage::IsRunning() && Config::IsWorldMode(infoStage.typeModeGame)) GrowFoes();
    if (!Config::gpTestStage) idMissionPlay = GameData::Instance()->MissionsGroup()->CurrentMissionId();
    if (!GatherMembers()) return false;

    // The check follows the gathering because the members need spawn points too, and the stage
    // must offer them. Faults are only logged; the set-up goes on.
    StageCheck check(infoStage, file->name);
    check.CheckAll();
    for (const Member& member : mArmy) check.NeedPoint(member.entry.indexPosition, "arrInfoPosSpawn");
    if (mLentHero) check.NeedPoint(kPointOfPlayer, "arrInfoPosSpawn");
    for (const std::string& fault : check.faults) engine::Log::Error(fault);
    return ControlStageBase::SetupInfo();
}

// The more stages of a run are won, the stronger its devils.
void ControlStage::GrowFoes() {
    float attack = WorldControlStage::GetStatsBonusAtkEnemy(),
          health = WorldControlStage::GetStatsBonusHpEnemy();
    auto grow = [=](std::vector<InfoEnemyWave>& entries) {
        for (InfoEnemyWave& entry : entries) {
            // Entries on the player's side keep their strength; those with any other tag grow.
            if (entry.typeTag == TypeManager::TAG_INDEX_ALLY) continue;
            entry.atkSizeAdd += attack;
            entry.hpSizeAdd += health;
        }
    };
    grow(infoStage.listEnemysStart);
    // The units that stand there from the start have a list of their own; the other three lists
    // hold waves with entries inside.
    for (auto* waves : {&infoStage.waves, &infoStage.listEventWaves, &infoStage.listTriggerWaves})
        for (InfoWave& wave : *waves) grow(wave.listEnemys);
}

// False when one side would be empty: no death could end that battle.
bool ControlStage::GatherMembers() {
    // Only a battle between players can fail here. The other modes return true even if no hero was
    // gathered.
    if (infoStage.typeModeGame != Config::TYPE_MODE_DESTROY_BARRIER_PVP) {
        if (infoStage.typeModeGame == Config::TYPE_MODE_BOSS) GatherArmy();
        GatherLentHero();
        return true;
    }
    GatherTeam();
    // The own team must be in mArmy before GatherOpponents counts from there. If it is empty, the
    // opponents aren't gathered at all, so mArmy.empty() below still tells which side was missing.
    if (!mArmy.empty() && GatherOpponents()) return true;
    engine::Log::Error(mArmy.empty() ? "The player's formation is empty"
                                     : "The opponent has no hero to send");
    return false;
}

void ControlStage::GatherArmy() {
    for (const UnitData* unit : PlayerUnits().GetUnitsUnlocked()) {
        const auto& hero = static_cast<const CharacterData&>(*unit);
        InfoEnemyWave entry =
            ArmyEntry(hero, hero.Rank(), hero.Level(), TypeManager::TAG_INDEX_ALLY, kPointOfPlayer);
        // mArmy is still empty for the first hero alone, so only that one gets the call to
        // assemble and is marked to talk first. The index is the hero's place in the march,
        // counted from 0, which MarchIn relies on.
        entry.isFirstTalk = mArmy.empty();
        entry.contentTalk = mArmy.empty() ? "Army Assemble!!!" : "Part Time";
        mArmy.push_back({entry, int(mArmy.size())});
    }
}

// Both teams begin from the plain designs and grow by their entries; the army's own records have grown
// already.
void ControlStage::GatherTeam() {
    const std::vector<int>& slots = GameData::Instance()->GameConfigGroup()->PVPSlotChoosing();
    // The point follows from the slot and not from the number of heroes found: slot 2 stands at
    // 103 even if slot 1 names an unknown hero and stays empty.
    for (int slot = 0; slot < std::min(int(slots.size()), GlobalConfig::MAX_PVP_SLOT); ++slot)
        if (const CharacterData* hero = PlayerUnits().GetCharacterData(slots[size_t(slot)]))
            mArmy.push_back({ArmyEntry(*hero, hero->Rank(), hero->Level(), TypeManager::TAG_INDEX_ALLY,
                                       kFirstPointOfTeam + slot),
                             slot, false});
}

// Another player's device wrote this record, so nothing in it is taken on trust.
bool ControlStage::GatherOpponents() {
    const UserData* opponent = CloudInfo::Instance()->m_BattleWithId.get();
    if (!opponent) return false;
    // mArmy already holds the player's team, so success means that it has grown beyond this size.
    size_t ownTeam = mArmy.size();
    const std::vector<int>& slots = opponent->m_PVPSlotChoosing;
    for (int slot = 0; slot < std::min(int(slots.size()), GlobalConfig::MAX_PVP_SLOT); ++slot) {
        int id = slots[size_t(slot)];
        const CharacterData* hero = PlayerUnits().GetCharacterData(id);
        auto record = std::ranges::find(opponent->m_CharacterInfos, id, &CharacterInfoCloud::m_Id);
        // A hero must be known to this game and also have a record of the opponent's; a slot that
        // lacks either is left out.
        if (!hero || record == opponent->m_CharacterInfos.end()) continue;
        // The design comes from the game's own data, only rank and level from the record, and both
        // are forced into range: a rank of 0 becomes 1, one above the maximum becomes the maximum.
        int rank = std::clamp(record->m_Rank, 1, LogicAPI::HERO_RANK_MAX);
        int level = std::clamp(record->m_Level, 1, LogicAPI::HERO_LEVEL_MAX);
        mArmy.push_back(
            {ArmyEntry(*hero, rank, level, TypeManager::TAG_INDEX_ENEMY, kFirstPointOfOpponent + slot), slot,
             false});
    }
    return mArmy.size() > ownTeam;
}

// A hero whom the player has not trained that far comes strengthened, to show what it could be.
void ControlStage::GatherLentHero() {
    const CharacterData* hero =
        PlayerUnits().GetCharacterData(GameData::Instance()->MissionsGroup()->PreUnitId());
    if (!hero) return;
    InfoEnemyWave entry{.id = hero->baseData().oldId,
                        .amount = 1,
                        .indexPosition = kPointOfPlayer,
                        .typeTag = TypeManager::TAG_INDEX_ALLY,
                        .rank = kRankOfLentHero,
                        .level = kLevelOfLentHero};
    // Rank decides, not level: an unlocked hero of rank 4 counts as trained even below level 10.
    bool isTrained = hero->Unlocked() && hero->Rank() >= kRankOfLentHero;
    if (!isTrained) {
        // Fractions are cut off: a hero with 150 hp and 15 attack gets 300 and, from 11.25, 11 on
        // top.
        entry.hpAdd = int(2 * hero->baseData().hp);
        entry.atkAdd = int(0.75f * hero->baseData().meleeAtk);
    }
    // A trained hero is placed as one of the player's army, an untrained one is not.
    mLentHero = Member{entry, 0, isTrained};
}

void ControlStage::SetUpCountUnit(std::map<int, int>& dicCount, std::vector<int>& listIdUnitMap,
                                  std::vector<int>& listArmyPlayer) {
    // The first count for an id stays, as try_emplace changes nothing that is there, and each list
    // takes an id once. So the order of the calls below matters.
    auto need = [&](int id, int count, bool ofStage, bool ofPlayer) {
        dicCount.try_emplace(id, count);
        if (ofStage && std::ranges::count(listIdUnitMap, id) == 0) listIdUnitMap.push_back(id);
        if (ofPlayer && std::ranges::count(listArmyPlayer, id) == 0) listArmyPlayer.push_back(id);
    };
    need(Config::ID_UNIT_SOUL_SKILL, 1, true, true);
    if (Config::typeModeInGame == Config::TYPE_MODE_DESTROY_BARRIER_PVP) {
        // Heroes of both teams go into both lists, since the same hero may stand on either side.
        // Nothing else is counted in this mode, the barriers and cards included.
        for (const Member& member : mArmy) need(member.entry.id, kPoolOfTeamMember, true, true);
        return;
    }
    for (const Member& member : mArmy) need(member.entry.id, 1, false, true);
    if (Config::typeModeInGame != Config::TYPE_MODE_BOSS) {
        need(Config::ID_CB_BASE_ZOMBIE, 1, true, false);
        need(Config::ID_CB_BASE_ALLY, 1, false, true);
    }
    if (mLentHero) need(mLentHero->entry.id, 1, true, true);
    SetUpDicCountUnit(dicCount, listIdUnitMap);
    for (int id : MainGamePlay::Instance->controlUI->arrIDsUnitUI) {
        need(id, kPoolOfCard, false, true);
        // Set outright, because an id counted before keeps its smaller number: a lent hero who is
        // also on a card would stay at 1 instead of 10.
        dicCount[id] = kPoolOfCard;
    }
}

// Nobody waits for the player's first hero here.
void ControlStage::Place(const Member& member) {
    BaseUnit* unit = UnitFactory::SpawmUnit(member.entry.id, member.entry.indexPosition);
    if (!unit) return;
    // The unit already stands at its point when its entry is applied; the trigger is cleared only
    // after that, so SetInfoUnit can't set it again.
    unit->SetInfoUnit(member.entry, member.index, true, false, member.isArmyPlayer);
    unit->Triggers().dungDoiTrigger = false;
}

void ControlStage::SetupPlayerForBoss() { StartRoutine(MarchIn()); }

engine::Routine ControlStage::MarchIn() {
    Config::isAllySpawning = true;
    for (const Member& member : mArmy) {
        if (member.index > 0) co_await engine::Seconds(kSecondsBetweenHeroes);
        Place(member);
    }
    Config::isAllySpawning = false;
}

void ControlStage::SetupPVP() {
    isUpdate = false;
    for (const Member& member : mArmy) Place(member);
}

void ControlStage::SetupUnitAllyModeBoss() {
    const std::vector<int>& ids = MainGamePlay::Instance->controlUI->arrIDsUnitUI;
    for (int i = 0; i < std::min(int(ids.size()), Config::SLOT_ALLY_MODE_BOSS); ++i) {
        // GetPosAlly counts from 1. Only its x and y are used, as SpawmUnit works out the depth
        // anew.
        BaseUnit* unit = UnitFactory::SpawmUnit(ids[size_t(i)], UnitFactory::GetPosAlly(i + 1));
        if (!unit) continue;
        unit->SetInfoUnitGetData(ids[size_t(i)], TypeManager::TAG_INDEX_ALLY);
        unit->SetBaseMission();
    }
}

void ControlStage::SetupStartUnit() {
    // The stage's own units come first, then the lent hero, and only then is the battle told that
    // the player has a first unit.
    ControlStageBase::SetupStartUnit();
    if (!mLentHero) return;
    Place(*mLentHero);
    MainGamePlay::Instance->FirstSpawmUnitPlayer();
}

// An entry without a line of its own and without one here would show an empty bubble.
void ControlStage::SetTalkUnit(InfoEnemyWave& entry) {
    if (Config::typeModeInGame != Config::TYPE_MODE_BOSS) return;
    // A line from the table replaces the one that the entry brought; other entries keep theirs.
    for (const auto& [id, line] : kBossLines)
        if (entry.id == id) entry.contentTalk = line;
    entry.isFirstTalk = !entry.contentTalk.empty();
    entry.timeShowTalk = kSecondsOfTalk;
}

void ControlStage::CheckWaveWarning() {
    constexpr int kSecondsToLastWave = 60;  // in which a slow winner can still win
    // Cuts off the fraction, so 59.9 seconds left show as 59.
    auto secondsTo = [this](float time) { return int(time - countTimeEventWave); };
    // Needs at least one event wave, as back() of an empty list is undefined. The last wave is
    // taken to be the latest.
    const int secondsToLast = secondsTo(infoStage.listEventWaves.back().delayWave);
    // The count-down to that one goes on while others come.
    const bool isLastMinute = MainGamePlay::IsMission() && secondsToLast <= kSecondsToLastWave;
    // In a mission with the last wave at 300, the count-down to it takes over just after second
    // 239, when 60.9 is cut to 60.
    const int timeWarning = isLastMinute ? secondsToLast : secondsTo(timeSpawmEventWave);
    // Nothing is written until the whole second changes. Outside the last minute the warning also
    // waits until the next wave is within timeShowWarning.
    if (timeWarning == timeWarningNow || (!isLastMinute && timeWarning > Config::timeShowWarning)) return;
    if (isLastMinute) txtWarning->text = "Truck lost in";
    timeWarningNow = timeWarning;
    objWarning->SetActive(true);
    txtTimeWarning->text = ConfigMethod::GetTime(timeWarning);
}
