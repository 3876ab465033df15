/*
 * Times a visual on a unit and reports back to its owner. OnCreate enters it once in the battle's
 * list; SetInfo then arms it for each showing, and UpdateMe counts until the time is up, hides it
 * and calls cbDone. Frame events named "EventActive" are passed on with the effect's type.
 */
#include "units/effects/EffectOnUnit.h"

#include "battle/loop/MainGamePlay.h"
#include "engine/frames/FrameAnimator.h"
#include "engine/scene/RegisterComponent.h"
#include "units/effects/Pooled.h"

void EffectOnUnit::OnCreate() {
    Pooled::Join(&MainGamePlay::listEffectOnUnit, this);
    if (auto* animator = GetComponent<engine::FrameAnimator>())
        animator->called.Add({this, [this](const std::string& name, int index) {
                                  if (name == "EventActive") EventActive(index);
                              }});
}

void EffectOnUnit::SetInfo(float time, int kind, engine::Delegate<void(int)> done,
                           engine::Delegate<void(int, int)> event) {
    timeDestroy = time;
    typeEffect = kind;
    cbDone = std::move(done);
    actionEventEffect = std::move(event);
    countTime = 0;
    isActive = true;
}

void EffectOnUnit::UpdateMe(float deltaTime) {
    // Hide does not take it off the battle's list, so an idle one may still be stepped and must do
    // nothing.
    if (!isActive) return;
    countTime += deltaTime;
    if (countTime < timeDestroy) return;
    countTime = timeDestroy;
    // Hidden first, so that a visual which the callback asks for is not hidden with it.
    engine::Delegate<void(int)> done = cbDone;
    // Clears cbDone, which is why the callback was copied first.
    Hide();
    done(typeEffect);
}

void EffectOnUnit::EventActive(int index) { actionEventEffect(typeEffect, index); }

void EffectOnUnit::Hide() {
    isActive = false;
    cbDone = nullptr;
    actionEventEffect = nullptr;
    Pooled::GiveBack(*this);
}

REGISTER_COMPONENT(EffectOnUnit)
