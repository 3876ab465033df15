#pragma once
#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>
#include <vector>

inline double Median(std::vector<double> times) {
    std::nth_element(times.begin(), times.begin() + long(times.size() / 2), times.end());
    return times[times.size() / 2];
}

template <class Work>
double MillisecondsBy(clockid_t clock, Work work) {
    auto now = [=] {
        timespec time;
        clock_gettime(clock, &time);
        return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
    };
    double start = now();
    work();
    return now() - start;
}

// The time of this thread alone, so that a figure holds on a busy computer too.
template <class Work>
double ThreadMilliseconds(Work work) {
    return MillisecondsBy(CLOCK_THREAD_CPUTIME_ID, work);
}

// Sets the engine's way against the bare work, by the time of all threads, the rasteriser's too. The two take
// turns and their medians count, so that the ratio holds on a busy computer.
class Ratio {
public:
    template <class Own, class Bare>
    void Measure(Own own, Bare bare) {
        mOwn.push_back(MillisecondsBy(CLOCK_PROCESS_CPUTIME_ID, own));
        mBare.push_back(MillisecondsBy(CLOCK_PROCESS_CPUTIME_ID, bare));
    }
    void Report(benchmark::State& state) {
        state.counters["engine_ms"] = Median(mOwn);
        state.counters["bare_ms"] = Median(mBare);
        state.counters["ratio"] = Median(mOwn) / Median(mBare);
    }

private:
    std::vector<double> mOwn, mBare;
};
