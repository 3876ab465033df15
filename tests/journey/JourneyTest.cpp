/*
 * Runs whole-game checks: two start the separate journey program and pass when it exits with 0,
 * and one lets a monkey play on several prepared saves inside this process through a Probe script.
 */
#include <gtest/gtest.h>

#include "probe/Probe.h"

// The program lies beside this one, and says itself what went wrong.
static int Journey(const std::string& options) {
    // The path is quoted for the shell, while the options stay bare so that the shell splits them
    // into arguments.
    auto program = std::filesystem::canonical("/proc/self/exe").replace_filename("journey");
    return std::system(("'" + program.string() + "' " + options).c_str());
}

TEST(Journey, LeadsFromTheFirstTapPastTheFirstBossAndTheWalletAddsUp) { EXPECT_EQ(Journey(""), 0); }

TEST(Journey, LosesNothingThatWasShownWhenTheGameIsKilled) { EXPECT_EQ(Journey("--kills 5"), 0); }

class MonkeyAtPlay : public testing::TestWithParam<const char*> {};

TEST_P(MonkeyAtPlay, BreaksNothing) {
    Probe probe;
    EXPECT_TRUE(
        probe.DoAll(std::string("size 960x540\nplayer ") + GetParam() + "\nscene Start\nmonkey 600 1"));
}

INSTANTIATE_TEST_SUITE_P(Saves, MonkeyAtPlay,
                         testing::Values("wins=0", "wins=3 taught untaught=4 untaught=7 rescue=2 gold=5000",
                                         "wins=40 taught heroes=12 item=1 level=24 gold=50000 gems=500"));
