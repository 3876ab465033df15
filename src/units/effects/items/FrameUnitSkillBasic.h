#pragma once
#include <vector>

#include "engine/scene/Object.h"
#include "units/effects/items/AnimationUnitSkillBase.h"

// A skill item drawn by the frame animator on its object, with one look for the player's side and one for the
// others. Its state ends it by the call "CompAnimation_skill".
class FrameUnitSkillBasic : public AnimationUnitSkillBase {
public:
    FIELDS_WITH_BASE(FrameUnitSkillBasic, AnimationUnitSkillBase, arrObjAlly, arrObjEnemy)

    std::vector<engine::Ref<engine::Object>> arrObjAlly, arrObjEnemy;

    // Frames run outside the battle's step, so the end waits for the next one.
    void CompAnimation_skill() { compSkillTrigger = true; }
    void UpdateMe(float deltaTime) override;
    void OnCreate() override;

private:
    void Play(bool loop, int raceUnit) override;

    bool compSkillTrigger = false;
};
