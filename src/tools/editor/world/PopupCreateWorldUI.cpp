/*
 * Lists the world files, asks for the id of a new world and shows a summary of one before it is
 * opened. These popups read the folder themselves, but hand creating, opening and deleting to
 * CreateWorldMapToolPanel, which knows whether the world concerned is the one in memory.
 */
#include "tools/editor/world/PopupCreateWorldUI.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "tools/editor/common/ToolFolder.h"
#include "tools/editor/world/CreateWorldMapToolPanel.h"

using Utilities::Common::Format;

REGISTER_COMPONENT(PopupCreateWorldUI)
REGISTER_COMPONENT(PopupCreateWorldId)
REGISTER_COMPONENT(PopupEditWorldTool)

void PopupCreateWorldUI::Build() {
    Form form = Begin("Worlds", 6);
    const ToolFolder folder = ToolFolder::Worlds();
    std::vector<int> ids = folder.List();
    // File(0) serves only to get the folder's path; no world 0 has to exist.
    form.Hint((ids.empty() ? "None yet in " : "In ") + folder.File(0).parent_path().string());
    for (int id : ids) {
        // Each file is loaded just to see whether it reads. A broken one keeps its button in
        // another tint, so that it can still be reached and deleted.
        bool reads = folder.Load<InfoWorldStage>(id).has_value();
        form.Button(Format("world{0}", id), std::to_string(id),
                    [this, id] { Popup<PopupEditWorldTool>().SetInfo(id); })
            .Tint(reads ? Ink::kPlain : Ink::kNone);
    }
    Footer()
        .Button("btnAddStage", "+ World", [this] { Popup<PopupCreateWorldId>().SetInfo(); })
        .Tint(Ink::kMain);
}

void PopupCreateWorldId::SetInfo() {
    Ask({"New world",
         "",
         {},
         [](int id) { return std::ranges::count(ToolFolder::Worlds().List(), id) > 0; },
         [this](int id, int) { Owner<CreateWorldMapToolPanel>().OkCreateWorld(id); }});
}

void PopupEditWorldTool::SetInfo(int id) {
    idNow = id;
    Show();
}

void PopupEditWorldTool::Build() {
    Form form = Begin(Format("World {0}", idNow), 3);
    // Read from the file, so unsaved changes to the open world don't show in these figures.
    auto world = ToolFolder::Worlds().Load<InfoWorldStage>(idNow);
    form.Hint(world ? Format("Groups: {0}.  Stages in a run: {1}.", world->listInfoGroup.size(),
                             CreateWorldMapToolPanel::CountStages(*world))
                    : "Its file can't be read.");
    DeleteFileButton([this] { Owner<CreateWorldMapToolPanel>().DeleteWorldOnClick(idNow); });
    Footer().Button("btnEdit", "Open", [this] { Confirm(); }).Tint(Ink::kMain).AtRight();
}

void PopupEditWorldTool::Confirm() {
    // Only this popup closes here. The list of worlds is hidden by EditWorldOnClick once the world
    // is there, so it remains when loading fails.
    Hide();
    Owner<CreateWorldMapToolPanel>().EditWorldOnClick(idNow);
}
