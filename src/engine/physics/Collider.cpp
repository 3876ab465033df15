#include "engine/physics/Collider.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/physics/BoxIndex.h"
#include "engine/scene/RegisterComponent.h"

namespace engine {
namespace {

// Every running collider with its box as it was last seen.
struct Standing {
    struct Body {
        Rect box;
        Collider* collider;
    };
    std::vector<Body> bodies;
    BoxIndex index;  // by their places in that list
    bool isIndexed = false;
};
Standing& AllStanding() {
    static auto* all = new Standing;
    return *all;
}
std::vector<Standing::Body>& BodiesToChange() {
    AllStanding().isIndexed = false;
    return AllStanding().bodies;
}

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
    if (mPlace >= 0) BodiesToChange()[size_t(mPlace)].box = WorldBox();
}

void Collider::OnEnable() {
    static int sColliders = 0;
    if (mAge == 0) mAge = ++sColliders;
    mPlace = int(AllStanding().bodies.size());
    BodiesToChange().push_back({WorldBox(), this});
    GetObject()->WatchMoves();
}

void Collider::OnDisable() {
    auto& all = BodiesToChange();
    all[size_t(mPlace)] = all.back();
    all.back().collider->mPlace = mPlace;
    all.pop_back();
    mPlace = -1;
}

void Queries::RefreshBelow(const Object& object) {
    static const ComponentType& type = ComponentType::Of(typeid(Collider));
    for (const auto& component : object.Components())
        if (&component->Type() == &type) static_cast<Collider&>(*component).Refresh();
    for (const auto& child : object.Children())
        if (child->ActiveSelf()) RefreshBelow(*child);
}

// Refreshes the boxes of what has moved since the last query.
void Queries::FollowMoves() {
    // Looking through an object for its boxes takes ten times as long as refreshing one.
    bool isMostOfAll = Object::Moved().size() * 10 > AllStanding().bodies.size();
    for (const auto& object : Object::Moved()) {
        if (!object) continue;
        object->ForgetMove();
        if (!isMostOfAll) RefreshBelow(*object);
    }
    if (isMostOfAll)
        for (auto& [box, collider] : BodiesToChange()) box = collider->WorldBox();
    Object::Moved().clear();
}

std::vector<Hit> Queries::BoxCast(Vec2 center, Vec2 size, Vec2 direction, float distance, unsigned mask) {
    std::vector<Hit> hits;
    BoxCast(center, size, direction, distance, mask, hits);
    return hits;
}

void Queries::BoxCast(Vec2 center, Vec2 size, Vec2 direction, float distance, unsigned mask,
                      std::vector<Hit>& hits) {
    if (!Object::Moved().empty()) FollowMoves();
    Standing& all = AllStanding();
    if (!std::exchange(all.isIndexed, true))
        all.index.Update(all.bodies.size(), [&](size_t i) { return all.bodies[i].box; });

    hits.clear();
    Vec2 way = direction.Normalized() * distance;
    // A little wider than the way itself, so that rounding leaves the last word to Entry.
    Rect start = Rect::Around(center, size + Vec2{0.01f, 0.01f});
    Rect swept = start.Joined({start.min + way, start.max + way});
    all.index.ForEachTouching(swept, [&](size_t i, const Rect& box) {
        Collider* collider = all.bodies[i].collider;
        if (!(mask >> collider->GetObject()->layer & 1)) return;
        float share = Entry({box.min - size * 0.5f, box.max + size * 0.5f}, center, way);
        if (share <= 1) hits.push_back({collider, share * distance, center + way * share});
    });
    std::ranges::sort(hits, [](const Hit& a, const Hit& b) {
        if (a.distance != b.distance) return a.distance < b.distance;
        return a.collider->mAge < b.collider->mAge;
    });
}

REGISTER_COMPONENT(Collider)

}  // namespace engine
