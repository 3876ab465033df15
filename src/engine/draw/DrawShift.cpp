#include "engine/draw/DrawShift.h"

#include "engine/scene/RegisterComponent.h"

namespace engine {

DrawShift* DrawShift::On(const Object& object) {
    static const ComponentType* const type = &ComponentType::Of(typeid(DrawShift));
    for (const auto& component : object.Components())
        if (&component->Type() == type) return static_cast<DrawShift*>(component.get());
    return nullptr;
}

Vec3 DrawShift::Of(const Object& object) {
    const DrawShift* own = On(object);
    return (own ? own->way : Vec3{}) + (object.Parent() ? Of(*object.Parent()) : Vec3{});
}

REGISTER_COMPONENT(DrawShift)

}  // namespace engine
