#include "battle/popups/PopupLose.h"

#include "battle/hud/ControlUIGamePlay.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/popups/PopupPause.h"
#include "engine/scene/RegisterComponent.h"

void PopupLose::OnCreate() { btnNoThank->click.Add({this, &PopupLose::ShowLoss}); }

engine::Routine PopupLose::OfferToDecline() {
    btnNoThank->GetObject()->SetActive(false);
    co_await engine::RealSeconds(2);
    btnNoThank->GetObject()->SetActive(true);
}

void PopupLose::SetInfo(const std::vector<RewardInfo>& rwComp, ControlUIGamePlay* hud) {
    btnPlayOn->GetObject()->SetActive(false);
    textContent->GetObject()->SetActive(false);
    btnMenu->click.Clear();
    btnMenu->click.Add({hud, &ControlUIGamePlay::ClickBtnMenu});
    if (!PopupPause::CanRetry()) btnMenu->GetObject()->Rect()->anchoredPosition.x = xModeBossMap;

    totalGold = Total(rwComp, IDs::CURRENCY_GOLD);
    int medals = Total(rwComp, IDs::CURRENCY_MEDAL);
    ShowBox(*txtGoldRW, "0", totalGold > 0);
    ShowMedals(medals);
    if (totalGold + medals == 0)
        txtAdvice->text = "Here your army fights alone. Raise its levels and ranks, then come back!";
    ShowLoss();
}

void PopupLose::ShowLoss() {
    groupSecondChance->SetActive(false);
    groupLose->SetActive(true);
    Play(*fxModel, "Fail_start", "Fail_idle");
    FinishCounting();
    CountGold(0, totalGold, 1);
    efectStar1->SetActive(true);
}

void PopupLose::OnRewardedAdCompleted(bool isCompleted) {
    if (isCompleted) MainGamePlay::Instance->ReviceBaseAlly();
}

REGISTER_COMPONENT(PopupLose)
