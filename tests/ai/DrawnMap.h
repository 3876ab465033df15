/*
 * Turns a drawing into the path data that the game loads, so that tests can show their ground as
 * text. The rows must not be empty and should be equally long, as the first one sets the width.
 */
#pragma once
#include <string>
#include <vector>

#include "model/design/TypeManager.h"
#include "tools/editor/paths/AreaBuilder.h"

// A path map as it is drawn, the highest row on top: "#" wall, "~" water, "^" fire, all else ground.
inline PathfindingInBgData DrawnMap(const std::vector<std::string>& rows, engine::Vec3 origin = {}) {
    PathfindingInBgData map;
    map.width = int(rows[0].size());
    map.height = int(rows.size());
    map.originPosition = origin;
    Grid grid(map.width, map.height, 0.5f, origin);
    for (int y = 0; y < map.height; ++y)
        for (int x = 0; x < map.width; ++x) {
            // The grid counts y from the bottom, the text from the top: of 5 rows, y 0 reads row
            // 4.
            const char mark = rows[size_t(map.height - 1 - y)][size_t(x)];
            const int type = mark == '#'   ? TypeManager::NODE_FINDPATH_WALL
                             : mark == '~' ? TypeManager::NODE_FINDPATH_WATER
                             : mark == '^' ? TypeManager::NODE_FINDPATH_FIRE
                                           : TypeManager::NODE_FINDPATH_GROUND;
            grid.GetGridObject(x, y)->SetInfo(type);
            map.listNode.push_back({x, y, type});
        }
    // Needs the finished grid, since the areas follow from the types of its cells.
    AreaBuilder areas(grid);
    map.listAreaPathfinding = areas.listAreaPathfinding;
    map.arrGirdMap = areas.arrGirdMap;
    return map;
}
