#pragma once
#include "engine/base/Math.h"
#include "units/records/BaseUnitData.h"

// Where a unit wants to go and how fast. The AI and the joystick write it; the systems of units/movement turn
// it into a way.
struct MotitionData {
    // These outlast a reset.
    float moveSpeed = 0;                 // units a second; above ConfigGP::MAX_MOVE_UNIT the move is a jump
    bool isRight = false, isUp = false;  // where the destination lay when it was set
    float timeMoveActiveDust = 0;        // between two puffs of dust
    engine::Vec2 directionJoystick, directionAttack;
    engine::Vec3 posTargetAttack;
    float turn = 0, lastTurn = 0;  // of a rocket: how fast it turns, and by how much that grows
    bool isNotCheck = false;       // the rocket steers no more

    bool isActiveMoveTo = false;
    bool isStopMoveByAction = false;  // what it does holds it in place
    engine::Vec3 posTarget;
    bool isCheckCompleteMove = false, completePosTarget = false;      // the move ends there; it has
    bool isOneUpdateDirection = false, isCanUpdateDirection = false;  // it aims once; that is still to come
    float pWSpeed = 0, speedJoinBattle = 0, speedActiveSkill = 0;     // added to its speed (PW: power-up)
    float tileSpeedChange = 1;                                        // the ground's factor on it
    float countTimeMoveActiveDust = 0;
    bool isActiveMoveRocket = false;
    bool activeCameraFollow = false, activeJoystick = false, joystickTouchDown = false;
    bool autoFindtargetAttack = false;  // steered by hand, it still picks its targets

    void ResetValue() {
        *this = {.moveSpeed = moveSpeed,
                 .isRight = isRight,
                 .isUp = isUp,
                 .timeMoveActiveDust = timeMoveActiveDust,
                 .directionJoystick = directionJoystick,
                 .directionAttack = directionAttack,
                 .posTargetAttack = posTargetAttack,
                 .turn = turn,
                 .lastTurn = lastTurn,
                 .isNotCheck = isNotCheck};
    }

    // On foot, with all that adds to it.
    float Speed() const {
        return (moveSpeed + pWSpeed + speedJoinBattle + speedActiveSkill) * tileSpeedChange;
    }

    void ChangePosMoveTo(const BaseUnitData& baseUnitData, engine::Vec3 pPosTarget, bool checkCompleteMove,
                         bool oneUpdateDirection) {
        posTarget = pPosTarget;
        isCheckCompleteMove = checkCompleteMove;
        isOneUpdateDirection = oneUpdateDirection;
        isCanUpdateDirection = true;
        completePosTarget = false;
        SetCheckDone(baseUnitData);
    }
    void SetCheckDone(const BaseUnitData& baseUnitData) {
        isRight = posTarget.x >= baseUnitData.position.x;
        isUp = posTarget.y >= baseUnitData.position.y;
    }
    void SetCompleteMove() { completePosTarget = true; }
    void SetActiveMoveTo(bool value) { joystickTouchDown = isActiveMoveTo = value; }
    void SetIsStopMoveByAction(bool value) { isStopMoveByAction = value; }
    void SetActiveMoveRocket() {
        isActiveMoveRocket = true;
        turn = 2.5f;
        lastTurn = 0;
        isNotCheck = false;
    }
    void SetDirectionAttack(engine::Vec3 pPosTargetAttack, engine::Vec2 pDirectionAttack) {
        posTargetAttack = pPosTargetAttack;
        directionAttack = pDirectionAttack;
    }

    void ActiveJoystick() { activeJoystick = true; }
    void RemoveJoystick() {
        activeJoystick = isActiveMoveTo = false;
        directionJoystick = {};
        posTarget = {};
    }
    void StartMoveJoystick() { SetActiveMoveTo(true); }
    void SwipeMoveJoystick(engine::Vec2 direction) { directionJoystick = direction; }
    void EndMoveJoystick() { SetActiveMoveTo(false); }
    void ActiveAutoFindTarget() { autoFindtargetAttack = true; }
    void RemoveAutoFindTarget() { autoFindtargetAttack = false; }
    void ActiveCameraFollow() { activeCameraFollow = true; }
    void RemoveCameraFollow() { activeCameraFollow = false; }

    void AddMovePWSpeed(float speed) { pWSpeed = speed; }
    void RemovePWSpeed() { pWSpeed = 0; }
    void ActiveMoveJoinBattle(float speed) { speedJoinBattle = speed; }
    void UnActiveMoveJoinBattle() { speedJoinBattle = 0; }
    void ActiveAddSpeedBySkill(float speed) { speedActiveSkill = speed; }
    void UnActiveSpeedAddBySkill() { speedActiveSkill = 0; }
};
