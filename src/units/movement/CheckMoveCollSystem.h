#pragma once
#include <vector>

#include "engine/base/Math.h"

class BrainUnit;

// Measures the way that each unit has made in this step, for the check against walls.
class CheckMoveCollSystem {
public:
    // One entry for each unit, in their order.
    void UpdateCheckMoveColl(const std::vector<BrainUnit*>& listBrainUnit,
                             std::vector<engine::Vec2>& resultDirectionMove,
                             std::vector<engine::Vec2>& resultOffsetMove);
};
