#include <gtest/gtest.h>

#include "battle/loop/CountTimeFinish.h"

namespace {

struct BattleTimers : testing::Test {
    BattleTimers() { timers.Init(); }
    void Steps(int count) {
        for (int i = 0; i < count; ++i) {
            ++step;
            timers.UpdateMe(0.02f);
        }
    }
    CountTimeFinish::OnComplete NoteStep() {
        return [this](int) { completions.push_back(step); };
    }

    CountTimeFinish timers;
    int step = 0;
    std::vector<int> completions;
};

}  // namespace

TEST_F(BattleTimers, PeriodsAreSummedInFloats) {
    for (float seconds : {0.f, 0.1f, 0.5f, 1.f, 5.f}) timers.SetInfo(seconds, NoteStep());
    Steps(300);
    EXPECT_EQ(completions, (std::vector{1, 6, 25, 51, 251}));
    EXPECT_EQ(timers.CountRunning(), 0);
}

TEST_F(BattleTimers, UpdatesFallToZero) {
    std::vector<float> shares;
    timers.SetInfo(0.5f, NoteStep(), [&](int, float share) { shares.push_back(share); });
    Steps(30);
    ASSERT_EQ(shares.size(), 25u);
    EXPECT_FLOAT_EQ(shares.front(), 0.96f);
    EXPECT_EQ(shares.back(), 0);
}

TEST_F(BattleTimers, LoopsTakeTheirSecondPeriodFromTheBounds) {
    int key = timers.SetInfo(0.1f, NoteStep(), nullptr, true, 0.4f, 0.4f);
    Steps(50);
    timers.Stop(key);
    timers.SetInfo(0.1f, NoteStep(), nullptr, true, 0, 9);
    Steps(12);
    EXPECT_EQ(completions, (std::vector{6, 26, 46, 56, 62}));
}

TEST_F(BattleTimers, CallbacksMayStopAndStartOthers) {
    int older = timers.SetInfo(0, NoteStep()), started = 0;
    int loop = timers.SetInfo(
        0,
        [&](int own) {
            timers.Stop(older);
            timers.Stop(own);
            for (int i = 0; i < 100; ++i) started = timers.SetInfo(0, NoteStep());
        },
        nullptr, true);
    Steps(1);
    EXPECT_TRUE(completions.empty()) << "neither the stopped one nor the new ones have a turn in this step";
    EXPECT_EQ(started, loop + 100) << "a key that was stopped just now is not free yet";
    Steps(3);
    EXPECT_EQ(completions, std::vector(100, 2));
    EXPECT_EQ(timers.SetInfo(1, NoteStep()), older) << "the key that was freed first comes first";
}

TEST_F(BattleTimers, NothingRunsAfterTheBattle) {
    timers.SetInfo(0, NoteStep());
    timers.Destroy();
    EXPECT_EQ(timers.SetInfo(0, NoteStep()), 0);
    Steps(2);
    EXPECT_TRUE(completions.empty());
}
