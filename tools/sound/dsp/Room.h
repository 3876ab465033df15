#pragma once

#include "Signal.h"

// The reflections of a room, without the direct sound: eight delays that feed one another. `seconds` is how
// long a sound can be heard in it; the result is longer than the signal by that time.
Stereo Reflections(const Signal& signal, double seconds);

// A mono sound together with a share of its room.
Signal InRoom(Signal signal, double seconds, double share);
