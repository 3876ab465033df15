#pragma once
#include "engine/scene/Object.h"

class BaseUnit;

namespace engine {
class TouchListener;
}

// The places by which the player holds and lets go a unit's tap skill.
class TouchSkillShowTarget : public engine::Component {
public:
    FIELDS(TouchSkillShowTarget, touchStart, touchUp, arrowTutorial)

    engine::Ref<engine::TouchListener> touchStart, touchUp;  // either may be missing
    engine::Ref<engine::Object> arrowTutorial;

    void SetInfo(BaseUnit* unit);  // in place of whoever listened before
    void FinishTutPerk();
};
