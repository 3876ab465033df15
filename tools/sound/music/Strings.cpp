#include "Instruments.h"

#include "../dsp/Filter.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace {

struct StringKind {
    double seconds;                               // how long a middle c rings
    double brightness;                            // Hz that a strong pluck lets through
    double dulling;                               // share of each wave that the string itself rounds off
    std::vector<std::pair<double, double>> body;  // frequency and strength of what the wood adds
};

const std::map<std::string, StringKind> kinds{
    {"ukulele", {1.8, 8000, 0.2, {{265, 0.9}, {430, 0.8}, {760, 0.45}, {1450, 0.3}}}},
    {"banjo", {0.75, 9000, 0.12, {{330, 0.5}, {720, 0.9}, {1250, 0.7}, {2600, 0.35}}}}};

// A wave that runs up and down the string and loses a little at each turn. It starts as the corner that the
// finger pulls out, one fifth along the string.
Signal Pluck(const StringKind& kind, const Note& note, Take& take) {
    const double period = sampleRate / note.hz - kind.dulling;
    const auto length = static_cast<size_t>(period - 0.3);
    const double rest = period - length, allPass = (1 - rest) / (1 + rest);
    const double loss = std::pow(0.001, 1 / (note.hz * kind.seconds * std::sqrt(262 / note.hz)));

    Signal string(length);
    const double pluckedAt = take.Near(0.2, 0.15);
    for (size_t i = 0; i < length; ++i) {
        const double corner = i < length * pluckedAt ? 1 - pluckedAt : -pluckedAt;
        string[i] = static_cast<float>(corner + 0.12 * take.Noise());
    }
    string = LowPass(LowPass(string, kind.brightness * (0.25 + note.level)), kind.brightness * 1.5);

    const double damping = 0.012;
    Signal out(SamplesIn(note.seconds + 4 * damping));
    double rounded = 0, shifted = 0, before = 0;
    for (size_t i = 0; i < out.size(); ++i) {
        float& wave = string[i % length];
        const double damped = std::max(0.0, i / sampleRate - note.seconds) / damping;
        out[i] = static_cast<float>(note.level * wave * std::exp(-damped * damped));
        rounded = loss * ((1 - kind.dulling) * wave + kind.dulling * rounded);
        shifted = allPass * (rounded - shifted) + before;
        before = rounded;
        wave = static_cast<float>(shifted);
    }
    return out;
}

}  // namespace

Signal PlayString(const std::string& player, const std::vector<Note>& notes, Take& take) {
    const auto kind = kinds.find(player);
    if (kind == kinds.end()) {
        return {};
    }
    Signal strings;
    for (const Note& note : notes) {
        Add(strings, Pluck(kind->second, note, take), take.Near(1, 0.12),
            note.start + take.Between(0, 0.006));
    }
    Signal out;
    Add(out, strings, 0.6);
    for (const auto& [hz, strength] : kind->second.body) {
        Add(out, BandPass(strings, hz, 4), strength);
    }
    return HighPass(out, 60);
}
