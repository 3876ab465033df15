/*
 * Plays a line of notes as one unbroken tone, sample by sample. Pitch and strength glide towards
 * what the current note asks for, a running phase turns the pitch into a wave by way of Overtones,
 * and the breath is gathered apart and filtered once at the end. A WindKind holds the numbers that
 * make one instrument differ from another. Pitch, strength and phase carry over from note to note,
 * so the notes have to be in the order of their starts.
 */
#include "Instruments.h"

#include "../dsp/Filter.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <utility>

namespace {

struct WindKind {
    std::vector<double> overtones;
    double softness;      // how much of each further overtone is lost in soft notes
    double attack;        // seconds until a note is there
    double punch;         // share of its strength that a note loses after the attack
    double glide;         // seconds between the pitches of slurred notes
    double vibrato;       // depth, as a share of the pitch
    double air;           // breath that is heard beside the tone
    double detuning = 0;  // of a second reed, where there is one
};

const WindKind whistle{.overtones = {1, 0.045, 0.012},
                       .softness = 0.2,
                       .attack = 0.022,
                       .punch = 0.1,
                       .glide = 0.028,
                       .vibrato = 0.011,
                       .air = 0.1};
const WindKind clarinet{.overtones = {1, 0.04, 0.62, 0.06, 0.42, 0.1, 0.2, 0.12, 0.11, 0.07, 0.05},
                        .softness = 0.22,
                        .attack = 0.018,
                        .punch = 0.2,
                        .glide = 0.012,
                        .vibrato = 0.006,
                        .air = 0.015};
const WindKind trombone{.overtones = {0.55, 0.8, 1, 0.9, 0.75, 0.6, 0.45, 0.32, 0.25, 0.18, 0.12, 0.08, 0.05},
                        .softness = 0.28,
                        .attack = 0.024,
                        .punch = 0.3,
                        .glide = 0.045,
                        .vibrato = 0.006,
                        .air = 0.01};
const WindKind tuba{.overtones = {0.8, 1, 0.8, 0.55, 0.36, 0.25, 0.16, 0.1, 0.06, 0.04},
                    .softness = 0.3,
                    .attack = 0.022,
                    .punch = 0.5,
                    .glide = 0.02,
                    .vibrato = 0.002,
                    .air = 0.01};
const WindKind accordion{.overtones = {1, 0.7, 0.55, 0.5, 0.32, 0.3, 0.2, 0.16, 0.12, 0.1, 0.07},
                         .softness = 0.1,
                         .attack = 0.03,
                         .punch = 0,
                         .glide = 0.004,
                         .vibrato = 0.002,
                         .air = 0.005,
                         .detuning = 0.006};

const std::map<std::string, const WindKind*> kinds{{"whistle", &whistle},
                                                   {"clarinet", &clarinet},
                                                   {"trombone", &trombone},
                                                   {"tuba", &tuba},
                                                   {"accordion", &accordion}};

double Overtones(const WindKind& kind, double phase, double hz, double softness) {
    // Each overtone follows from the two before it, as sin((n+1)x) = 2 cos(x) sin(nx) -
    // sin((n-1)x), so one sine and one cosine serve them all.
    const double angle = 2 * pi * phase, turn = 2 * std::cos(angle);
    double before = 0, wave = std::sin(angle), sum = 0, kept = 1;
    // Overtones from 0.4 of the sample rate upwards are left out, since those beyond half of it
    // would fold back as false tones.
    for (size_t i = 0; i < kind.overtones.size() && hz * (i + 1) < sampleRate * 0.4; ++i) {
        sum += kind.overtones[i] * kept * wave;
        kept *= 1 - softness;
        before = std::exchange(wave, turn * wave - before);
    }
    return sum;
}

}  // namespace

// A wind player breathes through the whole line, so the line is one tone whose pitch and strength move.
Signal PlayWind(const std::string& player, const std::vector<Note>& notes, Take& take) {
    const auto found = kinds.find(player);
    if (found == kinds.end() || notes.empty()) {
        return {};
    }
    const WindKind& kind = *found->second;
    const auto towards = [](double& value, double target, double seconds) {
        // Covers a fixed share of the remaining way at each sample, so about 5 % is left after the
        // given seconds. The limit of 1 prevents overshooting when the time is very short.
        value += (target - value) * std::min(1.0, 3 / (seconds * sampleRate));
    };

    // The extra 0.3 seconds leave room for the last note to fade.
    Signal out(SamplesIn(notes.back().start + notes.back().seconds + 0.3)), air(out.size());
    double hz = notes.front().hz, strength = 0, phase = 0, second = 0.3, drift = 0;
    size_t next = 0;
    const Note* note = nullptr;
    for (size_t i = 0; i < out.size(); ++i) {
        const double time = i / sampleRate;
        if (next < notes.size() && time >= notes[next].start) {
            note = &notes[next++];
            // A new breath starts a little below the pitch, or about three semitones below when
            // scooped, and drops the strength so that the attack is heard. A slurred note keeps
            // both and glides on.
            if (!note->slurred) {
                hz = note->hz * (note->scooped ? 0.84 : 0.985);
                strength *= 0.35;
            }
            drift = 0.0015 * take.Noise();
        }
        const double age = note ? time - note->start : 0;
        // The note lets go 12 ms before its end, which sets it apart from the next.
        const bool sounds = note && age < note->seconds - 0.012;
        // A long note first sinks, then grows towards its end.
        const double shape = 1 - kind.punch * (1 - std::exp(-age * 7)) + std::min(0.25 * age * age, 0.2);
        // After one second a trombone stands at about 1 - 0.3 + 0.2 = 0.9 of the note's level.
        const double held = sounds ? note->level * shape : 0;
        towards(strength, held, sounds ? kind.attack : 0.035);
        if (note) {
            towards(hz, note->hz, note->scooped ? 0.13 : kind.glide);
        }
        // The vibrato waits 0.18 seconds and is full after 0.43, so short notes stay straight.
        const double swing = std::clamp((age - 0.18) * 4, 0.0, 1.0) * std::sin(2 * pi * 5.3 * time);
        const double pitch = hz * (1 + drift + kind.vibrato * swing);
        // Adding up the phase keeps the wave whole while the pitch moves; computing it from the
        // time would make it jump.
        phase = std::fmod(phase + pitch / sampleRate, 1);
        // Strong notes are brighter: strength 1 applies 0.4 of the kind's softness, strength 0.4
        // all of it.
        const double softness = kind.softness * (1.4 - strength);
        double tone = Overtones(kind, phase, pitch, softness);
        if (kind.detuning > 0) {
            second = std::fmod(second + pitch * (1 + kind.detuning) / sampleRate, 1);
            tone = 0.6 * (tone + Overtones(kind, second, pitch, softness));
        }
        out[i] = static_cast<float>(strength * (1 + 0.12 * swing) * tone);
        // The second term is a puff at the start of each note, down to about 5 % after 50 ms.
        air[i] = static_cast<float>((strength + std::exp(-age * 60)) * (sounds ? take.Noise() : 0));
    }
    // One filter serves the whole line, so its band is set by the highest note; the early return
    // makes sure that there is one.
    const auto highest = std::max_element(notes.begin(), notes.end(),
                                          [](const Note& a, const Note& b) { return a.hz < b.hz; });
    Add(out, BandPass(air, highest->hz * 1.3, 1.2), kind.air);
    return out;
}
