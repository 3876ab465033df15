#include <gtest/gtest.h>

#include "engine/scene/World.h"
#include "probe/Probe.h"

// The widgets together, from their files and under a finger.
TEST(Gallery, WorksUnderAFinger) {
    Probe probe;
    ASSERT_TRUE(probe.DoAll("scene Gallery\nwait 0.2\npress btnSettings\nwait 0.5\npress btnQuit\nwait 0.5"));
    auto isOpen = [&](const char* panel) { return probe.Read(panel, "active") == "true"; };

    // A question waits for its answer; then back leads out step by step.
    probe.DoAll("key Escape\nwait 0.5");
    EXPECT_TRUE(isOpen("panels/Settings/Question"));
    probe.DoAll("press btnStay\nwait 0.5");
    EXPECT_FALSE(isOpen("panels/Settings/Question"));
    EXPECT_TRUE(isOpen("panels/Settings"));
    probe.DoAll("press music/switch\npress account\nkey Escape\nwait 0.5");
    EXPECT_EQ(probe.Read("music/switch", "CustomToggleSlider.on"), "false");
    EXPECT_EQ(probe.Read("account", "CustomToggleTab.on"), "true");
    EXPECT_FALSE(isOpen("panels/Settings"));

    probe.DoAll("press btnList\nwait 0.5\ndrag ScrollList 0 400\nwait 1\nkey Escape\nwait 0.5");
    EXPECT_EQ(probe.Read("ScrollList", "OptimizedVerticalScrollView.total"), "200");

    // Two thumbs open one panel.
    probe.DoAll("hold btnSettings\nhold btnRewards\nrelease\nwait 0.5");
    EXPECT_TRUE(isOpen("panels/Settings"));
    EXPECT_FALSE(engine::World::FindObject("panels/Rewards"));
    probe.DoAll("press btnDone\nwait 0.5");
    EXPECT_FALSE(isOpen("panels/Settings"));

    // Only the button in the hole can be pressed.
    probe.DoAll("press btnTeach\nwait 0.2\npress btnRewards\nwait 0.5");
    EXPECT_FALSE(isOpen("mask") && engine::World::FindObject("panels/Rewards"));
    probe.DoAll("press btnSettings\nwait 0.5\nkey Escape\nwait 0.5\npress btnRewards\nwait 1");
    EXPECT_TRUE(isOpen("panels/Rewards"));
    probe.DoAll("key Escape\nwait 0.5\npress btnLocked\nwait 0.1");
    EXPECT_EQ(probe.Read("bubble/text", "Text.text"), "First feed the team");
    EXPECT_TRUE(probe.run.errors.empty()) << probe.run.errors.front();
}
