#include "engine/app/Memory.h"

#include <malloc.h>

namespace engine {

void Memory::SetUp() {
    constexpr int kLargeBlock = 1 << 20;
    mallopt(M_ARENA_MAX, 1);
    mallopt(M_MMAP_THRESHOLD, kLargeBlock);
    mallopt(M_TRIM_THRESHOLD, 2 * kLargeBlock);
    // A driver without a graphics chip takes and frees some megabytes of small ones in each frame.
    mallopt(M_TOP_PAD, 4 * kLargeBlock);
}

void Memory::ReturnUnused() { malloc_trim(0); }

}  // namespace engine
