#pragma once
#include "engine/base/Delegate.h"
#include "engine/input/Input.h"
#include "engine/scene/Object.h"

// Makes something on the battlefield answer a finger that comes down on it, beside the widgets.
class FieldTap : public engine::Component {
public:
    FIELDS(FieldTap, offset, size)
    engine::Vec2 offset, size{1, 1};  // of the box round its object, in units
    engine::Event<> tapped;
    engine::Event<> released;  // that finger is lifted again, here or elsewhere

    // Whether something that can be tapped lies at that place of the world.
    bool Covers(engine::Vec2 place) const;
    void Update() override;
};
