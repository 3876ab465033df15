// What a battle costs, as ratios of one run. All times are those of the game's own thread, so they hold on a
// busy computer and without a graphics chip.
#include <thread>

#include "Batches.h"
#include "Ratio.h"
#include "battle/player/BattlePlayer.h"
#include "engine/base/Log.h"
#include "engine/draw/Preload.h"
#include "engine/jobs/Jobs.h"
#include "engine/scene/World.h"
#include "model/GameData.h"
#include "model/missions/MissionsGroup.h"
#include "probe/Allocations.h"

namespace {

const BattleSetup kOrdinaryMission{
    .stage = "125", .won = 24, .team = {{1, 20}, {2, 20}, {4, 20}, {7, 20}}, .truck = 5, .cook = 3};

struct Quiet {
    Quiet() { engine::Log::SetPrinted(false), engine::Jobs::SetThreads(1); }
    ~Quiet() { engine::Log::SetPrinted(true), engine::Jobs::SetThreads(0); }
};

void Battle_MissionAgainstRealTime(benchmark::State& state) {
    Quiet quiet;
    BattleRun run;
    for (auto _ : state) {
        run.Start(kOrdinaryMission);
        BattleResult result;
        double milliseconds =
            ThreadMilliseconds([&] { result = BattlePlayer(run, BattlePlayer::Kind::Auto).PlayOn(); });
        state.counters["times_real_time"] = result.seconds * 1000 / milliseconds;
        state.counters["peak_units"] = result.peakUnits;
    }
}
BENCHMARK(Battle_MissionAgainstRealTime)->Iterations(2)->Unit(benchmark::kMillisecond);

// Armies that have met, and in which nobody falls.
struct SteadyFight {
    explicit SteadyFight(int units) : run(BattleSetup{}) {
        run.PlaceEndlessFight(units);
        run.Pass(20);
    }
    double MeanStep() {
        return ThreadMilliseconds([&] { run.Step(kSteps); }) / kSteps;
    }
    double UnitsHurtInStep() {
        long hurt = 0;
        for (int i = 0; i < kSteps; ++i) {
            run.Step();
            for (const BaseUnit* unit : run.Units()) hurt += unit->unitHpData.isChangeHp;
        }
        return double(hurt) / kSteps;
    }
    static constexpr int kSteps = 3000;  // a minute, in which every skill comes round several times
    BattleRun run;
};

// Both fights have the same road, so in the larger one each blast also finds more bodies: see "hurt".
void Battle_Crowd(benchmark::State& state) {
    Quiet quiet;
    for (auto _ : state) {
        state.counters["hurt_50"] = SteadyFight(50).UnitsHurtInStep();
        state.counters["hurt_400"] = SteadyFight(400).UnitsHurtInStep();
        double few = SteadyFight(50).MeanStep();
        SteadyFight crowd(400);
        double many = crowd.MeanStep();
        std::vector<double> frames;
        for (int i = 0; i < 41; ++i) {
            crowd.run.Step();
            frames.push_back(ThreadMilliseconds(engine::Screen::DrawFrame));
        }
        state.counters["step_50_ms"] = few;
        state.counters["step_400_ms"] = many;
        state.counters["400_against_50"] = many / few;
        state.counters["step_against_drawing"] = many / Median(frames);
        Batches(engine::Screen::DrawFrame).Report(state);
    }
}
BENCHMARK(Battle_Crowd)->Iterations(1)->Unit(benchmark::kSecond);

// What is left comes from pools that grow, in a step that shows more of something than any before.
void Battle_SteadyStep(benchmark::State& state) {
    Quiet quiet;
    SteadyFight fight(int(state.range(0)));
    fight.run.Pass(60);
    long first = CountAllocations(), steps = 0;
    for (auto _ : state) {
        long before = CountAllocations();
        fight.run.Step();
        steps += CountAllocations() > before;
    }
    state.counters["allocations"] = {double(CountAllocations() - first), benchmark::Counter::kAvgIterations};
    state.counters["steps_that_allocate"] = {double(steps), benchmark::Counter::kAvgIterations};
}
BENCHMARK(Battle_SteadyStep)->Arg(50)->Arg(400)->Iterations(2000)->Unit(benchmark::kMicrosecond);

// From the press on the mission screen to the popup with the result, every frame drawn.
void Battle_LongestFrames(benchmark::State& state) {
    engine::Log::SetPrinted(false);
    BattleRun run;
    run.Prepare(kOrdinaryMission);
    GameData::Instance()->MissionsGroup()->SetCurrentMission(kOrdinaryMission.won + 1);
    engine::Screen::DrawFrame();
    auto frame = [&] { return ThreadMilliseconds([&] { run.Step(), engine::Screen::DrawFrame(); }); };
    for (auto _ : state) {
        std::vector<double> loading, fighting;
        auto load = engine::World::LoadScene("GamePlay");
        for (load->allowActivation = false;
             load->Progress() < 0.9f || loading.size() < 20 || !engine::Preload::IsDone();) {
            loading.push_back(frame());
            // As a screen would; pictures that wait for many hundred frames are dropped again.
            std::this_thread::sleep_for(std::chrono::milliseconds(16));
        }
        state.counters["loading_frames"] = double(loading.size());
        for (load->allowActivation = true; !load->IsDone();) loading.push_back(frame());
        state.counters["set_up_ms"] = frame();
        run.Step(2);
        run.Press("btnAuto");
        int mostCalls = 0;
        while (!Config::stageGamePlay.IsOver() && fighting.size() < 6000) {
            int calls = 0;
            engine::Screen::GetPainter().GetBackend().onBatch = [&](auto...) { ++calls; };
            fighting.push_back(frame());
            mostCalls = std::max(mostCalls, calls);
        }
        engine::Screen::GetPainter().GetBackend().onBatch = nullptr;
        std::vector<double> result(500);  // ten seconds, in which the popup comes and counts up
        std::ranges::generate(result, frame);
        state.counters["result_longest_ms"] = std::ranges::max(result);
        state.counters["loading_longest_ms"] = std::ranges::max(loading);
        state.counters["battle_longest_ms"] = std::ranges::max(fighting);
        state.counters["battle_frames_over_8_ms"] =
            double(std::ranges::count_if(fighting, [](double ms) { return ms > 8; }));
        state.counters["battle_median_ms"] = Median(fighting);
        state.counters["most_calls"] = mostCalls;
    }
    engine::Log::SetPrinted(true);
}
BENCHMARK(Battle_LongestFrames)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
