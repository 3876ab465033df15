#pragma once
#include "battle/popups/ResultPopup.h"
#include "engine/ui/graphics/Image.h"

// A run through a world is over, won or lost: how far it went, and what was picked on the way.
class PopupEndRun : public ResultPopup {
public:
    FIELDS_WITH_BASE(PopupEndRun, ResultPopup, crestWon, crestLost, shineWon, ribbonWon, ribbonLost, txtRoad,
                     txtAdvice, picks)
    engine::Ref<engine::SkeletonGraphic> crestWon, crestLost;
    engine::Ref<engine::Object> shineWon, ribbonWon, ribbonLost;
    engine::Ref<engine::Text> txtRoad, txtAdvice;  // the second stands where there is no pick to show
    std::vector<engine::Ref<engine::Image>> picks;

    void SetInfo(bool isWon, const std::vector<RewardInfo>& rewards, ControlUIGamePlay* hud);

private:
    engine::Routine Present(bool isWon);
    void ShowPicks(const std::vector<int>& idsAbility);
};
