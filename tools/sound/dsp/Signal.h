#pragma once

#include <initializer_list>
#include <string>
#include <vector>

// The samples of one channel, full scale at 1. Every sound is made by adding signals to one another.
using Signal = std::vector<float>;

struct Stereo {
    Signal left, right;
};

constexpr double sampleRate = 44100;
constexpr double pi = 3.14159265358979;

size_t SamplesIn(double seconds);

// Adds `source` from a moment on; the target grows when it is too short.
void Add(Signal& target, const Signal& source, double level = 1, double at = 0);

struct Layer {
    Signal signal;
    double level = 1;
    double at = 0;
};

Signal Mix(std::initializer_list<Layer> layers);

// Bends the tops of the wave over, as a small loudspeaker does: warmer and denser the higher the drive.
Signal Saturate(Signal signal, double drive);

// 16 bit WAV with one channel for each signal.
void WriteWav(const std::string& path, const std::vector<const Signal*>& channels);
