#pragma once
#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/time/Routine.h"
#include "engine/ui/controls/Button.h"
#include "menus/home/SpeechUnitUI.h"
#include "model/heroes/CharacterData.h"

class CurrencyChangedEvent;
class UnitUpgradeEvent;

// A hero on the home screen, who can be tapped. An arrow says that an upgrade can be paid, and a bubble now
// and then how the hero feels about the next mission.
class MainMenuButtonCharacter : public engine::Component {
public:
    FIELDS(MainMenuButtonCharacter, model, imgReplace, objectTap, imgCanUpgrade, speechTalkUnit)
    engine::Ref<engine::SkeletonGraphic> model;
    engine::Ref<engine::Object> imgReplace, imgCanUpgrade;
    engine::Ref<engine::Button> objectTap;
    engine::Ref<SpeechUnitUI> speechTalkUnit;

    engine::Ref<CharacterData> characterData;
    int typeMoodUnitUI = 1;  // a TYPE_MOOD_UI_UNIT_ of TypeManager

    void Init(CharacterData* hero, engine::Delegate<void(CharacterData*)> onTapped);
    bool CanUpgrade() const;
    // Whether the hero offers its place to another one.
    void ToEditTeam() { SetInEditTeam(true); }
    void ToNormal() { SetInEditTeam(false); }
    void CheckThinking();  // shows the bubble

    void OnCreate() override;
    void OnEnable() override { BeginThinking(); }

private:
    void SetInEditTeam(bool on);
    void ShowUpgradeMark();
    int Mood() const;
    void BeginThinking();
    engine::Routine UpdateThinking();
    void OnTapped();
    void OnCurrencyChanged(const CurrencyChangedEvent&) { ShowUpgradeMark(); }
    void OnUnitUpgradeEvent(const UnitUpgradeEvent& event);

    engine::Delegate<void(CharacterData*)> showCharacter;
    bool inEditTeam = false;
};
