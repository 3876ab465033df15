#include "engine/draw/DrawShift.h"

#include <ranges>

#include "engine/scene/RegisterComponent.h"

namespace engine {

DrawShift* DrawShift::On(const Object& object) {
    static const ComponentType* const type = &ComponentType::Of(typeid(DrawShift));
    // From the end, where a figure has it: each component that is passed over is a trip to memory.
    for (const auto& component : std::views::reverse(object.Components()))
        if (&component->Type() == type) return static_cast<DrawShift*>(component.get());
    return nullptr;
}

Vec3 DrawShift::Of(const Object& object) {
    const DrawShift* own = On(object);
    return (own ? own->way : Vec3{}) + (object.Parent() ? Of(*object.Parent()) : Vec3{});
}

REGISTER_COMPONENT(DrawShift)

}  // namespace engine
