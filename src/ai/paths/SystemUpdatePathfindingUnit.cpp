#include "ai/paths/SystemUpdatePathfindingUnit.h"

#include <algorithm>
#include <cstdlib>

#include "model/design/TypeManager.h"

namespace {
// Straight steps come first, so that of two ways of one length the straighter wins.
constexpr Grid::Cell kSteps[] = {{-1, 0}, {1, 0}, {0, 1}, {0, -1}, {-1, -1}, {-1, 1}, {1, -1}, {1, 1}};
}  // namespace

void SystemUpdatePathfindingUnit::Init(Grid::Cell size, const std::vector<GirdInAreaPathfinding>& cells,
                                       const std::vector<AreaPathfinding>& areas) {
    gridSize = size;
    arrAllGirdPathfinding = cells;
    arrAllAreaPathfinding = areas;
    mSearch = 0;
    mNodes.assign(cells.size(), {});
    mAreaOpenTo.assign(areas.size(), 0);
}

bool SystemUpdatePathfindingUnit::CheckCanMove(int typeUnitMove, int typeNode) {
    if (typeNode == TypeManager::NODE_FINDPATH_WATER)
        return typeUnitMove != TypeManager::TYPE_UNIT_MOVE_GROUND;
    return typeNode == TypeManager::NODE_FINDPATH_GROUND || typeNode == TypeManager::NODE_FINDPATH_FIRE;
}

int SystemUpdatePathfindingUnit::CalculateIndexGirdArea(int x, int y) const {
    return x >= 0 && x < gridSize.x && y >= 0 && y < gridSize.y ? x + y * gridSize.x : -1;
}

int SystemUpdatePathfindingUnit::CalculateDistanceCost(Grid::Cell a, Grid::Cell b) {
    int dx = std::abs(a.x - b.x), dy = std::abs(a.y - b.y);
    return MOVE_DIAGONAL_COST * std::min(dx, dy) + MOVE_STRAIGHT_COST * std::abs(dx - dy);
}

void SystemUpdatePathfindingUnit::FindAreaCanMove(Grid::Cell cell, int typeUnitMove,
                                                  std::vector<int>& listAreaCanMove) const {
    int index = CalculateIndexGirdArea(cell.x, cell.y);
    if (index < 0) return;
    const size_t first = listAreaCanMove.size();
    auto reach = [&](int id) {
        bool isKnown = std::find(listAreaCanMove.begin() + long(first), listAreaCanMove.end(), id) !=
                       listAreaCanMove.end();
        if (!isKnown && CheckCanMove(typeUnitMove, arrAllAreaPathfinding[size_t(id - 1)].typeArea))
            listAreaCanMove.push_back(id);
    };
    reach(arrAllGirdPathfinding[size_t(index)].idArea);
    for (size_t i = first; i < listAreaCanMove.size(); ++i)
        for (int near : arrAllAreaPathfinding[size_t(listAreaCanMove[i] - 1)].arrIdAreaPathfindingNear)
            reach(near);
}

// The lane is five cells deep and a search touches a few dozen of them: too little to share among threads.
void SystemUpdatePathfindingUnit::UpdateSystem(const std::vector<InfoPathfindingUnit*>& requests) {
    for (InfoPathfindingUnit* request : requests) Serve(*request);
}

void SystemUpdatePathfindingUnit::Serve(InfoPathfindingUnit& request) {
    request.pathPositions.clear();
    request.pathFollow.pathIndex = -1;

    ++mSearch;
    for (int id : request.nListAreaCanMove) mAreaOpenTo[size_t(id - 1)] = mSearch;
    const auto [from, to] = request.pathfindingParams;
    int start = CalculateIndexGirdArea(from.x, from.y), goal = CalculateIndexGirdArea(to.x, to.y);
    // A request without an answer comes again in every step, so a goal out of reach must cost no search.
    if (start < 0 || goal < 0 || start == goal || !MayEnter(goal) || !FindPath(start, goal)) return;

    for (int index = goal; index >= 0; index = mNodes[size_t(index)].cameFromNodeIndex)
        request.pathPositions.push_back({CellAt(index)});
    request.pathFollow.pathIndex = int(request.pathPositions.size()) - 2;
}

bool SystemUpdatePathfindingUnit::MayEnter(int index) const {
    return mAreaOpenTo[size_t(arrAllGirdPathfinding[size_t(index)].idArea - 1)] == mSearch;
}

bool SystemUpdatePathfindingUnit::FindPath(int start, int goal) {
    mNodes[size_t(start)] = {.search = mSearch, .fCost = CalculateDistanceCost(CellAt(start), CellAt(goal))};
    mOpen.assign(1, start);
    while (!mOpen.empty()) {
        auto cheapest =
            std::ranges::min_element(mOpen, {}, [this](int i) { return mNodes[size_t(i)].fCost; });
        int current = *cheapest;
        if (current == goal) return true;
        *cheapest = mOpen.back();
        mOpen.pop_back();
        Expand(current, CellAt(goal));
    }
    return false;
}

void SystemUpdatePathfindingUnit::Expand(int current, Grid::Cell goal) {
    mNodes[size_t(current)].isClosed = true;
    const Grid::Cell here = CellAt(current);
    for (Grid::Cell step : kSteps) {
        Grid::Cell there{here.x + step.x, here.y + step.y};
        int index = CalculateIndexGirdArea(there.x, there.y);
        if (index < 0 || !MayEnter(index)) continue;
        PathNode& node = mNodes[size_t(index)];
        int gCost = mNodes[size_t(current)].gCost + CalculateDistanceCost(here, there);
        if (node.search != mSearch)
            mOpen.push_back(index);
        else if (node.isClosed || gCost >= node.gCost)
            continue;
        node = {mSearch, gCost, gCost + CalculateDistanceCost(there, goal), current, false};
    }
}
