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
    LoadInfoPath(info.value_or(PathfindingInBgData{}));
    return info;
}

void LandView::LoadInfoPath(const PathfindingInBgData& info) {
    constexpr int kMostCellsAcross = 1000;
    bool fits =
        std::min(info.width, info.height) >= 0 && std::max(info.width, info.height) <= kMostCellsAcross;
    pathfindingGridSetup->SetInfoFindpathGird(info.originPosition, fits ? info.width : 0,
                                              fits ? info.height : 0);
    Grid& grid = *pathfindingGridSetup->pathfindingGrid;
    for (const NodeGirdPathfindingData& node : info.listNode)
        if (grid.IsInside(node.x, node.y)) grid.GetGridObject(node.x, node.y)->SetInfo(node.typeNode);
    grid.TriggerGridObjectChanged(0, 0);
}

REGISTER_COMPONENT(LandView)
