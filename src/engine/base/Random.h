#pragma once
#include <cstdint>
#include <random>

#include "engine/base/Math.h"

// Chance comes in two streams, so that one more puff of dust does not change who wins. Each is seeded at the
// start, so that a run can be repeated.
namespace engine {

enum class Chance { Rules, Looks };

template <Chance>
class RandomStream {
public:
    static void Seed(uint64_t seed);

    static float Range(float from, float to);  // both ends possible
    static int Range(int from, int to);        // `to` excluded; an empty range gives `from`
    static Vec2 InUnitCircle();
    static Vec3 InUnitSphere();

private:
    static std::mt19937_64& Generator();
};

using Random = RandomStream<Chance::Rules>;
// For what is only seen or heard: effects, debris, shakes, voices, the choice among equal animations.
using LooksRandom = RandomStream<Chance::Looks>;

}  // namespace engine
