#include "units/overhead/markers/TouchSkillShowTarget.h"

#include "battle/field/FieldTap.h"
#include "engine/scene/RegisterComponent.h"
#include "units/unit/BaseUnit.h"

void TouchSkillShowTarget::SetInfo(BaseUnit* unit) {
    if (touchStart) {
        touchStart->tapped.Clear();
        touchStart->tapped.Add({unit, &BaseUnit::StartTouchSkill});
    }
    if (touchUp) {
        touchUp->released.Clear();
        touchUp->released.Add({unit, &BaseUnit::TouchEventSkill});
    }
}

void TouchSkillShowTarget::FinishTutPerk() {
    if (arrowTutorial) arrowTutorial->SetActive(false);
}

REGISTER_COMPONENT(TouchSkillShowTarget)
