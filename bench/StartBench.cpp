// From the start of the program to the first finished frame of a full scene.
#include <benchmark/benchmark.h>

#include "engine/app/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/scene/World.h"

namespace {

void StartToFirstFrame(benchmark::State& state) {
    for (auto _ : state) {
        engine::Engine engine({});
        auto load = engine::World::LoadScene("Gallery");
        while (!load->IsDone()) engine.Frame();
        engine.Frame();
        engine.Draw();
        engine::Screen::GetPainter().PixelAt({0, 0});  // waits until all is drawn
    }
}
BENCHMARK(StartToFirstFrame)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
