#include "engine/jobs/Jobs.h"

#include <tbb/parallel_for.h>
#include <tbb/task_arena.h>

namespace engine {

void Jobs::Enqueue(std::function<void()> work) {
    static tbb::task_arena arena(3, 0);
    arena.enqueue(std::move(work));
}

void Jobs::Ranges(int count, int batch, const std::function<void(int, int)>& body) {
    tbb::parallel_for(tbb::blocked_range<int>(0, count, size_t(batch)),
                      [&](const tbb::blocked_range<int>& range) { body(range.begin(), range.end()); });
}

}  // namespace engine
