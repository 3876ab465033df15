#include "dsp/Filter.h"
#include "dsp/Loudness.h"
#include "effects/Effects.h"
#include "music/Band.h"

#include <algorithm>
#include <cmath>
#include <exception>
#include <filesystem>
#include <iostream>

namespace {

// Effects are played at 0.6 of their volume and the music at full, which leaves the music a little behind
// them.
constexpr double effectLufs = -14, musicLufs = -21;

// -1.5 dB: the compression to OGG may add a little.
constexpr double highestPeak = 0.84;

// Cuts what cannot be heard: a hit must be there at once, and its source free again soon.
void CutSilence(Signal& signal) {
    const auto audible = [](float sample) { return std::abs(sample) > 0.002f; };
    signal.erase(std::find_if(signal.rbegin(), signal.rend(), audible).base(), signal.end());
    signal.erase(signal.begin(), std::find_if(signal.begin(), signal.end(), audible));
    const size_t fade = std::min(signal.size(), SamplesIn(0.01));
    for (size_t i = 0; i < fade; ++i) {
        signal[signal.size() - 1 - i] *= static_cast<float>(i) / fade;
    }
}

// The number as the list of sounds knows it, its name, and a letter where there are several takes.
std::string FileName(const Effect& effect, size_t number, int take) {
    const std::string digits = std::to_string(number);
    return "sound/effects/" + std::string(2 - digits.size(), '0') + digits + "_" + effect.name + "_" +
           static_cast<char>('a' + take);
}

void RecordEffects(const std::string& folder) {
    for (size_t e = 0; e < Effects().size(); ++e) {
        const Effect& effect = Effects()[e];
        for (int number = 0; number < effect.takes; ++number) {
            Take take(static_cast<uint32_t>(e + 1), number);
            Signal signal = Level(HighPass(effect.record(take), 50), effectLufs + effect.trim, highestPeak);
            CutSilence(signal);
            WriteWav(folder + "/" + FileName(effect, e + 1, number) + ".wav", {&signal});
        }
    }
}

void RecordMusic(const std::string& folder, const std::string& name) {
    Stereo music = Perform(ReadScore("scores/" + name + ".score"), Ending::Loops);
    const double gain = Gain(musicLufs - LoudnessOverall({&music.left, &music.right}));
    for (Signal* channel : {&music.left, &music.right}) {
        for (float& sample : *channel) {
            sample *= static_cast<float>(gain);
        }
    }
    WriteWav(folder + "/sound/music/" + name + ".wav", {&music.left, &music.right});
}

}  // namespace

// Writes the sounds as WAV into a folder. Run in the folder of the scores' parent.
int main(int argumentCount, char** arguments) {
    if (argumentCount != 2) {
        std::cerr << "usage: " << arguments[0] << " FOLDER\n";
        return 2;
    }
    try {
        const std::string folder = arguments[1];
        std::filesystem::create_directories(folder + "/sound/effects");
        std::filesystem::create_directories(folder + "/sound/music");
        RecordEffects(folder);
        RecordMusic(folder, "battle");
        RecordMusic(folder, "menu");
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
