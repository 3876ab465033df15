#pragma once
#include "units/effects/players/AnimEffectPlayBase.h"

namespace engine {
class SkeletonRenderer;
}

// An effect drawn by the skeleton on its object, which moves with the battle's steps.
class AnimSpineEffectPlay : public AnimEffectPlayBase {
public:
    FIELDS_WITH_BASE(AnimSpineEffectPlay, AnimEffectPlayBase)

    void UpdateMe(float deltaTime) override;
    void OnCreate() override;

private:
    void Play() override;

    engine::SkeletonRenderer* skeletonAnimation = nullptr;
};
