/*
 * Checks the engine's own memory handling. Blocks of mixed sizes are filled with a mark and given
 * back in random order, and a mark that has changed betrays an overlap. RecycledList is checked
 * for its order and for reusing, without a new allocation, the room another list gave up.
 */
#include <gtest/gtest.h>

#include <cstring>
#include <random>

#include "engine/base/Blocks.h"
#include "engine/base/RecycledList.h"
#include "probe/Allocations.h"

TEST(Blocks, NeverOverlapWhateverComesAndGoes) {
    struct Held {
        char* block;
        size_t size;
        char mark;
    };
    // The fixed seed makes each run take the same sizes in the same order.
    std::mt19937 chance(1);
    std::vector<Held> held;
    // Needs at least one block in `held`. The swap brings a random one to the end, where it can be
    // removed without shifting the others.
    auto giveBack = [&] {
        std::swap(held[chance() % held.size()], held.back());
        auto [block, size, mark] = held.back();
        held.pop_back();
        EXPECT_EQ(std::string_view(block, size).find_first_not_of(mark), std::string_view::npos);
        engine::Blocks::GiveBack(block, size);
    };
    // Each round has sizes of its own, in the room that the one before has left.
    for (size_t least : {1, 3000, 60, 8100}) {
        for (int i = 0; i < 1500; ++i) {
            const size_t size = least + chance() % 200;
            held.push_back({static_cast<char*>(engine::Blocks::Take(size)), size, char(i)});
            std::memset(held.back().block, held.back().mark, size);
            if (i % 3 == 0) giveBack();
        }
        while (!held.empty()) giveBack();
    }
}

TEST(RecycledList, KeepsItsOrderAndLendsItsRoomToOthers) {
    using List = engine::RecycledList<short>;
    auto entriesOf = [](const List& list) { return std::vector<short>(list.begin(), list.end()); };
    List one, other;
    for (short value : {1, 2, 1, 3, 4}) one.push_back(value);
    EXPECT_TRUE(one.EraseLast(1));
    EXPECT_FALSE(one.EraseLast(9));
    other.TakeLastOf(one);
    // The second call takes 3 and puts it ahead of the 4 taken before, so the order stays.
    other.TakeLastOf(one);
    EXPECT_EQ(entriesOf(one), (std::vector<short>{1, 2}));
    EXPECT_EQ(entriesOf(other), (std::vector<short>{3, 4}));

    for (short value = 0; value < 1000; ++value) one.push_back(value);
    one.clear();
    // Counted after `clear`, so that only the pushes into `other` are measured.
    const long before = CountAllocations();
    for (short value = 0; value < 1000; ++value) other.push_back(value);
    EXPECT_EQ(CountAllocations(), before);
    EXPECT_EQ(other.size(), 1002u);
}
