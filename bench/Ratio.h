#pragma once
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <vector>

// Sets the engine's way against the bare work. The two take turns and their medians count, so that the ratio
// holds on a busy computer too.
class Ratio {
public:
    template <class Own, class Bare>
    void Measure(Own own, Bare bare) {
        mOwn.push_back(Milliseconds(own));
        mBare.push_back(Milliseconds(bare));
    }
    void Report(benchmark::State& state) {
        state.counters["engine_ms"] = Median(mOwn);
        state.counters["bare_ms"] = Median(mBare);
        state.counters["ratio"] = Median(mOwn) / Median(mBare);
    }

private:
    template <class Work>
    static double Milliseconds(Work work) {
        auto start = std::chrono::steady_clock::now();
        work();
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
    }
    static double Median(std::vector<double>& times) {
        std::nth_element(times.begin(), times.begin() + long(times.size() / 2), times.end());
        return times[times.size() / 2];
    }

    std::vector<double> mOwn, mBare;
};
