#include <time.h>

#include <fstream>

#include "engine/base/Hash.h"
#include "engine/time/Time.h"

namespace engine {
namespace {

double Read(clockid_t id) {
    timespec now{};
    clock_gettime(id, &now);
    return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
}

}  // namespace

// The boot clock counts sleep too, so it serves both.
double SystemClock::Steady() const { return Read(CLOCK_BOOTTIME); }
int64_t SystemClock::BootMilliseconds() const { return int64_t(Read(CLOCK_BOOTTIME) * 1000); }
int64_t SystemClock::BootId() const {
    static const int64_t id = [] {
        std::string text;
        std::ifstream("/proc/sys/kernel/random/boot_id") >> text;
        return text.empty() ? 0 : int64_t(HashOf(text) >> 1);
    }();
    return id;
}

}  // namespace engine
