#pragma once

#include "Curve.h"
#include "Signal.h"
#include "Take.h"

#include <vector>

// A throat: vocal cords that buzz, and a mouth that lets through four frequencies. Which four makes the
// vowel.
struct Throat {
    double size = 1;   // of the mouth: 1 a man, 0.85 a woman, above 1 a monster
    double growl = 0;  // how unevenly the cords beat, 0 to 1
    double breath = 0.1;
};

enum class Vowel { Ah, Eh, Ee, Oh, Oo, Uh };

struct Syllable {
    double at;
    Vowel vowel;
};

// A short cry. The mouth glides from one vowel to the next.
Signal Cry(Take& take, const Throat& throat, double seconds, const Curve& hz, const Curve& level,
           const std::vector<Syllable>& syllables);
