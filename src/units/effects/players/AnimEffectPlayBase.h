#pragma once
#include <string>

#include "engine/scene/Object.h"
#include "model/sound/Sfx.h"
#include "units/effects/KeyedTimer.h"

// A pooled effect that plays one animation and goes back to its pool after timeDestroy seconds of battle.
// The pools place and start it; the caller may then scale it or pin it to a unit.
class AnimEffectPlayBase : public engine::Component {
public:
    FIELDS(AnimEffectPlayBase, anim, timeDestroy, sound)

    std::string anim;
    float timeDestroy = 0.5f;
    Sfx sound{};
    bool isActive = false;

    void SetActiveEffect();                                    // from the start, also if it plays already
    void SetScale(engine::Vec2 localScale);                    // a mirrored effect stays mirrored
    void SetParent(engine::Object* parent, float heightUnit);  // where it is, raised by heightUnit
    virtual void UpdateMe(float /*deltaTime*/) {}
    void Hide();

protected:
    virtual void Play() = 0;

private:
    KeyedTimer eCd;
};
