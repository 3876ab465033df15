#pragma once
#include <cstddef>

namespace engine {

// Memory in which things of one size lie side by side, each from the start of a cache line. A step walks the
// same component of every unit, and then the next one; on the heap, where a unit's pieces follow each other,
// each of those visits would be to another page. Main thread only.
class Blocks {
public:
    static void* Take(size_t size);
    static void GiveBack(void* block, size_t size);
    static long CountTaken();  // since the start; for those who count allocations
};

// What derives from it is made in Blocks by `new`.
struct InBlocks {
    static void* operator new(size_t size) { return Blocks::Take(size); }
    static void operator delete(void* block, size_t size) { Blocks::GiveBack(block, size); }
};

}  // namespace engine
