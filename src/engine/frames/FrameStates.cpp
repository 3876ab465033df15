#include "engine/frames/FrameStates.h"

#include "engine/draw/components/SpriteRenderer.h"
#include "engine/ui/graphics/Image.h"

namespace engine {
namespace {

// Where a time lies between the moments.
struct Spot {
    size_t key;
    float share;  // of the way to the next one
};
Spot Find(const std::vector<float>& moments, float time) {
    size_t key = 0;
    while (key + 1 < moments.size() && moments[key + 1] <= time) ++key;
    if (key + 1 >= moments.size() || time <= moments[key]) return {key, 0};
    return {key, (time - moments[key]) / (moments[key + 1] - moments[key])};
}

template <class T>
T Between(const std::vector<T>& values, Spot spot) {
    if (spot.key + 1 >= values.size()) return values.back();
    return Lerp(values[spot.key], values[spot.key + 1], spot.share);
}
template <class T>
const T& At(const std::vector<T>& values, Spot spot) {
    return values[std::min(spot.key, values.size() - 1)];
}

Color* ColorOf(const Object& object) {
    if (auto* renderer = object.GetComponent<SpriteRenderer>()) return &renderer->color;
    if (auto* graphic = object.GetComponent<Graphic>()) return &graphic->color;
    return nullptr;
}
SpriteRef* SpriteOf(const Object& object) {
    if (auto* renderer = object.GetComponent<SpriteRenderer>()) return &renderer->sprite;
    if (auto* image = object.GetComponent<Image>()) return &image->sprite;
    return nullptr;
}

}  // namespace

void FrameKeys::Apply(float time, Object& object) const {
    Spot spot = Find(t, time);
    if (!position.empty()) object.SetLocalPosition({Between(position, spot), object.LocalPosition().z});
    if (!scale.empty()) object.SetLocalScale(Between(scale, spot));
    if (!angle.empty()) object.SetLocalAngle(Between(angle, spot));
    if (Color* own = color.empty() ? nullptr : ColorOf(object)) *own = Between(color, spot);
    if (SpriteRef* own = sprite.empty() ? nullptr : SpriteOf(object)) *own = At(sprite, spot);
    if (!active.empty()) object.SetActive(At(active, spot) != 0);
}

FrameKeys FrameKeys::Read(const Object& object) const {
    FrameKeys now;
    if (!position.empty()) now.position = {object.LocalPosition()};
    if (!scale.empty()) now.scale = {object.LocalScale()};
    if (!angle.empty()) now.angle = {object.LocalAngle()};
    if (Color* own = color.empty() ? nullptr : ColorOf(object)) now.color = {*own};
    if (SpriteRef* own = sprite.empty() ? nullptr : SpriteOf(object)) now.sprite = {*own};
    if (!active.empty()) now.active = {object.ActiveSelf()};
    return now;
}

float FrameState::Length() const {
    if (length > 0) return length;
    float longest = 0;
    for (const auto& [path, row] : keys)
        if (!row.t.empty()) longest = std::max(longest, row.t.back());
    return longest;
}

}  // namespace engine
