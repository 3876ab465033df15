#pragma once
#include "model/design/paths/Grid.h"

// Where the walls stand for a unit that steps from one cell of the path grid into another.
struct CheckMoveColl {
    bool isActive = false;
    int typeMove = 0;  // a TYPE_UNIT_MOVE_ of TypeManager
    float width = 0, height = 0;
    bool rightBlock = false, leftBlock = false, topBlock = false, botBlock = false;
    float rightBlockPos = 0, leftBlockPos = 0, topBlockPos = 0, botBlockPos = 0;

    void SetInfo(int newTypeMove, float newWidth, float newHeight) {
        isActive = true;
        typeMove = newTypeMove;
        width = newWidth;
        height = newHeight;
    }
    void SetTypeMove(int newTypeMove) { typeMove = newTypeMove; }
    void UnActive() { isActive = false; }
    void ResetValue() { rightBlock = leftBlock = topBlock = botBlock = false; }
    // Finds the blocks anew for this step.
    void ActiveCheck(Grid& grid, Grid::Cell cellNew, Grid::Cell cellOld);
};
