#pragma once
#include <string>

#include "units/projectiles/SkillBoomItem.h"

class AnimSpinePlay;

// The water balloon. Its animation lets it fall; at the event nameEvent it bursts and leaves a puddle. Take
// it from its pool where it is to land, and call SetInfoData.
class WaterBoom : public TruckBomb {
public:
    engine::Ref<AnimSpinePlay> anim;
    std::string nameEvent;
    FIELDS_WITH_BASE(WaterBoom, TruckBomb, anim, nameEvent)

    void SetActiveBoom();
    void Hide();

    void OnCreate() override;
};
