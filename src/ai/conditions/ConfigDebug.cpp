#include "ai/conditions/ConfigDebug.h"

#include "engine/time/Time.h"
#include "model/design/KindNames.h"
#include "model/design/TypeManager.h"

int ConfigDebug::GetKeyCheckPlan() { return int(engine::Time::FrameCount() % 1000); }

bool ConfigDebug::CheckDebugUnit(int keyUnit, int idUnit) {
    return isDebugPlanAI &&
           ((isCheckKeyUnit && keyUnit == keyMainUnitDebug) || (isCheckIDUnit && idUnit == idUnitDebug));
}

bool ConfigDebug::CheckTypePlanAI(int typePlanAI, int keyUnit, int idUnit) {
    return CheckDebugUnit(keyUnit, idUnit) && isCheckTypePlanAI &&
           (typePlanAIDebug == -1 || typePlanAIDebug == typePlanAI);
}

bool ConfigDebug::CheckActionAIPlan(int typeActionAI, int typePlanAI, int keyUnit, int idUnit) {
    return CheckTypePlanAI(typePlanAI, keyUnit, idUnit) && isCheckTypeActionAI &&
           (typeActionAIDebug == -1 || typeActionAIDebug == typeActionAI);
}

std::string ConfigDebug::GetStrAction(int typeAction) {
    std::string_view name = KindNames::ConstantOf("typeAction", typeAction);
    if (!name.empty() && typeAction <= TypeManager::ACTION_APPEAR) return std::string(name);
    return "chua co typeAction nay` : " + std::to_string(typeAction);
}

std::string ConfigDebug::GetStrKeHoach(int typeKH) {
    std::string_view name = KindNames::ConstantOf("typeKH", typeKH);
    const bool isKnown = typeKH <= TypeManager::KEHOACH_ALLY_MOVE_FINISH ||
                         typeKH == TypeManager::KEHOACH_ACTIVE_SKILL_TU_TAT ||
                         typeKH == TypeManager::KEHOACH_ACTIVE_SKILL_TU_TAT_TOUCH;
    if (!name.empty() && isKnown) return std::string(name);
    return "Chua co typeKH nay : " + std::to_string(typeKH);
}

std::string ConfigDebug::GetStrDKActionType(int typeDKAction) {
    if (typeDKAction == TypeManager::DKACTION_SWITCH_TARGET_END_KH_BY_GOAL_UNIT)
        return "DKACTION_SWITCH_TARGET_KH_BY_GOAL_UNIT";
    std::string_view name = KindNames::ConstantOf("typeDk", typeDKAction);
    const bool isKnown = typeDKAction <= TypeManager::DKACTION_ACTIVE_RELOAD_BULLET &&
                         typeDKAction != TypeManager::DKACTION_END_ACTIVE_CHARGE;
    return std::string(!name.empty() && isKnown ? name : "Chua co typeDKAction nay : typeDKAction ");
}
