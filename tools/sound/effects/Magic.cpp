#include "Effects.h"

#include "../dsp/Filter.h"
#include "../dsp/Room.h"
#include "../dsp/Source.h"
#include "../dsp/Voice.h"

// A run of small bells up or down, as if somebody strokes them.
static Signal Glitter(Take& take, double fromHz, double toHz, int count, double seconds) {
    Signal glitter;
    const Curve pitch{{0, fromHz}, {seconds, toHz}};
    for (int i = 0; i < count; ++i) {
        const double at = seconds * i / count;
        Add(glitter, Ring(take, bar, take.Near(pitch.At(at), 0.04), 0.3, 0.3), take.Between(0.5, 1), at);
    }
    return glitter;
}

// The ground breaks open.
Signal EarthSkill(Take& take) {
    const Signal rumble = LowPass(Noise(take, 0.9, {{0, 0}, {0.01, 1}, {0.35, 0.6}, {0.9, 0.002}}),
                                  {{0, 1600}, {0.9, 220}}, 1.2);
    const Signal quake = Tone(Wave::Sine, 0.6, {{0, 130}, {0.1, take.Apart(58, 0.08)}, {0.6, 38}});
    return InRoom(Mix({{Saturate(Mix({{rumble, 2.5}, {quake, 0.4}}), 2.2)},
                       {Crackle(take, 0.75, {{0, 130}, {0.3, 70}, {0.75, 14}}), 1}}),
                  0.7, 0.2);
}

// The shield goes up and gleams.
Signal GuardSkill(Take& take) {
    const Signal rim = Ring(take, bell, take.number ? 880 : 784, 0.8, 0.7);
    return InRoom(Mix({{BandPass(Noise(take, 0.02), 2500, 0.8), 0.6},
                       {Tone(Wave::Sine, 0.14, {{0, 260}, {0.05, 110}}), 0.9},
                       {rim, 0.3},
                       {Glitter(take, 1568, 3136, 5, 0.2), 0.16, 0.06},
                       {Whoosh(take, 0.35, 2200, 1.5), 0.5}}),
                  0.7, 0.25);
}

// Something laughs below the floor while the air is sucked away.
Signal EvilSkill(Take& take) {
    const Throat deep{1.25, 0.7, 0.5};
    Signal laugh;
    const double hz = take.Apart(118, 0.06);
    for (int ha = 0; ha < 4; ++ha) {
        const double pitch = hz * (1.25 - 0.1 * ha);
        Add(laugh,
            Cry(take, deep, 0.13, {{0, pitch * 1.15}, {0.13, pitch * 0.85}},
                {{0, 0}, {0.02, 1}, {0.08, 0.6}, {0.13, 0.002}}, {{0, take.number ? Vowel::Eh : Vowel::Ah}}),
            1 - 0.12 * ha, 0.14 * ha);
    }
    const Signal pull =
        BandPass(Noise(take, 0.65, Swelling(0.5, 0.65)), {{0, 250}, {0.5, 1700}, {0.65, 400}}, 3);
    const Signal drone = LowPass(Mix({{Tone(Wave::Saw, 0.7, {{0, 55}, {0.7, 78}}, Swelling(0.35, 0.7))},
                                      {Tone(Wave::Saw, 0.7, {{0, 58.5}, {0.7, 82}}, Swelling(0.35, 0.7))}}),
                                 {{0, 300}, {0.4, 1300}, {0.7, 250}}, 2);
    return InRoom(Mix({{laugh, 0.6}, {pull, 1.2}, {drone, 0.08}}), 0.9, 0.3);
}

Signal Wind(Take& take) {
    const double length = 1.1;
    const auto gust = [&](double hz, double peak) {
        return BandPass(Noise(take, length, Swelling(peak, length)),
                        {{0, hz * 0.5},
                         {peak * 0.6, hz * 0.85},
                         {peak, hz * 1.3},
                         {peak + 0.2, hz * 0.9},
                         {length, hz * 0.5}},
                        5);
    };
    return Mix({{gust(take.Apart(650, 0.1), 0.2), 2},
                {gust(take.Apart(1250, 0.1), 0.35), 1.2},
                {gust(3000, 0.25), 0.4}});
}

// A spark that jumps from the broom.
Signal WitchBolt(Take& take) {
    const double hz = take.Apart(1500, 0.15);
    const Signal zap = Tone(Wave::Saw, 0.22, {{0, hz * 2}, {0.05, hz * 0.6}, {0.09, hz}, {0.22, hz * 0.2}});
    const Signal buzz = Tone(Wave::Square, 0.22, {{0, 95}, {0.22, 60}}, Fading(0.3));
    Signal spark(zap.size());
    for (size_t i = 0; i < spark.size(); ++i) {
        spark[i] = zap[i] * (0.55f + 0.45f * buzz[i]);
    }
    return InRoom(Mix({{LowPass(spark, 7000), 0.6},
                       {Crackle(take, 0.28, {{0, 260}, {0.28, 40}}), 0.8},
                       {HighPass(Noise(take, 0.03), 3000), 0.7},
                       {Tone(Wave::Sine, 0.14, {{0, 420}, {0.14, 90}}), 0.6}}),
                  0.5, 0.2);
}

Signal WitchSpell(Take& take) {
    const double root = take.number ? 880 : 784;
    const Signal hum =
        Mix({{Tone(Wave::Triangle, 0.7, {{0, root / 4}, {0.5, root / 2}}, Swelling(0.3, 0.7))},
             {Tone(Wave::Triangle, 0.7, {{0, root / 4 * 1.5}, {0.5, root / 2 * 1.51}}, Swelling(0.35, 0.7)),
              0.7}});
    return InRoom(Mix({{Glitter(take, root, root * 4, 12, 0.42), 0.4},
                       {hum, 0.35},
                       {Whoosh(take, 0.7, 2600, 2.5), 0.7},
                       {BandPass(Noise(take, 0.02), 3500, 0.8), 0.4}}),
                  0.9, 0.3);
}
