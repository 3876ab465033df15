#include <gtest/gtest.h>

#include "battle/hud/ControlUIGamePlay.h"
#include "battle/player/BattleRun.h"
#include "battle/spawning/ControlGroupArmy.h"
#include "battle/spawning/ElementInfoSpawnUnit.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/sound/AudioSource.h"
#include "framework/net/EmailHelper.h"

TEST(BattleLoop, AFrameRunsOneStepAtMostAndAPauseNone) {
    BattleRun battle(BattleSetup{});
    MainGamePlay& game = battle.Game();
    auto stepsIn = [&](float seconds) {
        double before = game.timePlayBattle;
        battle.run.Frames(1, seconds);
        return std::lround((game.timePlayBattle - before) / BattleMainGame::deltaTime);
    };
    EXPECT_EQ(stepsIn(0.05f), 1);
    EXPECT_NEAR(game.countTimeDeltaNeed, 0.03f, 1e-5f);
    EXPECT_EQ(stepsIn(0.016f), 1);
    EXPECT_NEAR(game.countTimeDeltaNeed, 0.026f, 1e-5f);

    engine::Input::FeedPause(true);
    battle.run.Frames(1, 0);
    engine::Input::FeedPause(false);
    EXPECT_TRUE(game.controlUI->IsPopupShown()) << "the game went to the background";
    float saved = game.countTimeDeltaNeed = 0.1f;
    EXPECT_EQ(stepsIn(0.05f), 0);
    EXPECT_EQ(game.countTimeDeltaNeed, saved);
    EXPECT_EQ(battle.Errors(), "");
}

TEST(BattleLoop, WhoeverGoesWhileItLoadsFindsItPaused) {
    BattleRun battle;
    engine::Input::FeedPause(true);
    battle.Start({});
    battle.run.Frames(1);
    EXPECT_TRUE(battle.Game().controlUI->IsPopupShown());
    EXPECT_FALSE(engine::World::FindObject("Music")->GetComponent<engine::AudioSource>()->IsPlaying());
}

TEST(BattleLoop, KeysOfTheStageAreKeptAndNeverGivenTwice) {
    BattleRun battle({.stage = R"({"listKeyUnitStart": [5, 2, 9], "listEnemysStart": [
        {"id": 1, "amount": 3, "keyDicUse": [5, 9, 9], "indexPosition": 1, "typeTag": 2}]})"});
    MainGamePlay& game = battle.Game();
    std::vector<int> keys;
    for (const BaseUnit* unit : battle.Units()) keys.push_back(unit->Key());
    EXPECT_EQ(keys, (std::vector{11, 5, 9, 12})) << "the truck comes first";
    EXPECT_EQ(battle.Errors(), "The key 9 is given to two units\n");
    EXPECT_EQ(game.GetCountUnit(1, TypeManager::TAG_INDEX_ZOMBIE), 3);

    battle.Kill(*game.GetUnitDic(5));
    EXPECT_TRUE(battle.Until([&] { return !game.GetUnitDic(5); }, 10));
    EXPECT_EQ(game.GetCountUnit(1, battle.kDevils), 2);
    EXPECT_EQ(game.listEnemyInBattle, (std::vector{9, 12}));
}

TEST(BattleLoop, OrdersComeAtTheEndOfTheStepInWhichTheyAreDue) {
    BattleRun battle(BattleSetup{});
    MainGamePlay& game = battle.Game();
    game.AddElementInfoSpawnUnit(2, {1, -2, 7}, battle.kHeroes);
    game.AddElementInfoSpawnUnit(
        SummonOrder{.infoUnit = {.id = 1, .typeTag = battle.kDevils}, .posFinal = {9, -3}, .idUnit = 1}, 1);
    battle.Step();
    ASSERT_EQ(battle.Units(battle.kHeroes, 2).size(), 1u);
    EXPECT_EQ(battle.Units(battle.kHeroes, 2)[0]->GetObject()->Position(), engine::Vec3(1, -2, 498));
    battle.Step(49);
    EXPECT_EQ(game.countEnemyWaitSpawn, 1);
    EXPECT_FALSE(game.isClearAllEnemyUnit());
    battle.Step();
    EXPECT_EQ(game.countEnemyWaitSpawn, 0);
    EXPECT_EQ(battle.Units(battle.kDevils).size(), 1u);
    EXPECT_EQ(battle.Errors(), "");
}

TEST(BattleLoop, ACeasefireStopsFoodAndWaves) {
    BattleRun battle({.stage = R"({"waves": [{"delayWave": 0.5, "listEnemys": [
        {"id": 1, "amount": 1, "indexPosition": 1, "typeTag": 2}]}]})"});
    int food = battle.Game().countEnergy;
    battle.Game().ActiveCeasefire();
    battle.Pass(3);
    EXPECT_EQ(battle.Game().countEnergy, food);
    EXPECT_TRUE(battle.Units(battle.kDevils).empty());
}

TEST(ArmyGroups, OfferFoesButNoAlliesSoulsOrUnreachableFlyers) {
    constexpr int kOwn = TypeManager::TAG_INDEX_ALLY, kFoe = TypeManager::TAG_INDEX_ENEMY,
                  kRival = TypeManager::TAG_INDEX_ZOMBIE;
    ControlGroupArmy groups;
    groups.AddUnitIntoBattle(kOwn, 1, false, false);
    groups.AddUnitIntoBattle(kFoe, 2, true, false);
    groups.AddUnitIntoBattle(kFoe, 3, false, true);
    groups.AddUnitIntoBattle(kRival, 4, false, false);
    groups.AddUnitIntoBattle(TypeManager::TAG_INDEX_SOUL, 5, false, false);
    auto targets = [&](float rangeAgainstFlyers) {
        std::vector<int> keys;
        groups.GetListFindTargetUnit(keys, kOwn, rangeAgainstFlyers);
        return keys;
    };
    EXPECT_EQ(targets(0), (std::vector{3, 3, 4}));
    EXPECT_EQ(targets(1), (std::vector{2, 3, 4}));
    groups.AddGroupAlly(kRival, kOwn);
    EXPECT_EQ(targets(1), (std::vector{2, 3}));
    groups.RemoveGroupAlly(kOwn, kRival);
    EXPECT_TRUE(groups.listAllAlly.empty());

    TestRun run;
    groups.RemoveUnitIntoBattle(kFoe, 2, true, false);
    EXPECT_EQ(targets(1), (std::vector{3, 4}));
    groups.RemoveUnitIntoBattle(kFoe, 2, true, false);
    EXPECT_EQ(run.errors.size(), 3u) << "one line for each list that it had been in";
}

TEST(BattleLoop, ACrashReportTellsOfTheBattleWhileItRuns) {
    auto report = [] { return Utilities::Common::EmailHelper::CreateEmailReportContent("stack", "user"); };
    {
        BattleRun battle({.stage = "102", .won = 1});
        battle.Game().AddUseUnit(4, 2);
        EXPECT_TRUE(report().find("Id Stage: 102\nBattleJson: stage102\nUnit Use: (4_2)") !=
                    std::string::npos)
            << report();
    }
    EXPECT_EQ(report().find("Unit Use"), std::string::npos);
}
