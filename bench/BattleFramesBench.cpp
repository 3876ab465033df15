// Every frame of the battles that show the most, in several windows and with the smallest largest texture
// that a driver may have: its calls to the graphics chip, and whether it had to draw a picture first. Each
// battle is entered from the home screen, paused, begun again, and played until its popup has counted up.
//
// The driver that draws nothing frees no texture either, so each window had best have a run of its own:
//
//     GALLIUM_NOOP=1 build/quarnfell_bench --benchmark_filter=EveryFrame/2340
#include <cstdio>
#include <thread>

#include "Batches.h"
#include "Ratio.h"
#include "battle/hud/ControlUIGamePlay.h"
#include "battle/player/BattlePlayer.h"
#include "engine/draw/Preload.h"
#include "engine/scene/World.h"
#include "menus/home/MainPanel.h"
#include "model/GameData.h"
#include "model/heroes/UnitsGroup.h"

namespace {

// A mission has a full team, each time another; a boss meets all heroes, and the rival has five others.
std::vector<BattleSetup> HeaviestBattles() {
    auto heroes = GameData::Instance()->UnitsGroup()->GetUnits(true, false);
    std::vector<BattleSetup> battles;
    for (int stage : {125, 178, 179, 180, 181, 182, 56001, 56002, 56003, 55001}) {
        BattleSetup setup{.stage = std::to_string(stage),
                          .won = std::min(stage - 101, 81),
                          .team = {},
                          .truck = 30,
                          .cook = 10};
        auto hero = [&](size_t place) {
            return BattleSetup::Hero{heroes[(size_t(stage) + 2 * place) % heroes.size()]->Id(), 25,
                                     1 + int(place + size_t(stage)) % 5};
        };
        for (size_t place = 0; place < (stage > 56000 ? heroes.size() : 8); ++place)
            setup.team.push_back(hero(place));
        for (size_t place = 8; place < 13; ++place) setup.opponent.push_back(hero(place));
        battles.push_back(setup);
    }
    return battles;
}

class FrameWatcher {
public:
    struct Seen {
        int frames = 0, mostCalls = 0;
        size_t drawnLate = 0;  // pictures
        double longest = 0;    // milliseconds
    };

    FrameWatcher(engine::Vec2 window, int largestTexture) {
        engine::Screen::Resize(window);
        auto& backend = Backend();
        backend.largestTexture = largestTexture;
        backend.atlas = std::make_unique<engine::Atlas>(backend.renderer, largestTexture);
        backend.ClearPages();
        backend.onBatch = [this](auto...) { ++mCalls; };
        run.DoAll("player wins=24 taught\nscene Home");
        run.stepped.Add({this, &FrameWatcher::Draw});
    }
    ~FrameWatcher() { Backend().onBatch = nullptr; }
    static engine::Painter::Backend& Backend() { return engine::Screen::GetPainter().GetBackend(); }

    void Play(const BattleSetup& setup) {
        loading = battle = retry = {};
        mNow = &loading;
        while (!engine::Preload::IsDone()) Wait();
        run.Prepare(setup);
        CoreGameBase::UI::MainPanel::instance()->LoadGamePlayScreen();
        while (!engine::World::IsSceneLoaded("GamePlay")) Wait();

        mNow = &battle;
        run.Pass(3);
        run.Game().controlUI->ClickBtnPause();
        run.Pass(1);
        mNow = &retry;
        engine::Ref<MainGamePlay> first = &run.Game();
        for (run.Game().controlUI->ClickRetry(); first;) Wait();
        run.Pass(3);

        mNow = &battle;
        BattlePlayer player(run, BattlePlayer::Kind::Keen);
        player.mostSeconds = 180;
        outcome = player.PlayOn().outcome;
        run.Pass(10);
        filled = Backend().atlas->PagesFilled();

        mNow = &loading;
        for (run.Game().controlUI->ClickBtnMenu(); !engine::World::IsSceneLoaded("Home");) Wait();
        run.Step(2);
    }

    BattleRun run;
    Seen loading, battle, retry;
    std::string outcome;
    float filled = 0;

private:
    // The other threads get time to work, as they do in play.
    void Wait() {
        if (!engine::Preload::IsDone()) std::this_thread::sleep_for(std::chrono::milliseconds(4));
        run.Step();
    }
    void Draw() {
        mCalls = 0;
        size_t before = Backend().drawnLate;
        mNow->longest = std::max(mNow->longest, ThreadMilliseconds(engine::Screen::DrawFrame));
        mNow->mostCalls = std::max(mNow->mostCalls, mCalls);
        mNow->drawnLate += Backend().drawnLate - before;
        ++mNow->frames;
    }

    Seen* mNow = &loading;
    int mCalls = 0;
};

void EveryFrame(benchmark::State& state) {
    engine::Log::SetPrinted(false);
    for (auto _ : state) {
        FrameWatcher watcher({float(state.range(0)), float(state.range(1))}, int(state.range(2)));
        auto keepMost = [&](const char* name, double value) {
            state.counters[name] = std::max<double>(state.counters[name], value);
        };
        for (const BattleSetup& setup : HeaviestBattles()) {
            watcher.Play(setup);
            const auto &battle = watcher.battle, &retry = watcher.retry;
            std::fprintf(stderr,
                         "stage %-5s %-4s %5d frames  %4d calls  page %3.0f%% full  drawn late %3zu, in the "
                         "retry %3zu  longest drawing %3.0f ms, in the retry %3.0f\n",
                         setup.stage.c_str(), watcher.outcome.c_str(), battle.frames,
                         std::max(battle.mostCalls, retry.mostCalls), 100 * watcher.filled, battle.drawnLate,
                         retry.drawnLate, battle.longest, retry.longest);
            keepMost("calls_most", std::max(battle.mostCalls, retry.mostCalls));
            keepMost("page_filled", watcher.filled);
            keepMost("longest_ms", battle.longest);
            keepMost("retry_longest_ms", retry.longest);
        }
        std::fputs(watcher.run.Errors().c_str(), stderr);
    }
    engine::Log::SetPrinted(true);
}
BENCHMARK(EveryFrame)
    ->Args({1920, 1080, 16384})
    ->Args({2340, 1080, 16384})
    ->Args({2560, 1080, 16384})
    ->Args({2560, 1440, 16384})
    ->Args({5120, 1440, 16384})
    ->Args({3840, 2160, 16384})
    ->Args({1920, 1080, 4096})
    ->Iterations(1)
    ->Unit(benchmark::kSecond);

}  // namespace
