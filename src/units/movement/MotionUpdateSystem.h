#pragma once
#include <vector>

#include "units/records/AwarenessUnitData.h"
#include "units/records/ForeActiveData.h"
#include "units/records/MotitionData.h"

class BrainUnit;
class MotionUnit;

// Moves the records of all units: first by the forces on them, then by their own legs. The objects follow
// later in the step, once the walls have had their say.
class MotionUpdateSystem {
public:
    void UpdateMoveUnit(const std::vector<BrainUnit*>& brainUnits, float deltaTime);
    // Counts down cold, frost and stun.
    void UpdateMotion(MotionUnit& motionUnit, float deltaTime);

    // The way that the forces make in this step. Those that are spent leave the list.
    static engine::Vec2 Push(std::vector<ForeActiveData>& forces, float deltaTime);

    struct ResulfMoveUnit {
        engine::Vec3 posMove;
        float countTimeActiveDust = 0;
        bool activeFlip = false, doneMove = false;
    };
    // The step of a living unit from `from`, in so many of its own seconds. While it has cells of a path
    // before it, it arrives nowhere.
    static ResulfMoveUnit Walk(const BaseUnitData& unit, const MotitionData& motion,
                               engine::Vec2 directionMove, engine::Vec3 from, bool isOnPath, float seconds);
};
