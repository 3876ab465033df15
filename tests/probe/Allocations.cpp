#include "probe/Allocations.h"

#include <cstdlib>
#include <new>

#include "engine/base/Blocks.h"

static thread_local long sAllocations = 0;

long CountAllocations() { return sAllocations + engine::Blocks::CountTaken(); }

// Out of line, or the compiler would warn of a `free` that belongs to a `new`.
[[gnu::noinline]] void* operator new(size_t size, const std::nothrow_t&) noexcept {
    ++sAllocations;
    return std::malloc(size);
}
[[gnu::noinline]] void* operator new(size_t size) {
    if (void* memory = operator new(size, std::nothrow)) return memory;
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept { std::free(memory); }
