#include "battle/hud/HudRun.h"
#include "engine/TestFolder.h"
#include "model/missions/MissionsGroup.h"

// From the first start of the game, with nothing but taps on what the screen points at, or has taught.
TEST(BattleLessons, ANewcomerWinsTheFirstMissionAndKeepsTheReward) {
    TestFolder device;
    int gold = 0;
    {
        HudRun battle(device.path);
        battle.Do("scene Start");
        ASSERT_TRUE(battle.Until([&] { return battle.Shows("btnTalkOk"); }, 30));
        EXPECT_FALSE(battle.Shows("btnPause") || battle.Shows("btnAuto"));
        battle.Pass(1);
        EXPECT_LT(battle.Game().timePlayBattle, 0.1);
        battle.Press("btnTalkOk");

        int lessons = 0;
        ASSERT_TRUE(battle.Until(
            [&] {
                bool isReady = battle.Card(HudRun::kGuard).CheckCanSpawn(),
                     isTaught = battle.Shows("ArrowTut");
                EXPECT_TRUE(isReady || !isTaught);
                lessons += isTaught;
                if (isReady) battle.Press("spawn_2");
                return battle.Shows("Win");
            },
            240));
        EXPECT_EQ(lessons, 2);
        EXPECT_TRUE(battle.Reported({"level_completed", {{"level_comp", "level_1"}}}));
        battle.Pass(4);
        gold = battle.Gold();
        EXPECT_EQ(battle.Read("goldBox/amount", "Text.text"), std::to_string(gold));
        battle.Press("btnContinue");
        EXPECT_TRUE(battle.Reaches("Home"));
    }
    HudRun restarted(device.path);
    EXPECT_EQ(restarted.Gold(), gold);
    EXPECT_EQ(GameData::Instance()->MissionsGroup()->CountMissionWin(), 1);
}

TEST(BattleLessons, TheBackKeyClosesTheTalk) {
    HudRun battle({.stage = "101", .lessons = true});
    EXPECT_EQ(battle.Game().countEnergy, 35);
    EXPECT_TRUE(battle.Notices("+35")) << "the truck's food and the lesson's, not one on the other";
    battle.Do("key Escape");
    EXPECT_TRUE(battle.Shows("ArrowTut"));
    EXPECT_FALSE(battle.Shows("Pause"));
    EXPECT_EQ(engine::Time::Scale(), 1);
}

TEST(BattleLessons, TheBackKeyClosesWhatABreakHasOpenedOverTheTalk) {
    HudRun battle({.stage = "101", .lessons = true});
    engine::World::SendPause(true);
    engine::World::SendPause(false);
    battle.Pass(0.5f);
    ASSERT_TRUE(battle.Shows("Pause") && battle.Shows("btnTalkOk"));
    battle.Do("key Escape");
    battle.Pass(0.5f);
    EXPECT_TRUE(!battle.Shows("Pause") && battle.Shows("btnTalkOk"));
}

TEST(BattleLessons, TheArrowPointsAtAutomaticPlayUntilItIsOn) {
    HudRun battle({.stage = "102", .won = 1, .lessons = true});
    battle.Pass(4.8f);
    EXPECT_FALSE(battle.Shows("ArrowTut"));
    battle.Pass(0.4f);
    EXPECT_EQ(battle.Read("ArrowTut/label", "Text.text"), "Click Auto");
    battle.Hud().ActiveFinalWave();
    battle.Step(2);
    EXPECT_FALSE(battle.Shows("ArrowTut")) << "it lies where the banner is";
    battle.Pass(2.6f);
    EXPECT_TRUE(battle.Shows("ArrowTut"));
    battle.Press("btnAuto");
    EXPECT_FALSE(battle.Shows("ArrowTut"));

    ASSERT_TRUE(battle.Enter());
    battle.Pass(6);
    EXPECT_FALSE(battle.Shows("ArrowTut"));
}

TEST(BattleLessons, AHandPointsAtTapSkillsUntilOneHasBeenUsed) {
    constexpr int kWitch = 3;
    HudRun battle({.won = 12, .lessons = true});
    battle.Place(HudRun::kDevil, HudRun::kDevils, {3, -2}, R"({"hpAdd": 50000})");
    BaseUnit& first = battle.Place(kWitch, HudRun::kHeroes, {0, -2});
    battle.Place(kWitch, HudRun::kHeroes, {0, -3});
    ASSERT_TRUE(battle.Until([&] { return first.iconTouchSkill->ActiveSelf(); }, 30));
    EXPECT_TRUE(battle.Shows("handTutPerk"));
    battle.Tap(*first.iconTouchSkill);
    battle.Step(2);
    EXPECT_FALSE(battle.Shows("handTutPerk"));

    ASSERT_TRUE(battle.Enter());
    const BaseUnit& later = battle.Place(kWitch, HudRun::kHeroes, {0, -2});
    ASSERT_TRUE(battle.Until([&] { return later.iconTouchSkill->ActiveSelf(); }, 30));
    EXPECT_FALSE(battle.Shows("handTutPerk"));
}
