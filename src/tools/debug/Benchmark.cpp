/*
 * Runs one measurement at a time on a component that is enabled just for its length.
 * StartBenchmark resets the state and enables it; Update waits out the delay, collects the lowest
 * and highest reading, then disables it and reports.
 */
#include "tools/debug/Benchmark.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "engine/time/Time.h"

namespace Utilities::Common {

REGISTER_COMPONENT(Benchmark)

Benchmark* Benchmark::Instance() {
    if (auto* found = engine::World::FindComponent<Benchmark>()) return found;
    auto* made = engine::Object::Create("Benchmark")->AddComponent<Benchmark>();
    // Disabled until StartBenchmark has set a listener, as Update would otherwise run out of time
    // at once and call an empty one.
    made->SetEnabled(false);
    return made;
}

void Benchmark::OnStart() {
    if (Instance() != this) GetObject()->Destroy();
}

void Benchmark::StartBenchmark(float pDuration, OnFinished pOnFinishedBenchmark, float pDelayStart) {
    // Starts high, and maxFps low, so that the first reading under 1000 replaces both.
    minFps = 1000;
    maxFps = 0;
    mCounter.Restart();
    mDelayStart = pDelayStart;
    mBenchmarkDuration = pDuration;
    mOnFinishedBenchmark = std::move(pOnFinishedBenchmark);
    SetEnabled(true);
}

void Benchmark::Update() {
    float seconds = engine::Time::Delta();
    mDelayStart -= seconds;
    // The frame that ends the delay already counts in full towards the measurement.
    if (mDelayStart > 0) return;
    mCounter.Update(seconds);
    if (mCounter.updated) {
        minFps = std::min(minFps, mCounter.fps);
        maxFps = std::max(maxFps, mCounter.fps);
    }
    mBenchmarkDuration -= seconds;
    if (mBenchmarkDuration > 0) return;
    SetEnabled(false);  // first, since the listener may start another run
    mOnFinishedBenchmark(mCounter.fps, minFps, maxFps);
}

}  // namespace Utilities::Common
