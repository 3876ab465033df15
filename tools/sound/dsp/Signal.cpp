/*
 * Holds the basic work on sample buffers: placing and adding them in time, bending them softly,
 * and writing them as 16-bit WAV.
 */
#include "Signal.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <fstream>
#include <stdexcept>

// Negative times count as 0, since casting a negative number to an unsigned type is undefined.
size_t SamplesIn(double seconds) { return static_cast<size_t>(std::max(0.0, seconds) * sampleRate); }

void Add(Signal& target, const Signal& source, double level, double at) {
    const size_t start = SamplesIn(at);
    target.resize(std::max(target.size(), start + source.size()));
    for (size_t i = 0; i < source.size(); ++i) {
        target[start + i] += static_cast<float>(source[i] * level);
    }
}

Signal Mix(std::initializer_list<Layer> layers) {
    Signal sum;
    for (const Layer& layer : layers) {
        Add(sum, layer.signal, layer.level, layer.at);
    }
    return sum;
}

Signal Saturate(Signal signal, double drive) {
    for (float& sample : signal) {
        // The division keeps a full sample at 1 while quieter ones rise: with a drive of 2, 0.5
        // becomes about 0.79. The drive must not be 0.
        sample = static_cast<float>(std::tanh(sample * drive) / std::tanh(drive));
    }
    return signal;
}

void WriteWav(const std::string& path, const std::vector<const Signal*>& channels) {
    std::ofstream file(path, std::ios::binary);
    // Lowest byte first, as WAV demands, whatever the byte order of the machine.
    const auto number = [&](uint32_t value, int bytes) {
        for (int i = 0; i < bytes; ++i) {
            file.put(static_cast<char>(value >> (8 * i)));
        }
    };
    const auto channelCount = static_cast<uint32_t>(channels.size());
    const auto frames = static_cast<uint32_t>(channels.front()->size());
    const uint32_t rate = static_cast<uint32_t>(sampleRate), frameBytes = 2 * channelCount;
    file << "RIFF";
    // 36 is the rest of the header after this field: 4 for WAVE, 24 for the format chunk, 8 for
    // the head of the data.
    number(36 + frames * frameBytes, 4);
    file << "WAVEfmt ";
    number(16, 4);
    number(1, 2);
    number(channelCount, 2);
    number(rate, 4);
    number(rate * frameBytes, 4);
    number(frameBytes, 2);
    number(16, 2);
    file << "data";
    number(frames * frameBytes, 4);
    for (uint32_t i = 0; i < frames; ++i) {
        for (const Signal* channel : channels) {
            // Without the clamp, 1.1 would become 36044, which 16 bits read back as -29492.
            const double sample = std::clamp(static_cast<double>((*channel)[i]), -1.0, 1.0);
            number(static_cast<uint32_t>(std::lround(sample * 32767)), 2);
        }
    }
    // A file that could not be opened is noticed here as well, as the failed stream ignores the
    // writes before.
    if (!file.flush()) {
        throw std::runtime_error("cannot write " + path);
    }
}
