#pragma once
#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class SkeletonGraphic;
class SkeletonRenderer;
struct TrackEntry;
}  // namespace engine

// Lets a figure that is only scenery play one of its animations after another, by chance.
class RandomIdleAnim : public engine::Component {
public:
    FIELDS(RandomIdleAnim, model, anims)
    engine::Ref<engine::SkeletonRenderer> model;
    std::vector<std::string> anims;

    void OnStart() override { PlayAnother(); }

private:
    void PlayAnother();
};

// Fills a figure on a screen with white, as far as fillPhase says.
class SpineWhiteColor : public engine::Component {
public:
    FIELDS(SpineWhiteColor, spineRenderer, fillPhase, active)
    engine::Ref<engine::SkeletonGraphic> spineRenderer;  // or the one on its object
    float fillPhase = 0;
    bool active = false;

    void Active(bool value);

    void OnEnable() override;
    void Update() override { Active(active); }
    void OnDisable() override { Active(false); }
};
