#include "units/movement/AwarenessUnitSystem.h"

#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

namespace {
constexpr float kRocketFastestTurn = 40, kRocketTurnGrowth = 150;

float HeadingOf(engine::Vec2 direction) {
    return std::atan2(direction.y, direction.x) * engine::kRadiansToDegrees;
}

// It starts away from its destination and swings round, ever faster.
void SteerRocket(engine::Vec2 toTarget, MotitionData& motion, AwarenessUnitData& awareness, float deltaTime) {
    if (motion.isNotCheck) return;
    float goal = HeadingOf(toTarget), heading = awareness.directionLookAtAngle;
    float left = std::remainder(goal - heading, 360.f);
    if (awareness.directionMove.SquaredLength() < 1e-10f) {
        // Both ways round are as long; it takes the one over the top.
        left = toTarget.x >= 0 ? -180 : 180;
        heading = goal - left;
    }
    heading = std::fmod(heading + left * std::min(motion.turn * deltaTime, 1.f) + 720, 360.f);
    float radians = heading * engine::kDegreesToRadians;
    awareness.directionMove = {std::cos(radians), std::sin(radians)};
    awareness.directionAngle = heading;
    awareness.SetDirectionLookAt(awareness.directionMove, heading);

    motion.isNotCheck = motion.turn >= kRocketFastestTurn || motion.turn * deltaTime > 1;
    if (motion.turn >= kRocketFastestTurn) return;
    motion.lastTurn += kRocketTurnGrowth * deltaTime * deltaTime;
    motion.turn += motion.lastTurn;
}
}  // namespace

void AwarenessUnitSystem::UpdateDataUnit(const std::vector<BrainUnit*>& listBrainUnit, float deltaTime) {
    for (BrainUnit* brain : listBrainUnit) {
        BaseUnit& unit = *brain->baseUnit;
        Steer(unit.baseUnitData, unit.motitionData, unit.awarenessUnitData, deltaTime);
    }
}

void AwarenessUnitSystem::Steer(const BaseUnitData& unit, MotitionData& motion, AwarenessUnitData& awareness,
                                float deltaTime) {
    bool mayAim = !motion.isOneUpdateDirection || std::exchange(motion.isCanUpdateDirection, false);
    if (!motion.isActiveMoveTo) return;
    engine::Vec2 way = motion.posTarget - unit.position;
    if (motion.activeJoystick) {
        awareness.directionMove = motion.directionJoystick;
    } else if (motion.isActiveMoveRocket) {
        SteerRocket(way.Normalized(), motion, awareness, deltaTime);
    } else if (mayAim) {
        awareness.directionMove = way.Normalized();
        if (way != engine::Vec2{})
            awareness.directionAngle = HeadingOf(way) - (unit.facingRight ? 0.f : 180.f);
    }
}
