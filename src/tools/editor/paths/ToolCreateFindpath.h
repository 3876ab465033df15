#pragma once
#include <optional>

#include "tools/editor/common/DragCamera.h"
#include "tools/editor/common/LandView.h"
#include "tools/editor/common/UnsavedWork.h"

class ToolCreateFindpathPanel;

// The map of the path editor (scene ToolCreateFindpath): a background, the grid that units walk on there, and
// four markers from which a new grid is built. A stroke that begins on a cell paints; elsewhere it pans.
class ToolCreateFindpath : public engine::Component {
public:
    FIELDS(ToolCreateFindpath, land, dragCamera, panel, leftFindpath, rightFindpath, topFindpath, botFindpath)
    engine::Ref<LandView> land;
    engine::Ref<DragCamera> dragCamera;
    engine::Ref<ToolCreateFindpathPanel> panel;
    engine::Ref<engine::Object> leftFindpath, rightFindpath, topFindpath, botFindpath;
    int idBgNow = 1;

    void LoadBG(int idBg);  // with its grid; the open one goes back to what was saved
    void LoadPath(int idBg);
    void ShowBlockFind(bool shown);  // the markers
    // A new grid of open ground that reaches a little beyond the markers.
    void loadInfoSizeFindPath();
    void ClearPath();
    void SavePath();
    // Works out the areas of every file in the folder anew. What is shown stays.
    void LoadAllFileRefreshNow();
    Grid& ShownGrid() const { return *land->pathfindingGridSetup->pathfindingGrid; }

    void OnStart() override;
    void Update() override;

private:
    void PlaceMarkers(const PathfindingInBgData& info);
    PathfindingInBgData ShownPath() const;
    void BeginStroke(engine::Vec2 fromHolder);
    void PaintTo(engine::Vec2 place);

    engine::Ref<UnsavedWork> mWork;
    std::optional<engine::Vec2> mBrush;  // where the running stroke has got to
};
