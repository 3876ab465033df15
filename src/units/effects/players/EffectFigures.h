#pragma once
#include <string_view>
#include <vector>

#include "engine/scene/Object.h"

namespace engine {
class SkeletonRenderer;
}

// The skeletons that draw one effect: all that stand on its object or below, so that a template can put an
// explosion together from a fireball and a ring. They move with the battle's steps instead of by themselves.
// The first one leads: its events and its end are the effect's.
class EffectFigures {
public:
    void Collect(const engine::Object& root);
    engine::SkeletonRenderer& Lead() const { return *mFigures.at(0); }

    // From the start, without a blend. The others play it if they have it.
    void Play(std::string_view animation, bool loop);
    void Advance(float seconds);
    void SetOpacity(float opacity);

private:
    std::vector<engine::SkeletonRenderer*> mFigures;
};
