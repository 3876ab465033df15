#include "battle/popups/PopupEndRun.h"

#include "battle/hud/ControlUIGamePlay.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/popups/PopupPickAbility.h"
#include "battle/world/WorldControlStage.h"
#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "model/ConfigMethod.h"

void PopupEndRun::SetInfo(bool isWon, const std::vector<RewardInfo>& rewards, ControlUIGamePlay* hud) {
    btnMenu->click.Clear();
    btnMenu->click.Add({hud, &ControlUIGamePlay::ClickBtnMenu});
    for (engine::Object* ofWon : {crestWon->GetObject(), shineWon.Get(), ribbonWon.Get()})
        ofWon->SetActive(isWon);
    for (engine::Object* ofLost : {crestLost->GetObject(), ribbonLost.Get()}) ofLost->SetActive(!isWon);

    const DataPlayerInWorldSave& run = WorldControlStage::dataPlayerInWorldSave();
    int seconds = int(run.secondsPlayed + MainGamePlay::Instance->timePlayBattle);
    txtRoad->text =
        Utilities::Common::Format(run.indexBonusEnemy == 1 ? "{0} stage won in {1}" : "{0} stages won in {1}",
                                  run.indexBonusEnemy, ConfigMethod::GetTime(seconds));
    ShowPicks(run.listIdAbilitiesSkillPick);

    totalGold = Total(rewards, IDs::CURRENCY_GOLD);
    StartRoutine(Present(isWon));
}

engine::Routine PopupEndRun::Present(bool isWon) {
    if (isWon) co_await LetWatchLastBlow();
    isWon ? Play(*crestWon, "Victory_start", "Victory_idle") : Play(*crestLost, "Fail_start", "Fail_idle");
    CountGold(0, totalGold, 1);
    efectStar1->SetActive(isWon);
}

// The latest ones, when there are more than places.
void PopupEndRun::ShowPicks(const std::vector<int>& idsAbility) {
    size_t shown = std::min(idsAbility.size(), picks.size());
    for (size_t i = 0; i < picks.size(); ++i) {
        picks[i]->GetObject()->SetActive(i < shown);
        if (i < shown) picks[i]->sprite = AbilityCard::IconOf(idsAbility[idsAbility.size() - shown + i]);
    }
    txtAdvice->GetObject()->SetActive(shown == 0);
}

REGISTER_COMPONENT(PopupEndRun)
