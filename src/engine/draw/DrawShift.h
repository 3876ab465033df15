#pragma once
#include "engine/scene/Object.h"

namespace engine {

// Has its object in the world, and all below it, drawn off their places. Nothing else learns of it: what a
// finger is to meet where it is seen asks for PositionOf. What glides between two steps is off its place,
// too.
class DrawShift final : public Component {
public:
    FIELDS(DrawShift)
    Vec3 way;  // along the world's axes, however the object is turned

    static DrawShift* On(const Object& object);  // GetComponent, at a cost that every frame can pay
    static Vec3 Of(const Object& object);        // its own and those above it
    static Vec3 PositionOf(const Object& object) { return object.Position() + Of(object); }

    void OnDisable() override { way = {}; }
};

}  // namespace engine
