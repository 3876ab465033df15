#pragma once
#include "engine/scene/Component.h"
#include "units/effects/KeyedTimer.h"

namespace engine {
class ParticleSystem;
}

// Ends an effect after some seconds of battle time.
class AutoDestroy final : public engine::Component {
public:
    float timeDestroy = 2;
    bool isHide = false;           // for SetTimeDestroy: the object is hidden, not destroyed
    bool isActive = true;          // counts from the moment at which it is enabled
    bool isPoolTransform = false;  // hiding gives it back to the pool of plain objects
    engine::Ref<engine::ParticleSystem> particleSystem;  // played when it is enabled
    FIELDS(AutoDestroy, timeDestroy, isHide, isActive, isPoolTransform, particleSystem)

    void OnEnable() override;
    void OnDisable() override { mTimer.Stop(); }
    void SetTimeDestroy(float time);  // in place of the time that is running
    void ActiveHide();
    void HideEffect();  // without actionHide

    engine::Event<> actionHide;

private:
    KeyedTimer mTimer;
};
