#pragma once

#include <cstdint>
#include <random>

// One take of a sound. A sound that is heard often is recorded several times; the take knows its number and
// gives the small differences between them, always the same ones, so that a new run writes the same files.
class Take {
public:
    explicit Take(uint32_t seed, int takeNumber = 0)
        : number(takeNumber), mSource(seed * 7919 + takeNumber) {}

    const int number;

    // From -1 to 1.
    double Noise() { return static_cast<double>(mSource()) / 2147483647.5 - 1; }

    double Between(double low, double high) { return low + (high - low) * (Noise() + 1) / 2; }

    // A value near the given one, at most `share` of it away.
    double Near(double value, double share) { return value * (1 + share * Noise()); }

    // The value in the first take; a share higher in the second and lower in the third, so that the ear tells
    // them apart.
    double Apart(double value, double share) const {
        return value * (number == 0 ? 1 : number == 1 ? 1 + share : 1 - share);
    }

private:
    std::mt19937 mSource;
};
