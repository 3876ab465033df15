#pragma once
#include "engine/scene/Object.h"

class BaseUnit;
class FieldTap;

// The places by which the player holds and lets go a unit's tap skill.
class TouchSkillShowTarget : public engine::Component {
public:
    FIELDS(TouchSkillShowTarget, touchStart, touchUp, arrowTutorial)

    engine::Ref<FieldTap> touchStart, touchUp;  // either may be missing
    engine::Ref<engine::Object> arrowTutorial;

    void SetInfo(BaseUnit* unit);  // in place of whoever listened before
    void FinishTutPerk();
};
