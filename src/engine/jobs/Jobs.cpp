#include "engine/jobs/Jobs.h"

#include <tbb/global_control.h>
#include <tbb/parallel_for.h>
#include <tbb/task_arena.h>

#include <optional>

namespace engine {

void Jobs::SetThreads(int count) {
    static std::optional<tbb::global_control> limit;
    limit.reset();
    if (count > 0) limit.emplace(tbb::global_control::max_allowed_parallelism, size_t(count));
}

void Jobs::Enqueue(std::function<void()> work) {
    static tbb::task_arena arena(3, 0);
    arena.enqueue(std::move(work));
}

void Jobs::Ranges(int count, int batch, const std::function<void(int, int)>& body) {
    tbb::parallel_for(tbb::blocked_range<int>(0, count, size_t(batch)),
                      [&](const tbb::blocked_range<int>& range) { body(range.begin(), range.end()); });
}

}  // namespace engine
