#pragma once
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <ctime>
#include <vector>

inline double Median(std::vector<double> times) {
    std::nth_element(times.begin(), times.begin() + long(times.size() / 2), times.end());
    return times[times.size() / 2];
}

// The time of this thread alone, so that a figure holds on a busy computer too.
template <class Work>
double ThreadMilliseconds(Work work) {
    auto now = [] {
        timespec time;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
    };
    double start = now();
    work();
    return now() - start;
}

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

    std::vector<double> mOwn, mBare;
};
