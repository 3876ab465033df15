#pragma once
#include "menus/HomeTest.h"
#include "model/settings/GameConfigGroup.h"

// A player at home who is given things.
class GiftsTest : public HomeTest {
protected:
    static GameConfigGroup& Settings() { return *Save().GameConfigGroup(); }
    // In long frames.
    void Pass(float seconds) { probe.run.Frames(int(seconds * 10), 0.1f); }
    void TakeGifts() {
        Pass(1.5f);
        ASSERT_EQ(Top(), "RewardsPopup");
        Back();
    }
};
