#pragma once
#include "engine/base/Math.h"

// Which way a unit goes and looks, as AwarenessUnitSystem finds it in each step. Angles are degrees.
struct AwarenessUnitData {
    engine::Vec2 directionMove;
    float directionAngle = 0;  // of its way, counted from where it faces
    engine::Vec2 directionLookAt;
    float directionLookAtAngle = 0;

    void ResetPool() { *this = {}; }
    void RemoveJoystick() { directionMove = {}; }
    void SetDirectionLookAt(engine::Vec2 value, float angle) {
        directionLookAt = value;
        directionLookAtAngle = angle;
    }
};
