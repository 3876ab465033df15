#pragma once
#include "ai/actions/StateActions.h"

// Actions that hold a stance and turn the unit to its target, and those of a unit that the player steers. The
// stick moves such a unit; its actions only choose the animation and the facing.

// Dung nhin: stands and looks.
class ActionDungNhin : public TimedAction {
public:
    using TimedAction::TimedAction;
    void UpdateAction(float deltaTime) override;

private:
    void Show() override;
};

class ActionTired : public ActionAI {
public:
    using ActionAI::ActionAI;
    void UpdateAction(float deltaTime) override;
    void CuongCheEndAction() override { EndAction(); }

private:
    void Start() override;
};

// For the plans SIT and DROP_OIL, whose trigger it lowers at its end.
class ActionActive : public ActionAI {
public:
    using ActionAI::ActionAI;
    void EndAction() override;

private:
    void Start() override;
};

class ActionIdleAutoAtk : public ActionAI {
public:
    using ActionAI::ActionAI;
    void UpdateAction(float deltaTime) override;

private:
    void Start() override;
};

class ActionRunAutoAtk : public ActionIdleAutoAtk {
public:
    using ActionIdleAutoAtk::ActionIdleAutoAtk;
    void UpdateAction(float deltaTime) override;

private:
    void Start() override;
};

// Fires the first attack at its target without holding the unit still. Without a target it ends at once.
class ActionStandAtkAutoAtk : public ActionAI {
public:
    using ActionAI::ActionAI;
    void UpdateAction(float deltaTime) override;

protected:
    void Attack();

private:
    void Start() override;
};

class ActionRunAtkAutoAtk : public ActionStandAtkAutoAtk {
public:
    using ActionStandAtkAutoAtk::ActionStandAtkAutoAtk;

private:
    void Start() override;
};
