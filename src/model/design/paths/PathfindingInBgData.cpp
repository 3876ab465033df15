/*
 * Loads the path map of a background and checks that its lists agree with each other before units
 * search by them.
 */
#include "model/design/paths/PathfindingInBgData.h"

#include <algorithm>

#include "engine/data/Resources.h"

std::optional<PathfindingInBgData> PathfindingInBgData::CreateFromJSON(const std::string& path) {
    return engine::Resources::Copy<PathfindingInBgData>(path);
}

bool PathfindingInBgData::IsUsable() const {
    // The signs are tested first, as a negative size would become huge in the cast to size_t.
    if (width <= 0 || height <= 0 || arrGirdMap.size() != size_t(width) * size_t(height)) return false;
    // Area ids count from 1, cell indices from 0.
    auto isArea = [areas = int(listAreaPathfinding.size())](int id) { return id >= 1 && id <= areas; };
    auto isCell = [cells = int(arrGirdMap.size())](int index) { return index >= 0 && index < cells; };
    for (size_t i = 0; i < arrGirdMap.size(); ++i)
        if (arrGirdMap[i].index != int(i) || !isArea(arrGirdMap[i].idArea)) return false;
    for (size_t i = 0; i < listAreaPathfinding.size(); ++i) {
        const AreaPathfinding& area = listAreaPathfinding[i];
        // Ids must follow list order, so that area 3 is found at position 2.
        if (area.id != int(i) + 1 || !std::ranges::all_of(area.arrIdAreaPathfindingNear, isArea) ||
            !std::ranges::all_of(area.arrIndexGird, isCell))
            return false;
    }
    return true;
}
