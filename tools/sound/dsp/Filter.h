#pragma once

#include "Curve.h"
#include "Signal.h"

// A state variable filter: one structure that gives the low, band and high part, and that may be tuned at any
// time.
class Filter {
public:
    struct Parts {
        double low, band, high;
    };

    // A higher resonance rings longer and narrower at the frequency; 0.7 does not ring.
    void Tune(double hz, double resonance = 0.7);
    Parts Run(double in);

private:
    double mGain = 0, mDamping = 0, mScale = 0;
    double mBand = 0, mLow = 0;
};

Signal LowPass(Signal signal, const Curve& hz, double resonance = 0.7);
Signal HighPass(Signal signal, const Curve& hz, double resonance = 0.7);
Signal BandPass(Signal signal, const Curve& hz, double resonance);
