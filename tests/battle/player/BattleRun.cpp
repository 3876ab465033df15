#include "battle/player/BattleRun.h"

#include <chrono>

#include "battle/spawning/UnitFactory.h"
#include "battle/stage/ControlStage.h"
#include "battle/world/WorldControlStage.h"
#include "engine/base/Random.h"
#include "engine/data/Resources.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "model/GameData.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/settings/TutorialsGroup.h"
#include "model/truck/FoodGuyData.h"
#include "model/truck/VehicleData.h"
#include "services/cloud/CloudInfo.h"
#include "units/damage/DmgUnitHelper.h"
#include "units/damage/InfoMySelf.h"
#include "units/unit/BrainUnit.h"

namespace {

using Phase = engine::Touch::Phase;
constexpr int kFirstBossStage = 56001;

template <class Record>
bool ReadRecordText(const std::string& text, const std::string& name, Record& record) {
    engine::JsonPlace place{name};
    engine::Json json = engine::ParseJson(text, place);
    if (!json.is_null()) engine::ReadJson(json, record, place);
    return !json.is_null();
}

bool IsOffered(int idItem) {
    const VehicleSkillData* item = GameData::Instance()->UnitsGroup()->GetSkillData(idItem);
    if (item && item->baseData().visible) return true;
    engine::Log::Error("No player can own item " + std::to_string(idItem) + ": Data/VehicleSkills " +
                       (item ? "hides it" : "has no such row"));
    return false;
}

}  // namespace

BattleRun::BattleRun(std::filesystem::path data, const engine::ManualClock& clock) : Probe(std::move(data)) {
    *run.clock = clock;
    engine::Object::Create("GameData")->AddComponent<GameData>();
    Config::isOnBlood = true;  // whoever played before may have switched it off
    Step();
}

// The next test may be one of the menus, which begin with a mission and a running clock.
BattleRun::~BattleRun() {
    Config::typeMenuInGameMode = Config::typeModeInGame = Config::TYPE_MODE_DESTROY_BARRIER;
    Config::stageGamePlay.Begin();
    Config::isPlayFirstBattle = Config::isJustWin = Config::isAllySpawning = false;
    WorldControlStage::ResetWorld();
}

bool BattleRun::Prepare(const BattleSetup& setup) {
    mSeed = setup.seed;
    if (!ReadStage(setup.stage) || !std::ranges::all_of(setup.items, IsOffered)) return false;
    PrepareSave(setup);
    PrepareMode(setup);
    return true;
}

bool BattleRun::ReadStage(const std::string& source) {
    stage = {};
    if (source.starts_with('{')) {
        mStageName = "stage";
        stage.idBG = 1;
        stage.arrInfoPosSpawn =
            engine::Resources::Load<HelpMapDefaunt>("Datas/HelpData/listPosDefaunt")->arrInfoPosSpawn;
        return ReadRecordText(source, mStageName, stage);
    }
    if (source.find_first_not_of("0123456789") == source.npos) {
        mStageName = "assets/Datas/Map/stage" + source + ".json";
        std::optional<InfoStage> read = InfoStage::CreateFromJSON("Datas/Map/stage" + source);
        if (read) stage = *read;
        return read.has_value();
    }
    mStageName = source;
    std::optional<std::string> text = engine::Resources::ReadFile(source);
    if (!text) engine::Log::Error(source + ": no such file");
    return text && ReadRecordText(*text, mStageName, stage);
}

// The wallet and the power-ups stay as they are.
void BattleRun::PrepareSave(const BattleSetup& setup) {
    GameData& data = *GameData::Instance();
    data.MissionsGroup()->Reset();
    data.MissionsGroup()->SetCurrentMission(setup.won + 1);
    data.VehicleData()->SetLevel(setup.truck);
    data.VehicleData()->RefreshData();
    data.FoodGuyData()->SetLevel(setup.cook);
    data.FoodGuyData()->RefreshData();
    data.GameConfigGroup()->SetEnableAuto(false);
    data.GameConfigGroup()->SetFirstActiveAuto(!setup.lessons);
    data.GameConfigGroup()->SetHasTakenFood(!setup.lessons);
    for (int lesson : {TutorialsGroup::FIRST_MISSION, TutorialsGroup::PERK})
        data.TutorialsGroup()->GetTutorial(lesson)->SetComplete(!setup.lessons);

    UnitsGroup& units = *data.UnitsGroup();
    units.Reset();
    for (const BattleSetup::Hero& hero : setup.team) {
        units.UnlockUnit(false, hero.id);
        if (UnitData* unit = units.GetUnit(false, hero.id))
            unit->LoadInfo(1, hero.level, hero.rank);
        else
            engine::Log::Error("There is no hero " + std::to_string(hero.id));
    }
    for (int id : setup.items) units.UnlockUnit(true, id);
}

// What the menus would have chosen for this stage.
void BattleRun::PrepareMode(const BattleSetup& setup) {
    GameConfigGroup& config = *GameData::Instance()->GameConfigGroup();
    bool isBoss = stage.typeModeGame == Config::TYPE_MODE_BOSS;
    bool isDuel = stage.typeModeGame == Config::TYPE_MODE_DESTROY_BARRIER_PVP;
    Config::typeMenuInGameMode = isBoss || isDuel ? stage.typeModeGame : Config::TYPE_MODE_DESTROY_BARRIER;
    if (isBoss) config.SetPlayingBoss(std::max(stage.id - kFirstBossStage, 0) + 1);
    if (!isDuel) return;

    for (size_t slot = 0; slot < size_t(GlobalConfig::MAX_PVP_SLOT); ++slot)
        config.AddPVPSlotChoosing(int(slot), slot < setup.team.size() ? setup.team[slot].id : -1);
    auto opponent = std::make_shared<UserData>();
    for (const BattleSetup::Hero& hero : setup.opponent.empty() ? setup.team : setup.opponent) {
        opponent->m_PVPSlotChoosing.push_back(hero.id);
        opponent->m_CharacterInfos.push_back({hero.id, 1, hero.level, hero.rank});
    }
    CloudInfo::Instance()->m_BattleWithId = opponent;
}

bool BattleRun::Enter() { return LoadBattle(true); }

bool BattleRun::StartNext(int menuMode, uint64_t seed) {
    Config::typeMenuInGameMode = menuMode;
    mSeed = seed;
    return LoadBattle(false);
}

bool BattleRun::LoadBattle(bool withOwnStage) {
    auto load = engine::World::LoadScene("GamePlay");
    while (!load->IsDone()) run.Frames(1);
    if (!MainGamePlay::Instance) return false;
    if (withOwnStage) dynamic_cast<ControlStage&>(*Game().controlStage).givenStage = {stage, mStageName};
    engine::Random::Seed(mSeed);
    engine::LooksRandom::Seed(mSeed);
    run.Frames(2);
    return MainGamePlay::Instance && Game().IsSetUp();
}

InfoUnit& BattleRun::Design(int idUnit) {
    return engine::Resources::Load<SetInfoUnitScriptable>(ManagerInfoUnit::strSrc + std::to_string(idUnit))
        ->infoUnit;
}

std::vector<BaseUnit*> BattleRun::Units(int side, int idUnit) {
    std::vector<BaseUnit*> units;
    for (const BrainUnit* brain : Game().listBrainUnit) {
        const BaseUnitData& data = brain->baseUnit->baseUnitData;
        if (!brain->baseUnit->IsDead() && (side == 0 || data.myRace == side) &&
            (idUnit == 0 || data.idUnit == idUnit))
            units.push_back(brain->baseUnit);
    }
    return units;
}

std::string BattleRun::Errors() const {
    std::string lines;
    for (const std::string& error : run.errors) lines += error + "\n";
    return lines;
}

void BattleRun::Step(int count) {
    for (int i = 0; i < count; ++i) {
        auto before = std::chrono::steady_clock::now();
        run.Frames(1, BattleMainGame::deltaTime);
        realSeconds += std::chrono::duration<double>(std::chrono::steady_clock::now() - before).count();
        stepped();
    }
}

BaseUnit& BattleRun::Place(int idUnit, int side, engine::Vec2 pos, const std::string& entry) {
    InfoEnemyWave info{.id = idUnit, .amount = 1, .typeTag = side, .idSkin = 1, .rank = 1, .level = 1};
    ReadRecordText(entry, "entry", info);
    Game().FirstSpawmUnitPlayer();
    engine::Ref<BaseUnit> unit = UnitFactory::SpawmUnit(idUnit, pos);
    unit->SetInfoUnit(info, 0, false, false, false);
    return *unit;
}

BaseUnit& BattleRun::Send(int idUnit, engine::Vec2 pos) {
    Game().FirstSpawmUnitPlayer();
    engine::Ref<BaseUnit> unit = UnitFactory::SpawmUnit(idUnit, pos);
    unit->SetInfoUnitGetData(idUnit, kHeroes);
    return *unit;
}

void BattleRun::PlaceCrowd(int count, const std::string& entry) {
    constexpr int kKinds[2][6] = {{2, 14, 5, 17, 3, 16}, {1, 7, 6, 32, 22, 25}};
    for (int i = 0; i < count; ++i) {
        int side = i % 2, place = i / 2;
        float fromMiddle = 1 + 5 * float(place) / float(count / 2);
        Place(kKinds[side][place % 6], side ? kDevils : kHeroes,
              {side ? fromMiddle : -fromMiddle, -3.1f + 0.4f * float(place % 5)}, entry);
    }
}

void BattleRun::PlaceEndlessFight(int count) {
    PlaceCrowd(count, R"({"hpAdd": 10000000})");
    Game().baseUnitA->unitHpData.SetFull(1'000'000'000);
}

void BattleRun::Hit(BaseUnit& unit, float damage, int raceAttack) {
    InfoBlow blast;
    blast.typeAttack = TypeManager::ATTACK_TYPE_EXPLOTION;
    blast.raceAttack = raceAttack;
    blast.damAttack = damage;
    blast.damRateAttack = 1;
    blast.isNotCritDmg = true;
    bool isHero = unit.baseUnitData.myRace == kHeroes;
    unit.infoMyself->AddDmgIntoVT(DmgUnitHelper::GetDmgIntoUnit(
        {.typeHit = isHero ? TypeManager::HIT_ATTACK_ENEMY : TypeManager::HIT_ATTACK_ALLY,
         .typeVatThe = TypeManager::VATTHE_UNIT,
         .posStartHit = unit.baseUnitData.position},
        blast));
}

void BattleRun::Tap(const engine::Object& object) {
    engine::Vec2 pixels = PlaceOnScreen(object);
    for (Phase phase : {Phase::Began, Phase::Ended}) {
        engine::Input::FeedTouch(0, phase, pixels);
        Step();
    }
}

void BattleRun::DragOntoField(const engine::Object& widget, engine::Vec2 place) {
    constexpr int kSteps = 10;
    engine::Vec2 from = PlaceOnScreen(widget), to = engine::Camera::Main()->WorldToScreen(place);
    for (int i = 0; i <= kSteps + 1; ++i) {
        Phase phase = i == 0 ? Phase::Began : i <= kSteps ? Phase::Moved : Phase::Ended;
        engine::Input::FeedTouch(0, phase, engine::Lerp(from, to, std::min(float(i) / kSteps, 1.f)));
        Step();
    }
}
