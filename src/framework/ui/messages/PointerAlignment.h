#pragma once
#include <array>

#include "framework/ui/layout/Placement.h"

namespace Utilities::Components {

// Where a note stands beside the widget that it speaks of.
enum class PointerAlignment { TopLeft, Top, TopRight, Left, Center, Right, BotLeft, Bot, BotRight };

constexpr auto EnumNames(PointerAlignment) {
    return std::array{"topLeft", "top", "topRight", "left", "center", "right", "botLeft", "bot", "botRight"};
}

// Puts the widget on that side of the target. They touch when the distance is 0.
inline void PlaceBeside(engine::RectTransform* widget, const engine::RectTransform* target,
                        PointerAlignment alignment, float distance) {
    int index = int(alignment);
    engine::Vec2 side{float(index % 3 - 1), float(1 - index / 3)}, size = widget->Size();
    engine::Rect area = AreaIn(widget->GetObject()->Parent(), target);
    engine::Vec2 way = (area.Size() + size) * 0.5f + engine::Vec2{distance, distance};
    Cover(widget, engine::Rect::Around(area.Center() + side * way, size));
}

// The turn of an arrow, drawn pointing down, that stands there. One on the target keeps its own.
inline void TurnArrow(engine::Object* arrow, PointerAlignment alignment) {
    constexpr float kAngles[]{45, 0, -45, 90, 0, -90, -235, 180, 235};
    if (alignment != PointerAlignment::Center) arrow->SetLocalAngle(kAngles[int(alignment)]);
}

}  // namespace Utilities::Components
