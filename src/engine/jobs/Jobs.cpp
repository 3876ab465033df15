#include "engine/jobs/Jobs.h"

#include <tbb/parallel_for.h>

namespace engine {

void Jobs::Ranges(int count, int batch, const std::function<void(int, int)>& body) {
    tbb::parallel_for(tbb::blocked_range<int>(0, count, size_t(batch)),
                      [&](const tbb::blocked_range<int>& range) { body(range.begin(), range.end()); });
}

}  // namespace engine
