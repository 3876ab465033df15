/*
 * Shows a background of the battle and its path grid. The land is a copy of a prefab that replaces
 * the copy before it, and the grid takes its size and then its cells from a path record. The two
 * are loaded by separate calls, so a change of background needs both.
 */
#include "tools/editor/common/LandView.h"

#include "engine/scene/RegisterComponent.h"
#include "model/Config.h"
#include "model/art/GPAssetsCollection.h"

void LandView::LoadBG(int idBg) {
    if (bgNow) bgNow->Destroy();
    engine::Object* land = GPAssetsCollection::instance().GetPrefabBG(idBg);
    bgNow = land->Copy(parentBG, land->Name());
    bgNow->SetLocalPosition({});
}

std::optional<PathfindingInBgData> LandView::LoadPath(int idBg) {
    auto info = Config::LoadPathFinding(idBg);
    // Without a file an empty record is shown, so the grid of the last background does not stay;
    // the caller still gets the empty result.
    LoadInfoPath(info.value_or(PathfindingInBgData{}));
    return info;
}

void LandView::LoadInfoPath(const PathfindingInBgData& info) {
    // Both sides fall to 0 together: 1200 by 50 becomes 0 by 0, and FillCells then finds no node
    // inside.
    bool fits = IsGridSize(float(info.width), float(info.height));
    pathfindingGridSetup->SetInfoFindpathGird(info.originPosition, fits ? info.width : 0,
                                              fits ? info.height : 0);
    FillCells(*pathfindingGridSetup->pathfindingGrid, info);
}

bool LandView::IsGridSize(float width, float height) {
    constexpr float kMostCellsAcross = 1000;
    return std::min(width, height) >= 0 && std::max(width, height) <= kMostCellsAcross;
}

void LandView::FillCells(Grid& grid, const PathfindingInBgData& info) {
    for (const NodeGirdPathfindingData& node : info.listNode)
        if (grid.IsInside(node.x, node.y)) grid.GetGridObject(node.x, node.y)->SetInfo(node.typeNode);
    grid.TriggerGridObjectChanged(0, 0);
}

REGISTER_COMPONENT(LandView)
