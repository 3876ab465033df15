#pragma once
#include "engine/scene/Component.h"

namespace engine {
class SkeletonRenderer;
}

// The moving part of the devils' barrier: the skeleton on its object, with "idle", "getHit" and "getRage".
class FlagBaseZombie : public engine::Component {
public:
    FIELDS(FlagBaseZombie)

    void Idle();
    void BeHit();
    void BeHitSkillFan();  // in the wind of the truck's fan
    void Collapse();       // for good
    engine::SkeletonRenderer& Figure() const;

    void OnStart() override { Idle(); }
};
