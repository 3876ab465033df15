/*
 * Builds drum strokes from noise, tones and ringing bodies and adds those of a line to one signal.
 * A table leads from the player's name to a function that makes a single stroke; PlayPercussion
 * places the stroke in time and scales it by the level of its note. Some strokes read the level
 * themselves too, so that a strong one differs in length or balance and not just in loudness. The
 * length of a note is not read here: a stroke rings as long as its function decides.
 */
#include "Instruments.h"

#include "../dsp/Filter.h"
#include "../dsp/Source.h"
#include "../dsp/Voice.h"

#include <map>

namespace {

Signal Crate(Take& take, const Note&) {
    return Mix({{Tone(Wave::Sine, 0.28, {{0, 150}, {0.03, 74}, {0.28, 52}})},
                {LowPass(Noise(take, 0.05), 900), 0.5},
                {Ring(take, wood, 190, 0.09, 0.5), 0.15}});
}

Signal Snare(Take& take, const Note& note) {
    const double length = 0.09 + 0.1 * note.level;
    // The tone grows with the square of the level while the noise keeps its share: at level 0.4
    // the tone weighs 0.096, at level 1 it weighs 0.6.
    return Mix({{Tone(Wave::Triangle, 0.09, {{0, 290}, {0.03, 205}}), 0.6 * note.level * note.level},
                {HighPass(LowPass(Noise(take, length), 7500), 1300), 0.5}});
}

Signal Brush(Take& take, const Note& note) {
    return Mix({{BandPass(Noise(take, 0.16, {{0, 0}, {0.006, 1}, {0.05, 0.3}, {0.16, 0.002}}), 2600, 0.8), 1},
                {Tone(Wave::Triangle, 0.08, {{0, 240}, {0.03, 180}}), 0.35 * note.level}});
}

Signal Sweep(Take& take, const Note&) {
    return BandPass(Noise(take, 0.42, Swelling(0.2, 0.42)), {{0, 2200}, {0.2, 3400}, {0.42, 2000}}, 0.9);
}

Signal Shaker(Take& take, const Note& note) {
    const double length = 0.05 + 0.04 * note.level;
    // The noise peaks at two fifths of the length, for level 1 at 0.036 of 0.09 seconds.
    return BandPass(Noise(take, length, {{0, 0}, {length * 0.4, 1}, {length, 0.002}}), 6500, 1.4);
}

Signal Board(Take& take, const Note&) {
    return Mix({{Ring(take, wood, 880, 0.09, 0.45)}, {BandPass(Noise(take, 0.008), 2500, 1), 0.5}});
}

Signal Glass(Take& take, const Note&) {
    return Mix({{Ring(take, bar, 2093, 0.7, 0.35)}, {HighPass(Noise(take, 0.004), 4000), 0.3}});
}

Signal Lid(Take& take, const Note& note) {
    const double length = 0.5 + 0.9 * note.level;
    return Mix(
        {{Ring(take, plate, 520, length, 0.93), 0.22}, {HighPass(Noise(take, length * 0.7), 3500), 0.45}});
}

Signal Pan(Take& take, const Note&) {
    return Mix({{Ring(take, plate, 640, 0.28, 0.8), 0.5}, {BandPass(Noise(take, 0.012), 3000, 1), 0.6}});
}

Signal Clap(Take& take, const Note&) {
    Signal claps;
    // Five bursts, each with its own band and up to 22 ms late, are heard as several hands.
    for (int hand = 0; hand < 5; ++hand) {
        const double at = take.Between(0, 0.022);
        Add(claps, BandPass(Noise(take, 0.09), take.Between(1000, 1800), 1.6), 0.6, at);
    }
    return claps;
}

Signal Hey(Take& take, const Note&) {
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

// Takes its pitch from the note, so it needs a part that reads notes; strokes carry 0 Hz.
Signal Marimba(Take& take, const Note& note) {
    return Mix({{Ring(take, {1, 3.98, 9.9}, note.hz, 0.55, 0.25, 0), 0.8},
                {BandPass(Noise(take, 0.006), 2500, 1), 0.15}});
}

Signal Glockenspiel(Take& take, const Note& note) {
    return Mix({{Ring(take, {1, 2.76, 5.4}, note.hz, 1.3, 0.3, 0), 0.8},
                {BandPass(Noise(take, 0.006), 4000, 1), 0.1}});
}

using Stroke = Signal (*)(Take& take, const Note& note);
const std::map<std::string, Stroke> strokes{{"crate", Crate},
                                            {"snare", Snare},
                                            {"brush", Brush},
                                            {"sweep", Sweep},
                                            {"shaker", Shaker},
                                            {"board", Board},
                                            {"glass", Glass},
                                            {"lid", Lid},
                                            {"pan", Pan},
                                            {"clap", Clap},
                                            {"hey", Hey},
                                            {"marimba", Marimba},
                                            {"glockenspiel", Glockenspiel}};

}  // namespace

Signal PlayPercussion(const std::string& player, const std::vector<Note>& notes, Take& take) {
    const auto stroke = strokes.find(player);
    // Nothing for an unknown name tells PlayVoice that no player was found.
    if (stroke == strokes.end()) {
        return {};
    }
    Signal out;
    for (const Note& note : notes) {
        // Strokes come up to 6 ms late but not early, so the first cannot fall before the
        // beginning of the signal.
        Add(out, stroke->second(take, note), note.level * take.Near(1, 0.12),
            note.start + take.Between(0, 0.006));
    }
    return out;
}
