/*
 * Tells which kinds of plan need a target, and loads a unit's plans from a resource.
 */
#include "model/design/plans/PlanAction.h"

#include "engine/data/Resources.h"
#include "model/design/TypeManager.h"

bool PlanAction::NeedsTarget(int typeKH) {
    switch (typeKH) {
        case TypeManager::KEHOACH_MOVE_FOLLOW:
        case TypeManager::KEHOACH_ATTACK:
        case TypeManager::KEHOACH_MOVE_MAX_RANGE:
        case TypeManager::KEHOACH_CRIT_ATTACK:
        case TypeManager::KEHOACH_CRIT_ATTACK_RANGE:
        case TypeManager::KEHOACH_ACTIVE_SKILL_ATTACK:
        case TypeManager::KEHOACH_DUNG_CHO_FIRE:
            return true;
        // Any kind not listed above, including 0 for no plan, counts as needing no target, so a
        // new kind that needs one must be added.
        default:
            return false;
    }
}

std::optional<AllPlanUse> AllPlanUse::CreateFromJSON(const std::string& path) {
    return engine::Resources::Copy<AllPlanUse>(path);
}
