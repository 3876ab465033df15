#pragma once
#include "engine/base/Delegate.h"
#include "engine/scene/Object.h"

// A stick that steers the hero under the player's control, who listens to its three events.
class JoystickBase : public engine::Component {
public:
    FIELDS(JoystickBase)
    static inline engine::Event<engine::Vec3> OnSwipeStarted, OnSwipeEnded;
    static inline engine::Event<engine::Vec2>
        OnSwipeDirection;      // at most 1 long; once a step while it is held
    static void ResetInput();  // all listeners leave

    bool touchStart = false;  // it is held
    engine::Vec2 pointA;      // its centre
    engine::Vec2 pointB;      // the finger

    virtual void SetInfo() { touchStart = false; }
    virtual void UpdateMe(float deltaTime);
    // Tells of the start once more, for a hero who could not listen then.
    virtual void ActiveAgainOnStart() { OnSwipeStarted(pointA); }

    void OnStart() override { SetInfo(); }

protected:
    engine::Vec2 Direction() const;
};
