#include "ai/pathfinding/PathfindingInBgData.h"

#include "engine/base/Resources.h"

std::optional<PathfindingInBgData> PathfindingInBgData::CreateFromJSON(const std::string& path) {
    return engine::Resources::Copy<PathfindingInBgData>(path);
}

bool PathfindingInBgData::IsUsable() const {
    if (width <= 0 || height <= 0 || arrGirdMap.size() != size_t(width) * size_t(height)) return false;
    int areas = int(listAreaPathfinding.size());
    for (size_t i = 0; i < arrGirdMap.size(); ++i)
        if (arrGirdMap[i].index != int(i) || arrGirdMap[i].idArea < 1 || arrGirdMap[i].idArea > areas)
            return false;
    return true;
}
