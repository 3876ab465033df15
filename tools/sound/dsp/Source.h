#pragma once

#include "Curve.h"
#include "Signal.h"
#include "Take.h"

#include <vector>

// What sounds begin with: waves, noise and ringing things. Without a loudness curve they fade over their
// length.

enum class Wave { Sine, Triangle, Saw, Square };

Signal Tone(Wave wave, double seconds, const Curve& hz);
Signal Tone(Wave wave, double seconds, const Curve& hz, const Curve& level);

Signal Noise(Take& take, double seconds);
Signal Noise(Take& take, double seconds, const Curve& level);

// Many small knocks, each shorter than a hundredth of a second: gravel, sparks, rattling. `perSecond` may
// change.
Signal Crackle(Take& take, double seconds, const Curve& perSecond);

// The overtones of a material, as multiples of the lowest.
extern const std::vector<double> bar, plate, bell, wood;

// A struck thing that rings: the lowest tone lasts for `seconds`, higher ones fade sooner. `brightness` is
// the loudness of each overtone against the one below it. Each tone strays from its pitch by up to that
// share; what plays a tune must not.
Signal Ring(Take& take, const std::vector<double>& material, double hz, double seconds, double brightness,
            double stray = 0.012);

// Air that something moves through: noise whose pitch rises quickly to `hz` and falls away.
Signal Whoosh(Take& take, double seconds, double hz, double resonance = 2.5);
