#include "engine/physics/BoxIndex.h"

#include <limits>

namespace engine {

// By insertion, since few boxes have passed a neighbour since the last time.
void BoxIndex::Sort() {
    constexpr float kFar = std::numeric_limits<float>::infinity();
    for (size_t i = 0; i < mEntries.size(); ++i) {
        Entry entry = mEntries[i];
        // A box without a place would upset the order of the others.
        if (std::isnan(entry.box.min.x)) entry.box.min.x = kFar;
        size_t place = i;
        for (; place > 0 && mEntries[place - 1].box.min.x > entry.box.min.x; --place)
            mEntries[place] = mEntries[place - 1];
        mEntries[place] = entry;
    }
    float reach = -kFar;
    for (Entry& entry : mEntries) entry.reach = reach = std::max(reach, entry.box.max.x);
}

}  // namespace engine
