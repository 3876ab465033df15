#include "ai/paths/PathfindingGridSetup.h"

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

engine::Vec3 PathfindingGridSetup::GetMouseWorldPosition() const {
    return cam->ScreenToWorld(engine::Input::MousePlace());
}
