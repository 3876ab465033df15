#include "battle/popups/PopupPickAbility.h"

#include "battle/hud/ControlUIGamePlay.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/world/WorldControlStage.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"
#include "model/art/GPAssetsCollection.h"
#include "model/design/WorldInfoGameplay.h"
#include "model/texts/Localization.h"

void AbilityCard::SetInfo(int idAbility) {
    const auto* ability = WorldControlStage::worldInfoGameplay().GetAbilitySkill(idAbility);
    if (!ability) return;
    auto textOf = [&](const char* key, const std::string& inTable) {
        return LocalizationGetter(key + std::to_string(idAbility), inTable).Get();
    };
    txtName->text = textOf("ABILITY_NAME_", ability->GetNameAbilitySkill());
    txtDescription->text = textOf("ABILITY_DESCRIPTION_", ability->GetDescriptionAbilitySkill());
    icon->sprite = IconOf(idAbility);
}

engine::SpriteRef AbilityCard::IconOf(int idAbility) {
    const auto* ability = WorldControlStage::worldInfoGameplay().GetAbilitySkill(idAbility);
    if (!ability || ability->iconsByLevel.empty()) return {};
    return GPAssetsCollection::instance().GetIconAbilitiesSkill(ability->iconsByLevel.front());
}

void PopupPickAbility::OnCreate() {
    for (size_t i = 0; i < cards.size(); ++i) cards[i]->btnPick->click.Add({this, [this, i] { Pick(i); }});
    btnPause->click.Add([] { MainGamePlay::Instance->controlUI->ClickBtnPause(); });
}

void PopupPickAbility::SetInfo(const std::vector<int>& idsAbility, engine::Delegate<void(int)> onPicked) {
    mIds = idsAbility;
    mPicked = std::move(onPicked);
    mSecondsShown = 0;
    for (size_t i = 0; i < cards.size(); ++i) {
        cards[i]->GetObject()->SetActive(i < mIds.size());
        if (i < mIds.size()) cards[i]->SetInfo(mIds[i]);
    }
}

void PopupPickAbility::Update() { mSecondsShown += engine::Time::UnscaledDelta(); }

void PopupPickAbility::Pick(size_t card) {
    // It comes in the middle of a fight, under a finger that is still busy there.
    constexpr float kSecondsToLook = 0.4;
    if (mSecondsShown < kSecondsToLook) return;
    GetObject()->SetActive(false);
    std::exchange(mPicked, nullptr)(mIds[card]);
}

REGISTER_COMPONENT(AbilityCard)
REGISTER_COMPONENT(PopupPickAbility)
