#include "battle/popups/PopupLose.h"

#include "battle/hud/ControlUIGamePlay.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/popups/PopupPause.h"
#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "model/GameData.h"
#include "model/heroes/Answers.h"
#include "model/heroes/UnitsGroup.h"
#include "model/texts/Localization.h"
#include "units/unit/BaseUnit.h"

// The strongest devil left on the field whom none of those sent could hurt.
static CharacterData* FoundNoMatch() {
    const UnitsGroup& units = *GameData::Instance()->UnitsGroup();
    const MainGamePlay& battle = *MainGamePlay::Instance;
    if (battle.mUseUnitCount.empty()) return nullptr;
    CharacterData* found = nullptr;
    int health = 0;
    for (const BrainUnit* brain : battle.listBrainUnit) {
        const BaseUnit& unit = *brain->baseUnit;
        if (!unit.IsFoe() || unit.IsBase() || unit.unitHpData.hp <= health) continue;
        auto* devil = static_cast<CharacterData*>(units.GetUnitDataByOldId(false, unit.idUnit));
        if (!devil || std::ranges::any_of(battle.mUseUnitCount, [&](const auto& sent) {
                return Answers::CanHurt(*units.GetCharacterData(sent.first), *devil);
            }))
            continue;
        found = devil;
        health = unit.unitHpData.hp;
    }
    return found;
}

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
    else if (MainGamePlay::IsMission())
        Advise();
    ShowLoss();
}

void PopupLose::Advise() {
    CharacterData* devil = FoundNoMatch();
    CharacterData* hero = devil ? Answers(*devil).Best() : nullptr;
    if (!hero) return;
    const auto advice = hero->Unlocked() ? Localization::LOSE_SEND : Localization::LOSE_RESCUE;
    txtAdvice->text = Utilities::Common::Format(Localization::Get(advice), devil->GetName());
    helper->Show(hero);
}

void PopupLose::ShowLoss() {
    groupSecondChance->SetActive(false);
    groupLose->SetActive(true);
    Play(*fxModel, "Fail_start", "Fail_idle");
    FinishCounting();
    // "Continue" lies where the cards were, and a finger that still wants one must not skip the advice.
    constexpr float kCountSeconds = 1, kDelay = 1;
    CountGold(0, totalGold, kCountSeconds, kDelay);
    efectStar1->SetActive(true);
}

void PopupLose::OnRewardedAdCompleted(bool isCompleted) {
    if (isCompleted) MainGamePlay::Instance->ReviceBaseAlly();
}

REGISTER_COMPONENT(PopupLose)
