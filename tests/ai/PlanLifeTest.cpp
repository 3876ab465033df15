/*
 * Follows plans through their life: how their actions take turns, how a forced end lets an answer
 * in, how conditions act, and how weights change. The tests give a guard a small plan set or raise
 * its triggers, step the battle and read the plan, action and target after each stretch.
 */
#include "ai/AiBattle.h"

using PlanLife = AiBattle;

// The second action has a condition that fails once there is a target, so it must not cost a step:
// standing has to follow directly upon waiting.
TEST_F(PlanLife, RunsItsActionsOnTheFastClockAndPassesOverThoseThatCannotStart) {
    Dummy({5, -2});
    BaseUnit& guard =
        GuardWith(R"({"arrXLAttackTarget": [{"typeKH": "DUNG_NHIN", "tileGetKH": 1, "listInfoActionAI": [
        {"typeAction": "WAIT_TARGET", "dkAction": [["TARGET_NULL"]], "dkEndAction": [[{"typeDk": "COUNT_TIME", "timeEnd": 0.49}]]},
        {"typeAction": "BE_HIT", "dkAction": [["TARGET_NULL"]]},
        {"typeAction": "DUNG_NHIN", "minIndex": 0.24, "maxIndex": 0.24}]}]})");
    std::vector<int> actions;
    for (int step = 1; step <= 20; ++step) {
        battle.Step();
        actions.push_back(ActionOf(guard));
        if (step == 11) {
            EXPECT_NEAR(PlansOf(guard).khActive.countTimeActiveKH, 1, 1e-4);
        }
    }
    // The 20 steps are 11 of waiting, 7 of standing, one without an action between two runs of the
    // plan, and the first of the next run.
    std::vector<int> expected(11, T::ACTION_WAIT_TARGET);
    expected.insert(expected.end(), 7, T::ACTION_DUNG_NHIN);
    expected.insert(expected.end(), {T::ACTION_NONE, T::ACTION_WAIT_TARGET});
    EXPECT_EQ(actions, expected);
}

TEST_F(PlanLife, AForcedEndAndTheMostUrgentAnswerComeInOneStep) {
    BaseUnit& guard = Hero(kGuard, {0, -2});
    Dummy({6, -2});
    ASSERT_TRUE(UntilAction(guard, T::ACTION_MOVE_FOLLOW_TARGET));
    TriggerCheckActionAI& triggers = PlansOf(guard).triggerCheckActionAI;
    // Both answers are due at once, which tests their order: the hit has to come first and the
    // other afterwards.
    triggers.beHitTrigger = triggers.immExplosionTrigger = true;
    battle.Step(3);
    EXPECT_EQ(PlanOf(guard), T::KEHOACH_MOVE_FOLLOW) << "a flag alone waits for the plan's end";

    guard.EndPlan();
    battle.Step();
    EXPECT_EQ(PlanOf(guard), T::KEHOACH_BE_HIT);
    // The answer takes its own flag down and has to stop the run of the plan that it replaces.
    EXPECT_FALSE(triggers.beHitTrigger || guard.motitionData.isActiveMoveTo);
    // The other answer has no skill to use, which must not hold the unit.
    const float x = guard.baseUnitData.position.x;
    battle.Pass(1);
    EXPECT_FALSE(triggers.immExplosionTrigger);
    EXPECT_GT(guard.baseUnitData.position.x, x);
}

TEST_F(PlanLife, AConditionTurnsTheUnitAlthoughItsPlanIsNotChosen) {
    BaseUnit& far = Dummy({5, -2});
    // Testing SWITCH_TARGET_IN has an effect of its own: it turns the unit to a foe within its
    // distance. The plan that holds it is still refused, so the target changes while the other
    // plan goes on being chosen.
    BaseUnit& guard = GuardWith(R"({"arrXLAttackTarget": [
        {"typeKH": "SIT", "tileGetKH": 1, "dkKh": [["TARGET_NULL", {"typeDk": "SWITCH_TARGET_IN", "kcAction": 2}]],
         "listInfoActionAI": [{"typeAction": "ACTIVE"}]},
        {"typeKH": "DUNG_NHIN", "tileGetKH": 1, "listInfoActionAI": [{"typeAction": "DUNG_NHIN", "minIndex": 1, "maxIndex": 1}]}]})");
    battle.Step(2);
    EXPECT_EQ(TargetOf(guard), far.Key());
    BaseUnit& near = Dummy({1, -2});
    battle.Step(2);
    // The new foe does not draw the guard at once; the change is due within the next 0.6 seconds.
    EXPECT_EQ(TargetOf(guard), far.Key());
    battle.Pass(0.6f);
    EXPECT_EQ(TargetOf(guard), near.Key());
    EXPECT_EQ(PlanOf(guard), T::KEHOACH_DUNG_NHIN);
}

TEST_F(PlanLife, APlanLosesWeightWithEachRunUntilThatIsUsedUp) {
    Dummy({5, -2});
    BaseUnit& guard =
        GuardWith(R"({"arrXLAttackTarget": [{"typeKH": "DUNG_NHIN", "tileGetKH": 30, "tileGiamGetKH": 10,
        "dkEndKh": [["NONE"], ["NONE"]], "listInfoActionAI": [{"typeAction": "DUNG_NHIN"}]}]})");
    // Notes a weight only when it changes. From 30 each run takes 10, and where 0 would follow,
    // the weight starts again at 30, so 0 never shows.
    std::vector<int> weights{30};
    for (int step = 0; step < 12; ++step) {
        battle.Step();
        if (int now = PlansOf(guard).allKHUseData.arrXLAttackTarget[0].tileGetKHNow; now != weights.back())
            weights.push_back(now);
    }
    EXPECT_EQ(weights, (std::vector{30, 20, 10, 30, 20}));
}

TEST_F(PlanLife, AMissingSetIsOneLineInTheLog) {
    CoreMainGameHelper& ai = *battle.Game().coreMainGameHelper;
    // The set is asked for twice but may be reported once. An unknown id still gives a set, which
    // is empty, so callers need no check for null.
    EXPECT_TRUE(ai.PlansOf(777)->arrXLAttackTarget.empty() && ai.PlansOf(777)->arrPlanTrigger.empty());
    EXPECT_EQ(std::exchange(battle.run.errors, {}).size(), 1u);
}
