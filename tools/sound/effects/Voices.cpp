#include "Effects.h"

#include "../dsp/Filter.h"
#include "../dsp/Source.h"
#include "../dsp/Voice.h"

#include <array>

Signal ManHit(Take& take) {
    const Throat man{1, 0.15, 0.25};
    switch (take.number) {
        case 0:  // oof
            return Cry(take, man, 0.27, {{0, 150}, {0.05, 205}, {0.27, 95}},
                       {{0, 0}, {0.012, 1}, {0.16, 0.5}, {0.27, 0.002}},
                       {{0.02, Vowel::Oh}, {0.15, Vowel::Oo}});
        case 1:  // agh
            return Cry(take, man, 0.25, {{0, 190}, {0.04, 240}, {0.25, 130}},
                       {{0, 0}, {0.01, 1}, {0.15, 0.6}, {0.25, 0.002}}, {{0, Vowel::Eh}, {0.08, Vowel::Ah}});
        default:  // ugh-oh
            return Cry(take, man, 0.34, {{0, 160}, {0.1, 140}, {0.17, 215}, {0.34, 120}},
                       {{0, 0}, {0.01, 1}, {0.1, 0.5}, {0.14, 0.05}, {0.17, 0.9}, {0.34, 0.002}},
                       {{0.05, Vowel::Uh}, {0.16, Vowel::Oh}, {0.3, Vowel::Oo}});
    }
}

Signal WomanHit(Take& take) {
    const Throat woman{0.84, 0.06, 0.25};
    switch (take.number) {
        case 0:  // ah
            return Cry(take, woman, 0.25, {{0, 330}, {0.05, 440}, {0.25, 270}},
                       {{0, 0}, {0.012, 1}, {0.14, 0.6}, {0.25, 0.002}},
                       {{0.03, Vowel::Ah}, {0.2, Vowel::Uh}});
        case 1:  // eek
            return Cry(take, woman, 0.2, {{0, 480}, {0.06, 690}, {0.2, 560}},
                       {{0, 0}, {0.012, 1}, {0.12, 0.7}, {0.2, 0.002}}, {{0, Vowel::Eh}, {0.05, Vowel::Ee}});
        default:  // ow
            return Cry(take, woman, 0.3, {{0, 350}, {0.07, 470}, {0.3, 240}},
                       {{0, 0}, {0.012, 1}, {0.18, 0.6}, {0.3, 0.002}},
                       {{0.06, Vowel::Ah}, {0.22, Vowel::Oo}});
    }
}

// Devils are small, hoarse and offended.
Signal DevilHit(Take& take) {
    const Throat devil{0.92, 0.65, 0.4};
    switch (take.number) {
        case 0:  // bleh
            return Cry(take, devil, 0.28, {{0, 170}, {0.05, 290}, {0.28, 130}},
                       {{0, 0}, {0.01, 1}, {0.17, 0.6}, {0.28, 0.002}},
                       {{0.03, Vowel::Eh}, {0.2, Vowel::Uh}});
        case 1:  // wah
            return Cry(take, devil, 0.3, {{0, 260}, {0.08, 380}, {0.3, 170}},
                       {{0, 0}, {0.015, 1}, {0.18, 0.6}, {0.3, 0.002}},
                       {{0.01, Vowel::Oo}, {0.09, Vowel::Ah}, {0.28, Vowel::Eh}});
        default:  // yik
            return Cry(take, devil, 0.22, {{0, 300}, {0.05, 460}, {0.22, 250}},
                       {{0, 0}, {0.01, 1}, {0.12, 0.6}, {0.22, 0.002}},
                       {{0.01, Vowel::Ee}, {0.12, Vowel::Eh}});
    }
}

Signal DevilAttack(Take& take) {
    const Throat devil{0.95, 0.75, 0.4};
    const std::array<Vowel, 3> ends{Vowel::Ah, Vowel::Oh, Vowel::Eh};
    const double hz = take.Apart(165, 0.12);
    const Signal grunt =
        Cry(take, devil, 0.24, {{0, hz}, {0.08, hz * 1.6}, {0.24, hz * 1.1}},
            {{0, 0}, {0.005, 1}, {0.1, 0.9}, {0.24, 0.002}}, {{0.01, Vowel::Uh}, {0.1, ends[take.number]}});
    return Mix({{grunt, 0.6}, {Whoosh(take, 0.2, take.Apart(1500, 0.15), 1.8), 1.3, 0.01}});
}

Signal BigDevilAttack(Take& take) {
    const Throat belly{1.4, 0.8, 0.5};
    const double hz = take.Apart(82, 0.1);
    const Signal roar =
        Cry(take, belly, 0.45, {{0, hz}, {0.12, hz * 1.7}, {0.45, hz}},
            {{0, 0}, {0.005, 1}, {0.14, 1}, {0.3, 0.6}, {0.45, 0.002}},
            {{0.02, Vowel::Oh}, {0.16, take.number == 1 ? Vowel::Eh : Vowel::Ah}, {0.42, Vowel::Oh}});
    return Mix({{roar, 0.6}, {Whoosh(take, 0.32, take.Apart(700, 0.12), 1.8), 1.3, 0.03}});
}

// Teeth that shut at once, and a growl that will not let go.
Signal DogBite(Take& take) {
    const Throat muzzle{0.8, 1, 0.7};
    const double hz = take.Apart(150, 0.12);
    const Signal growl = Cry(
        take, muzzle, 0.22, {{0, hz * 1.6}, {0.1, hz * 1.2}, {0.16, hz * 1.5}, {0.22, hz}},
        {{0, 0}, {0.005, 1}, {0.08, 0.6}, {0.13, 1}, {0.22, 0.002}}, {{0.02, Vowel::Ah}, {0.12, Vowel::Uh}});
    const Signal teeth = Mix({{Ring(take, wood, take.Near(1700, 0.12), 0.04, 0.7), 0.5},
                              {BandPass(Noise(take, 0.02), take.Near(2800, 0.15), 1)}});
    return Mix({{teeth, 1.4}, {teeth, 0.8, take.Between(0.02, 0.03)}, {growl, 0.6, 0.012}});
}

Signal DogHit(Take& take) {
    const Throat muzzle{0.72, 0.12, 0.3};
    const double hz = take.Apart(620, 0.12);
    return Cry(take, muzzle, 0.19, {{0, hz * 0.7}, {0.035, hz * 1.45}, {0.19, hz * 0.65}},
               {{0, 0}, {0.01, 1}, {0.09, 0.7}, {0.19, 0.002}}, {{0.02, Vowel::Ah}, {0.14, Vowel::Ee}});
}

Signal DogDie(Take& take) {
    const Throat muzzle{0.74, 0.1, 0.3};
    const double hz = take.Apart(560, 0.08);
    const Signal whine =
        Cry(take, muzzle, 0.55,
            {{0, hz}, {0.06, hz * 1.35}, {0.2, hz * 0.95}, {0.28, hz * 1.1}, {0.55, hz * 0.5}},
            {{0, 0}, {0.015, 1}, {0.2, 0.5}, {0.28, 0.7}, {0.55, 0.002}},
            {{0.02, Vowel::Ah}, {0.2, Vowel::Ee}, {0.5, Vowel::Oo}});
    return Mix({{DogHit(take), 0.8}, {whine, 0.9, 0.16}});
}
