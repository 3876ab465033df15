#pragma once
#include "engine/scene/Component.h"
#include "units/records/ShotEnds.h"

class BaseUnit;

// Leads the picture of a bullet or a skill's item from its shooter's picture to its target's. Where it truly
// is and whom it hits stay as they are.
class ShotPicture final : public engine::Component {
public:
    FIELDS(ShotPicture)

    // For a shot that leaves `start` with that shift. Without a target it keeps it.
    static ShotEnds Towards(const BaseUnit* target, engine::Vec2 start, engine::Vec2 shift);

    void Begin(const ShotEnds& ends);     // where its object stands now
    void TurnTo(const BaseUnit* target);  // from where it is seen now

    void OnDisable() override { mEnds = {}; }
    void LateUpdate() override;

private:
    ShotEnds mEnds;
    float mStart = 0;
};
