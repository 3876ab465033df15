/*
 * Renders each part of a score on a thread of its own, brings it to its level, then mixes the
 * parts in score order into left, right and a shared send to the room. What the room gives back
 * joins both sides before a loop is folded, so its tail wraps round as well. An error inside a
 * part surfaces when its result is collected.
 */
#include "Band.h"

#include "../dsp/Loudness.h"
#include "../dsp/Room.h"
#include "Instruments.h"

#include <cmath>
#include <functional>
#include <future>
#include <stdexcept>

// An empty signal counts as an unknown player, so the caller passes at least one note: PlayWind
// gives nothing for an empty list even when it knows the name.
Signal PlayVoice(const std::string& player, const std::vector<Note>& notes, Take& take) {
    for (const auto play : {PlayString, PlayWind, PlayPercussion}) {
        Signal voice = play(player, notes, take);
        if (!voice.empty()) {
            return voice;
        }
    }
    throw std::runtime_error("nobody plays the " + player);
}

// Lays what is longer than the loop over its beginning.
static void Wrap(Signal& signal, size_t length) {
    for (size_t i = length; i < signal.size(); ++i) {
        signal[i % length] += signal[i];
    }
    signal.resize(length);
}

// All voices of a part, at the loudness that the score asks for.
static Signal PlayPart(const Part& part, uint32_t seat) {
    Take take(seat);
    Signal sound;
    for (const std::vector<Note>& notes : part.voices) {
        if (!notes.empty()) {
            Add(sound, PlayVoice(part.player, notes, take));
        }
    }
    const double gain = sound.empty() ? 0 : Gain(part.level - LoudnessOverall({&sound, &sound}));
    for (float& sample : sound) {
        sample *= static_cast<float>(gain);
    }
    return sound;
}

Stereo Perform(const Score& score, Ending ending) {
    constexpr double roomSeconds = 1.1;
    std::vector<std::future<Signal>> sounds;
    for (const Part& part : score.parts) {
        sounds.push_back(std::async(std::launch::async, PlayPart, std::cref(part), sounds.size() + 1));
    }
    Stereo mix;
    Signal toRoom;
    for (size_t p = 0; p < sounds.size(); ++p) {
        const Part& part = score.parts[p];
        const Signal sound = sounds[p].get();
        // Pan -1 gives the angle 0, all left; 0 gives pi/4, about 0.707 on each side, so the power
        // stays the same.
        const double angle = (part.pan + 1) * pi / 4;
        Add(mix.left, sound, std::cos(angle));
        Add(mix.right, sound, std::sin(angle));
        Add(toRoom, sound, part.room);
    }
    const Stereo room = Reflections(toRoom, roomSeconds);
    Add(mix.left, room.left);
    Add(mix.right, room.right);
    if (ending == Ending::Loops) {
        const size_t length = SamplesIn(score.seconds);
        Wrap(mix.left, length);
        Wrap(mix.right, length);
    }
    return mix;
}
