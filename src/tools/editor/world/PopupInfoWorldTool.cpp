#include "tools/editor/world/PopupInfoWorldTool.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "model/design/WorldInfoGameplay.h"
#include "tools/editor/world/CreateWorldMapToolPanel.h"
#include "tools/editor/world/PopupAllGroupStageTool.h"

using Utilities::Common::Format;

REGISTER_COMPONENT(PopupInfoWorldTool)

void PopupInfoWorldTool::SetInfo(Lens<InfoWorldStage> world) {
    infoWorldStage = std::move(world);
    Show();
}

void PopupInfoWorldTool::Build() {
    constexpr float kLeastHeight = 480, kGutter = 0.15f;
    Form form = Begin(Format("World {0}", infoWorldStage->id), 9.8f);
    Ferrowind::WorldInfoGameplay tables;
    tables.Init();
    if (!tables.GetWorldInfoGameplay(infoWorldStage->id))
        form.Hint(
            "It offers the abilities of world 1, for want of a row of its own in "
            "DataInGame/WorldInfoGameplay.");
    BuildGroups(form.Group("groups", 1.7f));
    mStrut = &form.Label("gutter").Span(kGutter).Height(kLeastHeight);
    BuildDraws(form.Group("draws", 5));
    form.Label("gutter").Span(kGutter);

    mBonuses = form.Group("bonuses", 2.8f);
    mBonuses->Heading("Enemy bonuses");
    mBonuses->Hint("0.25 makes them a quarter stronger");
    mBonuses->Label("column", "Wins").Span(0.8f).Height(26);
    for (const char* column : {"Attack", "Health"}) mBonuses->Label("column", column).Height(26);
    mListInfoBonus.clear();
    CheckAmountBonusStage(Surplus::IsCut);
    Owner<CreateWorldMapToolPanel>().AddSaveButtons(Footer());
}

void PopupInfoWorldTool::BuildGroups(Form form) {
    auto groups = infoWorldStage[&InfoWorldStage::listInfoGroup];
    form.Heading("Groups");
    form.Hint("What the run draws from");
    form.Rows("group", groups, [](Form row, Lens<InfoGroupStage> group, size_t) {
        row.Label("txtIdGroup", std::to_string(group->idGroup)).Span(0.6f);
        row.Label("txtSLStage", Format("{0} stage", group->listIdStage.size())).Span(0);
    });
    form.Button("btnEditListGroup", "Edit groups…",
                [this, groups] { Popup<PopupAllGroupStageTool>().SetInfo(groups); })
        .Span(0);
}

// ---- draws

void PopupInfoWorldTool::BuildDraws(Form form) {
    auto draws = infoWorldStage[&InfoWorldStage::listInfoPoolInWorld];
    form.Heading("Draws");
    form.Hint("In the order of the run; no stage is drawn twice");
    form.Rows("pool", draws,
              [this](Form row, Lens<InfoPoolInWorldStage> draw, size_t i) { BuildDraw(row, draw, i); });
    form.Add("btnAdd", "+ Draw", draws, InfoPoolInWorldStage{int(draws->size()) + 1, 1, 1});
}

void PopupInfoWorldTool::BuildDraw(Form row, Lens<InfoPoolInWorldStage> draw, size_t index) {
    auto draws = infoWorldStage[&InfoWorldStage::listInfoPoolInWorld];
    row.Label("txtTitleIndex", Format("Pool {0}", draw->id)).Span(0.6f);
    row.Number("inputIdGroupGet", "From group", draw[&InfoPoolInWorldStage::idGroupGet]).Span(0.8f);
    row.Number("inputIdAmountGet", "Stages", draw[&InfoPoolInWorldStage::amountGet])
        .Span(0.8f)
        .Then([this] { CheckAmountBonusStage(Surplus::Stays); })
        .WhenLeft([this] { CheckAmountBonusStage(Surplus::IsCut); });
    row.Label("txtError").Span(1.7f).Tint(Ink::kError).Says([this, index] { return DescribeDraw(index); });
    row.Move(draws, index, [this] { RenumberDraws(); });
    row.Delete(draws, index).Then([this] { RenumberDraws(); });
}

// What keeps a draw from getting its stages, if anything does.
std::string PopupInfoWorldTool::DescribeDraw(size_t index) const {
    const auto& draws = infoWorldStage->listInfoPoolInWorld;
    if (index >= draws.size()) return {};
    int idGroup = draws[index].idGroupGet;
    if (std::ranges::count(infoWorldStage->listInfoGroup, idGroup, &InfoGroupStage::idGroup) == 0)
        return "No such group";
    int64_t left = 0;
    for (const InfoGroupStage& group : infoWorldStage->listInfoGroup)
        if (group.idGroup == idGroup) left += int64_t(group.listIdStage.size());
    for (size_t i = 0; i < index; ++i)
        if (draws[i].idGroupGet == idGroup) left -= std::clamp<int64_t>(draws[i].amountGet, 0, left);
    return draws[index].amountGet > left ? Format("The group has {0} left", left) : "";
}

void PopupInfoWorldTool::RenumberDraws() {
    int id = 0;
    for (InfoPoolInWorldStage& draw : infoWorldStage->listInfoPoolInWorld) draw.id = ++id;
}

// ---- bonuses

void PopupInfoWorldTool::CheckAmountBonusStage(Surplus surplus) {
    std::vector<InfoBonusByStageWin>& rows = infoWorldStage->listStatsBonusByStageWin;
    size_t total = size_t(CreateWorldMapToolPanel::CountStages(*infoWorldStage));
    if (surplus == Surplus::IsCut && rows.size() > total) rows.resize(total);
    while (rows.size() < std::min<size_t>(total, CreateWorldMapToolPanel::kMostStages))
        rows.push_back({int(rows.size()), 0, 0});
    RefreshListInfoBonus();
}

void PopupInfoWorldTool::RefreshListInfoBonus() {
    auto bonuses = infoWorldStage[&InfoWorldStage::listStatsBonusByStageWin];
    // Rows are cut as the pointer comes down elsewhere, and the button under it must not slip away.
    if (!mListInfoBonus.empty())
        mStrut->Height(
            std::max(mStrut->GetObject()->Rect()->Size().y, mBonuses->Cell().GetObject()->Rect()->Size().y));
    for (; mListInfoBonus.size() > bonuses->size(); mListInfoBonus.pop_back()) {
        mListInfoBonus.back()->SetActive(false);
        mListInfoBonus.back()->Destroy();
    }
    for (size_t i = mListInfoBonus.size(); i < bonuses->size(); ++i) {
        Form row = mBonuses->Group(Format("bonus{0}", i));
        row.Label("txtIndexStage", std::to_string(bonuses[i]->index)).Span(0.8f);
        row.Number("inputCsATK", "", bonuses[i][&InfoBonusByStageWin::statsBonusAtkEnemy]);
        row.Number("inputCsHP", "", bonuses[i][&InfoBonusByStageWin::statsBonusHpEnemy]);
        mListInfoBonus.push_back(row.Cell().GetObject());
    }
}
