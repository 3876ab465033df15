#include "engine/app/Memory.h"

#include <malloc.h>

namespace engine {

void Memory::SetUp() {
    constexpr int kLargeBlock = 1 << 20;
    mallopt(M_ARENA_MAX, 1);
    mallopt(M_MMAP_THRESHOLD, kLargeBlock);
    // A driver without a graphics chip takes and frees up to 24 MB of small ones in each frame of a crowd,
    // and would ask the system for them each time.
    mallopt(M_TRIM_THRESHOLD, 32 * kLargeBlock);
}

void Memory::ReturnUnused() { malloc_trim(0); }

}  // namespace engine
