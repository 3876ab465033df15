#pragma once
#include "engine/scene/Object.h"

namespace Utilities::Common {

// Turns its object a little at every fixed step.
class RotationIcon : public engine::Component {
public:
    FIELDS(RotationIcon, addRo)
    float addRo = 2;  // degrees
    void FixedUpdate() override { GetObject()->SetLocalAngle(GetObject()->LocalAngle() + addRo); }
};

// Turns its object evenly with the game's time.
class RotationObj : public engine::Component {
public:
    FIELDS(RotationObj, speed)
    float speed = 0;  // degrees per second
    void Update() override;
};

}  // namespace Utilities::Common
