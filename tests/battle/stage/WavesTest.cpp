#include <gtest/gtest.h>

#include <set>

#include "battle/effects/ControlPoolsGP.h"
#include "battle/player/BattleRun.h"
#include "battle/stage/ControlStage.h"
#include "engine/ui/graphics/Text.h"

namespace {

std::string DevilGroup(int amount, float delay = 0) {
    return R"({"id": 1, "indexPosition": 1, "typeTag": 2, "amount": )" + std::to_string(amount) +
           R"(, "delaySpawm": )" + std::to_string(delay) + "}";
}

// When each devil of the next seconds comes, to the nearest half second.
std::vector<float> ArrivalsIn(BattleRun& battle, float seconds) {
    std::set<int> seen;
    for (const BaseUnit* devil : battle.Units(battle.kDevils)) seen.insert(devil->Key());
    std::vector<float> times;
    for (int step = 1; float(step) * BattleMainGame::deltaTime < seconds; ++step) {
        battle.Step();
        for (const BaseUnit* devil : battle.Units(battle.kDevils))
            if (seen.insert(devil->Key()).second)
                times.push_back(std::round(float(step) * BattleMainGame::deltaTime * 2) / 2);
    }
    return times;
}

}  // namespace

// Every unit comes a second after it was sent.
TEST(Waves, NormalOnesFollowEachOtherAndEmptyOnesEndAtOnce) {
    BattleRun battle({.stage = R"({"waves": [
        {"delayWave": 1, "delaySpawm": 0.5, "listEnemys": [)" +
                               DevilGroup(2, 0.5f) + "," + DevilGroup(0) + R"(]},
        {"delayWave": 0.5, "listEnemys": []},
        {"delayWave": 1, "listEnemys": [)" +
                               DevilGroup(1) + "]}]}"});
    EXPECT_FALSE(battle.Game().isFinalWave());
    EXPECT_EQ(ArrivalsIn(battle, 8), (std::vector{3.f, 4.f, 6.f}));
    EXPECT_TRUE(battle.Game().isFinalWave());
    EXPECT_EQ(battle.Errors(), "");
}

// There the ground heaves first, and nobody can be hit in the air.
TEST(Waves, OnTheOpenFieldTheyLeapOutOfTheGround) {
    BattleRun battle({.stage = R"({"arrInfoPosSpawn": [{"id": 1, "type": 1, "pos": [9, -2]},
                                                       {"id": 2, "type": 1, "pos": [-4, -2]}],
        "waves": [{"listEnemys": [{"id": 1, "amount": 1, "indexPosition": 1, "typeTag": 2}]},
                  {"delayWave": 3, "listEnemys": [{"id": 1, "amount": 1, "indexPosition": 2, "typeTag": 2}]}]})"});
    auto heaves = [&] {
        return std::ranges::count(battle.Game().controlPoolsGP->ObjectsOut(), "Molehill") > 0;
    };
    auto count = [&] { return battle.Units(battle.kDevils).size(); };
    EXPECT_TRUE(battle.Until([&] { return count() == 1; }, 2));
    EXPECT_FALSE(heaves()) << "behind the barrier it walks in";
    EXPECT_TRUE(battle.Units(battle.kDevils)[0]->baseUnitData.isShowInBattle);

    EXPECT_TRUE(battle.Until(heaves, 4));
    battle.Pass(0.9f);
    EXPECT_EQ(count(), 1u);
    battle.Pass(0.3f);
    ASSERT_EQ(count(), 2u);
    const BaseUnit& devil = *battle.Units(battle.kDevils)[1];
    EXPECT_GT(devil.baseUnitData.heightGravity, 0);
    EXPECT_FALSE(devil.baseUnitData.isShowInBattle);
    battle.Pass(0.5f);
    EXPECT_EQ(devil.baseUnitData.heightGravity, 0);
    EXPECT_TRUE(devil.baseUnitData.isShowInBattle);
    EXPECT_EQ(battle.Errors(), "");
}

TEST(Waves, ABarrierOnTheOpenFieldCanBeBroken) {
    BattleRun battle({.stage = R"({"arrInfoPosSpawn": [{"id": 1, "type": 1, "pos": [7, 0.55]}], "waves": [
        {"listEnemys": [{"id": 1002, "idSkin": 1, "amount": 1, "indexPosition": 1, "typeTag": 2}]}]})"});
    battle.Pass(2);
    battle.Place(2, battle.kHeroes, {4, -2}, R"({"atkAdd": 1000})");
    EXPECT_TRUE(battle.Until([] { return Config::stageGamePlay.IsOver(); }, 20));
}

TEST(Waves, OneMayWaitForAClearField) {
    BattleRun battle({.stage = R"({"waves": [{"typeWave": 1, "listEnemys": [)" + DevilGroup(1) + R"(]},
                                             {"typeWave": 2, "listEnemys": [)" +
                               DevilGroup(1) + "]}]}"});
    EXPECT_EQ(ArrivalsIn(battle, 4), std::vector{1.f}) << "a devil that is only ordered counts too";
    battle.Kill(*battle.Units(battle.kDevils).at(0));
    EXPECT_EQ(ArrivalsIn(battle, 2), std::vector{1.f});
}

TEST(Waves, EventsComeByTheClockAfterACountDown) {
    BattleRun battle({.stage = R"({"listEventWaves": [
        {"delayWave": 25, "delaySpawm": 1, "listEnemys": [)" +
                               DevilGroup(2, 0.5f) + R"(]},
        {"delayWave": 22, "isLoop": true, "listEnemys": []}]})"});
    ControlStageBase& stage = *battle.Game().controlStage;
    EXPECT_FALSE(stage.objWarning->ActiveSelf());
    battle.Pass(1.5f);
    EXPECT_TRUE(stage.objWarning->ActiveSelf());
    EXPECT_EQ(stage.txtTimeWarning->text, "00:20");
    battle.Pass(20);
    EXPECT_FALSE(battle.Game().mActiveSpecialWave);
    EXPECT_EQ(ArrivalsIn(battle, 8), (std::vector{6.f, 6.5f}));
    EXPECT_TRUE(battle.Game().mActiveSpecialWave);
    EXPECT_FALSE(stage.objWarning->ActiveSelf());
    EXPECT_EQ(battle.Errors(), "");
}

TEST(Waves, TheLastTakesTheTruckAfterSixMinutesAndAMinutesWarning) {
    BattleRun battle({.stage = R"({"listEventWaves": [{"delayWave": 400}]})", .truck = 30});
    const ControlStageBase& stage = *battle.Game().controlStage;
    battle.Pass(298);
    EXPECT_FALSE(stage.objWarning->ActiveSelf());
    battle.Pass(3);
    EXPECT_TRUE(stage.objWarning->ActiveSelf());
    EXPECT_EQ(stage.txtWarning->text + " " + stage.txtTimeWarning->text, "Truck lost in 00:58");
    battle.Pass(59);
    EXPECT_FALSE(Config::stageGamePlay.IsOver());
    battle.Pass(10);
    EXPECT_TRUE(Config::stageGamePlay.IsOver());
    EXPECT_EQ(battle.Errors(), "");
}

TEST(Waves, AnotherInTheLastMinuteLeavesItsCountDownInSight) {
    BattleRun battle(
        {.stage = R"({"listEventWaves": [{"delayWave": 310, "listEnemys": [)" + DevilGroup(1) + "]}]}"});
    const ControlStageBase& stage = *battle.Game().controlStage;
    battle.Pass(308.7f);
    EXPECT_EQ(stage.txtWarning->text + " " + stage.txtTimeWarning->text, "Truck lost in 00:51");
    EXPECT_EQ(ArrivalsIn(battle, 3), std::vector{2.5f});
    EXPECT_EQ(stage.txtTimeWarning->text, "00:48");
    EXPECT_TRUE(stage.objWarning->ActiveSelf());
}

TEST(Waves, ABattleThatIsNoMissionHasNoLastOne) {
    BattleRun battle({.stage = R"({"typeModeGame": 1})"});
    battle.Pass(365);
    EXPECT_FALSE(battle.Game().mActiveSpecialWave);
}

TEST(Waves, AWinTakesTheCountDownAway) {
    BattleRun battle({.stage = R"({"listEventWaves": [{"delayWave": 15}]})"});
    battle.Step(2);
    ASSERT_TRUE(battle.Game().controlStage->objWarning->ActiveSelf());
    battle.Game().SetupWin();
    battle.Pass(2);
    EXPECT_FALSE(battle.Game().controlStage->objWarning->ActiveSelf());
}

TEST(Waves, TriggeredOnesKeepToTheirNumberOfRuns) {
    BattleRun battle({.stage = R"({"listTriggerWaves": [
        {"id": 7, "amountActive": 3, "isLoop": true, "listEnemys": [)" +
                               DevilGroup(1, 1) + "]}]}"});
    ControlStageBase& stage = *battle.Game().controlStage;
    stage.ActiveTriggerWave(7, 1);
    stage.ActiveTriggerWave(7, 5);  // used up by the time it is due
    EXPECT_EQ(ArrivalsIn(battle, 8), (std::vector{3.f, 4.f, 5.f}));
    stage.ActiveTriggerWave(7, 0);
    stage.ActiveTriggerWave(8, 0);
    EXPECT_TRUE(ArrivalsIn(battle, 3).empty());
    EXPECT_EQ(battle.Errors(), "Ko co trigger wave : 8\n");
}
