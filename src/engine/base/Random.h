#pragma once
#include <cstdint>
#include <random>

#include "engine/base/Math.h"

// The one generator of the game, seeded at the start so that a run can be repeated.
namespace engine {

class Random {
public:
    static void Seed(uint64_t seed);
    static std::mt19937_64& Generator();

    static float Range(float from, float to);  // both ends possible
    static int Range(int from, int to);        // `to` excluded; an empty range gives `from`
    static Vec2 InUnitCircle();
    static Vec3 InUnitSphere();
};

}  // namespace engine
