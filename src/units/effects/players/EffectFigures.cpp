/*
 * Drives a group of skeletons as one effect, with their own advancing switched off so that Advance
 * is what moves them.
 */
#include "units/effects/players/EffectFigures.h"

#include "engine/skeleton/SkeletonRenderer.h"

void EffectFigures::Collect(const engine::Object& root) {
    mFigures = root.GetComponentsInChildren<engine::SkeletonRenderer>(true);
    for (engine::SkeletonRenderer* figure : mFigures) figure->advancesItself = false;
}

void EffectFigures::Play(std::string_view animation, bool loop) {
    for (engine::SkeletonRenderer* figure : mFigures) {
        // The leader is not checked, since its events stand for the effect; a follower without the
        // animation keeps what it was playing.
        if (figure != mFigures.front() && !figure->Player().HasAnimation(animation)) continue;
        figure->Player().Set(0, animation, loop).mix = 0;
    }
}

void EffectFigures::Advance(float seconds) {
    for (engine::SkeletonRenderer* figure : mFigures) figure->Advance(seconds);
}

void EffectFigures::SetOpacity(float opacity) {
    for (engine::SkeletonRenderer* figure : mFigures) figure->opacity = opacity;
}
