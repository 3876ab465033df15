/*
 * Builds the editing popups for units that stand on the map at the start and for the units of a
 * wave, both with the controls of EntryForm. The wave popup is given a title and a lens to the
 * entries by SetInfo, which must come before Build can show them. Its rows share mUnfolded, the
 * place of the one entry shown in full, while the others get a short summary.
 */
#include "tools/editor/waves/EntryPopups.h"

#include "engine/scene/RegisterComponent.h"
#include "model/Config.h"
#include "tools/editor/stage/ToolCreateStageMapPanel.h"
#include "tools/editor/waves/EntryForm.h"

void PopupEditEnemyStart::Build() {
    // The base has the same data as a start unit, so its id alone decides the title.
    bool isBase = Element()->id == Config::ID_CB_BASE_ZOMBIE;
    Form form = Begin(isBase ? "Barrier" : "Start unit", EntryForm::kColumns);
    EntryForm entry(Owner<ToolCreateStageMapPanel>(), Element());
    entry.AddMainOfStart(form);
    entry.AddDetails(form);
    DeleteAndDone();
}

void PopupEditUnitInWave::SetInfo(std::string title, ListLens<InfoEnemyWave> entries) {
    mTitle = std::move(title);
    mEntries = std::move(entries);
    mUnfolded.reset();
    Show();
}

void PopupEditUnitInWave::Build() {
    Form form = Begin(mTitle, EntryForm::kColumns);
    std::vector<int> points;
    for (const InfoPosSpawn& point : Owner<ToolCreateStageMapPanel>().Stage()->arrInfoPosSpawn)
        points.push_back(point.id);
    form.Hint("The entries come one after the other. Spawn points of this stage: " + Joined(points, ", "));
    form.Rows("entry", mEntries,
              [this](Form row, Lens<InfoEnemyWave> entry, size_t i) { BuildEntry(row, entry, i); });
    Footer().Button("btnAdd", "+ Entry", [this] { Add(); }).Tint(Ink::kMain);
    Done();
}

void PopupEditUnitInWave::BuildEntry(Form row, const Lens<InfoEnemyWave>& entry, size_t index) {
    EntryForm controls(Owner<ToolCreateStageMapPanel>(), entry);
    controls.AddMainOfWave(row);
    bool isUnfolded = mUnfolded == index;
    // mUnfolded holds a place, not an entry. Moves and deletions shift places, so both fold the
    // row; otherwise the details could open under a neighbour.
    auto fold = [this] { mUnfolded.reset(); };
    // With entry 2 unfolded its button reads "Less": the action sets 2 again and the follow-up
    // clears it.
    row.Button("btnMore", isUnfolded ? "Less" : "More", [this, index] { mUnfolded = index; })
        .Then(isUnfolded ? fold : Form::Action())
        .Tint(isUnfolded ? Ink::kChosen : Ink::kPlain)
        .Span(0.8f)
        .AtRight();
    row.Move(mEntries, index, fold);
    row.Delete(mEntries, index).Then(fold);
    if (isUnfolded)
        controls.AddDetails(row);
    else if (std::string summary = EntryForm::Summary(*entry); !summary.empty())
        row.Hint(summary);
}

void PopupEditUnitInWave::Add() {
    InfoEnemyWave entry =
        ToolCreateStageMapPanel::NewEntry(Owner<ToolCreateStageMapPanel>().ID_UNIT_LAST_CHOISE_IN_TOOL);
    entry.indexPosition = 1;
    mEntries->push_back(entry);
    ScrollToEnd();
}

REGISTER_COMPONENT(PopupEditEnemyStart)
REGISTER_COMPONENT(PopupEditUnitInWave)
