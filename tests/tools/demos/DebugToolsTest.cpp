#include <gtest/gtest.h>

#include "engine/physics/Collider.h"
#include "engine/time/Time.h"
#include "framework/debug/DebugDraw.h"
#include "framework/debug/DebugLines.h"
#include "framework/debug/DevSetting.h"
#include "model/Config.h"
#include "model/GameData.h"
#include "model/heroes/UnitsGroup.h"
#include "probe/Probe.h"
#include "tools/debug/Benchmark.h"
#include "tools/debug/DisplayFPS.h"

using Utilities::Common::DebugDraw;

class DebugAids : public testing::Test {
protected:
    ~DebugAids() override { DevSetting::Instance().profile = mSettings; }
    static const auto& Lines() { return Utilities::Common::DebugLines::Instance().Lines(); }

    Probe probe;

private:
    DevSetting::Profile mSettings = DevSetting::Instance().profile;
};

TEST_F(DebugAids, TheSwitchSilencesOnlyTheFlatShapes) {
    DebugDraw::FOVInfo view;
    view.root = engine::Object::Create("eye");
    view.viewAngle = 90;
    struct Case {
        std::function<void()> draw;
        size_t lines;
        bool heedsSwitch;
    };
    const engine::Vec3 up = DebugDraw::kUp;
    const Case cases[] = {{[&] { DebugDraw::DrawLine({}, up); }, 1, true},
                          {[] { DebugDraw::DrawColoredRectangle({}, 2, 1); }, 4, true},
                          {[&] { DebugDraw::DrawFOV(view); }, 19, true},
                          {[] { DebugDraw::DrawGridLines({}, 3, 2, 1); }, 5, false},
                          {[] { DebugDraw::DrawGridNodesGizmos({}, 3, 2, 1, 0.1f); }, 6 * 12, false},
                          {[] { DebugDraw::DrawPoint({}); }, 3, false},
                          {[] { DebugDraw::DrawWireSphere({}); }, 3 * 36, false},
                          {[&] { DebugDraw::DrawCylinder({}, up); }, 3 * 90 + 8, false},
                          {[&] { DebugDraw::DrawArrow({}, up); }, 1 + 4 + 2 * 90, false},
                          {[&] { DebugDraw::DrawCapsule({}, up); }, 4 + 2 * (90 + 4 * 25), false}};
    for (bool on : {false, true})
        for (const Case& shape : cases) {
            DevSetting::Instance().enableDraw(on);
            shape.draw();
            EXPECT_EQ(Lines().size(), on || !shape.heedsSwitch ? shape.lines : 0);
            probe.run.Frames(1);
        }
}

TEST_F(DebugAids, AViewEndsAtObstaclesAndStaysForItsTime) {
    DevSetting::Instance().enableDraw(true);
    engine::Object::Create("wall")->AddComponent<engine::Collider>()->SetBox({0, 2.5f}, {0.2f, 1});
    DebugDraw::DrawFOV({engine::Object::Create("eye"), 10, 5, {}, ~0u, 0, false, 1});
    probe.Wait(0.9f);
    ASSERT_EQ(Lines().size(), 3u);
    EXPECT_NEAR(Lines()[0].end.Length(), 5, 1e-4);
    EXPECT_NEAR(Lines()[1].end.y, 2, 1e-4);
    probe.Wait(0.2f);
    EXPECT_TRUE(Lines().empty());
}

TEST_F(DebugAids, EveryBenchmarkWaitsForItsDelay) {
    for (int run = 0; run < 2; ++run) {
        std::vector<int> rates;
        Utilities::Common::Benchmark::Instance()->StartBenchmark(
            2.5f,
            [&](int last, int least, int most) {
                rates = {last, least, most};
            },
            1);
        probe.run.Frames(3, 0.25f);
        probe.run.Frames(20, 0.125f);
        EXPECT_TRUE(rates.empty());
        probe.run.Frames(1, 0.125f);
        EXPECT_EQ(rates, (std::vector{8, 8, 8}));
    }
}

TEST_F(DebugAids, TheFrameRateIsThatOfRealTime) {
    auto* display = engine::Object::Create("rate")->AddComponent<CoreGameBase::UI::DisplayFPS>();
    display->txtFps = display->GetObject()->AddComponent<engine::Text>();
    engine::Time::SetScale(0.15f);
    probe.run.Frames(7, 0.125f);
    EXPECT_EQ(display->txtFps->text, "");
    probe.run.Frames(1, 0.125f);
    EXPECT_EQ(display->txtFps->text, "FPS: 8");
}

TEST_F(DebugAids, ThePanelUnlocksAHeroAndWorksItsSwitches) {
    DevSetting::Instance().enableDraw(false);
    ASSERT_TRUE(probe.DoAll("scene DebugTools\nwait 0.5"));
    auto heroes = [] { return GameData::Instance()->UnitsGroup()->GetUnitsUnlocked().size(); };
    size_t before = heroes();
    probe.DoAll("press btnUnlockHero\npress inputHero\ntype 5x\npress btnUnlockHero");
    EXPECT_EQ(heroes(), before);
    probe.DoAll("scene DebugTools\nwait 0.5\npress inputHero\ntype 5\npress btnUnlockHero");
    EXPECT_EQ(heroes(), before + 1);
    Config::LogEvent("spin_show");
    probe.Press("Last events");
    EXPECT_TRUE(probe.Read("txtResult", "Text.text").starts_with("spin_show"));
    probe.Press("Debug drawing");
    EXPECT_TRUE(DevSetting::Instance().enableDraw());
    EXPECT_EQ(probe.run.errors, std::vector<std::string>{});
}
