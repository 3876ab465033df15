// The slowest frame of a panel's first opening, set against the ordinary frames of the same panel and of the
// home screen. Each opening has a run of the game to itself, with a player who is far into it.
// A frame counts whole, with the rasteriser's threads. With GALLIUM_NOOP=1 it shows the game's own share, as
// on a device with a graphics chip, where a frame has 16.7 ms. It also tells the slowest frame of the home
// screen while the panels are being drawn ahead.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <functional>
#include <thread>

#include "Ratio.h"
#include "engine/draw/Preload.h"
#include "engine/draw/Screen.h"
#include "engine/draw/pixels/PainterBackend.h"
#include "engine/scene/World.h"
#include "engine/ui/controls/Button.h"
#include "probe/Probe.h"

namespace {

// Reading a pixel makes the rasteriser do now what it would heap up for some later frame.
void FinishFrame() {
    SDL_Rect corner{0, 0, 1, 1};
    Uint32 pixel;
    SDL_RenderReadPixels(engine::Screen::GetPainter().GetBackend().renderer, &corner, SDL_PIXELFORMAT_RGBA32,
                         &pixel, 4);
}

// Of so many frames, each with what is done before it, from the fastest to the slowest.
std::vector<double> FrameMilliseconds(Probe& probe, int frames, const std::function<void()>& begin = {}) {
    bool isWhole = !std::getenv("GALLIUM_NOOP");
    std::vector<double> times;
    for (int i = 0; i < frames; ++i) {
        times.push_back(MillisecondsBy(isWhole ? CLOCK_PROCESS_CPUTIME_ID : CLOCK_THREAD_CPUTIME_ID, [&] {
            if (i == 0 && begin) begin();
            probe.Wait(0);
            probe.run.engine.Draw();
            if (isWhole) FinishFrame();
        }));
    }
    std::ranges::sort(times);
    return times;
}

// `button` is the path of a button of the home screen, or else a step of the probe.
void FirstOpening(benchmark::State& state, const char* button) {
    constexpr int kFrames = 31;
    engine::Log::SetPrinted(false);
    for (auto _ : state) {
        Probe probe;
        engine::Screen::Open();
        probe.DoAll(
            "player wins=40 taught heroes=17 level=18 rank=2 gold=9876543 gems=500 boxes=3\nscene Home");
        FrameMilliseconds(probe, 2);  // in which the home screen itself is drawn for the first time
        double preparing = 0;
        for (; !engine::Preload::IsDone(); std::this_thread::sleep_for(std::chrono::milliseconds(10)))
            preparing = std::max(preparing, FrameMilliseconds(probe, 1).back());

        // The player takes so long that pictures which nobody holds are dropped.
        engine::Screen::GetPainter().GetBackend().frame += 60 * 60;
        double home = FrameMilliseconds(probe, kFrames)[kFrames / 2];
        auto open = [&] {
            if (engine::Object* widget = engine::World::FindObject(button))
                widget->GetComponent<engine::Button>()->click();
            else
                probe.Do(button);
        };
        double slowest = FrameMilliseconds(probe, kFrames, open).back();
        double ordinary = FrameMilliseconds(probe, kFrames)[kFrames / 2];
        state.counters = {{"home_ms", home},
                          {"open_ms", ordinary},
                          {"slowest_ms", slowest},
                          {"ratio", slowest / ordinary},
                          {"preparing_ms", preparing}};
    }
}

#define FIRST_OPENING(name, button) \
    BENCHMARK_CAPTURE(FirstOpening, name, button)->Iterations(1)->Unit(benchmark::kSecond)
FIRST_OPENING(mission, "MainMenuPanel/btnFight");
FIRST_OPENING(boss, "MainMenuPanel/btnBoss");
FIRST_OPENING(hero, "MainMenuPanel/hero3/tap");
FIRST_OPENING(team, "MainMenuPanel/btnEditTeam");
FIRST_OPENING(cook, "MainMenuPanel/cook/tap");
FIRST_OPENING(truck, "MainMenuPanel/truck/tap");
FIRST_OPENING(gift, "claim 1 1 5000");
FIRST_OPENING(shop, "MainMenuPanel/btnShop");
FIRST_OPENING(wheel, "MainMenuPanel/btnWheel");
FIRST_OPENING(safes, "MainMenuPanel/btnSafe");
FIRST_OPENING(settings, "MainMenuPanel/btnSetting");
FIRST_OPENING(bestiary, "MainMenuPanel/btnCollection");
FIRST_OPENING(arena, "MainMenuPanel/btnPvp");

}  // namespace
