/*
 * Fills the debug panel with switches and buttons when the scene starts, and writes what they find
 * into one shared label, txtResult. Each new result replaces the last, and a benchmark that ends
 * late overwrites whatever was shown meanwhile. The switches write to DevSetting, and the one for
 * the frame rate also shows or hides its display.
 */
#include "tools/debug/DebugTools.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "framework/debug/DebugDraw.h"
#include "framework/debug/DevSetting.h"
#include "framework/time/DateTime.h"
#include "services/cloud/RFirebaseManager.h"
#include "tools/debug/Benchmark.h"

REGISTER_COMPONENT(DebugTools)

namespace {
// Shared by the benchmark and the drawn shapes: both last five seconds.
constexpr float kSecondsOfSample = 5;
constexpr engine::Color kButtonColor{0.1f, 0.16f, 0.36f};
}  // namespace

void DebugTools::OnStart() {
    AddSwitches();
    // The panel leaves this button without an action, so it is given here.
    panel->mBtnGetTime->click.Add({this, &DebugTools::ShowTime});
    panel->CreateButton("Last events", kButtonColor, {this, &DebugTools::ShowLastEvents});
    panel->CreateButton("Benchmark", kButtonColor, {this, &DebugTools::RunBenchmark});
    panel->CreateButton("Draw shapes", kButtonColor, {this, &DebugTools::DrawShapes});
}

void DebugTools::AddSwitches() {
    // Read for the starting positions of the toggles; the listeners fetch the instance anew when
    // they are called.
    const DevSetting& settings = DevSetting::Instance();
    panel->CreateToggle(
        "Log", [](bool on) { DevSetting::Instance().enableLog(on); }, settings.enableLog());
    panel->CreateToggle(
        "Debug drawing", [](bool on) { DevSetting::Instance().enableDraw(on); }, settings.enableDraw());
    // Changes the setting and the visible display together, so that the two agree after a switch.
    auto showRate = [this](bool on) {
        DevSetting::Instance().showFPS(on);
        displayFPS->GetObject()->SetActive(on);
    };
    panel->CreateToggle("Frame rate", {this, showRate}, settings.showFPS());
}

void DebugTools::ShowTime() {
    using Utilities::Common::DateTimes;
    txtResult->text = DateTimes::ToText(DateTimes::Now());
}

// Of the analytics service, the newest first.
void DebugTools::ShowLastEvents() {
    constexpr size_t kShown = 3;
    const auto& events = RFirebaseManager::analytics().LastEvents();
    txtResult->text = events.empty() ? "No event was reported in this run" : "";
    // Walks backwards and stops after kShown names: of the events a, b, c, d, e it writes e, d, c.
    // With fewer events it ends at rend.
    for (auto event = events.rbegin(); event != events.rend() && size_t(event - events.rbegin()) < kShown;
         ++event)
        txtResult->text += event->name + "  ";
}

void DebugTools::RunBenchmark() {
    // Stays in the label until the listener below replaces it, since StartBenchmark returns at
    // once and measures over later frames.
    txtResult->text = "Measuring…";
    auto show = [this](int fps, int minFps, int maxFps) {
        txtResult->text = Utilities::Common::Format("FPS: {0}, from {1} to {2}", fps, minFps, maxFps);
    };
    // No delay is given, so measuring begins with the benchmark's next update.
    Utilities::Common::Benchmark::Instance()->StartBenchmark(kSecondsOfSample, {this, show});
}

void DebugTools::DrawShapes() {
    using Utilities::Common::DebugDraw;
    // The second value is how long the shapes stay, in seconds.
    const DebugDraw::Pen pen{{1, 0.85f, 0.2f}, kSecondsOfSample};
    DebugDraw::DrawPoint({2.5f, 2.5f}, 1, pen);
    DebugDraw::DrawWireSphere({5, 2.5f}, 1, pen);
    DebugDraw::DrawArrow({7, 1.5f}, {1.5f, 2}, pen);
    DebugDraw::DrawCapsule({2.5f, -1.5f}, {2.5f, 1}, 0.6f, pen);
    DebugDraw::DrawCylinder({4.5f, -1.2f, -0.5f}, {5.5f, 0.7f, 0.5f}, 0.6f, pen);
    DebugDraw::DrawCone({7.7f, 0.8f}, {0, -2, 0.6f}, 25, pen);
    DebugDraw::DrawEllipse({7.7f, -3}, {1.2f, 0.6f}, pen);
    DebugDraw::DrawRectangle(engine::Rect::Around({5, -3}, {2, 1.2f}), pen);
}
