#include "engine/physics/RigidBody.h"

#include <box2d/b2_body.h>
#include <box2d/b2_world.h>

#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"

namespace engine {
namespace {
b2World& BodyWorld() {
    static auto* world = new b2World({0, -9.81f});
    return *world;
}
}  // namespace

// There from the beginning, so that other components can push it as soon as they are enabled.
void RigidBody::OnCreate() {
    b2BodyDef definition;
    definition.type = b2_dynamicBody;
    definition.gravityScale = gravityScale;
    definition.enabled = false;
    mBody = BodyWorld().CreateBody(&definition);
    // Without a shape it turns as a disc of one unit across would.
    b2MassData data{mass, {0, 0}, mass / 8};
    mBody->SetMassData(&data);
}

void RigidBody::OnDestroy() {
    BodyWorld().DestroyBody(mBody);
    mBody = nullptr;
}

void RigidBody::OnEnable() {
    Vec2 place = GetObject()->Position();
    mBody->SetTransform({place.x, place.y}, GetObject()->Angle() * kDegreesToRadians);
    mBody->SetEnabled(true);
}

void RigidBody::OnDisable() {
    mBody->SetEnabled(false);
    mBody->SetLinearVelocity({0, 0});
    mBody->SetAngularVelocity(0);
}

// Shows where the last step brought the body.
void RigidBody::FixedUpdate() {
    mBody->SetGravityScale(gravityScale);
    b2Vec2 place = mBody->GetPosition();
    GetObject()->SetPosition({place.x, place.y, GetObject()->Depth()});
    GetObject()->SetAngle(mBody->GetAngle() * kRadiansToDegrees);
}

void RigidBody::Step() {
    if (BodyWorld().GetBodyCount() > 0) BodyWorld().Step(Time::kFixedStep, 1, 1);
}

void RigidBody::Push(Vec2 force) {
    if (mBody) mBody->ApplyForceToCenter({force.x, force.y}, true);
}
void RigidBody::Twist(float torque) {
    if (mBody) mBody->ApplyTorque(torque, true);
}
Vec2 RigidBody::Velocity() const {
    if (!mBody) return {};
    return {mBody->GetLinearVelocity().x, mBody->GetLinearVelocity().y};
}
void RigidBody::SetVelocity(Vec2 velocity) {
    if (mBody) mBody->SetLinearVelocity({velocity.x, velocity.y});
}
void RigidBody::SetSpin(float degreesPerSecond) {
    if (mBody) mBody->SetAngularVelocity(degreesPerSecond * kDegreesToRadians);
}
void RigidBody::SetPosition(Vec2 place) {
    GetObject()->SetPosition({place.x, place.y, GetObject()->Depth()});
    if (mBody) mBody->SetTransform({place.x, place.y}, mBody->GetAngle());
}

REGISTER_COMPONENT(RigidBody)

}  // namespace engine
