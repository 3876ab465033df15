#pragma once
#include <gtest/gtest.h>

#include "battle/effects/ControlPoolsGP.h"
#include "battle/player/BattleRun.h"

// The truck on an empty road, once the HUD's first hint has gone: whatever is out of the pools is the test's.
struct QuietBattle : testing::Test {
    void SetUp() override {
        battle.Pass(1.1f);
        ASSERT_TRUE(battle.Until([&] { return pools.ObjectsOut().empty(); }, 5));
    }
    void TearDown() override { EXPECT_EQ(battle.Errors(), ""); }

    BattleRun battle{BattleSetup{}};
    MainGamePlay& game = BattleRun::Game();
    ControlPoolsGP& pools = *game.controlPoolsGP;
};
