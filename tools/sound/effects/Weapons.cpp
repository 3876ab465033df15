#include "Effects.h"

#include "../dsp/Filter.h"
#include "../dsp/Room.h"
#include "../dsp/Source.h"

// The dull weight of a blow: a drum whose skin gives way. Bent over, so that small loudspeakers carry it too.
static Signal Thump(Take& take, double hz, double seconds) {
    const double skin = take.Apart(hz, 0.1);
    const Signal drum =
        Tone(Wave::Sine, seconds, {{0, skin * 3.5}, {0.03, skin * 1.5}, {seconds, skin * 0.9}});
    return Mix({{Saturate(drum, 2.5), 0.5}, {LowPass(Noise(take, seconds * 0.5), skin * 12), 0.9}});
}

static Signal Snap(Take& take, double hz, double seconds) {
    return BandPass(Noise(take, seconds), take.Apart(hz, 0.2), 0.8);
}

// Something from the kitchen lands, and lands again.
static Signal FallingPan(Take& take, double hz) {
    const double gap = take.Near(0.13, 0.2);
    return Mix({{Ring(take, plate, hz, 0.25, 0.8)}, {Ring(take, plate, hz * 1.03, 0.2, 0.8), 0.5, gap}});
}

Signal Explosion(Take& take) {
    const double length = take.Apart(1.1, 0.12);
    const Signal fire =
        LowPass(Noise(take, length), {{0, 9000}, {0.1, take.Apart(2600, 0.2)}, {length, 350}});
    const Signal roar = BandPass(Noise(take, length * 0.7), {{0, 900}, {length, 300}}, 0.9);
    return InRoom(Mix({{Saturate(Mix({{fire, 1.1}, {roar, 1.3}}), 2.5)},
                       {Thump(take, 62, 0.5), 0.9},
                       {Crackle(take, 0.8, {{0, 90}, {0.8, 15}}), 0.5, 0.06},
                       {FallingPan(take, take.Near(820, 0.25)), 0.16, take.Between(0.25, 0.4)}}),
                  0.9, 0.2);
}

// A pan of something green that boils over all at once.
Signal PoisonExplosion(Take& take) {
    Signal bubbles;
    for (double at = 0.04; at < 0.65; at += take.Between(0.025, 0.08)) {
        const double hz = take.Between(220, 700);
        Add(bubbles,
            Tone(Wave::Sine, 0.07, {{0, hz}, {0.06, hz * take.Between(1.6, 2.3)}}, Swelling(0.02, 0.07)),
            take.Between(0.2, 0.55) * (1 - at), at);
    }
    const Signal splash = LowPass(Noise(take, 0.6), {{0, 5000}, {0.1, 1400}, {0.6, 350}}, 1.5);
    const Signal hiss = HighPass(Noise(take, 0.9, Swelling(0.12, 0.9)), 4500);
    return InRoom(Mix({{Saturate(Mix({{splash, 1.5}, {Thump(take, 80, 0.25), 0.7}}), 2)},
                       {bubbles, 1.1},
                       {hiss, 0.12}}),
                  0.7, 0.2);
}

Signal Rifle(Take& take) {
    const Signal crack = HighPass(Noise(take, 0.035), 1800);
    const Signal body = LowPass(Noise(take, 0.22), {{0, 6500}, {0.03, 1900}, {0.22, 320}});
    const Signal shot = Saturate(Mix({{crack, 1.2}, {body, 1.3}, {Thump(take, 95, 0.13), 0.9}}), 3);
    const Signal bolt = Mix({{Ring(take, bar, take.Near(2600, 0.1), 0.04, 0.8), 0.5},
                             {Ring(take, bar, take.Near(1900, 0.1), 0.05, 0.8), 0.6, 0.045}});
    return InRoom(Mix({{shot}, {bolt, 0.2, 0.11}}), 0.55, 0.22);
}

Signal Slash(Take& take) {
    const Signal blade = Ring(take, bar, take.Apart(2300, 0.12), 0.4, 0.85);
    const Signal scrape = BandPass(Noise(take, 0.13), {{0, 3000}, {0.13, 7500}}, 2.5);
    return InRoom(Mix({{Whoosh(take, 0.2, take.Apart(2600, 0.15), 1.6), 1.6},
                       {scrape, 0.8, 0.025},
                       {blade, 0.2, 0.03},
                       {Thump(take, 130, 0.1), 0.5, 0.03}}),
                  0.4, 0.15);
}

// Light and quick, with the flutter of a string that lets go: a bow or a thin blade.
Signal Swing(Take& take) {
    const double hz = take.Apart(190, 0.1);
    const Signal cord = LowPass(Tone(Wave::Saw, 0.16, {{0, hz * 1.5}, {0.03, hz}}), {{0, 3500}, {0.16, 500}});
    return Mix({{cord, 0.35},
                {Snap(take, 2800, 0.015), 0.6},
                {Whoosh(take, 0.22, take.Apart(3300, 0.15), 1.8), 1.3}});
}

Signal LightWhoosh(Take& take) {
    return Mix({{Whoosh(take, take.Apart(0.2, 0.1), take.Apart(1900, 0.2), 2)},
                {Whoosh(take, 0.16, take.Near(4200, 0.15), 1.5), 0.35, 0.02}});
}

Signal HeavyWhoosh(Take& take) {
    const double length = take.Apart(0.34, 0.08);
    return Mix({{Whoosh(take, length, take.Apart(900, 0.12), 2), 1.2},
                {Whoosh(take, length * 0.8, take.Near(2500, 0.12), 1.5), 0.35, 0.03},
                {Tone(Wave::Sine, length, {{0, 70}, {length * 0.4, 130}, {length, 60}},
                      Swelling(length * 0.4, length)),
                 0.1}});
}

Signal Punch(Take& take) {
    return Saturate(
        Mix({{Snap(take, 1300, 0.07), 1.8}, {Snap(take, 4200, 0.012), 0.7}, {Thump(take, 105, 0.14), 0.9}}),
        2);
}

Signal RockHit(Take& take) {
    const Signal stone = Mix({{Ring(take, wood, take.Apart(420, 0.12), 0.09, 0.75), 0.6},
                              {Ring(take, wood, take.Apart(1130, 0.12), 0.05, 0.7), 0.4}});
    return InRoom(
        Mix({{Saturate(Mix({{stone}, {Snap(take, 1100, 0.09), 1.8}, {Thump(take, 95, 0.16), 0.8}}), 2)},
             {Crackle(take, 0.35, {{0, 110}, {0.35, 18}}), 0.8, 0.03}}),
        0.4, 0.15);
}

Signal SmithHit(Take& take) {
    const double hz = take.Apart(1480, 0.07);
    return InRoom(Mix({{Ring(take, bar, hz, 0.55, 0.75), 0.5},
                       {Ring(take, plate, hz * 1.37, 0.3, 0.8), 0.2},
                       {Snap(take, 4500, 0.01), 0.9},
                       {Thump(take, 160, 0.07), 0.6}}),
                  0.5, 0.15);
}

// The rim of a shield: bronze on something soft.
Signal ShieldHit(Take& take) {
    const double hz = take.Apart(510, 0.11);
    return InRoom(Mix({{Saturate(Mix({{Ring(take, plate, hz, 0.3, 0.8), 0.35},
                                      {Thump(take, 110, 0.14)},
                                      {Snap(take, 2300, 0.03), 0.8}}),
                                 1.8)}}),
                  0.4, 0.15);
}

// The devils hit our truck: sheet metal, and all the crockery inside.
Signal TruckHit(Take& take) {
    Signal crockery;
    for (double at = 0.05; at < 0.3; at += take.Between(0.03, 0.07)) {
        Add(crockery, Ring(take, bar, take.Between(1700, 3800), 0.13, 0.5), take.Between(0.15, 0.4), at);
    }
    const Signal door = Mix({{Ring(take, plate, take.Apart(330, 0.1), 0.35, 0.9), 0.4},
                             {Thump(take, 100, 0.16), 0.9},
                             {Snap(take, 1700, 0.05), 1.3}});
    return InRoom(Mix({{Saturate(door, 1.6)}, {crockery, 0.6}}), 0.4, 0.15);
}

// Our heroes hit the devils' gate: thick timber and loose bones.
Signal DevilBaseHit(Take& take) {
    Signal bones;
    for (double at = 0.06; at < 0.28; at += take.Between(0.04, 0.08)) {
        Add(bones, Ring(take, wood, take.Between(700, 1500), 0.05, 0.5), take.Between(0.2, 0.5), at);
    }
    const Signal gate = Mix({{Ring(take, wood, take.Apart(215, 0.12), 0.22, 0.8), 0.7},
                             {Thump(take, 80, 0.2), 0.9},
                             {Snap(take, 800, 0.09), 1.8}});
    return InRoom(Mix({{Saturate(gate, 1.6)}, {bones, 0.7}}), 0.5, 0.2);
}
