#pragma once
#include <string>

#include "units/projectiles/SkillBoomItem.h"

class AnimSpinePlay;

// The water balloon. Its animation lets it fall; at the event nameEvent it bursts and leaves a puddle for
// the timeActiveEffect of its attack. Take
// it from its pool where it is to land, and call SetInfoData.
class WaterBoom : public TruckBomb {
public:
    engine::Ref<AnimSpinePlay> anim;
    std::string nameEvent;
    FIELDS(WaterBoom, anim, nameEvent)

    void SetActiveBoom();

    void OnCreate() override;
};
