#pragma once
#include <cstddef>

namespace engine {

// Asks for memory that a loop will come to in a few turns, so that the wait for it is spent on those turns.
// It pays only in walks over more than the cache holds. Nothing is read: the pointer may be none.
inline void Prefetch(const void* begin, int cacheLines = 1) {
    constexpr size_t kLine = 64;
    for (int line = 0; begin && line < cacheLines; ++line)
        __builtin_prefetch(static_cast<const char*>(begin) + size_t(line) * kLine);
    asm volatile("");  // or the compiler drops a function that only prefetches, as one without effect
}

}  // namespace engine
