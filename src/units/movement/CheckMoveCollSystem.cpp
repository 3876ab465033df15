#include "units/movement/CheckMoveCollSystem.h"

#include "ai/paths/SystemUpdatePathfindingUnit.h"
#include "model/ConfigGP.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

void CheckMoveCollSystem::UpdateCheckMoveColl(const std::vector<BrainUnit*>& listBrainUnit,
                                              std::vector<engine::Vec2>& resultDirectionMove,
                                              std::vector<engine::Vec2>& resultOffsetMove) {
    resultDirectionMove.clear();
    resultOffsetMove.clear();
    for (const BrainUnit* brain : listBrainUnit) {
        const BaseUnitData& unit = brain->baseUnit->baseUnitData;
        resultOffsetMove.push_back(unit.position - unit.positionOld);
        resultDirectionMove.push_back(resultOffsetMove.back().Normalized());
    }
}

void CheckMoveColl::ActiveCheck(Grid& grid, Grid::Cell cellNew, Grid::Cell cellOld) {
    if (!isActive) return;
    auto isOpen = [&](Grid::Cell cell) {
        return grid.IsInside(cell.x, cell.y) && SystemUpdatePathfindingUnit::CheckCanMove(
                                                    typeMove, grid.GetGridObject(cell.x, cell.y)->typeNode);
    };
    int dx = std::clamp(cellNew.x - cellOld.x, -1, 1), dy = std::clamp(cellNew.y - cellOld.y, -1, 1);
    Grid::Cell beside{cellOld.x + dx, cellOld.y}, across{cellOld.x, cellOld.y + dy};
    bool blockX = dx != 0 && !isOpen(beside), blockY = dy != 0 && !isOpen(across);
    // It has run straight into a corner.
    if (dx != 0 && dy != 0 && !blockX && !blockY && !isOpen(cellNew)) blockX = blockY = true;

    rightBlock = blockX && dx > 0;
    leftBlock = blockX && dx < 0;
    topBlock = blockY && dy > 0;
    botBlock = blockY && dy < 0;
    // A wall stands a little before the cell that it closes.
    constexpr float kWall = ConfigGP::SIZE_CELL_FINDPATH_HALF + 0.04f;
    engine::Vec2 middle = grid.GetWorldPosition(cellNew.x, cellNew.y);
    bool insideX = grid.IsInside(beside.x, beside.y), insideY = grid.IsInside(across.x, across.y);
    if (rightBlock) rightBlockPos = insideX ? middle.x - kWall : grid.xEndMap;
    if (leftBlock) leftBlockPos = insideX ? middle.x + kWall : grid.xStartMap;
    if (topBlock) topBlockPos = insideY ? middle.y - kWall : grid.yEndMap;
    if (botBlock) botBlockPos = insideY ? middle.y + kWall : grid.yStartMap;
}
