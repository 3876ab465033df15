#pragma once
#include <vector>

#include "engine/ui/graphics/CanvasGroup.h"
#include "framework/ui/controls/JustButton.h"
#include "menus/common/CurrencyView.h"
#include "menus/common/GameBasePanel.h"
#include "menus/home/MainMenuButtonCharacter.h"

class FeatureUnlockedEvent;
class SafeChangeValueEvent;
class UnitEquipEvent;
class UnitUnlockedEvent;

// The home screen: the team before its truck, the wallet, and a button for everything else, with a badge
// where there is something to do. Each time that the player comes home it may offer one thing unasked.
class MainMenuPanel : public GameBasePanel {
public:
    using Button = engine::Ref<Utilities::Components::JustButton>;
    using Badge = engine::Ref<engine::Object>;

    FIELDS_WITH_BASE(MainMenuPanel, GameBasePanel, btnCharacters, speechUnitTalk, btnEditTeamLock,
                     txtEditTeamLabel, lockTutorial, btnSetting, btnShop, imgShopBuzz, goldView, cashView,
                     btnCollection, btnPvp, imgCollectionBuzz, btnWheel, imgWheelBuzz, txtWheel, btnSafe,
                     btnBoss, imgBossBuzz, imgSafeBuzz, btnEditTeam, imgEditTeamBuzz, btnFight, txtFight,
                     handFight, fightGroup)
    std::vector<engine::Ref<MainMenuButtonCharacter>> btnCharacters;  // in team order
    engine::Ref<SpeechUnitUI> speechUnitTalk;
    // While a hero waits for a place in the team, this covers all but the team; a press gives up.
    engine::Ref<engine::Button> btnEditTeamLock;
    engine::Ref<engine::Object> txtEditTeamLabel;
    engine::Ref<engine::Object> lockTutorial, handFight;
    engine::Ref<engine::CanvasGroup> fightGroup;  // the button would look out from under every popup
    engine::Ref<CurrencyView> goldView, cashView;
    Button btnSetting, btnShop, btnCollection, btnPvp, btnWheel, btnSafe, btnBoss, btnEditTeam, btnFight;
    Badge imgShopBuzz, imgCollectionBuzz, imgWheelBuzz, imgBossBuzz, imgSafeBuzz, imgEditTeamBuzz;
    engine::Ref<engine::Text> txtWheel, txtFight;

    static inline int showCount = 0;  // times that the player has come home in this run
    bool initialized = false;

    // ---- MainMenuPanel.cpp

    void Init() override;
    void OnStart() override;

    void ShowCharacter(CharacterData* hero);  // the player has tapped this one
    void ShowEditTeam(CharacterData* hero);   // lets the player tap whose place this one takes
    void CheckEditTeamBuzz();
    void CheckNewZombie();
    void CheckShowSpeechUpgradeUnit();  // the first hero whose upgrade the player can pay asks for it
    void ShowCountWheel(float afterSeconds);
    void OnFeatureUnlocked(const FeatureUnlockedEvent& event);

private:
    void BindButtons();
    void Listen();
    void ShowTeam();
    void CheckTeamButton();
    void CheckSafeBuzz();
    void CheckFightButton();
    engine::Routine CountWheel(float afterSeconds);

    void BtnPvp_pressed();
    void BtnEditTeamLock_Pressed();
    void SetReplacing(bool replacing);

    void OnMainPanelChildShow(GameBasePanel* panel);
    void OnMainPanelChildHide(GameBasePanel* panel);
    void OnUnlockedNewUnit(const UnitUnlockedEvent&);
    void OnEquipUnit(const UnitEquipEvent&);
    void OnSafeChangeValue(const SafeChangeValueEvent& event);

    // ---- MainMenuPanel.Welcome.cpp: a hero to rescue, the mystery box, a rating or an advert

    void Welcome();
    void OfferRatingOrAdvert();

    engine::Ref<CharacterData> mHero;  // who waits for a place
    engine::RoutineHandle mCountingWheel;
};
