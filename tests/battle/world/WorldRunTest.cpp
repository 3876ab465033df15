#include <gtest/gtest.h>

#include <numeric>
#include <set>

#include "battle/hud/ControlUIGamePlay.h"
#include "battle/player/BattleRun.h"
#include "battle/player/WorldPlayer.h"
#include "battle/popups/PopupEndRun.h"
#include "battle/stage/InfoDoorData.h"
#include "battle/steering/Joystick.h"
#include "battle/world/WorldControlStage.h"
#include "battle/world/WorldInfoGameplayCurrent.h"
#include "engine/TestFolder.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "model/GameData.h"
#include "model/design/stage/InfoWorldStage.h"
#include "model/economy/LogicAPI.h"
#include "model/heroes/UnitsGroup.h"
#include "model/wallet/CurrenciesGroup.h"
#include "units/overhead/HpBarUnit.h"

namespace {

constexpr int kFight = Config::TYPE_MODE_SOLO_CLEAR_MAP, kRest = Config::TYPE_MODE_REST,
              kBossFight = Config::TYPE_MODE_SOLO_CLEAR_MAP_BOSS;

// Two of the first three missions, and then a boss; a world without abilities of its own.
void StartSmallRun() {
    WorldControlStage::StartRun({.id = 99,
                                 .listInfoGroup = {{1, {101, 102, 103}, {1, 2, 3}}, {2, {56001}, {9}}},
                                 .listInfoPoolInWorld = {{1, 1, 2}, {2, 2, 1}},
                                 .listStatsBonusByStageWin = {{1, 0.25f, 0.5f}}});
    WorldControlStage::worldInfoGameplayCurrent() = {};
}

// Abilities 1 and 2 exclude each other and can be taken once; 3 adds 2 of at most 4; 4 and 5 have no limit, 6
// no weight.
void OfferFiveAbilities() {
    Ferrowind::AbilitiesSkillDefinition growing, medkit;
    growing.id = 3;
    growing.Attributes = {{.id = 1, .value = 2}};
    medkit.id = TypeManager::ID_ABILITIES_SKILL_MEDKIT;
    medkit.Attributes = {{.id = 9, .value = 0.25f}};
    WorldControlStage::worldInfoGameplay().listAbilitiesSkillDefinition = {growing, medkit};
    WorldControlStage::worldInfoGameplayCurrent().AddSkillAbilities(
        {.SkillAbilitiesId = {1, 2, 3, 4, 5, 6},
         .SkillAbilitiesMaxAmount = {1, 1},
         .SkillAbilitiesMaxValue = {0, 0, 4},
         .randomRatio = {9, 9, 1, 1, 1},
         .indexGroupAbilities = {1, 1},
         .randomRatioGroup = {1, 1},
         .randomRatioArmoryLeft = {0, 0, 0, 1},
         .randomRatioArmoryRight = {0, 0, 0, 0, 1}});
}

}  // namespace

TEST(WorldRun, DrawsItsStagesAndEndsWithTheLast) {
    BattleRun game;
    StartSmallRun();
    std::vector<int> stages = WorldControlStage::dataPlayerInWorldSave().listIdStageCreate;
    ASSERT_EQ(stages.size(), 3u);
    EXPECT_NE(stages[0], stages[1]);
    EXPECT_EQ(WorldControlStage::GetAmountSkillCompStageInWorldNow(), stages[0] - 100);
    WorldControlStage::CompleteStage(kFight);
    EXPECT_EQ(WorldControlStage::GetStatsBonusHpEnemy(), 0.5f);
    EXPECT_FALSE(WorldControlStage::IsFinishWorld());
    WorldControlStage::CompleteStage(kFight);
    EXPECT_EQ(WorldControlStage::GetStageInWorldNow(), 56001);
    EXPECT_TRUE(WorldControlStage::IsFinishWorld());
    WorldControlStage::ResetWorld();
    EXPECT_EQ(WorldControlStage::GetStageInWorldNow(), 0);
    EXPECT_EQ(game.Errors(), "");
    EXPECT_FALSE(WorldControlStage::CreateNewMapWorld(404));
}

TEST(WorldRun, TreasuresGoMostlyToTheBossesAndGoldIsSpentExactly) {
    std::set<int> itemTotals;
    for (int i = 0; i < 30; ++i) {
        auto gold =
            WorldControlStage::CalculatorGoldInStage(1000, {kFight, kBossFight, kRest, kFight, kBossFight});
        EXPECT_EQ(gold[1] + gold[4], 670);
        EXPECT_EQ(gold[0] + gold[3], 330);
        EXPECT_TRUE(gold[1] > 335 - 33 && gold[1] <= 335 && gold[2] == 0);
        auto items = WorldControlStage::CalculatorItemInStage(2.5f, {kFight, kFight, kBossFight});
        EXPECT_EQ(items[0] + items[1], 1);
        itemTotals.insert(std::accumulate(items.begin(), items.end(), 0));
    }
    EXPECT_EQ(itemTotals, (std::set{2, 3}));
}

TEST(WorldRun, OffersHoldOneOfAGroupAndNothingThatIsUsedUp) {
    BattleRun game;
    StartSmallRun();
    OfferFiveAbilities();
    auto offer = [] {
        WorldControlStage::ActivePickAbilitySkill();
        const std::vector<int>& ids = WorldControlStage::dataPlayerInWorldSave().listIdAbilitiesRdPick;
        return std::set(ids.begin(), ids.end());
    };
    for (int i = 0; i < 20; ++i) {
        std::set<int> ids = offer();
        EXPECT_TRUE(ids.size() == 3 && ids.count(1) + ids.count(2) < 2);
    }
    for (int id : {2, 3, 4}) WorldControlStage::PickedAbilitySkill(id);
    EXPECT_EQ(offer(), (std::set{3, 4, 5}));
    WorldControlStage::PickedAbilitySkill(3);
    EXPECT_EQ(offer(), (std::set{4, 5}));
    EXPECT_EQ(game.Errors(), "");
}

TEST(WorldRun, OffersNoHealthToWhoHasItAll) {
    constexpr int kDigestion = 13;
    BattleRun battle;
    ASSERT_TRUE(WorldControlStage::CreateNewMapWorld(1));
    battle.Start({.stage = "70001"});
    BaseUnit& hero = *battle.Game().GetUnitDic(battle.Game().keyUnitControl);
    std::set<int> offered;
    auto offerOften = [&] {
        offered.clear();
        for (int i = 0; i < 200; ++i) {
            WorldControlStage::ActivePickAbilitySkill();
            const std::vector<int>& ids = WorldControlStage::dataPlayerInWorldSave().listIdAbilitiesRdPick;
            offered.insert(ids.begin(), ids.end());
        }
    };
    offerOften();
    EXPECT_FALSE(offered.count(TypeManager::ID_ABILITIES_SKILL_MEDKIT));
    EXPECT_TRUE(offered.count(kDigestion));
    hero.unitHpData.hp /= 2;
    for (int stage = 0; stage < 7; ++stage) WorldControlStage::CompleteStage(kFight);
    offerOften();
    EXPECT_TRUE(offered.count(TypeManager::ID_ABILITIES_SKILL_MEDKIT));
    EXPECT_FALSE(offered.count(kDigestion)) << "only a rest and the boss are left";
}

TEST(WorldRun, ItsEndHasRoomForAllPicksOfWorldOne) {
    BattleRun battle;
    ASSERT_TRUE(WorldControlStage::CreateNewMapWorld(1));
    const DataPlayerInWorldSave& run = WorldControlStage::dataPlayerInWorldSave();
    const std::vector<int>& ofStages = run.listAmountSkillStageCreate;
    const auto armories = std::ranges::count_if(run.listIdStageCreate, [](int id) {
        return std::ranges::count(Config::LoadInfoStage(id)->listDoor,
                                  int(TypeManager::TYPE_DOOR_OPEN_ARMORY), &InfoDoor::type) > 0;
    });
    const int picks = 1 + std::accumulate(ofStages.begin(), ofStages.end() - 1, int(armories));
    EXPECT_GE(int(engine::Template::Get("hud/popups/EndRun")->GetComponent<PopupEndRun>()->picks.size()),
              picks);
}

TEST(WorldRun, AStageIsClearedInSlowMotionAndLeftThroughItsDoor) {
    BattleRun battle({.stage = R"({"typeModeGame": 4, "listDoor": [
        {"type": 4, "isOpen": true, "position": [-3, -2], "size": [1, 1]}]})"});
    MainGamePlay& game = battle.Game();
    const DataPlayerInWorldSave& run = WorldControlStage::dataPlayerInWorldSave();
    StartSmallRun();
    OfferFiveAbilities();
    BaseUnit& hero = battle.Place(2, battle.kHeroes, {0, -2});
    game.SetActiveControlUnit(hero.Key());
    battle.Hit(hero, 400);
    auto stepTo = [&](engine::Vec3 place) {
        hero.baseUnitData.position = hero.baseUnitData.positionOld = place;
        battle.Step(2);
    };

    stepTo({-3, -2});
    EXPECT_EQ(run.listIdAbilitiesRdPickArmory, (std::vector{4, 5}));
    EXPECT_EQ(Config::stageGamePlay, Config::STAGE_GAMEPLAY_PAUSE);
    int hp = hero.unitHpData.hp;
    WorldControlStage::PickedAbilitySkillArmory({4, TypeManager::ID_ABILITIES_SKILL_MEDKIT});
    EXPECT_EQ(hero.unitHpData.hp, hp + hero.unitHpData.maxHp / 4);
    EXPECT_EQ(run.listIdAbilitiesSkillPick, std::vector{4});
    stepTo({0, -2});
    stepTo({-3, -2});
    EXPECT_FALSE(run.isActivePickAbilitiesSkillArmory) << "one pick in a stage";

    stepTo({10.5f, -2});
    for (int i = 0; i < 20; ++i)
        EXPECT_LT(game.GetPosInRange(&hero, 6, 6).x, 12) << "the hero can't follow a door out of the picture";
    battle.Kill(battle.Place(1, battle.kDevils, {9, -2}));
    battle.Step(2);
    EXPECT_LT(engine::Time::Scale(), 1);
    ASSERT_TRUE(battle.Until([&] { return game.isShowPosrtNext; }, 4));
    EXPECT_EQ(engine::Time::Scale(), 1);
    engine::Vec3 door = game.listDoorCompleteStage.back().basedata.position;
    stepTo(door);
    EXPECT_EQ(run.indexStageInWorld, 1);
    EXPECT_EQ(run.hpPlayer, hero.unitHpData.hp);
    EXPECT_EQ(run.listIdAbilitiesRdPick.size(), 3u);
    EXPECT_EQ(battle.Errors(), "");
}

// The player watches his last blow for two seconds, in which he may press whatever he likes.
TEST(WorldRun, IsWonAndPaidOnceWithItsLastFoeWhateverFollows) {
    const std::pair<const char*, std::vector<const char*>> cases[] = {
        {"nothing", {}},
        {"the game is killed", {}},
        {"a call", {}},
        {"another try", {"btnPause", "btnRetry", "btnOK"}},
        {"giving up", {"btnPause", "btnHome", "btnOK"}}};
    for (const auto& [what, buttons] : cases) {
        SCOPED_TRACE(what);
        TestFolder device, afterwards;
        int gold = 0;
        {
            BattleRun battle(device.path);
            battle.Start({.stage = R"({"typeModeGame": 6, "listEnemysStart": [
                {"id": 1, "amount": 1, "typeTag": 2, "infoPosSpawnCustom": {"type": 1, "pos": [9, -2]}}]})"});
            StartSmallRun();
            for (int stage = 0; stage < 2; ++stage) WorldControlStage::CompleteStage(kFight);
            battle.Game().SetActiveControlUnit(battle.Place(2, battle.kHeroes, {0, -2}).Key());
            battle.Kill(*battle.Units(battle.kDevils).at(0));
            gold = GameData::Instance()->CurrenciesGroup()->GetGold() +
                   3 * LogicAPI::GetRewardGoldByMission(1, 1);
            battle.Step(3);
            if (what == cases[2].first) engine::Input::FeedFocus(false);
            for (const char* button : buttons) {
                if (engine::World::FindObject(button)) battle.Press(button);
                battle.run.Frames(60);
            }
            if (what != cases[1].first) battle.run.Frames(200);
            engine::Input::FeedFocus(true);
            std::filesystem::copy(device.path, afterwards.path, std::filesystem::copy_options::recursive);
        }
        BattleRun next(afterwards.path);
        EXPECT_EQ(GameData::Instance()->CurrenciesGroup()->GetGold(), gold);
        EXPECT_EQ(GameData::Instance()->UnitsGroup()->GetCharacterData(11)->KillsCount(), 1);
    }
}

TEST(WorldRun, ThatIsLostPaysForTheDevilsOfAllItsStages) {
    const BattleSetup fight{.stage = R"({"typeModeGame": 4, "listEnemysStart": [
        {"id": 2, "amount": 1, "typeTag": 1, "infoPosSpawnCustom": {"type": 1, "pos": [0, -2]}},
        {"id": 1, "amount": 1, "typeTag": 2, "infoPosSpawnCustom": {"type": 1, "pos": [9, -2]}}]})",
                            .won = 10};
    BattleRun battle;
    StartSmallRun();
    WorldControlStage::dataPlayerInWorldSave().SetIsActiveFirstPick(false);
    battle.Start(fight);
    battle.Kill(*battle.Units(battle.kDevils).at(0));
    ASSERT_TRUE(battle.Until([&] { return battle.Game().isShowPosrtNext; }, 6));
    BaseUnitData& hero = battle.Game().GetUnitDic(battle.Game().keyUnitControl)->baseUnitData;
    hero.position = hero.positionOld = battle.Game().listDoorCompleteStage.back().basedata.position;
    battle.Step(2);

    battle.Start(fight);
    const int gold = GameData::Instance()->CurrenciesGroup()->GetGold();
    battle.Kill(*battle.Game().GetUnitDic(battle.Game().keyUnitControl));
    battle.Step(2);
    EXPECT_EQ(GameData::Instance()->CurrenciesGroup()->GetGold() - gold,
              LogicAPI::GetRewardGoldLoseByMission(1, 1, /*kills=*/1));
    EXPECT_TRUE(GameData::Instance()->UnitsGroup()->GetCharacterData(11)->Viewed());
}

TEST(WorldRun, ARestGrantsItsPicksToo) {
    BattleRun battle;
    StartSmallRun();
    OfferFiveAbilities();
    WorldControlStage::CompleteStage(kFight);
    DataPlayerInWorldSave& run = WorldControlStage::dataPlayerInWorldSave();
    run.SetIsActiveFirstPick(false);
    battle.Start({.stage = R"({"typeModeGame": 5,
        "listDoor": [{"type": 3, "isOpen": true, "position": [3, -2], "size": [1, 1]}],
        "listEnemysStart": [
            {"id": 2, "amount": 1, "typeTag": 1, "infoPosSpawnCustom": {"type": 1, "pos": [3, -2]}}]})"});
    battle.Step(2);
    EXPECT_EQ(run.indexStageInWorld, 2);
    EXPECT_EQ(run.listIdAbilitiesRdPick.size(), 3u);
    EXPECT_EQ(battle.Errors(), "");
}

TEST(WorldRun, TheRestsOfWorldOneLeaveTimeForThem) {
    BattleRun battle;
    for (const char* rest : {"70004", "70010"}) {
        battle.Start({.stage = rest});
        const BaseUnit& hero = *battle.Game().GetUnitDic(battle.Game().keyUnitControl);
        EXPECT_GT(hero.baseUnitData.position.x, battle.Game().baseUnitA->baseUnitData.position.x + 3);
        for (const InfoDoorData& door : battle.Game().listDoorCompleteStage)
            EXPECT_GT(std::abs(door.basedata.position.x - hero.baseUnitData.position.x), 5) << rest;
    }

    battle.Start({.stage = "70004"});
    battle.Pass(20);
    const BaseUnit& dog = *battle.Units(0, 2001).at(0);
    EXPECT_EQ(dog.unitHpData.hp, dog.unitHpData.maxHp) << "nobody beats the dog";
    BaseUnit& hero = *battle.Game().GetUnitDic(battle.Game().keyUnitControl);
    hero.baseUnitData.position = hero.baseUnitData.positionOld = dog.baseUnitData.position;
    EXPECT_TRUE(battle.Until([&] { return hero.baseUnitData.IsRider(); }, 1));
    EXPECT_EQ(battle.Errors(), "");
}

TEST(WorldRun, ItsButtonsPromiseNothingAndTheWayToWalkIsToldOnce) {
    auto shows = [](const char* widget) { return engine::World::FindObject(widget)->ActiveInHierarchy(); };
    BattleRun battle;
    for (bool hasWalked : {false, true}) {
        battle.Start({.stage = R"({"typeModeGame": 4, "listEnemysStart": [
            {"id": 14, "amount": 1, "typeTag": 1, "rank": 1, "infoPosSpawnCustom": {"type": 1, "pos": [0, -2]}},
            {"id": 1, "amount": 1, "typeTag": 2, "infoPosSpawnCustom": {"type": 1, "pos": [9, -2]}}]})"});
        battle.Step(2);
        EXPECT_TRUE(shows("btnSkill1"));
        EXPECT_FALSE(shows("btnSkill2")) << "it needs a rank that nobody gets there";
        EXPECT_EQ(shows("hint"), !hasWalked);
        auto& stick = dynamic_cast<Joystick&>(*battle.Game().joystickInput);
        stick.OnStartTouch({});
        battle.Step(2);
        EXPECT_EQ(shows("hint"), !hasWalked);
        stick.OnSwipeTouch({1, 0});
        battle.Step(2);
        EXPECT_FALSE(shows("hint"));
        stick.OnEndTouch({});
    }
    EXPECT_EQ(battle.Errors(), "");
}

TEST(WorldRun, TheFallOfTheTruckOrOfTheSteeredHeroEndsIt) {
    for (bool isTruck : {true, false}) {
        BattleRun battle({.stage = R"({"typeModeGame": 4})"});
        StartSmallRun();
        BaseUnit& hero = battle.Place(2, battle.kHeroes, {0, -2});
        BaseUnit& fellow = battle.Place(5, battle.kHeroes, {1, -2});
        battle.Game().SetActiveControlUnit(hero.Key());
        battle.Step(2);
        battle.Kill(fellow);
        battle.Step(2);
        EXPECT_FALSE(Config::stageGamePlay.IsOver());
        battle.Kill(isTruck ? *battle.Game().baseUnitA : hero);
        if (isTruck) battle.Pass(1), battle.Kill(hero);
        ASSERT_TRUE(battle.Until([&] { return battle.Game().controlUI->objPopupEndRun; }, 4));
        int gold = GameData::Instance()->CurrenciesGroup()->GetGold();
        battle.Pass(4);
        EXPECT_EQ(GameData::Instance()->CurrenciesGroup()->GetGold(), gold) << "it ends once";
        EXPECT_FALSE(WorldControlStage::IsRunning());
        EXPECT_EQ(battle.Errors(), "");
    }
}

TEST(WorldRun, DevilsGrowWithTheStagesWon) {
    auto healthOfDevil = [] {
        BattleRun battle;
        StartSmallRun();
        WorldControlStage::CompleteStage(kFight);
        battle.Start({.stage = R"({"typeModeGame": 4, "listEnemysStart": [
            {"id": 1, "amount": 1, "typeTag": 2, "infoPosSpawnCustom": {"type": 1, "pos": [3, -2]}}]})"});
        return battle.Units(battle.kDevils).at(0)->unitHpData.maxHp;
    };
    int plain =
        BattleRun({.stage = R"({"typeModeGame": 4})"}).Place(1, BattleRun::kDevils, {3, -2}).unitHpData.maxHp;
    EXPECT_EQ(healthOfDevil(), plain + plain / 2);
}

TEST(WorldRun, TheHeroComesAsTheStageBeforeHasLeftHim) {
    BattleRun battle;
    StartSmallRun();
    WorldControlStage::CompleteStage(kFight);
    DataPlayerInWorldSave& run = WorldControlStage::dataPlayerInWorldSave();
    run.SetIsActiveFirstPick(false);
    run.SetupHpNextStage(100);
    run.SetupMountNextStage(2001);
    battle.Start({.stage = R"({"typeModeGame": 4, "listEnemysStart": [
        {"id": 14, "amount": 1, "typeTag": 1, "rank": 1, "infoPosSpawnCustom": {"type": 1, "pos": [-3, -2]}},
        {"id": 1, "amount": 1, "typeTag": 2, "infoPosSpawnCustom": {"type": 1, "pos": [9, -2]}}]})"});
    BaseUnit* hero = battle.Game().GetUnitDic(battle.Game().keyUnitControl);
    ASSERT_TRUE(hero);
    EXPECT_EQ(hero->unitHpData.hp, 100);
    battle.Pass(3);
    EXPECT_TRUE(hero->hpbar->MainOb().ActiveInHierarchy()) << "the run hangs on his health";
    EXPECT_TRUE(battle.Until([&] { return hero->baseUnitData.IsRider(); }, 1));
    EXPECT_EQ(battle.Errors(), "");
}

// Wherever somebody walks in, and whether a run goes on or not, the time of a battle goes on after the pick.
TEST(WorldRun, NoDoorStopsABattle) {
    for (int mode = Config::TYPE_MODE_DESTROY_BARRIER; mode <= Config::TYPE_MODE_DAY_LANE; ++mode) {
        for (int door : {TypeManager::TYPE_DOOR_COMPLETE_STAGE, TypeManager::TYPE_DOOR_OPEN_ARMORY,
                         TypeManager::TYPE_DOOR_OPEN_SHOP}) {
            for (bool inRun : {false, true}) {
                SCOPED_TRACE(std::to_string(mode) + " " + std::to_string(door) + (inRun ? " in a run" : ""));
                BattleRun battle({.stage = R"({"typeModeGame": )" + std::to_string(mode) +
                                           R"(, "listDoor": [{"type": )" + std::to_string(door) +
                                           R"(, "isOpen": true, "position": [-3, -2], "size": [1, 1]}]})"});
                if (inRun) {
                    StartSmallRun();
                    OfferFiveAbilities();
                }
                BaseUnit& hero = battle.Place(2, battle.kHeroes, {-3, -2});
                battle.Place(1, battle.kDevils, {9, -2});
                battle.Game().SetActiveControlUnit(hero.Key());
                battle.Step(4);
                WorldPlayer player(battle);
                for (int i = 0; i < 6; ++i) player.Act();
                double before = MainGamePlay::Instance->timePlayBattle;
                battle.Pass(1);
                EXPECT_GT(MainGamePlay::Instance->timePlayBattle, before);
            }
        }
    }
}
