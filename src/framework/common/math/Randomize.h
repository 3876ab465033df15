#pragma once
#include <algorithm>
#include <cmath>
#include <random>
#include <type_traits>
#include <utility>

#include "engine/base/Random.h"

namespace Utilities::Common {

class Randomize {
public:
    // The place of one weight, drawn in proportion to the weights. Those of 0 or less are never drawn; when
    // there is no other, the first is the answer.
    template <class List>
    static int GetRandomIndexOfChances(const List& weights) {
        using Weight = std::decay_t<decltype(*weights.begin())>;
        Weight total = 0;
        for (Weight weight : weights) total += std::max(weight, Weight(0));
        Weight drawn = engine::Random::Range(Weight(0), total);
        if constexpr (std::is_floating_point_v<Weight>)
            if (drawn >= total) drawn = std::nextafter(total, Weight(0));
        Weight sum = 0;
        int index = 0;
        for (Weight weight : weights) {
            if (weight > 0 && drawn < (sum += weight)) return index;
            ++index;
        }
        return 0;
    }
};

class IListExtensions {
public:
    template <class List>
    static void Shuffle(List& list) {
        int count = int(list.size());
        for (int i = 0; i + 1 < count; ++i)
            std::swap(list[size_t(i)], list[size_t(engine::Random::Range(i, count))]);
    }
};

// By chances of its own: the draws of a run that is to be repeated stay as they are.
class RandomExtension {
public:
    template <class List>
    static void Shuffle(List& list) {
        std::ranges::shuffle(list, std::mt19937(std::random_device()()));
    }
};

}  // namespace Utilities::Common
