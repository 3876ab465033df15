#pragma once
#include <algorithm>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

// Finds, among many boxes, those that touch a given one. They are kept in order from left to right, which
// suits a long and narrow field where everything moves a little in every step: the order is soon mended, and
// a search reads only its own stretch of it.
//
//     index.Update(crates.size(), [&](size_t i) { return crates[i].box; });
//     index.ForEachTouching(blast, [&](size_t i, const Rect&) { crates[i].Break(); });
class BoxIndex {
public:
    // Reads the boxes with the numbers below `count`, in place of all before.
    template <class BoxOf>
    void Update(size_t count, BoxOf boxOf) {
        std::erase_if(mEntries, [&](const Entry& entry) { return entry.number >= count; });
        while (mEntries.size() < count) mEntries.push_back({.number = unsigned(mEntries.size())});
        for (Entry& entry : mEntries) entry.box = boxOf(entry.number);
        Sort();
    }

    // In no order that a caller may rely on.
    template <class Act>
    void ForEachTouching(const Rect& area, Act act) const {
        ForEachNear(area.min.x, area.max.x, [&](size_t number, const Rect& box) {
            if (box.Overlaps(area)) act(number, box);
        });
    }
    // All that reach into that stretch of the field, and some more; for a caller with a test of its own.
    template <class Act>
    void ForEachNear(float left, float right, Act act) const {
        auto entry = std::ranges::lower_bound(mEntries, left, {}, &Entry::reach);
        for (; entry != mEntries.end() && entry->box.min.x <= right; ++entry) act(entry->number, entry->box);
    }

private:
    struct Entry {
        Rect box;
        float reach = 0;  // the rightmost edge of this box and all before it
        unsigned number = 0;
    };
    void Sort();

    std::vector<Entry> mEntries;  // by their left edges
};

}  // namespace engine
