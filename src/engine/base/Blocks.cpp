#include "engine/base/Blocks.h"

#include <sys/mman.h>

#include <cstdint>
#include <cstdlib>
#include <new>
#include <utility>

namespace engine {
namespace {

constexpr size_t kLineBytes = 64, kShelfBytes = 32 << 10;
constexpr size_t kHallBytes = 2 << 20;  // one large page
#ifdef __SANITIZE_ADDRESS__
constexpr size_t kLargestBlock = 0;  // the sanitizer watches only the heap
#else
constexpr size_t kLargestBlock = kShelfBytes / 4;
#endif

// The first line of a stretch of equal blocks. It begins at a multiple of its size, so a block finds it.
struct BlockShelf {
    struct Gap {
        Gap* next;
    };
    BlockShelf *before = nullptr, *after = nullptr;  // in its chain
    Gap* gap = nullptr;                              // the first free block
    int taken = 0;

    static BlockShelf& Of(void* block) {
        return *reinterpret_cast<BlockShelf*>(reinterpret_cast<uintptr_t>(block) & ~(kShelfBytes - 1));
    }
    void AddGap(void* block) { gap = new (block) Gap{gap}; }
    void Join(BlockShelf*& chain) {
        before = nullptr;
        after = std::exchange(chain, this);
        if (after) after->before = this;
    }
    void Leave(BlockShelf*& chain) {
        (before ? before->after : chain) = after;
        if (after) after->before = before;
    }
};

BlockShelf* sShelvesWithRoom[kLargestBlock / kLineBytes + 1];  // by the lines of their blocks
BlockShelf* sEmptyShelves;                                     // for blocks of any size
long sBlocksTaken;

size_t LinesOf(size_t size) { return (size + kLineBytes - 1) / kLineBytes; }

void AddHall() {
    auto* hall = static_cast<std::byte*>(std::aligned_alloc(kHallBytes, kHallBytes));
    if (!hall) throw std::bad_alloc();
    madvise(hall, kHallBytes, MADV_HUGEPAGE);  // only a wish
    for (size_t i = kHallBytes / kShelfBytes; i-- > 0;)
        (new (hall + i * kShelfBytes) BlockShelf)->Join(sEmptyShelves);
}

void OpenShelf(size_t lines) {
    if (!sEmptyShelves) AddHall();
    BlockShelf& shelf = *sEmptyShelves;
    shelf.Leave(sEmptyShelves);
    shelf.Join(sShelvesWithRoom[lines]);
    shelf.gap = nullptr;
    std::byte* first = reinterpret_cast<std::byte*>(&shelf) + kLineBytes;
    for (size_t i = (kShelfBytes / kLineBytes - 1) / lines; i-- > 0;)
        shelf.AddGap(first + i * lines * kLineBytes);
}

}  // namespace

void* Blocks::Take(size_t size) {
    if (size > kLargestBlock) return ::operator new(size);
    BlockShelf*& chain = sShelvesWithRoom[LinesOf(size)];
    if (!chain) OpenShelf(LinesOf(size));
    BlockShelf& shelf = *chain;
    void* block = std::exchange(shelf.gap, shelf.gap->next);
    if (!shelf.gap) shelf.Leave(chain);
    ++shelf.taken;
    ++sBlocksTaken;
    return block;
}

void Blocks::GiveBack(void* block, size_t size) {
    if (size > kLargestBlock) return ::operator delete(block);
    BlockShelf*& chain = sShelvesWithRoom[LinesOf(size)];
    BlockShelf& shelf = BlockShelf::Of(block);
    if (!shelf.gap) shelf.Join(chain);
    shelf.AddGap(block);
    if (--shelf.taken > 0) return;
    shelf.Leave(chain);
    shelf.Join(sEmptyShelves);
}

long Blocks::CountTaken() { return sBlocksTaken; }

}  // namespace engine
