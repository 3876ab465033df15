#pragma once
#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"

// What is seen on a unit while poison, frost, fire, thunder, a stun or healing lasts. It counts its time in
// the battle's steps and goes back to its pool by itself, unless its owner hides it earlier.
class EffectOnUnit : public engine::Component {
public:
    FIELDS(EffectOnUnit)

    int typeEffect = 0;  // a TYPE_EFFECT_ of TypeManager
    bool isActive = false;
    float countTime = 0, timeDestroy = 0;
    engine::Delegate<void(int typeEffect)> cbDone;
    // Hears the calls "EventActive" of the visual's own animation.
    engine::Delegate<void(int typeEffect, int index)> actionEventEffect;

    void SetInfo(float time, int typeEffect, engine::Delegate<void(int)> cbDone,
                 engine::Delegate<void(int, int)> actionEventEffect);
    void UpdateMe(float deltaTime);
    void EventActive(int index);
    void Hide();  // without cbDone

    void OnCreate() override;
};
