#include "engine/draw/DrawShift.h"

#include "engine/scene/RegisterComponent.h"

namespace engine {

DrawShift* DrawShift::On(const Object& object) {
    static const ComponentType* const type = &ComponentType::Of(typeid(DrawShift));
    // From the end, where a figure has it: each component that is passed over is a trip to memory.
    const auto components = object.Components();
    for (size_t i = components.size(); i-- > 0;)
        if (&components[i]->Type() == type) return static_cast<DrawShift*>(components[i].get());
    return nullptr;
}

Vec3 DrawShift::Of(const Object& object) {
    const DrawShift* own = On(object);
    return (own ? own->way : Vec3{}) + object.Lag() + (object.Parent() ? Of(*object.Parent()) : Vec3{});
}

REGISTER_COMPONENT(DrawShift)

}  // namespace engine
