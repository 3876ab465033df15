/*
 * Lists the stages in the editor's folder and edits the mode, camera size and bonuses of one. The
 * list keeps a text and a colour for each file, so that redrawing reads no stage again; a changed
 * file needs RefreshStageUI. Creating, changing, deleting and opening go through the stage panel.
 * A mode is written as soon as it is picked, but a camera size only when the popup is left.
 */
#include "tools/editor/stage/StagePopups.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "tools/editor/common/StageModes.h"
#include "tools/editor/common/ToolFolder.h"
#include "tools/editor/stage/ToolCreateStageMapPanel.h"

using Utilities::Common::Format;

// ---- the list

PopupCreateStageFirst::Row PopupCreateStageFirst::ReadRow(int idStage) {
    auto stage = ToolFolder::Stages().Load<InfoStage>(idStage);
    // A file that can't be read still gets a row, so the author sees that it exists.
    if (!stage) return {idStage, Format("{0}  can't be read", idStage), Ink::kNone};
    int mode = stage->typeModeGame;
    return {idStage,
            Format("{0}  {1}", idStage, stage->name.empty() ? StageModes::NameOf(mode) : stage->name),
            StageModes::ColorOf(mode)};
}

void PopupCreateStageFirst::SetupInfo() {
    listStageUI.clear();
    for (int id : ToolFolder::Stages().List()) listStageUI.push_back(ReadRow(id));
    Show();
}

// Reads one file again and leaves the other rows as they are. An id that isn't in the list adds no
// row.
void PopupCreateStageFirst::RefreshStageUI(int idStage) {
    for (Row& row : listStageUI)
        if (row.id == idStage) row = ReadRow(idStage);
    Refresh();
}

void PopupCreateStageFirst::Build() {
    // More than 24 stages get the wider form: 24 still use 6, and 25 use 10.
    Form form = Begin("Stages", listStageUI.size() > 24 ? 10 : 6);
    form.Hint((listStageUI.empty() ? "None yet in " : "In ") +
              ToolFolder::Stages().File(0).parent_path().string());
    for (const Row& row : listStageUI)
        form.Swatch(Format("stage{0}", row.id), row.text, row.color,
                    [this, id = row.id] { Popup<PopupEditStageUI>().SetInfo(id); })
            .Span(2);
    Footer()
        .Button("btnAddStage", "+ Stage", [this] { Popup<PopupCreateStage>().SetInfo(); })
        .Tint(Ink::kMain);
}

void PopupCreateStage::SetInfo() {
    // The check looks for the file itself, so it also counts stages that were stored after the
    // list was read.
    Ask({"New stage", "Mode", StageModes::All(), [](int id) { return ToolFolder::Stages().Has(id); },
         [this](int id, int mode) { Owner<ToolCreateStageMapPanel>().OkCreateStage(id, mode); },
         StageModes::MeaningOf});
}

// ---- a stored stage

void PopupEditStageUI::SetInfo(int idStage) {
    auto stage = Owner<ToolCreateStageMapPanel>().LoadStage(idStage);
    // Returns before any field changes, so a failed load leaves the values of the last stage.
    if (!stage) return;
    idStageNow = idStage;
    typeModeStage = stage->typeModeGame;
    // Two copies: the field edits the first, and the second shows on leaving whether it changed.
    mSizeCamera = mStoredSizeCamera = stage->minSizeCamera;
    Show();
}

void PopupEditStageUI::Build() {
    Form form = Begin(Format("Stage {0}", idStageNow), 4);
    // The select has already written typeModeStage when Then runs, so the change stores the new
    // mode.
    form.Select("typeStage", "Mode", {this, typeModeStage}, StageModes::All()).Span(2).Then([this] {
        Owner<ToolCreateStageMapPanel>().ChangeStage(
            idStageNow, "mode", [this](InfoStage& stage) { stage.typeModeGame = typeModeStage; });
    });
    form.Number("sizeCameraInput", "Closest camera size (0: the usual 7)", Lens<float>(this, mSizeCamera))
        .Span(2);
    // The text comes from a function, so that it can follow the mode picked above.
    form.Hint("").Says([this] { return StageModes::MeaningOf(typeModeStage); });
    DeleteFileButton([this] { Owner<ToolCreateStageMapPanel>().DeleteStageOnClick(idStageNow); });
    Footer().Button("btnEdit", "Open", [this] { Confirm(); }).Tint(Ink::kMain).AtRight();
}

void PopupEditStageUI::Back() {
    Hide();
    // An untouched size compares equal exactly, as both were set from one value, and the file
    // isn't written. With 0 stored and 9 typed, it is written.
    if (mSizeCamera == mStoredSizeCamera) return;
    Owner<ToolCreateStageMapPanel>().ChangeStage(
        idStageNow, "camera size", [this](InfoStage& stage) { stage.minSizeCamera = mSizeCamera; });
}

void PopupEditStageUI::Confirm() {
    // Stores a changed camera size first, so that the stage is opened with it.
    Back();
    Owner<ToolCreateStageMapPanel>().EditStageOnClick(idStageNow);
}

// ---- the open stage

void PopupInfoOtherStage::SetInfo(Lens<InfoStage> stage) {
    mStage = std::move(stage);
    Show();
}

void PopupInfoOtherStage::Build() {
    // Both factors are bound to the open stage through the lens and change it directly; storing it
    // is left to others.
    Form form = Begin("Bonuses of the enemies", 4);
    form.Number("inputBonusAtk", "Factor of their attack", mStage[&InfoStage::statsBonusAtkEnemy]).Span(2);
    form.Number("inputBonusHP", "Factor of their health", mStage[&InfoStage::statsBonusHpEnemy]).Span(2);
    form.Hint("Only kept with the stage: a run takes the bonuses of its world.");
    Done();
}

REGISTER_COMPONENT(PopupCreateStageFirst)
REGISTER_COMPONENT(PopupCreateStage)
REGISTER_COMPONENT(PopupEditStageUI)
REGISTER_COMPONENT(PopupInfoOtherStage)
