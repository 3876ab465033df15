#pragma once
#include <vector>

#include "units/records/AwarenessUnitData.h"
#include "units/records/MotitionData.h"

class BrainUnit;

// Finds the direction in which each unit moves in this step: to its destination, along the joystick, or in
// the ever tighter turn of a rocket.
class AwarenessUnitSystem {
public:
    void UpdateDataUnit(const std::vector<BrainUnit*>& listBrainUnit, float deltaTime);
    static void Steer(const BaseUnitData& unit, MotitionData& motion, AwarenessUnitData& awareness,
                      float deltaTime);
};
