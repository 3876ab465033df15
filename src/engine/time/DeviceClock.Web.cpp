#include <cmath>

#include "engine/time/Time.h"

// A page's steady clock begins with the page, and on a phone it sleeps with it.
namespace engine {
namespace {
double InSeconds(auto duration) { return std::chrono::duration<double>(duration).count(); }
}  // namespace

double SystemClock::Steady() const { return InSeconds(std::chrono::steady_clock::now().time_since_epoch()); }
int64_t SystemClock::BootMilliseconds() const { return int64_t(Steady() * 1000); }

// When that clock began, by the clock on the wall: another time after each sleep too. Who finds another
// number goes by the wall.
int64_t SystemClock::BootId() const {
    static double began = 0;
    double now = InSeconds(Wall().time_since_epoch()) - Steady();
    if (std::abs(now - began) > 2) began = now;
    return int64_t(began);
}

}  // namespace engine
