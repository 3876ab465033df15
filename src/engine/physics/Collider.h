#pragma once
#include <vector>

#include "engine/scene/Object.h"

namespace engine {

// The box by which queries find an object, upright in the world, together with its object's layer and tag.
// All changes show in the next query.
class Collider final : public Component {
public:
    FIELDS(Collider, offset, size)
    Vec2 Offset() const { return offset; }
    Vec2 Size() const { return size; }
    void SetBox(Vec2 newOffset, Vec2 newSize);
    Rect WorldBox() const;

    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Queries;
    void Refresh();

    Vec2 offset;
    Vec2 size{1, 1};
    int mPlace = -1;  // in the list of all that are running
    int mAge = 0;
};

struct Hit {
    Collider* collider;
    float distance;  // along the way, 0 for what was touched from the start
    Vec2 point;      // where the middle of the box stood then
};

// What stands where, by layer mask (bit n = layer n).
class Queries {
public:
    // All that a box meets on its way, nearest first and then by age. No way at all tests what it overlaps.
    static std::vector<Hit> BoxCast(Vec2 center, Vec2 size, Vec2 direction, float distance, unsigned mask);
    // The same into a list of the caller's, which is emptied first: who asks in every step keeps the
    // list, and so its memory.
    static void BoxCast(Vec2 center, Vec2 size, Vec2 direction, float distance, unsigned mask,
                        std::vector<Hit>& hits);
    static std::vector<Hit> Overlap(Vec2 center, Vec2 size, unsigned mask) {
        return BoxCast(center, size, {}, 0, mask);
    }
    // A start inside a box counts as a hit at distance 0.
    static std::vector<Hit> RayCast(Vec2 origin, Vec2 direction, float distance, unsigned mask) {
        return BoxCast(origin, {}, direction, distance, mask);
    }

private:
    static void FollowMoves();
    static void RefreshBelow(const Object& object);
};

}  // namespace engine
