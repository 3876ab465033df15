/*
 * Turns the path grid into one mesh of coloured squares. While enabled it hangs on the grid setup,
 * which can hand it a grid through SetGrid, and on that grid's change event. A changed cell only
 * raises a flag, and LateUpdate then builds the whole mesh anew.
 */
#include "tools/editor/paths/PathfindingVisual.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "tools/editor/paths/MeshUtils.h"

REGISTER_COMPONENT(PathfindingVisual)

void PathfindingVisual::OnEnable() {
    GetComponent<engine::MeshRenderer>()->color = {1, 1, 1, 0.5f};
    if (!pathfindingGridSetup) pathfindingGridSetup = engine::World::FindComponent<PathfindingGridSetup>();
    if (!pathfindingGridSetup) return;
    // The callback serves grids that are still to come; a grid that is already there is taken on
    // the next line.
    pathfindingGridSetup->pathfindingVisual = {this, &PathfindingVisual::SetGrid};
    if (Grid* grid = pathfindingGridSetup->pathfindingGrid.get()) SetGrid(*grid);
}

void PathfindingVisual::OnDisable() {
    if (pathfindingGridSetup) pathfindingGridSetup->pathfindingVisual = nullptr;
}

void PathfindingVisual::SetGrid(Grid& grid) {
    UpdateVisual(grid);
    // Removed first, so that the same grid given twice doesn't call back twice.
    grid.OnGridObjectChanged.Remove({this, &PathfindingVisual::Grid_OnGridValueChanged});
    grid.OnGridObjectChanged.Add({this, &PathfindingVisual::Grid_OnGridValueChanged});
}

void PathfindingVisual::LateUpdate() {
    if (std::exchange(updateMesh, false) && pathfindingGridSetup)
        UpdateVisual(*pathfindingGridSetup->pathfindingGrid);
}

void PathfindingVisual::UpdateVisual(Grid& grid) {
    MeshUtils::Arrays mesh = MeshUtils::CreateEmptyMeshArrays(grid.width * grid.height);
    for (int x = 0; x < grid.width; ++x)
        for (int y = 0; y < grid.height; ++y) {
            // A file may name a kind that has no square.
            float end = std::clamp(kcWidthImg * float(grid.GetGridObject(x, y)->typeNode), kcWidthImg, 1.f);
            // Kind 2 has its end at 0.5 and shows the picture from 0.25 to 0.5 both ways; a kind
            // above 4 gets the last square. The index counts up each column in turn, so no two
            // cells share a quad.
            MeshUtils::AddToMeshArrays(mesh, y + x * grid.height, grid.GetWorldPosition(x, y), 0,
                                       {grid.cellSize, grid.cellSize}, {end - kcWidthImg, end - kcWidthImg},
                                       {end, end});
        }
    std::vector<engine::Painter::Vertex> vertices;
    // The uvs count from the lower edge of the picture, so their height is turned over for the
    // painter.
    for (size_t i = 0; i < mesh.vertices.size(); ++i)
        vertices.push_back({mesh.vertices[i], {mesh.uvs[i].x, 1 - mesh.uvs[i].y}, {}});
    GetComponent<engine::MeshRenderer>()->SetMesh(std::move(vertices), std::move(mesh.triangles));
}
