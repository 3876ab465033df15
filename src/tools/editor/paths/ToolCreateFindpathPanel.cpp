/*
 * Builds the tool bar of the path editor from the state of the tool and a few flags of its own. A
 * press changes a flag or calls the tool, and the bar is then built anew from what holds by that
 * time. The table of node kinds supplies both the brush on show and the choices for it.
 */
#include "tools/editor/paths/ToolCreateFindpathPanel.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "framework/debug/Debug.h"
#include "tools/editor/common/PopupChoise.h"
#include "tools/editor/paths/ToolCreateFindpath.h"

REGISTER_COMPONENT(ToolCreateFindpathPanel)

namespace {

struct TypeNodeUI {
    int type;
    const char* label;
    engine::Color color;
    const char* meaning;
};
constexpr TypeNodeUI kTypesOfNode[] = {
    {TypeManager::NODE_FINDPATH_GROUND, "Ground", {1, 1, 1}, "open to all"},
    {TypeManager::NODE_FINDPATH_WALL, "Wall", {0, 0, 0}, "stops all, bullets too"},
    {TypeManager::NODE_FINDPATH_FIRE, "Fire", {1, 0, 0}, "can be crossed"},
    {TypeManager::NODE_FINDPATH_WATER, "Water", {0, 0, 1}, "stops those who walk"}};

const TypeNodeUI* FindTypeOfNode(int type) {
    auto found = std::ranges::find(kTypesOfNode, type, &TypeNodeUI::type);
    // Points into the table, which lasts as long as the program, so callers may keep it.
    return found == std::end(kTypesOfNode) ? nullptr : found;
}

}  // namespace

void ToolCreateFindpathPanel::SelectTypePath(int type) {
    // A kind without a row is refused, because BuildBrush uses the row of typePathNow without
    // asking whether there is one.
    if (!FindTypeOfNode(type)) return Utilities::Common::Debug::Log("Chua co thong tin");
    typePathNow = type;
    // Closes the row of choices at the next build.
    mShowsTypes = false;
}

void ToolCreateFindpathPanel::LoadGamePlayScreen() { LeaveForBattle(); }

std::string ToolCreateFindpathPanel::Title() const {
    const Grid* grid = tool->land->pathfindingGridSetup->pathfindingGrid.get();
    std::string title = Utilities::Common::Format("PATHS Bg{0}, ", tool->idBgNow);
    // A grid without cells is treated like none, so the title never says 0 x 0.
    if (!grid || grid->width * grid->height == 0) return title + "no grid yet";
    return title + Utilities::Common::Format("{0} x {1} cells", grid->width, grid->height);
}

void ToolCreateFindpathPanel::BuildBar(Form bar) {
    SetHelp(
        "Drag the four markers round the road and build the grid, then paint its cells.   "
        "Drag beside the grid to pan, turn the wheel to zoom.");
    bar.Label("txtTitle", Title()).Span(3);
    BuildBrush(bar);
    bar.Label("txtTools", "Tools").Span(0.5f).AtRight();
    // Only the flag is turned here; the tools appear or go when the bar is built again.
    bar.Button("btnShowTool", mShowsTools ? "hide" : "show", [this] { mShowsTools = !mShowsTools; });
    if (mShowsTools) BuildTools(bar.Group("parentTool", 0, 7));
}

void ToolCreateFindpathPanel::BuildBrush(Form bar) {
    const TypeNodeUI& chosen = *FindTypeOfNode(typePathNow);
    bar.Label("txtBrush", "Paint with").Span(0.9f);
    bar.Swatch("btnSelectTypePath", chosen.label, chosen.color, [this] { mShowsTypes = true; })
        .Tint(Ink::kChosen);
    // The meaning and the choices take turns in the same place, depending on whether a kind is
    // being chosen.
    if (!mShowsTypes) {
        bar.Label("txtMeaning", chosen.meaning).Span(3);
        return;
    }
    for (const TypeNodeUI& kind : kTypesOfNode)
        bar.Swatch(kind.label, kind.label, kind.color, [this, type = kind.type] { SelectTypePath(type); });
}

void ToolCreateFindpathPanel::BuildTools(Form tools) {
    auto open = [this](int idBg) {
        // Picking the background that is already open must not load it, since loading goes back to
        // the saved grid.
        if (idBg != tool->idBgNow) tool->LoadBG(idBg);  // what is painted on the open one stays
    };
    tools.Button("btnSelectBg", "Background…", [this, open] { Popup<PopupChoiseBG>().SetInfo(open); });
    tools.Button("btnShowBlockClear", isShowBlock ? "hide block find" : "show block find", [this] {
        // Turned first, so that the tool is told the new state and the next build shows the
        // matching label.
        isShowBlock = !isShowBlock;
        tool->ShowBlockFind(isShowBlock);
    });
    // Offered only while the markers are shown, as the new grid is measured by them.
    if (isShowBlock)
        tools.Button("btnRenderFindPath", "New grid from markers", [this] { tool->loadInfoSizeFindPath(); });
    // AtRight also takes along the buttons that follow in the same line.
    tools.Button("btnRenderClear", "Clear to ground", [this] { tool->ClearPath(); })
        .Tint(Ink::kDanger)
        .AtRight();
    tools.Button("btnRefreshAllFile", "Refresh all files", [this] { tool->LoadAllFileRefreshNow(); });
    // Loads the open background on purpose, which the check in open would prevent, to drop what
    // was painted since the last save.
    tools.Button("btnRenderLoad", "Load saved grid", [this] { tool->LoadBG(tool->idBgNow); });
    tools.Button("btnRenderSave", "Save", [this] { tool->SavePath(); }).Tint(Ink::kMain);
}
