#include "engine/scene/RectTransform.h"

#include "engine/scene/RegisterComponent.h"

namespace engine {

Vec2 RectTransform::ParentSize() const {
    const Object* parent = GetObject()->Parent();
    return parent && parent->Rect() ? parent->Rect()->Size() : Vec2{};
}

Vec2 RectTransform::Size() const {
    if (anchorMin == anchorMax) return sizeDelta;
    return ParentSize() * (anchorMax - anchorMin) + sizeDelta;
}

void RectTransform::SetSize(Vec2 size) { sizeDelta = size - ParentSize() * (anchorMax - anchorMin); }

Rect RectTransform::Bounds() const {
    Vec2 size = Size(), min = -(pivot * size);
    return {min, min + size};
}

Rect RectTransform::WorldBounds() const { return BoundsOf(GetObject()->Place(), Bounds()); }

Vec2 RectTransform::AnchorReference() const {
    const Object* parent = GetObject()->Parent();
    if (!parent || !parent->Rect()) return {};
    Vec2 size = parent->Rect()->Size();
    return size * (anchorMin + (anchorMax - anchorMin) * pivot - parent->Rect()->pivot);
}

REGISTER_COMPONENT(RectTransform)

}  // namespace engine
