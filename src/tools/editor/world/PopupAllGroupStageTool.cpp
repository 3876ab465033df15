/*
 * Edits the groups of a world in place, through the lens that SetInfo receives. A group keeps two
 * parallel lists, the stage ids and the abilities won, where one index stands for one stage. The
 * steps that add, delete or show a stage therefore treat both lists together, and BuildGroup first
 * makes sure that the second is long enough.
 */
#include "tools/editor/world/PopupAllGroupStageTool.h"

#include "engine/scene/RegisterComponent.h"
#include "tools/editor/common/StageModes.h"

REGISTER_COMPONENT(PopupAllGroupStageTool)

namespace {
constexpr int kNewStageOfGroup = 101, kUsualAbilities = 1;
}

void PopupAllGroupStageTool::SetInfo(ListLens<InfoGroupStage> groups) {
    listInfoGroup = std::move(groups);
    Show();
}

void PopupAllGroupStageTool::Build() {
    Form form = Begin("Groups of stages", 9);
    form.Rows("group", listInfoGroup,
              [this](Form row, Lens<InfoGroupStage> group, size_t i) { BuildGroup(row, group, i); });
    // The id offered is the count plus one, so with two groups it is 3. It stays editable in the
    // row.
    Footer()
        .Add("btnAdd", "+ Group", listInfoGroup, InfoGroupStage{int(listInfoGroup->size()) + 1, {}, {}})
        .Then([this] { ScrollToEnd(); });
    Done();
}

void PopupAllGroupStageTool::BuildGroup(Form row, Lens<InfoGroupStage> group, size_t index) {
    // BuildStage reads both lists at the same index, so the second must not be shorter. It is
    // refilled whole: three stages with a single number get 1, 1, 1.
    if (group->listAmounSkillComp.size() < group->listIdStage.size())
        group->listAmounSkillComp.assign(group->listIdStage.size(), kUsualAbilities);

    row.Number("inputId", "Group id", group[&InfoGroupStage::idGroup]);
    // The group counts itself, so only a count above 1 means a duplicate. The lens is tested
    // first, because the group may be gone by then.
    row.Label("txtError", "Another group has this id.").Span(3).Tint(Ink::kError).ShownIf([this, group] {
        return group && std::ranges::count(*listInfoGroup, group->idGroup, &InfoGroupStage::idGroup) > 1;
    });
    row.Move(listInfoGroup, index);
    row.Delete(listInfoGroup, index);

    Form stages = row.Group("stages");
    stages.Rows(
        "stage", group[&InfoGroupStage::listIdStage],
        [&](Form card, Lens<int>, size_t i) { BuildStage(card, group, i); }, 2.25f);
    stages
        .Button("btnAddStage", "+ Stage",
                [group] {
                    // Cuts off surplus numbers first. With two stages and four numbers, the new
                    // number would otherwise land at index 4 instead of 2, beside the wrong stage.
                    group->listAmounSkillComp.resize(group->listIdStage.size());
                    group->listIdStage.push_back(kNewStageOfGroup);
                    group->listAmounSkillComp.push_back(kUsualAbilities);
                })
        .Tint(Ink::kMain);
}

void PopupAllGroupStageTool::BuildStage(Form row, Lens<InfoGroupStage> group, size_t index) {
    Lens<int> idStage = group[&InfoGroupStage::listIdStage][index];
    // Read from the stage's file only when the id changes.
    auto mode = std::make_shared<std::optional<int>>(StageModes::OfStage(*idStage));
    // The mode is shared by pointer, so the value stored here also reaches the colour strip and
    // the label below. It is empty when no mode was found for the id.
    row.Number("inputIdStage", "Stage id", idStage).Span(0.9f).Then([mode, idStage] {
        *mode = StageModes::OfStage(*idStage);
    });
    row.Number("inputAmountSkillComp", "Abilities won", group[&InfoGroupStage::listAmounSkillComp][index])
        .Span(0.9f);
    row.Delete([group, index] {
        // Both lists lose the same index; otherwise the later stages would take over their
        // neighbours' numbers.
        EraseAt(group->listIdStage, index);
        EraseAt(group->listAmounSkillComp, index);
    });
    row.Button("bg", "", {}).OnNewLine().Span(0.22f).Height(26).Tint([mode] {
        return StageModes::ColorOf(*mode);
    });
    row.Label("txtMode").Span(0).Height(26).Says(
        [mode] { return *mode ? StageModes::NameOf(**mode) : "no such stage file"; });
}
