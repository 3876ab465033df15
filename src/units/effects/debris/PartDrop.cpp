/*
 * Throws a physics body, lets it bounce ever lower at the height yEnd, then rests and fades it.
 * SetInfo starts a flight; UpdateMe moves the state from Flying through Bouncing and Resting to
 * Fading, and Land decides between another toss and rest.
 */
#include "units/effects/debris/PartDrop.h"

#include "battle/loop/MainGamePlay.h"
#include "engine/base/Log.h"
#include "engine/draw/components/SpriteRenderer.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/RegisterComponent.h"
#include "units/effects/Pooled.h"

void PartDrop::OnCreate() { Pooled::Join(&MainGamePlay::listPartDrop, this); }

void PartDrop::SetInfo() {
    state = State::Flying;
    countJump = 0;
    // The last landing switched gravity off, so a reused piece needs it back.
    GetComponent<engine::RigidBody>()->gravityScale = gravityStart;
    GetComponent<engine::SpriteRenderer>()->color = {};
    Toss(1);
}

void PartDrop::Toss(float share) {
    auto* rigb = GetComponent<engine::RigidBody>();
    // Landing speed and spin are cleared first, so a toss depends on its share alone and a share
    // of 0 stops the piece.
    rigb->SetVelocity({});
    rigb->SetSpin(0);
    rigb->Push(lucDay * share);
    rigb->Twist(speedRotation * share);
}

void PartDrop::UpdateMe(float deltaTime) {
    if (state == State::Resting) {
        countTime += deltaTime;
        if (countTime >= timeWait) ActiveFadeOut();
    } else if (state == State::Fading) {
        // The same counter runs up while resting and down while fading.
        countTime -= deltaTime;
        GetComponent<engine::SpriteRenderer>()->color.a = countTime > 0 ? countTime / timeFade : 0;
        if (countTime <= 0) Hide();
    } else if (GetObject()->Position().y < yEnd && GetComponent<engine::RigidBody>()->Velocity().y < 0) {
        // Only a falling piece lands; one just tossed may still be below yEnd and would otherwise
        // land again at once.
        Land();
    }
}

void PartDrop::Land() {
    auto* rigb = GetComponent<engine::RigidBody>();
    if (state == State::Flying) {
        state = State::Bouncing;
        engine::Log::Info("yeah");
        rigb->SetPosition({GetObject()->Position().x, yEnd});
    } else if (countJump >= maxJump) {
        Toss(0);
        // Nothing else holds it at this height, so gravity would pull it on down.
        rigb->gravityScale = 0;
        return ActiveWaitFade();
    }
    ++countJump;
    // With maxJump 3 the landings toss it at 0.75, 0.5 and 0.25 of the first throw, and the fourth
    // brings it to rest.
    Toss(float(maxJump - countJump + 1) / float(maxJump + 1));
}

void PartDrop::ActiveWaitFade() {
    state = State::Resting;
    countTime = 0;
}

void PartDrop::ActiveFadeOut() {
    state = State::Fading;
    countTime = timeFade;
}

REGISTER_COMPONENT(PartDrop)
