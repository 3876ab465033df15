#include "balance/Duels.h"

#include <gtest/gtest.h>

#include "battle/effects/Cast.h"
#include "battle/player/BattleRun.h"

// A few of the pairings that `balance --duels` fights: the lessons of the campaign, each with the wrong hero
// too.
namespace duels_test {

using namespace Cast;

struct Lesson {
    const char* name;
    int devil, answer, wrongHero;
};
void PrintTo(const Lesson& lesson, std::ostream* out) { *out << lesson.name; }

class Duel : public testing::TestWithParam<Lesson> {};

TEST_P(Duel, TheAnswerWinsWhereAnotherLoses) {
    const Lesson& lesson = GetParam();
    const Duels::Foe& foe = *std::ranges::find(Duels::Foes(), lesson.devil, &Duels::Foe::devil);
    BattleRun battle;
    EXPECT_GT(Duels::Fight(battle, lesson.answer, foe, 1), 0);
    EXPECT_LT(Duels::Fight(battle, lesson.wrongHero, foe, 1), 0);
    EXPECT_EQ(battle.Errors(), "");
}

INSTANTIATE_TEST_SUITE_P(Balance, Duel,
                         testing::Values(Lesson{"FireForTrees", kTree, kGunner, kAnneBonny},
                                         Lesson{"PepperForBread", kBread, kGunner, kGuard},
                                         Lesson{"MagicForRocks", kRock, kWitch, kGuard},
                                         Lesson{"ShotsForTheEarthDevil", kEarth, kRobin, kRoyalGuard},
                                         Lesson{"WaterForFireTrees", kFireTree, kWaterWitch, kWitch}),
                         testing::PrintToStringParamName());

}  // namespace duels_test
