#pragma once
#include "engine/scene/Object.h"

class b2Body;

namespace engine {

// Moves its object under force and gravity, for debris that flies and bounces. It meets nothing: who throws
// it decides where the ground is. Stands still while time does.
class RigidBody : public Component {
public:
    FIELDS(RigidBody, mass, gravityScale)
    float mass = 1;
    float gravityScale = 1;

    void Push(Vec2 force);     // for one fixed step
    void Twist(float torque);  // for one fixed step
    Vec2 Velocity() const;
    void SetVelocity(Vec2 velocity);
    void SetSpin(float degreesPerSecond);
    void SetPosition(Vec2 place);

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    void FixedUpdate() override;

    // For the main loop, once a fixed step.
    static void Step();

private:
    b2Body* mBody = nullptr;
};

}  // namespace engine
