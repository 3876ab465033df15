#pragma once
#include "engine/scene/RectTransform.h"

// Widgets laid over or beside others, wherever these stand in the tree and whatever they are anchored to.
namespace Utilities::Components {

// The widget's rectangle in the plane of another object.
inline engine::Rect AreaIn(const engine::Object* plane, const engine::RectTransform* widget) {
    engine::Affine toPlane = plane ? plane->Place().Inverse() : engine::Affine{};
    return engine::BoundsOf(toPlane * widget->GetObject()->Place(), widget->Bounds());
}

// Makes the widget cover an area in the plane of its parent.
inline void Cover(engine::RectTransform* widget, const engine::Rect& area) {
    engine::Object* object = widget->GetObject();
    widget->SetSize(area.Size());
    object->SetLocalPosition({area.min + area.Size() * widget->pivot, object->LocalPosition().z});
}

}  // namespace Utilities::Components
