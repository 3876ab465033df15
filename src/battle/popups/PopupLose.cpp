#include "battle/popups/PopupLose.h"

#include "battle/hud/ControlUIGamePlay.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/popups/PopupPause.h"
#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "model/GameData.h"
#include "model/heroes/Answers.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/texts/Localization.h"
#include "units/unit/BaseUnit.h"

// The strongest devil left on the field, of those that count.
template <class Counts>
static CharacterData* StrongestLeft(Counts counts) {
    const UnitsGroup& units = *GameData::Instance()->UnitsGroup();
    CharacterData* found = nullptr;
    int health = 0;
    for (const BrainUnit* brain : MainGamePlay::Instance->listBrainUnit) {
        const BaseUnit& unit = *brain->baseUnit;
        if (!unit.IsFoe() || unit.IsBase() || unit.unitHpData.hp <= health) continue;
        auto* devil = static_cast<CharacterData*>(units.GetUnitDataByOldId(false, unit.idUnit));
        if (!devil || !counts(*devil)) continue;
        found = devil;
        health = unit.unitHpData.hp;
    }
    return found;
}

// How many of each hero.
static const std::map<int, int>& Sent() { return MainGamePlay::Instance->mUseUnitCount; }

// Too little of what those sent can do would hurt it.
static bool IsNoMatch(const CharacterData& devil) {
    constexpr float kTooLittle = 0.33f;
    float sent = 0, shares = 0;
    for (auto [id, count] : Sent()) {
        const CharacterData& hero = *GameData::Instance()->UnitsGroup()->GetCharacterData(id);
        sent += float(count);
        shares += float(count) * Answers::ShareOf(hero, devil);
    }
    return shares < kTooLittle * sent;
}

// Rage must be earned by others first.
static bool CostsRage(const CharacterData& hero) { return hero.baseData().rageRequired > 0; }

static int HeroToRescue() { return GameData::Instance()->MissionsGroup()->LentHeroToRescue(); }

// Against a devil that too few could hurt: the best of the player's own who alone would do, or whom he can
// rescue now, or whom a gift may still bring. It is the same one until enough of him came, since to train a
// second costs another night's gold.
static CharacterData* MatchFor(const CharacterData& devil) {
    constexpr float kEnough = 0.5f;
    auto isEnough = [&](const CharacterData& hero) { return Answers::ShareOf(hero, devil) >= kEnough; };
    for (CharacterData* hero : Answers(devil).heroes)
        if (isEnough(*hero) && (!CostsRage(*hero) || Sent().contains(hero->Id()))) return hero;
    const UnitsGroup& units = *GameData::Instance()->UnitsGroup();
    CharacterData* match = nullptr;
    for (UnitData* unit : units.GetUnits(true, false)) {
        auto* hero = static_cast<CharacterData*>(unit);
        if (hero->Unlocked() || !isEnough(*hero)) continue;
        if (hero->Id() == HeroToRescue()) return hero;
        if (!match && units.CheckContainIdUnitBasic(hero->Id())) match = hero;
    }
    return match;
}

// For who sent one kind only: the best of the others.
static CharacterData* CompanionAgainst(const CharacterData& devil) {
    for (CharacterData* hero : Answers(devil).heroes)
        if (!CostsRage(*hero) && !Sent().contains(hero->Id())) return hero;
    return nullptr;
}

// For who sent but one kind that can hurt it: whoever would do more with the same training. To train that one
// kind further would take many defeats.
static CharacterData* SpecialistAgainst(const CharacterData& devil) {
    const std::vector<CharacterData*> able = Answers(devil).heroes;
    auto wasSent = [](const CharacterData* hero) { return Sent().contains(hero->Id()); };
    auto only = std::ranges::find_if(able, wasSent);
    if (std::ranges::count_if(able, wasSent) != 1) return nullptr;
    const float talent = Answers::TalentOf(**only, devil);
    auto better = std::ranges::find_if(able, [&](const CharacterData* hero) {
        return !CostsRage(*hero) && Answers::TalentOf(*hero, devil) > talent;
    });
    return better == able.end() ? nullptr : *better;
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

PopupLose::Advice PopupLose::BestAdvice() {
    if (CharacterData* devil = StrongestLeft(IsNoMatch)) return {MatchFor(*devil), devil};
    const CharacterData* devil = StrongestLeft([](const CharacterData&) { return true; });
    if (!devil) return {};
    return {Sent().size() > 1 ? SpecialistAgainst(*devil) : CompanionAgainst(*devil)};
}

void PopupLose::Advise() {
    using Utilities::Common::Format;
    auto [hero, devil] = BestAdvice();
    if (!hero) return;
    const auto words = hero->Unlocked()               ? Localization::LOSE_SEND
                       : hero->Id() == HeroToRescue() ? Localization::LOSE_RESCUE
                                                      : Localization::LOSE_GIFT;
    txtAdvice->text = devil ? Format(Localization::Get(words), devil->GetName())
                            : Localization::Get(Localization::LOSE_ALONE);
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
