#include "menus/home/MainMenuButtonCharacter.h"

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "menus/common/Widgets.h"
#include "model/GameData.h"
#include "model/GameEvents.h"
#include "model/IDs.h"
#include "model/design/TypeManager.h"
#include "model/missions/MissionsGroup.h"
#include "model/wallet/CurrenciesGroup.h"

using Utilities::Common::EventDispatcher;

REGISTER_COMPONENT(MainMenuButtonCharacter)

void MainMenuButtonCharacter::OnCreate() {
    objectTap->click.Add({this, &MainMenuButtonCharacter::OnTapped});
    EventDispatcher::AddListener<CurrencyChangedEvent>({this, &MainMenuButtonCharacter::OnCurrencyChanged});
    EventDispatcher::AddListener<UnitUpgradeEvent>({this, &MainMenuButtonCharacter::OnUnitUpgradeEvent});
}

void MainMenuButtonCharacter::Init(CharacterData* hero, engine::Delegate<void(CharacterData*)> onTapped) {
    characterData = hero;
    showCharacter = std::move(onTapped);
    Widgets::ShowHero(*model, *hero, Widgets::kCheer);
    // Neighbours who cheer in step look like one machine.
    if (engine::TrackEntry* cheer = model->Player().Current(0))
        cheer->SetTrackTime(0.37f * float(GetObject()->SiblingIndex()));
    ShowUpgradeMark();
    typeMoodUnitUI = Mood();
}

void MainMenuButtonCharacter::OnTapped() {
    if (characterData) showCharacter(characterData);
}

void MainMenuButtonCharacter::SetInEditTeam(bool on) {
    inEditTeam = on;
    Widgets::SetShown(imgReplace, on);
    ShowUpgradeMark();
    speechTalkUnit->Hide();
}

bool MainMenuButtonCharacter::CanUpgrade() const {
    if (!characterData || characterData->IsMaxRank()) return false;
    if (characterData->IsMaxLevel()) return true;
    return LogicAPI::CanShowUpgrade() && GameData::Instance()->CurrenciesGroup()->CanPay(
                                             IDs::CURRENCY_GOLD, characterData->GetCostUpgrade());
}

void MainMenuButtonCharacter::ShowUpgradeMark() {
    Widgets::SetShown(imgCanUpgrade, CanUpgrade() && !inEditTeam);
}

void MainMenuButtonCharacter::OnUnitUpgradeEvent(const UnitUpgradeEvent& event) {
    if (!characterData || event.isSkill || event.id != characterData->Id()) return;
    if (model->skeleton) model->Player().SetSkin(characterData->GetSkillName());
    ShowUpgradeMark();
    if (std::exchange(typeMoodUnitUI, Mood()) != Mood() && IsRunning()) BeginThinking();
}

// ---- the bubble

int MainMenuButtonCharacter::Mood() const {
    return LogicAPI::GetTypeMoodUnitUI(GameData::Instance()->MissionsGroup()->CountMissionWin() + 1,
                                       characterData->Rank(), characterData->Level());
}

void MainMenuButtonCharacter::BeginThinking() {
    StopRoutines();
    speechTalkUnit->Hide();
    if (characterData) StartRoutine(UpdateThinking());
}

// Weak heroes complain at once and often; strong ones boast now and then.
engine::Routine MainMenuButtonCharacter::UpdateThinking() {
    float pause = 3;
    if (typeMoodUnitUI >= TypeManager::TYPE_MOOD_UI_UNIT_HIGHT_LV) {
        pause = typeMoodUnitUI == TypeManager::TYPE_MOOD_UI_UNIT_HIGHT_LV ? 10 : 12;
        co_await engine::Seconds(engine::LooksRandom::Range(2.f, 8.f));
    } else {
        // One after the other, or the whole team would blink in step.
        co_await engine::Seconds(0.5f * float(GetObject()->SiblingIndex()));
    }
    while (true) {
        if (!inEditTeam) CheckThinking();
        co_await engine::Seconds(pause);
    }
}

void MainMenuButtonCharacter::CheckThinking() {
    constexpr float kSeconds = 2;
    std::string face = std::string("<size=150%>") + Widgets::MoodEmoji(typeMoodUnitUI) + "</size>";
    bool isWeak = typeMoodUnitUI == TypeManager::TYPE_MOOD_UI_UNIT_LOW_LV ||
                  typeMoodUnitUI == TypeManager::TYPE_MOOD_UI_UNIT_VERRY_LOW_LV;
    if (isWeak) face += "\n<size=80%><color=\"red\">(Up Lv)</color>";
    speechTalkUnit->ShowTextSpeech(face, isWeak ? engine::Vec2{1.7f, 2} : engine::Vec2{1.3f, 1.5f},
                                   GetObject(), kSeconds);
}
