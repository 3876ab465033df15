#include "tools/editor/world/PopupCreateWorldUI.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "tools/editor/common/ToolFolder.h"
#include "tools/editor/world/CreateWorldMapToolPanel.h"

using Utilities::Common::Format;
using Utilities::Common::ParseInt;

REGISTER_COMPONENT(PopupCreateWorldUI)
REGISTER_COMPONENT(PopupCreateWorldId)
REGISTER_COMPONENT(PopupEditWorldTool)

void PopupCreateWorldUI::Build() {
    Form form = Begin("Worlds", 6);
    const ToolFolder folder = ToolFolder::Worlds();
    form.Hint(folder.File(0).parent_path().string());
    for (int id : folder.List()) {
        bool reads = folder.Load<InfoWorldStage>(id).has_value();
        form.Button(Format("world{0}", id), std::to_string(id),
                    [this, id] { Popup<PopupEditWorldTool>().SetInfo(id); })
            .Tint(reads ? Ink::kPlain : Ink::kNone);
    }
    form.Button("btnAddStage", "+ World", [this] { Popup<PopupCreateWorldId>().SetInfo(); }).Tint(Ink::kMain);
}

// ---- a new one

void PopupCreateWorldId::SetInfo() {
    mIdText.clear();
    Show();
    SelectFirstField();
}

bool PopupCreateWorldId::IsTaken() const {
    std::optional<int> id = ParseInt(mIdText);
    return id && std::ranges::count(ToolFolder::Worlds().List(), *id) > 0;
}

void PopupCreateWorldId::Build() {
    Form form = Begin("New world", 3);
    form.Text("idInput", "Id: a whole number from 1", {this, mIdText}).Span(1.5f);
    form.Label("txtError").Span(1.5f).Tint(Ink::kError).Says([this] {
        return IsTaken() ? "That id is taken." : "";
    });
    OkAndCancel();
}

void PopupCreateWorldId::Confirm() {
    int id = ParseInt(mIdText).value_or(0);
    if (id <= 0 || IsTaken()) return;
    Owner<CreateWorldMapToolPanel>().OkCreateWorld(id);
    Hide();
}

// ---- one of the list

void PopupEditWorldTool::SetInfo(int id) {
    idNow = id;
    Show();
}

void PopupEditWorldTool::Build() {
    Form form = Begin(Format("World {0}", idNow), 3);
    auto world = ToolFolder::Worlds().Load<InfoWorldStage>(idNow);
    form.Hint(world ? Format("Groups: {0}.  Stages in a run: {1}.", world->listInfoGroup.size(),
                             CreateWorldMapToolPanel::CountStages(*world))
                    : "Its file can't be read.");
    Footer()
        .Button("btnDelete", "Delete file",
                [this] {
                    Owner<CreateWorldMapToolPanel>().DeleteWorldOnClick(idNow);
                    Hide();
                })
        .Tint(Ink::kDanger);
    Footer().Button("btnEdit", "Edit", [this] { Confirm(); }).Tint(Ink::kMain).AtRight();
}

void PopupEditWorldTool::Confirm() {
    Hide();
    Owner<CreateWorldMapToolPanel>().EditWorldOnClick(idNow);
}
