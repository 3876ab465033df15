#include "units/movement/MotionUpdateSystem.h"

#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "model/ConfigGP.h"
#include "units/movement/MotionUnit.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

namespace {
// With nobody to face for so long, a steered unit faces its way and a rider that of its mount.
bool HasNobodyToFace(const BaseUnitData& unit) {
    return unit.keyDicMainTarget < 0 && unit.countTimeNotHasTarget > 0.5f;
}

bool HasArrived(const MotitionData& motion, engine::Vec2 place) {
    return (motion.isRight ? place.x >= motion.posTarget.x : place.x <= motion.posTarget.x) &&
           (motion.isUp ? place.y >= motion.posTarget.y : place.y <= motion.posTarget.y);
}

void RaiseDust(BaseUnit& unit, float secondsWalked) {
    MotitionData& motion = unit.motitionData;
    if (motion.timeMoveActiveDust <= 0) return;
    motion.countTimeMoveActiveDust = secondsWalked;
    if (secondsWalked < motion.timeMoveActiveDust) return;
    motion.countTimeMoveActiveDust -= motion.timeMoveActiveDust;
    MainGamePlay::Instance->controlPoolsGP->CreateDustEffect(unit.trMySelf->SeenPosition());
    MainGamePlay::Instance->ActiveStepUnitMove(&unit);
}
}  // namespace

void MotionUpdateSystem::UpdateMoveUnit(const std::vector<BrainUnit*>& brainUnits, float deltaTime) {
    for (BrainUnit* brain : brainUnits) {
        BaseUnit& unit = *brain->baseUnit;
        BaseUnitData& data = unit.baseUnitData;
        data.position += Push(brain->motionUnit->listForeActive, deltaTime);
        if (brain->timeScale <= 0 || unit.IsDead()) continue;

        bool isOnPath = data.isActiveMovePathfinding && unit.infoPathfindingUnit.pathFollow.pathIndex > 0;
        ResulfMoveUnit step = Walk(data, unit.motitionData, unit.awarenessUnitData.directionMove,
                                   data.position, isOnPath, brain->timeScale * deltaTime);
        data.position = step.posMove;
        if (step.activeFlip) brain->motionUnit->TrFlip();
        if (step.doneMove) unit.motitionData.SetCompleteMove();
        RaiseDust(unit, step.countTimeActiveDust);
    }
}

engine::Vec2 MotionUpdateSystem::Push(std::vector<ForeActiveData>& forces, float deltaTime) {
    std::erase_if(forces,
                  [](const ForeActiveData& force) { return force.countTime >= force.timeActiveFore; });
    engine::Vec2 way;
    for (ForeActiveData& force : forces) {
        way += force.directionFore * (force.distanceOn1s * deltaTime);
        force.countTime += deltaTime;
    }
    return way;
}

MotionUpdateSystem::ResulfMoveUnit MotionUpdateSystem::Walk(const BaseUnitData& unit,
                                                            const MotitionData& motion,
                                                            engine::Vec2 directionMove, engine::Vec3 from,
                                                            bool isOnPath, float seconds) {
    ResulfMoveUnit step{from, motion.countTimeMoveActiveDust};
    if (!motion.isActiveMoveTo || motion.isStopMoveByAction) {
        step.activeFlip =
            unit.IsRider() && HasNobodyToFace(unit) && unit.facingRight != unit.facingRightMount;
        return step;
    }
    if (motion.moveSpeed > ConfigGP::MAX_MOVE_UNIT) return {motion.posTarget};

    engine::Vec2 direction = motion.activeJoystick ? motion.directionJoystick : directionMove;
    step.posMove += direction * (motion.Speed() * seconds);
    step.countTimeActiveDust += seconds;
    bool goesBackwards = unit.facingRight ? direction.x < 0 : direction.x > 0;
    step.activeFlip = goesBackwards && (!motion.activeJoystick || HasNobodyToFace(unit));
    step.doneMove =
        !motion.activeJoystick && motion.isCheckCompleteMove && !isOnPath && HasArrived(motion, step.posMove);
    if (step.doneMove) step.posMove = {motion.posTarget, from.z};
    return step;
}

void MotionUpdateSystem::UpdateMotion(MotionUnit& motionUnit, float deltaTime) {
    if (motionUnit.isActiveTimeScale && (motionUnit.countTimeActiveScale -= deltaTime) <= 0)
        motionUnit.RemoveActiveTimeScale();
    if (motionUnit.isActiveStun && (motionUnit.countTimeActiveStun -= deltaTime) <= 0)
        motionUnit.RemoveActiveStun();
}
