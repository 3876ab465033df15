#include "Effects.h"

#include "../dsp/Filter.h"
#include "../dsp/Room.h"
#include "../dsp/Source.h"
#include "../music/Band.h"
#include "../music/Instruments.h"

// A few bars of the band, in mono.
static Signal Jingle(const std::string& name) {
    const Stereo played = Perform(ReadScore("scores/" + name + ".score"), Ending::RingsOut);
    return Mix({{played.left}, {played.right}});
}

// A drop that falls into or out of a wooden bowl.
static Signal Drop(Take& take, double from, double to) {
    return Mix(
        {{Tone(Wave::Sine, 0.12, {{0, from}, {0.07, to}}, {{0, 0}, {0.004, 1}, {0.06, 0.7}, {0.12, 0.002}}),
          0.9},
         {Ring(take, wood, to * 1.5, 0.07, 0.4), 0.35},
         {BandPass(Noise(take, 0.05), 3500, 0.8), 0.12}});
}

Signal PopupOpen(Take& take) {
    return InRoom(Mix({{Drop(take, 330, 620)}, {Drop(take, 520, 930), 0.8, 0.065}}), 0.4, 0.25);
}

Signal PopupClose(Take& take) {
    return InRoom(Mix({{Drop(take, 900, 560)}, {Drop(take, 560, 300), 0.8, 0.06}}), 0.4, 0.2);
}

Signal Click(Take& take) {
    return Mix({{Ring(take, wood, 1050, 0.06, 0.5)},
                {Tone(Wave::Sine, 0.05, {{0, 700}, {0.03, 380}}), 0.7},
                {BandPass(Noise(take, 0.006), 4000, 0.8), 0.5}});
}

// The bell on the counter: an order is in, and a coin with it.
Signal BuyUnit(Take& take) {
    const double hz = take.number ? 2349 : 2093;
    return InRoom(Mix({{Ring(take, bell, hz, 0.75, 0.55), 0.7},
                       {BandPass(Noise(take, 0.008), 5000, 0.8), 0.6},
                       {Tone(Wave::Sine, 0.06, {{0, 420}, {0.04, 240}}), 0.5},
                       {Ring(take, bar, 4300, 0.16, 0.7), 0.25, 0.07},
                       {Ring(take, bar, 5100, 0.2, 0.7), 0.25, 0.115}}),
                  0.5, 0.15);
}

// Four bells up, the takes a whole tone apart, so that several rewards in a row become a little tune.
Signal Reward(Take& take) {
    constexpr double kRoots[]{1397, 1568, 1245};
    const double root = kRoots[take.number];
    Signal coins;
    double at = 0;
    for (const double step : {1.0, 1.25, 1.5, 2.0}) {
        Add(coins, Ring(take, {1, 2.76, 5.4}, root * step, 0.9, 0.3, 0), 0.5, at);
        Add(coins, Ring(take, {1, 3.98, 9.9}, root * step / 2, 0.5, 0.25, 0), 0.4, at);
        Add(coins, Ring(take, bar, take.Between(3800, 6200), 0.14, 0.6), 0.12, at + 0.04);
        at += 0.085;
    }
    return InRoom(coins, 0.7, 0.2);
}

Signal PowerUp(Take& take) {
    Signal shine = Jingle("powerup");
    Add(shine, BandPass(Noise(take, 0.75, Swelling(0.5, 0.75)), {{0, 500}, {0.5, 6000}, {0.75, 7000}}, 1.5),
        0.12);
    Add(shine, Tone(Wave::Triangle, 0.55, {{0, 175}, {0.5, 700}}, Swelling(0.4, 0.55)), 0.07);
    return shine;
}

// The horn of the truck, pressed twice, and the band counts in.
Signal BattleStart(Take& take) {
    const auto honk = [&](double seconds) {
        const Curve level{{0, 0}, {0.012, 1}, {seconds, 0.75}, {seconds + 0.04, 0.002}};
        const double length = seconds + 0.04;
        const Signal reeds = Mix({{Tone(Wave::Saw, length, {{0, 335}, {0.03, 349}}, level)},
                                  {Tone(Wave::Square, length, {{0, 420}, {0.03, 440}}, level), 0.8},
                                  {Noise(take, length, level), 0.06}});
        return Saturate(Mix({{BandPass(reeds, 950, 1.5)}, {BandPass(reeds, 2100, 2), 0.5}}), 1.6);
    };
    const Signal horn = InRoom(Mix({{honk(0.09)}, {honk(0.24), 1, 0.19}}), 0.6, 0.2);
    return Mix({{horn, 0.3}, {Jingle("start"), 1, 0.1}});
}

Signal FinalWave(Take& take) {
    Signal alarm = Jingle("finalwave");
    Add(alarm, LowPass(Noise(take, 1.6, Swelling(1.1, 1.6)), 160), 0.5);
    return alarm;
}

Signal Victory(Take&) { return Jingle("victory"); }

// A trombone that hides its face behind a plunger, and a lid that falls off the last pot.
Signal GameOver(Take& take) {
    const auto wah = [&](double hz, double seconds, const Curve& plunger) {
        const Note note{.start = 0, .seconds = seconds, .hz = hz, .level = 0.9, .scooped = true};
        return BandPass(PlayWind("trombone", {note}, take), plunger, 2);
    };
    const Curve sigh{{0, 400}, {0.14, 1400}, {0.5, 400}};
    const Curve lastSigh{{0, 380}, {0.25, 1350}, {0.6, 600}, {0.85, 1100}, {1.5, 350}};
    Signal lid;
    double at = 0;
    for (double gap = 0.17; gap > 0.025; gap *= 0.8) {
        Add(lid, Ring(take, plate, 610, 0.3, 0.85), gap, at);
        at += gap;
    }
    return InRoom(Mix({{wah(293.7, 0.4, sigh)},
                       {wah(277.2, 0.4, sigh), 1, 0.5},
                       {wah(261.6, 0.4, sigh), 1, 1},
                       {wah(246.9, 1.4, lastSigh), 1, 1.5},
                       {lid, 2.5, 2.7}}),
                  0.8, 0.2);
}
