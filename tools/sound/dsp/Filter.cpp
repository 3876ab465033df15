/*
 * Sends a signal sample by sample through a recursive filter whose frequency follows a curve, and
 * keeps one of its three parts.
 */
#include "Filter.h"

#include <algorithm>
#include <cmath>

void Filter::Tune(double hz, double resonance) {
    // The tangent grows without bound towards half the sample rate, so the frequency stops at 45%
    // of it.
    mGain = std::tan(pi * std::clamp(hz, 10.0, sampleRate * 0.45) / sampleRate);
    mDamping = 1 / resonance;
    mScale = 1 / (1 + mGain * (mGain + mDamping));
}

Filter::Parts Filter::Run(double in) {
    const double high = (in - (mGain + mDamping) * mBand - mLow) * mScale;
    const double band = mGain * high + mBand;
    const double low = mGain * band + mLow;
    // Each state takes its increment a second time here, after the outputs took it once: this is
    // trapezoidal integration.
    mBand = mGain * high + band;
    mLow = mGain * band + low;
    // The damping factor holds the band part at a gain of 1 at the tuned frequency, whatever the
    // resonance.
    return {low, band * mDamping, high};
}

static Signal Run(Signal signal, const Curve& hz, double resonance, double Filter::Parts::*part) {
    constexpr size_t samplesPerTuning = 16;
    Filter filter;
    for (size_t i = 0; i < signal.size(); ++i) {
        // Sample 0 tunes too, which it must: mScale starts at 0 and would mute the filter.
        if (i % samplesPerTuning == 0) {
            filter.Tune(hz.At(i / sampleRate), resonance);
        }
        signal[i] = static_cast<float>(filter.Run(signal[i]).*part);
    }
    return signal;
}

Signal LowPass(Signal signal, const Curve& hz, double resonance) {
    return Run(std::move(signal), hz, resonance, &Filter::Parts::low);
}

Signal HighPass(Signal signal, const Curve& hz, double resonance) {
    return Run(std::move(signal), hz, resonance, &Filter::Parts::high);
}

Signal BandPass(Signal signal, const Curve& hz, double resonance) {
    return Run(std::move(signal), hz, resonance, &Filter::Parts::band);
}
