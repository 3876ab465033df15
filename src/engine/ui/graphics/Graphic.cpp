/*
 * Makes sure that a widget has a rectangle when it is created, and answers touch, size and bounds
 * from it, with false or empty values without one.
 */
#include "engine/ui/graphics/Graphic.h"

#include "engine/scene/RegisterComponent.h"

namespace engine {

void Graphic::OnCreate() {
    if (!GetRect()) GetObject()->AddComponent<RectTransform>();
}

bool Graphic::Catches(Vec2 place) const { return GetRect() && GetRect()->Bounds().Contains(place); }
Vec2 Graphic::PreferredSize() const { return GetRect() ? GetRect()->Size() : Vec2{}; }
Rect Graphic::WorldBounds() const { return GetRect() ? GetRect()->WorldBounds() : Rect{}; }

REGISTER_COMPONENT(Graphic)

}  // namespace engine
