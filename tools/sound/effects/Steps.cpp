#include "Effects.h"

#include "../dsp/Filter.h"
#include "../dsp/Source.h"

// A foot: its heel, then the sole on the ground. A heavier one is deeper and longer.
static Signal Foot(Take& take, double weight, double groundHz) {
    const double length = 0.05 + 0.05 * weight;
    const Signal heel =
        Tone(Wave::Sine, length, {{0, take.Near(330, 0.12) / weight}, {length, 110 / weight}});
    const Signal sole =
        BandPass(Noise(take, length, Swelling(0.008, length)), take.Apart(groundHz, 0.15), 0.9);
    return Mix({{heel, 0.5}, {sole, 1.6, 0.002}});
}

static Signal Rattle(Take& take, double hz, double seconds, int pieces) {
    Signal rattle;
    for (int piece = 0; piece < pieces; ++piece) {
        Add(rattle, Ring(take, plate, take.Near(hz, 0.25), take.Near(0.07, 0.3), 0.85),
            take.Between(0.3, 0.8), take.Between(0, seconds));
    }
    return rattle;
}

Signal SoftStep(Take& take) { return Foot(take, 1, 1100); }

Signal BigStep(Take& take) {
    return Saturate(
        Mix({{Foot(take, 2.4, 380), 1.2}, {Crackle(take, 0.12, {{0, 90}, {0.12, 30}}), 0.4, 0.01}}), 1.8);
}

Signal DogStep(Take& take) {
    const auto paw = [&] { return Mix({{Foot(take, 0.6, 1500), 0.8}, {Crackle(take, 0.012, 220), 0.35}}); };
    return Mix({{paw()}, {paw(), 0.8, take.Near(0.07, 0.15)}});
}

Signal LightArmourStep(Take& take) {
    return Mix({{Foot(take, 1.1, 900)}, {Rattle(take, 2400, 0.05, 4), 0.11, 0.005}});
}

Signal HeavyArmourStep(Take& take) {
    return Mix({{Foot(take, 1.7, 600)}, {Rattle(take, 1150, 0.06, 4), 0.16, 0.002}});
}

Signal HeavyArmourStepOnStone(Take& take) {
    return Mix({{Foot(take, 1.5, 1700)},
                {BandPass(Noise(take, 0.015), 2600, 0.8), 0.7},
                {Rattle(take, 950, 0.07, 5), 0.16, 0.002}});
}

Signal BodyFall(Take& take) {
    const double bounce = take.Near(0.14, 0.1);
    return Saturate(Mix({{Foot(take, 2.2, 420), 1.2},
                         {BandPass(Noise(take, 0.18, Swelling(0.02, 0.18)), 900, 0.7), 1.2},
                         {Foot(take, 1.6, 600), 0.55, bounce},
                         {Rattle(take, 1500, 0.1, 3), 0.12, bounce}}),
                    1.8);
}
