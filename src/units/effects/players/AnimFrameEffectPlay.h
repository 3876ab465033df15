#pragma once
#include "units/effects/players/AnimEffectPlayBase.h"

// An effect drawn by the frame animator on its object; `anim` names a state.
class AnimFrameEffectPlay : public AnimEffectPlayBase {
public:
    FIELDS_WITH_BASE(AnimFrameEffectPlay, AnimEffectPlayBase)

private:
    void Play() override;
};
