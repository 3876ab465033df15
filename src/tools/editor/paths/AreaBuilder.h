#pragma once
#include <map>
#include <vector>

#include "model/design/paths/Grid.h"
#include "model/design/paths/PathfindingInBgData.h"

// Finds the areas of a path grid: cells of one kind that hang together by their edges, and which areas touch.
// Goes once over the cells; areas that meet become one.
class AreaBuilder {
public:
    explicit AreaBuilder(Grid& grid);

    std::vector<AreaPathfinding> listAreaPathfinding;
    std::vector<GirdInAreaPathfinding> arrGirdMap;

private:
    void AddCell(const GridNode& node);
    // The second area becomes part of the first.
    void MergeArea(int idAreaGiuLai, int idAreaGopVao);
    void CheckSetLinkArea(int idAreaA, int idAreaB);
    // From 1 on without gaps.
    void NumberAreas();

    const int mWidth;
    std::map<int, AreaPathfinding> mAreas;
    int mNextId = 1;
};
