#pragma once
#include "units/effects/items/AnimationUnitSkillBase.h"
#include "units/effects/players/EffectFigures.h"

namespace engine {
struct SkeletonEvent;
struct TrackEntry;
}  // namespace engine

// A skill item drawn by the skeletons on its object and below. Each of the two named events is a moment of
// damage.
class AnimUnitSkillBasic : public AnimationUnitSkillBase {
public:
    FIELDS_WITH_BASE(AnimUnitSkillBasic, AnimationUnitSkillBase, animOnce, warning, eventNameAttack,
                     eventNameSkill)

    std::string animOnce;  // in place of animActive for an item without a life of its own; may be empty
    // The part that tells whoever steers a hero to flee: not shown below what his own side throws. May be
    // empty.
    std::string warning;
    std::string eventNameAttack = "attack", eventNameSkill = "skill";

    void UpdateMe(float deltaTime) override;
    void OnCreate() override;

private:
    void Play(bool loop, int raceUnit) override;
    void CheckEvent(engine::TrackEntry& entry, const engine::SkeletonEvent& event);
    void CompAnimation_skill(engine::TrackEntry& entry);

    EffectFigures mFigures;
};
