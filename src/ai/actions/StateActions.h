#pragma once
#include <optional>

#include "ai/actions/ActionAI.h"

// Actions that show one state of the unit, and those of riders and mounts.

// Ends by itself after a time between minIndex and maxIndex. When both are 0, only its conditions end it.
class TimedAction : public ActionAI {
public:
    using ActionAI::ActionAI;
    void UpdateAction(float deltaTime) override;

protected:
    virtual void Show() = 0;

private:
    void Start() final;
    std::optional<float> mDuration;
};

class ActionWaitTarget : public TimedAction {
public:
    using TimedAction::TimedAction;

private:
    void Show() override;
};

class ActionBeHit : public TimedAction {
public:
    using TimedAction::TimedAction;

private:
    void Show() override;
};

// Fills the unit's first gun at its end; broken off, it fills nothing.
class ActionReload : public TimedAction {
public:
    using TimedAction::TimedAction;
    void EndAction() override;

private:
    void Show() override;
};

// The corpse lies for the drawn time, and is then taken from the field.
class ActionDie : public ActionAI {
public:
    using ActionAI::ActionAI;
    void UpdateAction(float deltaTime) override;
    void EndAction() override;
    void CuongCheEndAction() override { HoldStill(false); }

private:
    void Start() override;
    float timeDie = 0;
};

// Hoi sinh: lies for the drawn time, plays its reviving skill for that skill's timeActive, and is back.
class ActionHS : public ActionAI {
public:
    using ActionAI::ActionAI;
    void UpdateAction(float deltaTime) override;
    void EndAction() override;

private:
    void Start() override;
    float mTimeOfStage = 0;
    bool mIsRising = false;
};

class ActionAppear : public ActionAI {
public:
    using ActionAI::ActionAI;
    void CuongCheEndAction() override { EndAction(); }

private:
    void Start() override;
};

class ActionRideOnMount : public ActionAI {
public:
    using ActionAI::ActionAI;

private:
    void Start() override;
};

class ActionWaitRideOnMount : public ActionAI {
public:
    using ActionAI::ActionAI;

private:
    void Start() override;
};

// However it ends, the rider is back in play.
class ActionDropOutMount : public ActionAI {
public:
    using ActionAI::ActionAI;
    void EndAction() override;
    void CuongCheEndAction() override;

private:
    void Start() override;
};

// However it ends, the mount makes off and its rider falls.
class ActionDisobeyMount : public ActionAI {
public:
    using ActionAI::ActionAI;
    void EndAction() override;
    void CuongCheEndAction() override;

private:
    void Start() override;
};

// No kind of action stands for these three yet; a row in ActionKinds.cpp would put them to use.

// Stands for what is left of the pause after an attack.
class ActionDelayAttack : public ActionAI {
public:
    using ActionAI::ActionAI;
    void UpdateAction(float deltaTime) override;

private:
    void Start() override;
    float mDuration = 0;
};

// Nhan nha: dawdles for the drawn time, and after that until it has a target.
class ActionNhanNha : public ActionAI {
public:
    using ActionAI::ActionAI;
    void UpdateAction(float deltaTime) override;

private:
    void Start() override { mDuration = DrawDuration(); }
    float mDuration = 0;
};

// Plays the skill in use without booking it.
class ActionRegenHp : public ActionAI {
public:
    using ActionAI::ActionAI;

private:
    void Start() override;
};
