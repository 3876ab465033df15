#include "engine/time/Time.h"

#include <time.h>

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

std::shared_ptr<const Clock>& Current() {
    static std::shared_ptr<const Clock> clock = std::make_shared<SystemClock>();
    return clock;
}

constexpr double kLongestFrame = 1.0 / 3;

}  // namespace

std::chrono::system_clock::time_point SystemClock::Wall() const { return std::chrono::system_clock::now(); }
int SystemClock::UtcOffset(std::chrono::system_clock::time_point when) const {
    time_t seconds = std::chrono::system_clock::to_time_t(when);
    tm local{};
    localtime_r(&seconds, &local);
    return int(local.tm_gmtoff);
}

void ManualClock::Advance(double seconds) {
    steady += seconds;
    boot += int64_t(std::llround(seconds * 1000));
    wall += std::chrono::duration_cast<std::chrono::system_clock::duration>(
        std::chrono::duration<double>(seconds));
}

Time::State Time::sState;

const Clock& Time::Device() { return *Current(); }
double Time::SinceStart() { return Device().Steady() - sState.start; }

void Time::Begin(std::shared_ptr<const Clock> clock) {
    Current() = std::move(clock);
    sState = {};
    sState.start = sState.last = Device().Steady();
}

void Time::NextFrame() {
    double now = Device().Steady();
    sState.unscaledDelta = float(std::clamp(now - sState.last, 0.0, kLongestFrame));
    sState.delta = sState.unscaledDelta * sState.scale;
    sState.scaled += sState.delta;
    sState.last = now;
    ++sState.frames;
}

}  // namespace engine
