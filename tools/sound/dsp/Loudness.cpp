/*
 * Measures how loud a sound seems and brings it to a wanted loudness. Powers() weights each
 * channel with two filters and gathers the squares into overlapping windows. LoudestMoment() takes
 * the strongest window, while LoudnessOverall() averages those that pass two thresholds. Level()
 * alternates a gain found by LoudestMoment() with Limit(), which holds the peak.
 */
#include "Loudness.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numeric>

namespace {

// The floor keeps the logarithm finite: silence reads about -120.7.
double Lufs(double power) { return -0.691 + 10 * std::log10(std::max(power, 1e-12)); }

class Biquad {
public:
    Biquad(double b0, double b1, double b2, double a1, double a2) : mB{b0, b1, b2}, mA{a1, a2} {}

    double Run(double in) {
        const double out = mB[0] * in + mFirst;
        // mFirst needs the mSecond of the sample before, so it has to be updated first.
        mFirst = mB[1] * in - mA[0] * out + mSecond;
        mSecond = mB[2] * in - mA[1] * out;
        return out;
    }

private:
    std::array<double, 3> mB;
    std::array<double, 2> mA;
    double mFirst = 0, mSecond = 0;
};

// The standard's two filters, worked out for our sample rate: highs count more, the lowest lows hardly.
Biquad HeadShelf() {
    const double k = std::tan(pi * 1681.974450955533 / sampleRate), q = 0.7071752369554196;
    const double high = Gain(3.999843853973347), band = std::pow(high, 0.4996667741545416);
    const double norm = 1 + k / q + k * k;
    return {(high + band * k / q + k * k) / norm, 2 * (k * k - high) / norm,
            (high - band * k / q + k * k) / norm, 2 * (k * k - 1) / norm, (1 - k / q + k * k) / norm};
}

Biquad LowCut() {
    const double k = std::tan(pi * 38.13547087602444 / sampleRate), q = 0.5003270373238773;
    const double norm = 1 + k / q + k * k;
    // The factors 1, -2, 1 add up to 0, so a constant offset dies away.
    return {1, -2, 1, 2 * (k * k - 1) / norm, (1 - k / q + k * k) / norm};
}

// The weighted power of each window of `seconds`, a quarter of its length apart.
std::vector<double> Powers(const std::vector<const Signal*>& channels, double seconds) {
    // Three empty quarters before the signal and spare ones after it let windows hang over both
    // ends, so a sound shorter than a window is measured too. With 1000 samples and a quarter of
    // 300, count is 7: samples fall into quarters 3 to 6, and window 0 holds only the first of
    // these.
    const size_t quarter = SamplesIn(seconds / 4), count = channels.front()->size() / quarter + 4;
    std::vector<double> quarters(count + 3);
    for (const Signal* channel : channels) {
        Biquad shelf = HeadShelf(), cut = LowCut();
        for (size_t i = 0; i < channel->size(); ++i) {
            const double weighted = cut.Run(shelf.Run((*channel)[i]));
            // Divided by the length of a full window, so four quarters add up to a mean square.
            // Channels are summed, not averaged.
            quarters[i / quarter + 3] += weighted * weighted / (4 * quarter);
        }
    }
    std::vector<double> powers(count);
    for (size_t i = 0; i < count; ++i) {
        powers[i] = std::accumulate(quarters.begin() + i, quarters.begin() + i + 4, 0.0);
    }
    return powers;
}

double MeanAbove(const std::vector<double>& powers, double lufs) {
    double sum = 0;
    int count = 0;
    for (const double power : powers) {
        if (Lufs(power) > lufs) {
            sum += power;
            ++count;
        }
    }
    return count ? sum / count : 0;
}

}  // namespace

double Gain(double decibels) { return std::pow(10, decibels / 20); }

double LoudestMoment(const std::vector<const Signal*>& channels) {
    const std::vector<double> powers = Powers(channels, 0.1);
    return Lufs(*std::max_element(powers.begin(), powers.end()));
}

double LoudnessOverall(const std::vector<const Signal*>& channels) {
    const std::vector<double> powers = Powers(channels, 0.4);
    // The first mean skips windows at or below -70; the second also drops what lies 10 or more
    // under that mean. A first mean of -20 sets the threshold at -30.
    return Lufs(MeanAbove(powers, Lufs(MeanAbove(powers, -70)) - 10));
}

// Turns the signal down around each place that passes the peak, gently enough to be heard as one sound.
static void Limit(Signal& signal, double peak) {
    const size_t reach = SamplesIn(0.0015);
    std::vector<double> gains(signal.size() + 2 * reach, 1);
    for (size_t i = 0; i < signal.size(); ++i) {
        const double gain = peak / std::max<double>(peak, std::abs(signal[i]));
        if (gain < 1) {
            // Sample i is later scaled by the average of gains[i] up to gains[i + 2 * reach - 1].
            // Marking this entire stretch makes that average no higher than `gain`, so the peak is
            // kept, while the neighbours slide down to it and back.
            for (size_t j = i; j <= i + 2 * reach; ++j) {
                gains[j] = std::min(gains[j], gain);
            }
        }
    }
    double sum = std::accumulate(gains.begin(), gains.begin() + 2 * reach, 0.0);
    for (size_t i = 0; i < signal.size(); ++i) {
        signal[i] *= static_cast<float>(sum / (2 * reach));
        sum += (i + 2 * reach < gains.size() ? gains[i + 2 * reach] : 1) - gains[i];
    }
}

Signal Level(Signal signal, double lufs, double peak) {
    // Limiting takes some loudness away, so a second and third round make up for it.
    for (int round = 0; round < 3; ++round) {
        const double gain = Gain(lufs - LoudestMoment({&signal, &signal}));
        for (float& sample : signal) {
            sample *= static_cast<float>(gain);
        }
        // Limiting comes last in each round, so the result keeps the peak even if it ends a little
        // too quiet.
        Limit(signal, peak);
    }
    return signal;
}
