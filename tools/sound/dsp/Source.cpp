#include "Source.h"

#include "Filter.h"

#include <cmath>

const std::vector<double> bar{1, 2.76, 5.4, 8.93, 13.3};
const std::vector<double> plate{1, 1.59, 2.14, 2.3, 2.65, 2.92, 3.5, 4.06, 4.83, 5.9, 7.1, 8.7};
const std::vector<double> bell{1, 1.002, 2, 2.41, 3.01, 4.17, 5.43, 6.8, 8.2};
const std::vector<double> wood{1, 2.57, 3.9, 6.1};

// A wave that jumps holds frequencies that cannot be sampled; rounding the sample at each side of the jump
// takes most of them away.
static double RoundedJump(double phase, double step) {
    if (phase < step) {
        const double x = phase / step - 1;
        return -x * x;
    }
    if (phase > 1 - step) {
        const double x = (phase - 1) / step + 1;
        return x * x;
    }
    return 0;
}

static double WaveAt(Wave wave, double phase, double step) {
    switch (wave) {
        case Wave::Sine:
            return std::sin(2 * pi * phase);
        case Wave::Triangle:
            return 1 - 4 * std::abs(phase - 0.5);
        case Wave::Saw:
            return 2 * phase - 1 - RoundedJump(phase, step);
        case Wave::Square:
            return (phase < 0.5 ? 1 : -1) + RoundedJump(phase, step) -
                   RoundedJump(std::fmod(phase + 0.5, 1), step);
    }
    return 0;
}

Signal Tone(Wave wave, double seconds, const Curve& hz, const Curve& level) {
    Signal signal(SamplesIn(seconds));
    double phase = wave == Wave::Triangle ? 0.25 : 0;
    for (size_t i = 0; i < signal.size(); ++i) {
        const double time = i / sampleRate, step = hz.At(time) / sampleRate;
        signal[i] = static_cast<float>(level.At(time) * WaveAt(wave, phase, step));
        phase = std::fmod(phase + step, 1);
    }
    return signal;
}

Signal Tone(Wave wave, double seconds, const Curve& hz) { return Tone(wave, seconds, hz, Fading(seconds)); }

Signal Noise(Take& take, double seconds, const Curve& level) {
    Signal signal(SamplesIn(seconds));
    for (size_t i = 0; i < signal.size(); ++i) {
        signal[i] = static_cast<float>(level.At(i / sampleRate) * take.Noise());
    }
    return signal;
}

Signal Noise(Take& take, double seconds) { return Noise(take, seconds, Fading(seconds)); }

Signal Crackle(Take& take, double seconds, const Curve& perSecond) {
    Signal signal;
    for (double time = 0; time < seconds; time += take.Between(0.2, 1.8) / perSecond.At(time)) {
        const double length = take.Between(0.002, 0.009);
        Add(signal, BandPass(Noise(take, length), take.Between(900, 5000), 3), take.Between(0.2, 1), time);
    }
    return signal;
}

Signal Ring(Take& take, const std::vector<double>& material, double hz, double seconds, double brightness,
            double stray) {
    Signal signal;
    double level = 1;
    for (const double overtone : material) {
        const double pitch = hz * take.Near(overtone, stray);
        if (pitch < sampleRate * 0.4) {
            Add(signal, Tone(Wave::Sine, seconds / std::pow(overtone, 0.6), pitch),
                level * take.Near(1, 0.25));
        }
        level *= brightness;
    }
    return signal;
}

Signal Whoosh(Take& take, double seconds, double hz, double resonance) {
    const double peak = seconds * take.Between(0.2, 0.3);
    return BandPass(Noise(take, seconds, Swelling(peak, seconds)),
                    {{0, hz * 0.5}, {peak, hz}, {seconds, hz * 0.3}}, resonance);
}
