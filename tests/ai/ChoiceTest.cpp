/*
 * Checks the choice of plans without a battle: which raised flag calls for which plan, which flags
 * go down when that plan starts, how plans rank by urgency and how one is drawn by weight. The
 * last test covers the names and filters used for debugging. Flags, choice and names are tried
 * apart from each other, so no test needs another to run first.
 */
#include <gtest/gtest.h>

#include "ai/conditions/ConfigDebug.h"
#include "ai/plans/PlanChoice.h"
#include "ai/plans/Triggers.h"
#include "engine/base/Random.h"
#include "model/design/TypeManager.h"
#include "units/records/TriggerCheckActionAI.h"

// In numbers, since files hold them.
TEST(Triggers, EachFlagCallsForItsPlanAndOnlyEventsAreLowered) {
    using F = TriggerCheckActionAI;
    struct Case {
        // A pointer to a member, so that one loop can raise any flag on an otherwise fresh record
        // and see it alone.
        bool F::*flag;
        int typeKH;
        bool isLowered;
    };
    // Two flags share plan 25, and starting it lowers just one of them. The -2 of
    // waitOffFireTrigger lies outside the numbers asked below, so that flag must answer to none of
    // them.
    const Case cases[] = {
        {&F::hsTrigger, 8, true},
        {&F::dieTrigger, 9, true},
        {&F::dieExplosionTrigger, 13, true},
        {&F::dungDoiTrigger, 10, true},
        {&F::reloadTrigger, 11, false},
        {&F::beHitTrigger, 15, true},
        {&F::sitTrigger, 17, false},
        {&F::moveToTrigger, 16, false},
        {&F::moveFollowTargetTrigger, 1, false},
        {&F::moveToDirection, 46, false},
        {&F::dropOilTrigger, 18, false},
        {&F::immExplosionTrigger, 23, true},
        {&F::evadeTrigger, 24, true},
        {&F::attackSkillTrigger, 25, true},
        {&F::stunTrigger, 26, false},
        {&F::appearTrigger, 29, true},
        {&F::summonTrigger, 30, true},
        {&F::firstAttackTrigger, 25, false},
        {&F::allyMoveFinishTrigger, 34, true},
        {&F::blinkTargetBackTrigger, 35, true},
        {&F::activeSkillTuTat, 37, false},
        {&F::touchSkillTuTat, 47, true},
        {&F::touchAttack, 48, true},
        {&F::waitOffFireTrigger, -2, false},
        {&F::rideMountTrigger, 42, true},
        {&F::waitRideMountTrigger, 43, true},
        {&F::dropOutMountTrigger, 44, true},
        {&F::disobeyTrigger, 45, true},
        {&F::tiredStaminaTrigger, 49, false},
    };
    for (const Case& c : cases) {
        F flags;
        flags.*c.flag = true;
        for (int typeKH = -1; typeKH < 60; ++typeKH)
            EXPECT_EQ(flags.IsRaisedFor(typeKH), typeKH == c.typeKH) << c.typeKH << " asked for " << typeKH;
        flags.ActiveStartTrigger(c.typeKH);
        EXPECT_EQ(flags.*c.flag, !c.isLowered) << c.typeKH;
    }
    // A stun also clears a waiting hit, although the hit belongs to plan 15 and not to the stun's
    // own.
    F stunned{.beHitTrigger = true};
    stunned.ActiveStartTrigger(TypeManager::KEHOACH_BE_STUN);
    EXPECT_FALSE(stunned.beHitTrigger);

    // Lower values are more urgent, and comparing neighbours strictly rules out ties. The plan
    // numbers themselves give no order: 9 comes before 8.
    const std::vector byUrgency{34, 29, 9,  13, 8,  10, 26, 15, 47, 37, 24, 30,
                                11, 17, 23, 18, 49, 32, 16, 25, 35, 21, 14, 48};
    for (size_t i = 1; i < byUrgency.size(); ++i)
        EXPECT_LT(GetValueTypeTrigger(byUrgency[i - 1]), GetValueTypeTrigger(byUrgency[i])) << byUrgency[i];
}

TEST(PlanChoice, TakesTheMostUrgentOrDrawsByWeight) {
    PlanChoice choice;
    EXPECT_EQ(choice.MostUrgent(), -1);
    choice.Offer({0, 5}, false);
    EXPECT_EQ(choice.DrawByWeight(), -1);
    choice.OfferUnconditional({1, 10});
    EXPECT_EQ(choice.DrawByWeight(), 1);
    choice.Offer({2, 30}, true);
    // The second number of an offer serves twice. As urgency the lower wins, so 10 beats 30; as
    // weight it gives plan 1 a share of 10 / (10 + 30), or 1000 of the 4000 draws. Plan 0, whose
    // conditions fail, counts in neither.
    EXPECT_EQ(choice.MostUrgent(), 1);

    engine::Random::Seed(3);
    int drawn[3]{};
    for (int i = 0; i < 4000; ++i) ++drawn[choice.DrawByWeight()];
    EXPECT_EQ(drawn[0], 0);
    EXPECT_NEAR(drawn[1], 1000, 100);

    // Has to come after the draws, since drawn has slots for plans 0 to 2 and no more.
    choice.Offer({3, 10}, true);
    EXPECT_EQ(choice.MostUrgent(), 3) << "of equals, one whose conditions hold comes first";
}

TEST(ConfigDebug, NamesKindsAndFiltersUnits) {
    EXPECT_EQ(ConfigDebug::GetStrAction(18), "ACTION_FASH_RUN");
    EXPECT_EQ(ConfigDebug::GetStrAction(4), "chua co typeAction nay` : 4");
    EXPECT_EQ(ConfigDebug::GetStrAction(20), "chua co typeAction nay` : 20");
    EXPECT_EQ(ConfigDebug::GetStrKeHoach(47), "KEHOACH_ACTIVE_SKILL_TU_TAT_TOUCH");
    EXPECT_EQ(ConfigDebug::GetStrKeHoach(35), "Chua co typeKH nay : 35");
    EXPECT_EQ(ConfigDebug::GetStrDKActionType(71), "DKACTION_ACTIVE_RELOAD_BULLET");
    EXPECT_EQ(ConfigDebug::GetStrDKActionType(68), "DKACTION_SWITCH_TARGET_KH_BY_GOAL_UNIT");
    for (int unnamed : {-1, 41, 67, 72})
        EXPECT_EQ(ConfigDebug::GetStrDKActionType(unnamed), "Chua co typeDKAction nay : typeDKAction ");
    EXPECT_TRUE(ConfigDebug::CheckDebugUnit(10, 0) && ConfigDebug::CheckDebugUnit(0, 3));
    EXPECT_FALSE(ConfigDebug::CheckDebugUnit(0, 0) || ConfigDebug::CheckTypePlanAI(2, 10, 3));
}
