#include "Instruments.h"

#include "../dsp/Filter.h"
#include "../dsp/Source.h"
#include "../dsp/Voice.h"

#include <map>

namespace {

Signal Crate(Take& take, double) {
    return Mix({{Tone(Wave::Sine, 0.28, {{0, 150}, {0.03, 74}, {0.28, 52}})},
                {LowPass(Noise(take, 0.05), 900), 0.5},
                {Ring(take, wood, 190, 0.09, 0.5), 0.15}});
}

Signal Snare(Take& take, double level) {
    const double length = 0.09 + 0.1 * level;
    return Mix({{Tone(Wave::Triangle, 0.09, {{0, 290}, {0.03, 205}}), 0.6 * level * level},
                {HighPass(LowPass(Noise(take, length), 7500), 1300), 0.5}});
}

Signal Brush(Take& take, double level) {
    return Mix({{BandPass(Noise(take, 0.16, {{0, 0}, {0.006, 1}, {0.05, 0.3}, {0.16, 0.002}}), 2600, 0.8), 1},
                {Tone(Wave::Triangle, 0.08, {{0, 240}, {0.03, 180}}), 0.35 * level}});
}

Signal Sweep(Take& take, double) {
    return BandPass(Noise(take, 0.42, Swelling(0.2, 0.42)), {{0, 2200}, {0.2, 3400}, {0.42, 2000}}, 0.9);
}

Signal Shaker(Take& take, double level) {
    const double length = 0.05 + 0.04 * level;
    return BandPass(Noise(take, length, {{0, 0}, {length * 0.4, 1}, {length, 0.002}}), 6500, 1.4);
}

Signal Board(Take& take, double) {
    return Mix({{Ring(take, wood, 880, 0.09, 0.45)}, {BandPass(Noise(take, 0.008), 2500, 1), 0.5}});
}

Signal Glass(Take& take, double) {
    return Mix({{Ring(take, bar, 2093, 0.7, 0.35)}, {HighPass(Noise(take, 0.004), 4000), 0.3}});
}

Signal Lid(Take& take, double level) {
    const double length = 0.5 + 0.9 * level;
    return Mix(
        {{Ring(take, plate, 520, length, 0.93), 0.22}, {HighPass(Noise(take, length * 0.7), 3500), 0.45}});
}

Signal Pan(Take& take, double) {
    return Mix({{Ring(take, plate, 640, 0.28, 0.8), 0.5}, {BandPass(Noise(take, 0.012), 3000, 1), 0.6}});
}

Signal Clap(Take& take, double) {
    Signal claps;
    for (int hand = 0; hand < 5; ++hand) {
        const double at = take.Between(0, 0.022);
        Add(claps, BandPass(Noise(take, 0.09), take.Between(1000, 1800), 1.6), 0.6, at);
    }
    return claps;
}

Signal Hey(Take& take, double) {
    Signal crowd;
    for (int singer = 0; singer < 4; ++singer) {
        const double hz = take.Between(185, 300), size = singer % 2 ? 0.86 : 1;
        Add(crowd,
            Cry(take, {size, 0.1, 0.2}, 0.26, {{0, hz * 0.9}, {0.05, hz * 1.1}, {0.26, hz * 0.8}},
                {{0, 0}, {0.025, 1}, {0.14, 0.7}, {0.26, 0.003}}, {{0.03, Vowel::Eh}, {0.2, Vowel::Ee}}),
            0.5, take.Between(0, 0.02));
    }
    return crowd;
}

using Stroke = Signal (*)(Take& take, double level);
const std::map<std::string, Stroke> strokes{{"crate", Crate}, {"snare", Snare},   {"brush", Brush},
                                            {"sweep", Sweep}, {"shaker", Shaker}, {"board", Board},
                                            {"glass", Glass}, {"lid", Lid},       {"pan", Pan},
                                            {"clap", Clap},   {"hey", Hey}};

Signal Mallet(Take& take, const Note& note, double seconds, const std::vector<double>& overtones,
              double brightness) {
    return Mix({{Ring(take, overtones, note.hz, seconds, brightness), 0.8},
                {BandPass(Noise(take, 0.006), 2500, 1), 0.15}});
}

}  // namespace

Signal PlayPercussion(const std::string& player, const std::vector<Note>& notes, Take& take) {
    Signal out;
    const auto stroke = strokes.find(player);
    for (const Note& note : notes) {
        Signal sound;
        if (stroke != strokes.end()) {
            sound = stroke->second(take, note.level);
        } else if (player == "marimba") {
            sound = Mallet(take, note, 0.55, {1, 3.98, 9.9}, 0.25);
        } else if (player == "glockenspiel") {
            sound = Mallet(take, note, 1.3, {1, 2.76, 5.4}, 0.3);
        }
        Add(out, sound, note.level * take.Near(1, 0.12), note.start + take.Between(0, 0.006));
    }
    return out;
}
