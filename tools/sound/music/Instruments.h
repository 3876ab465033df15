#pragma once

#include "../dsp/Signal.h"
#include "../dsp/Take.h"
#include "Score.h"

// The band of the food truck: strings, wind instruments and whatever the kitchen has to beat on.

// One voice of an instrument, from the beginning of the piece. Throws for a name that nobody plays.
Signal PlayVoice(const std::string& player, const std::vector<Note>& notes, Take& take);

// The three kinds of players behind it; each is told by name and gives no signal for a name it does not know.
Signal PlayString(const std::string& player, const std::vector<Note>& notes, Take& take);
Signal PlayWind(const std::string& player, const std::vector<Note>& notes, Take& take);
Signal PlayPercussion(const std::string& player, const std::vector<Note>& notes, Take& take);
