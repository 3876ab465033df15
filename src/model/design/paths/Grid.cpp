/*
 * Builds the cells of a battle's ground and converts between cell coordinates and world places.
 * Lookups by place go through GetXY and then the bounds check of GetGridObject.
 */
#include "model/design/paths/Grid.h"

#include <cmath>

#include "framework/debug/Debug.h"
#include "model/design/TypeManager.h"

using namespace Utilities::Common;

namespace {
constexpr float kEdge = 0.02f;
constexpr float kCell = 0.5f;  // the battle's, whatever the grid says
}  // namespace

void GridNode::SetTypeNode(int type) {
    // The kind is stored before the event fires, so that listeners who read the cell see the new
    // one.
    typeNode = type;
    grid->TriggerGridObjectChanged(x, y);
}

Grid::Grid(int width, int height, float cellSize, engine::Vec3 originPosition)
    : width(width),
      height(height),
      cellSize(cellSize),
      originPosition(originPosition),
      xStartMap(originPosition.x - kCell / 2 + kEdge),
      xEndMap(xStartMap + float(width) * kCell - 2 * kEdge),
      yStartMap(originPosition.y - kCell / 2 + kEdge),
      yEndMap(yStartMap + float(height) * kCell - 2 * kEdge) {
    mNodes.reserve(size_t(width) * size_t(height));
    // Row by row, x innermost, to match the index x + y * width.
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) mNodes.emplace_back(*this, x, y, TypeManager::NODE_FINDPATH_GROUND);
}

engine::Vec3 Grid::GetWorldPosition(int x, int y) const {
    return originPosition + engine::Vec3(float(x), float(y)) * cellSize;
}

Grid::Cell Grid::GetXY(engine::Vec2 worldPosition) const {
    auto cell = [this](float place, float origin) {
        // Half a cell is added because the origin is a centre. With cells of 0.5 and origin 0, 0.3
        // gives 1 and -0.3 gives -1; a plain cast would turn the latter into cell 0.
        return int(std::floor((place - origin + cellSize / 2) / cellSize));
    };
    return {cell(worldPosition.x, originPosition.x), cell(worldPosition.y, originPosition.y)};
}

GridNode* Grid::GetGridObject(int x, int y) {
    if (IsInside(x, y)) return &mNodes[size_t(x + y * width)];
    Debug::LogError(Format("ERROR : {0}  {1} width {2}  height {3}", x, y, width, height));
    return nullptr;
}

GridNode* Grid::GetGridObject(engine::Vec2 worldPosition) {
    Cell cell = GetXY(worldPosition);
    return GetGridObject(cell.x, cell.y);
}
