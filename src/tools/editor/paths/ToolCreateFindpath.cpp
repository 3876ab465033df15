/*
 * Loads, paints, builds and saves the walking grid of a background. Opening goes through
 * UnsavedWork, which says whether the saved or the unsaved state is wanted; ShownPath gathers what
 * is on screen when that state has to be written. Strokes start in BeginStroke and are carried on
 * by Update, with PaintTo filling the way between two places. The areas are not kept up while
 * painting but worked out from the cells whenever a path is written.
 */
#include "tools/editor/paths/ToolCreateFindpath.h"

#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/storage/Files.h"
#include "framework/common/Text.h"
#include "framework/debug/Debug.h"
#include "tools/editor/common/ToolFolder.h"
#include "tools/editor/paths/AreaBuilder.h"
#include "tools/editor/paths/ToolCreateFindpathPanel.h"

using engine::Vec2;
using Utilities::Common::Debug;
using Utilities::Common::Format;

REGISTER_COMPONENT(ToolCreateFindpath)

namespace {

void BuildAreas(Grid& grid, PathfindingInBgData& info) {
    AreaBuilder areas(grid);
    info.listAreaPathfinding = std::move(areas.listAreaPathfinding);
    info.arrGirdMap = std::move(areas.arrGirdMap);
}

bool RefreshGridFile(int idBg) {
    const ToolFolder folder = ToolFolder::Grids();
    Debug::Log("Load path finding : " + folder.File(idBg).string());
    auto info = folder.Load<PathfindingInBgData>(idBg);
    // The size is checked before a grid is made from it, since a file may hold any numbers. Such a
    // file is left unwritten and counts as failed.
    if (!info || !LandView::IsGridSize(float(info->width), float(info->height))) return false;
    Grid grid(info->width, info->height, info->cellSize, info->originPosition);
    // The cells must have their kinds before the areas are built from them.
    LandView::FillCells(grid, *info);
    BuildAreas(grid, *info);
    return folder.Save(idBg, *info);
}

// Compares places, since the number of a cell far outside the grid may not fit an int.
GridNode* CellUnder(Grid& grid, Vec2 place) {
    if (!engine::Rect{{grid.xStartMap, grid.yStartMap}, {grid.xEndMap, grid.yEndMap}}.Contains(place))
        return nullptr;
    return grid.GetGridObject(place);
}

}  // namespace

void ToolCreateFindpath::OnStart() {
    dragCamera->OnSwipeStarted.Add({this, &ToolCreateFindpath::BeginStroke});
    mWork = GetObject()->AddComponent<UnsavedWork>();
    // Watching starts before the first LoadBG, which already opens through mWork.
    mWork->Watch(*panel, ToolFolder::Grids(), [this] { return engine::WriteJson(ShownPath()); });
    LoadBG(1);
}

void ToolCreateFindpath::LoadBG(int idBg) {
    mWork->Open(idBg, [this, idBg](const ToolFolder& from) {
        idBgNow = idBg;
        land->LoadBG(idBg);
        // The saved grid comes first even if there is unsaved work, which is then laid over it. If
        // the unsaved file can't be read, the saved state stays on screen.
        LoadPath(idBg);
        if (!from.IsUnsaved()) return true;
        if (auto unsaved = panel->LoadFile<PathfindingInBgData>(from, idBg)) {
            land->LoadInfoPath(*unsaved);
            PlaceMarkers(*unsaved);
        }
        return true;
    });
}

void ToolCreateFindpath::LoadPath(int idBg) {
    std::optional<PathfindingInBgData> info = land->LoadPath(idBg);
    // The markers stay where they were, as there are no places to move them to.
    if (!info) return panel->WarnUnread(ToolFolder::Grids().File(idBg));
    PlaceMarkers(*info);
}

void ToolCreateFindpath::PlaceMarkers(const PathfindingInBgData& info) {
    leftFindpath->SetPosition(info.leftFindding);
    rightFindpath->SetPosition(info.rightFindding);
    topFindpath->SetPosition(info.topFindding);
    botFindpath->SetPosition(info.bottFindding);
}

void ToolCreateFindpath::ShowBlockFind(bool shown) {
    for (engine::Object* marker : {leftFindpath, rightFindpath, topFindpath, botFindpath})
        marker->SetActive(shown);
}

void ToolCreateFindpath::loadInfoSizeFindPath() {
    Vec2 from{leftFindpath->Position().x, botFindpath->Position().y};
    Vec2 to{rightFindpath->Position().x, topFindpath->Position().y};
    // Counts in half units, cut towards zero. With the left marker at 1.25 and the right at 5, the
    // 3.75 between them give 7 halves and, with 2 more, 9 cells. The grid starts at 1 - 0.25 =
    // 0.75.
    auto halves = [](Vec2 v) { return Vec2{std::trunc(2 * v.x), std::trunc(2 * v.y)}; };
    Vec2 cells = halves(to - from) + Vec2{2, 2};
    // Asked while the counts are still floats: markers the wrong way round can make them negative,
    // and far-off ones might not fit an int. On a refusal the old grid stays.
    if (!LandView::IsGridSize(cells.x, cells.y)) {
        std::string fault =
            Format("No grid has {0} x {1} cells. Are the markers the wrong way round?", cells.x, cells.y);
        Debug::LogWarning(fault);
        return panel->Warn(fault);
    }
    // Halving gives the start in whole units again, and the quarter moves it out beyond the left
    // and lower markers.
    land->pathfindingGridSetup->SetInfoFindpathGird(halves(from) / 2 - Vec2{0.25f, 0.25f}, int(cells.x),
                                                    int(cells.y));
}

void ToolCreateFindpath::ClearPath() {
    Grid& grid = ShownGrid();
    for (int x = 0; x < grid.width; ++x)
        for (int y = 0; y < grid.height; ++y)
            grid.GetGridObject(x, y)->SetTypeNode(TypeManager::NODE_FINDPATH_GROUND);
}

PathfindingInBgData ToolCreateFindpath::ShownPath() const {
    Grid& grid = ShownGrid();
    PathfindingInBgData info;
    info.width = grid.width;
    info.height = grid.height;
    info.cellSize = grid.cellSize;
    info.originPosition = grid.originPosition;
    info.leftFindding = leftFindpath->Position();
    info.rightFindding = rightFindpath->Position();
    info.topFindding = topFindpath->Position();
    info.bottFindding = botFindpath->Position();
    for (int x = 0; x < grid.width; ++x)
        for (int y = 0; y < grid.height; ++y)
            info.listNode.push_back({x, y, grid.GetGridObject(x, y)->typeNode});
    // Worked out from the grid itself, so the areas match the kinds just listed. The grid is only
    // read.
    BuildAreas(grid, info);
    return info;
}

// An unreadable file is set aside before the new one is written. A failed look at the disk counts
// as no file, since the error code keeps it from throwing.
void ToolCreateFindpath::SavePath() {
    const ToolFolder folder = ToolFolder::Grids();
    std::filesystem::path file = folder.File(idBgNow);
    Debug::Log(file.string());
    // What is shown did not come from a file that can't be read, which somebody may still want to mend.
    if (std::error_code none;
        std::filesystem::is_regular_file(file, none) && !folder.Load<PathfindingInBgData>(idBgNow))
        engine::Files::SetAside(file);
    mWork->Save();
}

void ToolCreateFindpath::LoadAllFileRefreshNow() {
    std::vector<int> ids = ToolFolder::Grids().List();
    Debug::Log(Format("So Luong file trong folder : {0}", ids.size()));
    std::string failed;
    for (int idBg : ids)
        if (!RefreshGridFile(idBg)) failed += " " + ToolFolder::Grids().File(idBg).filename().string();
    if (failed.empty()) return panel->Tell(Format("Files refreshed: {0}", ids.size()));
    Debug::LogWarning("Not refreshed:" + failed);
    panel->Warn("Left as they were, since they can't be read or written:" + failed);
}

// ---- painting

void ToolCreateFindpath::BeginStroke(Vec2 fromHolder) {
    Vec2 place = Vec2(dragCamera->parentCamera->Position()) + fromHolder;
    // A dragged item goes before painting, even above a cell. The choice made here holds for the
    // whole stroke, since Update drops the brush while the camera pans.
    dragCamera->pans = dragCamera->IsDraggingItem() || !CellUnder(ShownGrid(), place);
    if (dragCamera->pans) return;
    // PaintTo reads the brush as its starting place, so it has to be set first. With start and end
    // alike, it paints just the cell under the pointer.
    mBrush = place;
    PaintTo(place);
}

void ToolCreateFindpath::Update() {
    auto touches = engine::Input::Touches();
    if (touches.empty() || dragCamera->pans) mBrush.reset();
    // From here on there is at least one touch, as the brush was dropped when there was none.
    if (!mBrush) return;
    const engine::Touch& touch = touches.front();
    // A cancelled touch paints nothing more, but what the stroke has painted stays. An ended one
    // still paints its last piece before the brush goes.
    if (touch.phase != engine::Touch::Phase::Cancelled)
        PaintTo(dragCamera->mCamera->ScreenToWorld(touch.place));
    if (touch.phase == engine::Touch::Phase::Ended || touch.phase == engine::Touch::Phase::Cancelled)
        mBrush.reset();
}

// All along the way, so that a quick stroke leaves no gaps.
void ToolCreateFindpath::PaintTo(Vec2 place) {
    constexpr float kStep = 0.1f;
    // Hands out the old place and keeps the new one, from which the next call goes on.
    Vec2 from = *std::exchange(mBrush, place);
    // A way of 0.35 gives 4 steps of about 0.09, so none is longer than kStep. There is at least
    // one step, so the division below holds even for no way at all.
    int steps = int((place - from).Length() / kStep) + 1;
    // Starts at 1, since the call before has already painted the starting place.
    for (int i = 1; i <= steps; ++i) {
        GridNode* cell = CellUnder(ShownGrid(), Lerp(from, place, float(i) / float(steps)));
        // A stroke passes the same cell several times; one that already has the kind is not set
        // again.
        if (cell && cell->typeNode != panel->typePathNow) cell->SetTypeNode(panel->typePathNow);
    }
}
