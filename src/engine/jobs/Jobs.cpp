#include "engine/jobs/Jobs.h"

#include <tbb/info.h>
#include <tbb/parallel_for.h>
#include <tbb/task_arena.h>

#include <algorithm>
#include <atomic>
#include <thread>
#include <vector>

namespace engine {
namespace {

// The thread sanitizer can't see how the system's TBB hands work over, and takes every job for a race. Under
// it plain threads do the work, and share even the smallest, so that whatever it reports is ours.
#ifdef THREAD_SANITIZER
constexpr bool kOnPlainThreads = true;
#else
constexpr bool kOnPlainThreads = false;
#endif

// Not a limit for TBB as a whole: with no worker allowed, the one that serves the background never sleeps.
std::atomic<int> sMostThreads = 0;

void RangesOnPlainThreads(int count, const std::function<void(int, int)>& body) {
    constexpr int kUsualThreads = 8;
    const int parts = std::min(count, sMostThreads > 0 ? sMostThreads.load() : kUsualThreads);
    std::vector<std::jthread> threads;
    for (int i = 0; i < parts; ++i) threads.emplace_back(body, count * i / parts, count * (i + 1) / parts);
}

}  // namespace

void Jobs::SetThreads(int count) { sMostThreads = count; }

bool Jobs::IsWorthSharing(int count, int batch) {
    return sMostThreads != 1 && count > (kOnPlainThreads ? 1 : batch * 4);
}

void Jobs::Enqueue(std::function<void()> work) {
    if (kOnPlainThreads) return std::thread(std::move(work)).detach();
    static tbb::task_arena arena(3, 0);
    arena.enqueue(std::move(work));
}

bool Jobs::DoOneWaiting() { return false; }

void Jobs::Ranges(int count, int batch, const std::function<void(int, int)>& body) {
    if (kOnPlainThreads) return RangesOnPlainThreads(count, body);
    auto loop = [&] {
        tbb::parallel_for(tbb::blocked_range<int>(0, count, size_t(batch)),
                          [&](const tbb::blocked_range<int>& range) { body(range.begin(), range.end()); });
    };
    if (int most = sMostThreads; most > 0 && most < tbb::info::default_concurrency())
        tbb::task_arena(most).execute(loop);
    else
        loop();
}

}  // namespace engine
