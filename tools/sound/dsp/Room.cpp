/*
 * Builds an echo tail from eight delay lines that feed one another, and can add a share of it to
 * the dry signal.
 */
#include "Room.h"

#include <array>
#include <cmath>

Stereo Reflections(const Signal& signal, double seconds) {
    // Lengths without a common factor keep the echoes from falling on one another.
    constexpr std::array<size_t, 8> lengths{601, 743, 887, 1031, 1193, 1361, 1559, 1777};
    constexpr double highsKept = 0.62;

    std::array<Signal, 8> delays;
    std::array<double, 8> gains{}, softened{};
    for (size_t d = 0; d < delays.size(); ++d) {
        delays[d].resize(lengths[d]);
        // Leaves a thousandth after `seconds`, whatever the line's length: a line a tenth as long
        // as that time is passed ten times, at about 0.5 each.
        gains[d] = std::pow(0.001, lengths[d] / (seconds * sampleRate));
    }
    Stereo out{Signal(signal.size() + SamplesIn(seconds)), Signal(signal.size() + SamplesIn(seconds))};
    for (size_t i = 0; i < out.left.size(); ++i) {
        double sum = 0;
        for (size_t d = 0; d < delays.size(); ++d) {
            // The slot still holds what was written one line length ago. Smoothing it dulls the
            // highs a little more on each pass.
            softened[d] += highsKept * (delays[d][i % lengths[d]] - softened[d]);
            sum += softened[d];
        }
        const double in = i < signal.size() ? signal[i] : 0;
        for (size_t d = 0; d < delays.size(); ++d) {
            // Taking away a quarter of the sum of eight mixes the lines without adding energy, so
            // the echoes die out. It needs `sum` complete, hence the separate loop.
            delays[d][i % lengths[d]] = static_cast<float>(in + gains[d] * (softened[d] - sum / 4));
            (d % 2 ? out.right : out.left)[i] += static_cast<float>((d % 4 < 2 ? 0.3 : -0.3) * softened[d]);
        }
    }
    return out;
}

Signal InRoom(Signal signal, double seconds, double share) {
    const Stereo room = Reflections(signal, seconds);
    Add(signal, room.left, share);
    return signal;
}
