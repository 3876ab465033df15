#pragma once
#include "units/effects/items/AnimationUnitSkillBase.h"

namespace engine {
class SkeletonRenderer;
struct SkeletonEvent;
struct TrackEntry;
}  // namespace engine

// A skill item drawn by the skeleton on its object. Each of the two named events is a moment of damage.
class AnimUnitSkillBasic : public AnimationUnitSkillBase {
public:
    FIELDS_WITH_BASE(AnimUnitSkillBasic, AnimationUnitSkillBase, eventNameAttack, eventNameSkill)

    std::string eventNameAttack = "attack", eventNameSkill = "skill";

    void UpdateMe(float deltaTime) override;
    void OnCreate() override;

private:
    void Play(bool loop, int raceUnit) override;
    void CheckEvent(engine::TrackEntry& entry, const engine::SkeletonEvent& event);
    void CompAnimation_skill(engine::TrackEntry& entry);

    engine::SkeletonRenderer* skeletonAnimation = nullptr;
};
