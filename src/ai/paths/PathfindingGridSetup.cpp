#include "ai/paths/PathfindingGridSetup.h"

#include <algorithm>
#include <optional>

#include "ai/paths/SystemUpdatePathfindingUnit.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "model/ConfigGP.h"

REGISTER_COMPONENT(PathfindingGridSetup)

void PathfindingGridSetup::OnCreate() { Instance = this; }

void PathfindingGridSetup::SetInfoFindpathGird(engine::Vec3 origin, int width, int height) {
    auto grid = std::make_unique<Grid>(width, height, ConfigGP::SIZE_CELL_FINDPATH, origin);
    // The old grid lives until the overlay has let go of it.
    pathfindingGrid.swap(grid);
    if (isShowRennder) pathfindingVisual(*pathfindingGrid);
}

void PathfindingGridSetup::SetupInfoArea(int width, int height, std::vector<AreaPathfinding> areas,
                                         std::vector<GirdInAreaPathfinding> cells) {
    gridSize = {width, height};
    listAreaPathfinding = std::move(areas);
    arrGirdMap = std::move(cells);
}

engine::Vec2 PathfindingGridSetup::NearestOpenPlace(engine::Vec2 place, int typeUnitMove) const {
    if (!pathfindingGrid) return place;
    Grid& grid = *pathfindingGrid;
    auto isOpen = [&](int x, int y) {
        return grid.IsInside(x, y) &&
               SystemUpdatePathfindingUnit::CheckCanMove(typeUnitMove, grid.GetGridObject(x, y)->typeNode);
    };
    if (const Grid::Cell cell = grid.GetXY(place); isOpen(cell.x, cell.y)) return place;

    constexpr float kWellInside = 0.8f * ConfigGP::SIZE_CELL_FINDPATH_HALF;
    std::optional<engine::Vec2> shortest;
    for (int y = 0; y < grid.height; ++y)
        for (int x = 0; x < grid.width; ++x) {
            if (!isOpen(x, y)) continue;
            engine::Vec2 way = engine::Vec2(grid.GetWorldPosition(x, y)) - place;
            way.x -= std::clamp(way.x, -kWellInside, kWellInside);
            way.y -= std::clamp(way.y, -kWellInside, kWellInside);
            if (!shortest || way.SquaredLength() < shortest->SquaredLength()) shortest = way;
        }
    return place + shortest.value_or(engine::Vec2{});
}

engine::Vec3 PathfindingGridSetup::GetMouseWorldPosition() const {
    return cam->ScreenToWorld(engine::Input::MousePlace());
}
