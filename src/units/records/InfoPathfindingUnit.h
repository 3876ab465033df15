#pragma once
#include <vector>

#include "model/design/paths/Grid.h"

struct PathPosition {
    Grid::Cell position{};
};

struct PathFollow {
    int pathIndex = -1;  // the place in the path of the next cell to walk to; -1: no path
};

struct PathfindingParams {
    Grid::Cell startPosition{}, endPosition{};
};

// A unit's way over the path grid. A moving action asks for a path, the battle hands the request to the path
// system in the next step, and the unit walks the answer from its end to its front.
struct InfoPathfindingUnit {
    bool isActiveFindPath = false;  // a request is open; one without an answer stays so
    PathfindingParams pathfindingParams;
    std::vector<PathPosition> pathPositions;  // the goal first, the start last
    PathFollow pathFollow;
    int typeUnitMove = 0;               // a TYPE_UNIT_MOVE_ of TypeManager
    std::vector<int> nListAreaCanMove;  // ids of the areas that it can reach from where it appeared

    void SetActiveFindPath(Grid::Cell start, Grid::Cell goal) {
        isActiveFindPath = true;
        pathfindingParams = {start, goal};
    }
    // An open request goes too: its late answer would lead the next walk astray.
    void SetStopFindPath() {
        pathFollow.pathIndex = -1;
        isActiveFindPath = false;
    }
    void SetTypeUnitMove(int type) { typeUnitMove = type; }
    void ResetValue() { isActiveFindPath = false; }  // the request was served
    void ResetPool() {
        SetStopFindPath();
        pathPositions.clear();
        nListAreaCanMove.clear();
    }
};
