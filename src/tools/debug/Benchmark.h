#pragma once
#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"
#include "framework/debug/FPSCounter.h"

namespace Utilities::Common {

// Measures the frame rate for a while, second by second.
class Benchmark : public engine::Component {
public:
    FIELDS(Benchmark)
    using OnFinished = engine::Delegate<void(int fps, int minFps, int maxFps)>;

    static Benchmark* Instance();  // the scene's, which is made if there is none
    // The duration counts from the end of the delay. Less than a second measures nothing.
    void StartBenchmark(float pDuration, OnFinished pOnFinishedBenchmark, float pDelayStart = 0);

    void OnStart() override;
    void Update() override;

private:
    FPSCounter mCounter;
    int minFps = 0, maxFps = 0;
    OnFinished mOnFinishedBenchmark;
    float mDelayStart = 0, mBenchmarkDuration = 0;  // what is left of them
};

}  // namespace Utilities::Common
