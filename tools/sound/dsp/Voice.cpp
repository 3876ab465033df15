#include "Voice.h"

#include "Filter.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

constexpr size_t formantCount = 5;
using Formants = std::array<double, formantCount>;

static const Formants& FormantsOf(Vowel vowel) {
    static const std::array<Formants, 6> formants{{{730, 1090, 2440, 3500, 4500},
                                                   {530, 1840, 2480, 3500, 4500},
                                                   {280, 2250, 3000, 3600, 4500},
                                                   {500, 860, 2410, 3400, 4500},
                                                   {310, 870, 2250, 3300, 4500},
                                                   {620, 1200, 2400, 3400, 4500}}};
    return formants[static_cast<size_t>(vowel)];
}

static Formants MouthAt(const std::vector<Syllable>& syllables, double time) {
    const auto next = std::find_if(syllables.begin(), syllables.end(),
                                   [&](const Syllable& syllable) { return syllable.at > time; });
    if (next == syllables.begin()) {
        return FormantsOf(next->vowel);
    }
    Formants mouth = FormantsOf((next - 1)->vowel);
    if (next != syllables.end()) {
        const double share = (time - (next - 1)->at) / (next->at - (next - 1)->at);
        for (size_t f = 0; f < formantCount; ++f) {
            mouth[f] += (FormantsOf(next->vowel)[f] - mouth[f]) * share;
        }
    }
    return mouth;
}

// The cords open slowly and shut at once; the shutting is what is heard.
static double Cords(double phase) {
    if (phase < 0.4) {
        return 0.5 - 0.5 * std::cos(pi * phase / 0.4);
    }
    return phase < 0.43 ? std::cos(pi * (phase - 0.4) / 0.06) : 0;
}

Signal Cry(Take& take, const Throat& throat, double seconds, const Curve& hz, const Curve& level,
           const std::vector<Syllable>& syllables) {
    constexpr Formants resonance{6, 9, 12, 12, 10};
    constexpr size_t samplesPerTuning = 32;
    std::array<Filter, formantCount> mouth;
    Signal signal(SamplesIn(seconds));
    double phase = 0, beat = 1, flow = 0, roughness = 0, inside = 0;
    float loudest = 1e-6f;
    for (size_t i = 0; i < signal.size(); ++i) {
        const double time = i / sampleRate;
        if (i % samplesPerTuning == 0) {
            const Formants formants = MouthAt(syllables, time);
            for (size_t f = 0; f < formantCount; ++f) {
                // Who cries high opens the mouth wider, or the lowest frequency would be shut out.
                mouth[f].Tune(std::max(formants[f] / throat.size, hz.At(time)), resonance[f]);
            }
        }
        phase += hz.At(time) * (1 + 0.5 * roughness) / sampleRate;
        if (phase >= 1) {
            phase -= 1;
            roughness = throat.growl * 0.35 * take.Noise();
            beat = 1 + throat.growl * take.Between(-0.75, 0.2);
        }
        const double pressed = beat * Cords(phase);
        const double air = throat.breath * take.Noise() * (0.3 + pressed);
        const double source = 6 * (pressed - flow) + air;
        flow = pressed;
        double sound = source;
        for (Filter& part : mouth) {
            sound = part.Run(sound).low;
        }
        // The lips send out highs better than lows, and some breath passes beside them.
        const double radiated = sound - 0.95 * std::exchange(inside, sound) + 0.04 * air;
        signal[i] = static_cast<float>(level.At(time) * radiated);
        loudest = std::max(loudest, std::abs(signal[i]));
    }
    for (float& sample : signal) {
        sample /= loudest;
    }
    return Saturate(std::move(signal), 1 + 2 * throat.growl);
}
