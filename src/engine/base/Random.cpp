#include "engine/base/Random.h"

namespace engine {

template <Chance use>
std::mt19937_64& RandomStream<use>::Generator() {
    static std::mt19937_64 generator(1);
    return generator;
}

template <Chance use>
void RandomStream<use>::Seed(uint64_t seed) {
    Generator().seed(seed);
}

// Written out rather than taken from the library, whose distributions may differ between versions.
template <Chance use>
float RandomStream<use>::Range(float from, float to) {
    float share = float(Generator()() >> 40) / float((1 << 24) - 1);
    return share == 1 ? to : from + (to - from) * share;
}

template <Chance use>
int RandomStream<use>::Range(int from, int to) {
    if (to <= from) return from;
    return int(from + int64_t(Generator()() % uint64_t(int64_t(to) - from)));
}

template <Chance use>
Vec2 RandomStream<use>::InUnitCircle() {
    for (;;) {
        Vec2 point{Range(-1.f, 1.f), Range(-1.f, 1.f)};
        if (point.SquaredLength() <= 1) return point;
    }
}

template <Chance use>
Vec3 RandomStream<use>::InUnitSphere() {
    for (;;) {
        Vec3 point{Range(-1.f, 1.f), Range(-1.f, 1.f), Range(-1.f, 1.f)};
        if (point.Length() <= 1) return point;
    }
}

template class RandomStream<Chance::Rules>;
template class RandomStream<Chance::Looks>;

}  // namespace engine
