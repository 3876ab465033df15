#pragma once
#include "model/design/stage/InfoWorldStage.h"
#include "tools/editor/common/EditorPopup.h"

// A world at a glance: its groups, the draws that make a run, and a row of enemy bonuses for each stage of
// it.
class PopupInfoWorldTool : public EditorPopup {
public:
    FIELDS(PopupInfoWorldTool)
    void SetInfo(Lens<InfoWorldStage> world);

private:
    // While an amount is being typed it passes through smaller ones, which must not cost the author any rows.
    enum class Surplus { Stays, IsCut };

    void Build() override;
    void BuildGroups(Form form);
    void BuildDraws(Form form);
    void BuildDraw(Form row, Lens<InfoPoolInWorldStage> draw, size_t index);
    std::string DescribeDraw(size_t index) const;
    void RenumberDraws();
    void CheckAmountBonusStage(Surplus surplus);
    // Without building the form anew, which would take the field from under the author's hands.
    void RefreshListInfoBonus();

    Lens<InfoWorldStage> infoWorldStage;
    engine::Ref<FormCell> mStrut;  // keeps the form from getting lower
    std::optional<Form> mBonuses;
    std::vector<engine::Ref<engine::Object>> mListInfoBonus;  // its rows
};
