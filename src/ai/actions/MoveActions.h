#pragma once
#include "ai/actions/ActionAI.h"
#include "engine/base/Math.h"

// Actions that make a unit walk. They only set its destination, and on a path grid ask for a path and name
// the next cell of it; the motion system does the walking.

// Stops the unit however it ends.
class MoveAction : public ActionAI {
public:
    using ActionAI::ActionAI;
    void EndAction() override;
    void CuongCheEndAction() override;

protected:
    void SetOff();
};

// Walks to a goal, at which it looks again every ConfigGP::timeUpdateMoveTarget and whenever it has arrived.
class WalkAction : public MoveAction {
public:
    using MoveAction::MoveAction;
    void UpdateAction(float deltaTime) override;

protected:
    void Start() override;
    virtual void Step() = 0;  // at the start and in each update

    bool KeepsItsWay() const;
    void WalkTo(engine::Vec3 posFinish);
    // To `range` from the target along the lane and just into its depth, but never away from it.
    void CloseInOn(const BaseUnit& target, float range);
    bool JumpsOnto(const BaseUnit& target);

    bool isFirstSetup = false;  // it has a destination that may stand until the next look
    bool mIsWaiting = false;    // at water or a wall, for a target to which there is no way

private:
    void SetWaiting(bool waits);
    void SetDestination(engine::Vec3 place);

    float countTimeUpdate = 0;
    bool isUpdate = false;  // it is time to look again
};

// Follows the unit that was its target at the start.
class ActionMoveToTarget : public WalkAction {
public:
    using WalkAction::WalkAction;

private:
    void Step() override;
};

// Each hero draws its own distance, so that shooters stand in ranks.
class ActionMoveMaxRange : public WalkAction {
public:
    using WalkAction::WalkAction;

private:
    void Step() override;
};

// A skill without a reach is used where the unit stands: for that the action ends at once.
class ActionMoveToTargetRangeSkill : public WalkAction {
public:
    using WalkAction::WalkAction;
    void UpdateAction(float deltaTime) override;

private:
    void Start() override;
    void Step() override;
};

// The next two go to the posEndMove of the unit's MotionUnit.
class ActionMoveTo : public WalkAction {
public:
    using WalkAction::WalkAction;
    void EndAction() override;
    void CuongCheEndAction() override { EndAction(); }

private:
    void Step() override;
};

class ActionMoveDirection : public MoveAction {
public:
    using MoveAction::MoveAction;

private:
    void Start() override;
};

class ActionFastRun : public MoveAction {
public:
    using MoveAction::MoveAction;

private:
    void Start() override;
};
