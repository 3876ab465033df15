#pragma once
#include "engine/scene/Object.h"

// Small movements that a template gives its widgets. Both go on while the game stands still.

// Springs to its size each time that it appears; for the frame of a popup.
class PopIn : public engine::Component {
public:
    FIELDS(PopIn, from, seconds)
    float from = 0.85f;  // share of the size at which it begins
    float seconds = 0.2f;

    void OnEnable() override;
    void OnDisable() override;

private:
    int mTween = 0;
};

// A shine that sweeps over a button for a video every three seconds.
class EffectBtnVideo : public engine::Component {
public:
    FIELDS(EffectBtnVideo, glow, startGlow, endGlow, timeGlow, timeWaitGlow)
    engine::Ref<engine::Object> glow;
    float startGlow = -188, endGlow = 188;
    float timeGlow = 1, timeWaitGlow = 2;

    void Update() override;

private:
    float mTime = 0;  // since the wait began
};
