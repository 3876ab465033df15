#include "engine/base/Random.h"

namespace engine {

std::mt19937_64& Random::Generator() {
    static std::mt19937_64 generator(1);
    return generator;
}

void Random::Seed(uint64_t seed) { Generator().seed(seed); }

// Written out rather than taken from the library, whose distributions may differ between versions.
float Random::Range(float from, float to) {
    float share = float(Generator()() >> 40) / float((1 << 24) - 1);
    return share == 1 ? to : from + (to - from) * share;
}

int Random::Range(int from, int to) {
    if (to <= from) return from;
    return int(from + int64_t(Generator()() % uint64_t(int64_t(to) - from)));
}

Vec2 Random::InUnitCircle() {
    for (;;) {
        Vec2 point{Range(-1.f, 1.f), Range(-1.f, 1.f)};
        if (point.SquaredLength() <= 1) return point;
    }
}

Vec3 Random::InUnitSphere() {
    for (;;) {
        Vec3 point{Range(-1.f, 1.f), Range(-1.f, 1.f), Range(-1.f, 1.f)};
        if (point.Length() <= 1) return point;
    }
}

}  // namespace engine
