#include "model/design/plans/PlanAction.h"

#include "engine/data/Resources.h"

std::optional<AllPlanUse> AllPlanUse::CreateFromJSON(const std::string& path) {
    return engine::Resources::Copy<AllPlanUse>(path);
}
