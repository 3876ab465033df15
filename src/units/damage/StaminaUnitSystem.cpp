#include "units/damage/StaminaUnitSystem.h"

#include "ai/plans/ControlPlanAI.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

void StaminaUnitSystem::UpdateSystem(const std::vector<BrainUnit*>& listBrainUnit, float deltaTime) {
    for (BrainUnit* brain : listBrainUnit) {
        InfoStaminaUnit& stamina = brain->baseUnit->infoUnit.infoStaminaUnit;
        if (!stamina.isUseStamina || !stamina.isRegenStamina) continue;
        stamina.countTimeRegenStamina += deltaTime;
        bool isPointDue = stamina.countTimeRegenStamina >= stamina.timeRegen1Stamina;
        if (isPointDue) stamina.countTimeRegenStamina -= stamina.timeRegen1Stamina;
        stamina.AddStamina(isPointDue ? 1 : 0);
        if (!stamina.isRegenStamina) brain->controlPlanAI->triggerCheckActionAI.tiredStaminaTrigger = false;
    }
}
