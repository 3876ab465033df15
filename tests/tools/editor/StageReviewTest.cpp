/*
 * Holds the stage review against a run of the same stage: what it calls a fault must show in
 * battle as a unit that stays put and a wave that stays away. Each round reviews a copy of the
 * stage with and without its waves, then lets the battle run and looks at the units.
 */
#include "tools/editor/common/StageReview.h"

#include "battle/player/BattleRun.h"
#include "engine/TestFolder.h"

// What the review names is what a battle does: the first place lies just beside the road, the second on it.
TEST(StageReview, KnowsWhereUnitsStandForGoodAndWhichWaveNeverComes) {
    TestFolder folder;
    for (auto [y, isStranded] : {std::pair{"-0.9", true}, {"-1.1", false}}) {
        BattleRun battle(folder.path);
        ASSERT_TRUE(battle.Start({.stage = std::string(R"({
            "listEnemysStart": [
                {"id": 1002, "idSkin": 1, "amount": 1, "typeTag": 2, "infoPosSpawnCustom": {"type": 1, "pos": [7.36, 0.55]}},
                {"id": 1, "amount": 1, "typeTag": 2, "infoPosSpawnCustom": {"type": 1, "pos": [0, )") +
                                           y + R"(]}}],
            "waves": [{"typeWave": 2, "listEnemys": [{"id": 7, "amount": 1, "typeTag": 2, "indexPosition": 1}]}]})"}));
        InfoStage stage = battle.stage;
        EXPECT_NE(StageReview::FirstFault(stage).find("(CLEAR) never comes"), std::string::npos);
        // With the wave gone from the copy, a stranded unit is the only fault left to find.
        stage.waves.clear();
        EXPECT_EQ(StageReview::FirstFault(stage).empty(), !isStranded);

        BattleRun::Game().FirstSpawmUnitPlayer();
        BaseUnit& devil = *BattleRun::Units(BattleRun::kDevils, 1).at(0);
        battle.Pass(5);
        EXPECT_EQ(devil.GetObject()->Position().x == 0, isStranded);
        // Unit 1002 is left alive, so killing unit 1 does not clear the field for the wave.
        BattleRun::Kill(devil);
        battle.Pass(20);
        EXPECT_TRUE(BattleRun::Units(BattleRun::kDevils, 7).empty());
    }
}
