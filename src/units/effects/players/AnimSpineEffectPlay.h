#pragma once
#include "units/effects/players/AnimEffectPlayBase.h"
#include "units/effects/players/EffectFigures.h"

// An effect drawn by the skeletons on its object and below, which move with the battle's steps.
class AnimSpineEffectPlay : public AnimEffectPlayBase {
public:
    FIELDS_WITH_BASE(AnimSpineEffectPlay, AnimEffectPlayBase)

    void UpdateMe(float deltaTime) override;
    void OnCreate() override;

private:
    void Play() override;

    EffectFigures mFigures;
};
