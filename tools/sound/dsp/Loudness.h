#pragma once

#include "Signal.h"

#include <vector>

// The factor that makes a signal louder by so many decibels.
double Gain(double decibels);

// Loudness in LUFS after ITU-R BS.1770, which weighs frequencies as the ear does. A mono sound comes out of
// both loudspeakers, so give its signal twice.

// Of the loudest tenth of a second: how loud a short sound seems.
double LoudestMoment(const std::vector<const Signal*>& channels);

// Of the whole, without its quiet places: how loud a piece of music seems.
double LoudnessOverall(const std::vector<const Signal*>& channels);

// Brings a sound to a loudness. What would then pass the peak is turned down for just that moment.
Signal Level(Signal signal, double lufs, double peak);
