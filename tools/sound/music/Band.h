#pragma once

#include "../dsp/Signal.h"
#include "Score.h"

// A score played by the band in its room. As a loop the result has exactly the length of the score, and what
// still rings at its end is heard again at its beginning.
enum class Ending { RingsOut, Loops };

Stereo Perform(const Score& score, Ending ending);
