#include "engine/physics/Collider.h"

#include <box2d/b2_dynamic_tree.h>

#include <algorithm>
#include <limits>

#include "engine/scene/RegisterComponent.h"

namespace engine {
namespace {

b2DynamicTree& Tree() {
    static auto* tree = new b2DynamicTree;
    return *tree;
}

b2AABB Bounds(const Rect& box) { return {{box.min.x, box.min.y}, {box.max.x, box.max.y}}; }

// The share of the way at which a point on it enters the box; above 1 when it never does.
float Entry(const Rect& box, Vec2 from, Vec2 way) {
    constexpr float kNever = 2;
    float enter = 0, leave = 1;
    for (auto [start, step, low, high] :
         {std::array{from.x, way.x, box.min.x, box.max.x}, std::array{from.y, way.y, box.min.y, box.max.y}}) {
        if (step == 0) {
            if (start < low || start > high) return kNever;
            continue;
        }
        float a = (low - start) / step, b = (high - start) / step;
        enter = std::max(enter, std::min(a, b));
        leave = std::min(leave, std::max(a, b));
    }
    return enter <= leave ? enter : kNever;
}

}  // namespace

Rect Collider::WorldBox() const {
    Affine place = GetObject()->Place();
    Vec2 half = size * 0.5f;
    return Rect::Around(place * offset, Vec2{std::abs(place.a) * half.x + std::abs(place.c) * half.y,
                                             std::abs(place.b) * half.x + std::abs(place.d) * half.y} *
                                            2);
}

void Collider::SetBox(Vec2 newOffset, Vec2 newSize) {
    offset = newOffset, size = newSize;
    Refresh();
}

void Collider::Refresh() {
    if (mProxy < 0) return;
    mBox = WorldBox();
    b2AABB now = Bounds(mBox);
    if (!Tree().GetFatAABB(mProxy).Contains(now)) Tree().MoveProxy(mProxy, now, {0, 0});
}

void Collider::OnEnable() {
    static int sColliders = 0;
    if (mAge == 0) mAge = ++sColliders;
    mBox = WorldBox();
    mProxy = Tree().CreateProxy(Bounds(mBox), this);
    GetObject()->WatchMoves();
}

void Collider::OnDisable() {
    Tree().DestroyProxy(mProxy);
    mProxy = -1;
}

// Refreshes the boxes of what has moved since the last query.
void Queries::FollowMoves() {
    std::vector<Ref<Object>> moved;
    moved.swap(Object::Moved());
    for (const auto& object : moved) {
        if (!object) continue;
        object->ForgetMove();
        for (auto* collider : object->GetComponentsInChildren<Collider>(true)) collider->Refresh();
    }
}

std::vector<Hit> Queries::BoxCast(Vec2 center, Vec2 size, Vec2 direction, float distance, unsigned mask) {
    if (!Object::Moved().empty()) FollowMoves();
    Vec2 way = direction.Normalized() * distance;
    Rect start = Rect::Around(center, size);
    struct Gather {
        bool QueryCallback(int proxy) {
            auto* collider = static_cast<Collider*>(Tree().GetUserData(proxy));
            if (!(mask >> collider->GetObject()->layer & 1)) return true;
            Rect grown{collider->mBox.min - size * 0.5f, collider->mBox.max + size * 0.5f};
            float share = Entry(grown, center, way);
            if (share <= 1) hits.push_back({collider, share * distance, center + way * share});
            return true;
        }
        Vec2 center, size, way;
        float distance;
        unsigned mask;
        std::vector<Hit> hits;
    } gather{center, size, way, distance, mask, {}};
    Tree().Query(&gather, Bounds(start.Joined({start.min + way, start.max + way})));
    std::ranges::sort(gather.hits, [](const Hit& a, const Hit& b) {
        if (a.distance != b.distance) return a.distance < b.distance;
        return a.collider->mAge < b.collider->mAge;
    });
    return std::move(gather.hits);
}

REGISTER_COMPONENT(Collider)

}  // namespace engine
