#pragma once
#include <vector>

#include "engine/base/Math.h"

// Finds the unit that a finger means.
class CheckSelectControlUnitSystem {
public:
    // The key of the foremost living unit at that place in the world which the player may steer; -1 for none.
    int UpdateCheckMoveColl(engine::Vec2 posTouch, const std::vector<int>& listKeyDicUnitCheck) const;
};
