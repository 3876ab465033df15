#pragma once
#include "engine/scene/Object.h"
#include "engine/time/Tween.h"
#include "units/effects/KeyedTimer.h"

// A coin that jumps up over a beaten unit and goes back to its pool.
class GoldKill : public engine::Component {
public:
    FIELDS(GoldKill, animCurve)
    engine::Curve animCurve;  // its height over its time, both from 0 to 1

    void SetInfo();

private:
    engine::Vec3 posStart;
    KeyedTimer ectMove;
};
