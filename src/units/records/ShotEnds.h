#pragma once
#include "engine/base/Math.h"

// How far off its true way a shot is drawn, so that it flies between pictures that stand in a crowd.
struct ShotEnds {
    engine::Vec2 first, last;  // at its start, and after `length` along the road
    float length = 0;
    int keyTarget = -1;  // while this unit is there, `last` follows its picture

    static ShotEnds At(engine::Vec2 shift) { return {shift, shift}; }
};
