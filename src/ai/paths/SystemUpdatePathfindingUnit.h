#pragma once
#include <vector>

#include "model/design/paths/PathfindingInBgData.h"
#include "units/records/InfoPathfindingUnit.h"

// Finds the units' ways over the path grid, by A*. A unit only enters the areas that it can reach from where
// it appeared, so walls and water are looked at once for each unit and not in every search.
class SystemUpdatePathfindingUnit {
public:
    static constexpr int MOVE_STRAIGHT_COST = 10;
    static constexpr int MOVE_DIAGONAL_COST = 14;

    // With the cells and areas of a map that IsUsable.
    void Init(Grid::Cell size, const std::vector<GirdInAreaPathfinding>& cells,
              const std::vector<AreaPathfinding>& areas);

    // Ground and fire carry everybody, water stops those who walk, walls stop all.
    static bool CheckCanMove(int typeUnitMove, int typeNode);
    // Appends the ids of all areas that such a unit can reach from the cell.
    void FindAreaCanMove(Grid::Cell cell, int typeUnitMove, std::vector<int>& listAreaCanMove) const;
    // Gives every request its path, or the path index -1.
    void UpdateSystem(const std::vector<InfoPathfindingUnit*>& requests);

    int CalculateIndexGirdArea(int x, int y) const;  // -1 outside the grid
    static int CalculateDistanceCost(Grid::Cell a, Grid::Cell b);

    std::vector<GirdInAreaPathfinding> arrAllGirdPathfinding;  // by x + y * columns
    Grid::Cell gridSize{};

private:
    struct PathNode {
        unsigned search = 0;  // the search that saw it last; for any other the rest is stale
        int gCost = 0, fCost = 0;
        int cameFromNodeIndex = -1;
        bool isClosed = false;
    };

    void Serve(InfoPathfindingUnit& request);
    bool FindPath(int start, int goal);
    void Expand(int current, Grid::Cell goal);
    bool MayEnter(int index) const;
    Grid::Cell CellAt(int index) const { return {index % gridSize.x, index / gridSize.x}; }

    std::vector<AreaPathfinding> arrAllAreaPathfinding;  // area k at place k - 1
    // Of the search under way.
    unsigned mSearch = 0;
    std::vector<PathNode> mNodes;
    std::vector<int> mOpen;
    std::vector<unsigned> mAreaOpenTo;  // for each area, the last search that could enter it
};
