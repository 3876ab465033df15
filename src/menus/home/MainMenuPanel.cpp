#include "menus/home/MainMenuPanel.h"

#include "engine/scene/RegisterComponent.h"
#include "menus/common/Widgets.h"
#include "menus/home/AllPanels.h"
#include "menus/home/MainPanel.h"
#include "model/GameData.h"
#include "model/GameEvents.h"
#include "model/IDs.h"
#include "model/gifts/SafeData.h"
#include "model/gifts/WheelData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/settings/TutorialsGroup.h"
#include "model/sound/SoundManager.h"

using CoreGameBase::UI::MainPanel;
using Utilities::Common::EventDispatcher;
using Widgets::SetShown;

REGISTER_COMPONENT(MainMenuPanel)

void MainMenuPanel::Init() {
    goldView->Init(IDs::CURRENCY_GOLD);
    cashView->Init(IDs::CURRENCY_CASH);
    SetShown(imgCollectionBuzz, false);
    SetShown(imgShopBuzz, true);
    SetShown(imgEditTeamBuzz, false);
    txtFight->text = "LEVEL " + std::to_string(GameData::Instance()->MissionsGroup()->CountMissionWin() + 1);
    CheckNewZombie();
    CheckSafeBuzz();
    initialized = true;
}

void MainMenuPanel::OnStart() {
    GameData& game = *GameData::Instance();
    int wins = game.MissionsGroup()->CountMissionWin();
    BindButtons();
    SetShown(btnCollection, std::ranges::any_of(game.UnitsGroup()->GetZombieUnits(), &UnitData::Viewed));
    SetShown(btnWheel, LogicAPI::CanShowWheelPanel());
    SetShown(imgBossBuzz, wins + 1 >= LogicAPI::LevelUnlocedkBoss(game.GameConfigGroup()->PlayingBoss()));
    SetShown(handFight,
             game.TutorialsGroup()->IsFinished(TutorialsGroup::UPGRADE_UNIT) && (wins == 1 || wins == 2));
    ShowTeam();
    CheckTeamButton();
    CheckEditTeamBuzz();
    Listen();
    Welcome();

    if (SoundManager* sound = SoundManager::Instance()) sound->PlayMusic(IDs::MUSIC_MAINMENU, true);
    ++showCount;
    ShowCountWheel(1);
}

void MainMenuPanel::BindButtons() {
    const std::pair<Button, void (MainPanel::*)()> doors[]{
        {btnSetting, &MainPanel::ShowSettingPanel},     {btnShop, &MainPanel::ShowShopPanel},
        {btnCollection, &MainPanel::ShowBestiaryPanel}, {btnEditTeam, &MainPanel::ShowEditTeamPanel},
        {btnWheel, &MainPanel::ShowSpinningWheelPanel}, {btnFight, &MainPanel::ShowMissionDetailPanel},
        {btnSafe, &MainPanel::ShowSafePopup},           {btnBoss, &MainPanel::ShowBossPopup}};
    for (const auto& [button, show] : doors) button->click.Add({MainPanel::instance(), show});
    btnPvp->click.Add({this, &MainMenuPanel::BtnPvp_pressed});
    btnEditTeamLock->click.Add({this, &MainMenuPanel::BtnEditTeamLock_Pressed});
}

// Its listeners fall silent when it is destroyed.
void MainMenuPanel::Listen() {
    MainPanel::instance()->onAnyChildShow.Add({this, &MainMenuPanel::OnMainPanelChildShow});
    MainPanel::instance()->onAnyChildHide.Add({this, &MainMenuPanel::OnMainPanelChildHide});
    EventDispatcher::AddListener<UnitUnlockedEvent>({this, &MainMenuPanel::OnUnlockedNewUnit});
    EventDispatcher::AddListener<UnitEquipEvent>({this, &MainMenuPanel::OnEquipUnit});
    EventDispatcher::AddListener<SafeChangeValueEvent>({this, &MainMenuPanel::OnSafeChangeValue});
}

void MainMenuPanel::BtnPvp_pressed() {
    constexpr int kHeroesOfAFormation = 5;
    if (GameData::Instance()->UnitsGroup()->GetCountUnitUnlock() < kHeroesOfAFormation)
        MainPanel::instance()->ShowPVPLocked();
    else
        MainPanel::instance()->ShowPVPLobby();
}

// ---- the team

void MainMenuPanel::ShowTeam() {
    for (const auto& button : btnCharacters) SetShown(button, false);
    auto button = btnCharacters.begin();
    for (UnitData* unit : GameData::Instance()->UnitsGroup()->GetEquippedUnits()) {
        if (unit->IsSkill() || button == btnCharacters.end()) continue;
        (*button)->Init(static_cast<CharacterData*>(unit), {this, &MainMenuPanel::ShowCharacter});
        SetShown(*button++, true);
    }
}

void MainMenuPanel::ShowCharacter(CharacterData* hero) {
    if (!btnEditTeamLock->GetObject()->ActiveSelf()) return MainPanel::instance()->ShowUpgradeHeroPanel(hero);
    GameData::Instance()->UnitsGroup()->ReplaceUnit(false, hero->Id(), mHero->Id());
    GameData::Instance()->SaveGame();
    BtnEditTeamLock_Pressed();
}

void MainMenuPanel::ShowEditTeam(CharacterData* hero) {
    mHero = hero;
    SetReplacing(true);
}

void MainMenuPanel::BtnEditTeamLock_Pressed() {
    SetReplacing(false);
    MainPanel::instance()->ShowEditTeamPanel();
}

void MainMenuPanel::SetReplacing(bool replacing) {
    SetShown(btnEditTeamLock, replacing);
    SetShown(txtEditTeamLabel, replacing);
    for (const auto& button : btnCharacters) replacing ? button->ToEditTeam() : button->ToNormal();
}

void MainMenuPanel::CheckShowSpeechUpgradeUnit() {
    for (const auto& button : btnCharacters) {
        if (!button->IsRunning() || button->characterData->IsMaxLevel() || !button->CanUpgrade()) continue;
        return speechUnitTalk->ShowTextSpeech("Upgrade me <sprite=10>", {2, 2}, button->GetObject(), 6);
    }
}

// ---- buttons that come and go, and their badges

// The truck's items take places of the team too, so even a small army can have somebody left outside.
void MainMenuPanel::CheckTeamButton() {
    auto heroes = GameData::Instance()->UnitsGroup()->GetUnitsUnlocked();
    SetShown(btnEditTeam, !std::ranges::all_of(heroes, &UnitData::IsEquipped));
}

// Heroes only: the panel does not show the truck's items, so nothing could ever take their badge away.
void MainMenuPanel::CheckEditTeamBuzz() {
    auto isNew = [](const UnitData* unit) { return unit->Unlocked() && unit->Buzzed(); };
    SetShown(imgEditTeamBuzz,
             std::ranges::any_of(GameData::Instance()->UnitsGroup()->GetUnits(true, false), isNew));
}

void MainMenuPanel::CheckNewZombie() {
    auto devils = GameData::Instance()->UnitsGroup()->GetZombieUnits();
    auto fresh = std::ranges::find_if(devils, &UnitData::Buzzed);
    if (fresh == devils.end()) return;
    (*fresh)->Buzz(false);
    SetShown(imgCollectionBuzz, true);
}

void MainMenuPanel::CheckSafeBuzz() {
    const SafeData& safes = *GameData::Instance()->SafeData();
    bool calls = false;
    for (int safe = 0; safe < SafeData::kCount; ++safe)
        calls |= safes.CanClaimSafe(safe) || safes.CanUnlockSafe(safe);
    SetShown(imgSafeBuzz, calls);
}

void MainMenuPanel::CheckFightButton() {
    fightGroup->opacity = MainPanel::instance()->TopPanel() == this ? 1 : 0;
}

void MainMenuPanel::ShowCountWheel(float afterSeconds) {
    mCountingWheel.Stop();
    mCountingWheel = StartRoutine(CountWheel(afterSeconds));
}

engine::Routine MainMenuPanel::CountWheel(float afterSeconds) {
    if (afterSeconds > 0) co_await engine::Seconds(afterSeconds);
    while (true) {
        const WheelData& wheel = *GameData::Instance()->WheelData();
        SetShown(imgWheelBuzz, wheel.FreeSpin());
        SetShown(txtWheel, !wheel.FreeSpin());
        if (wheel.FreeSpin()) co_return;
        txtWheel->text = wheel.GetTimeFree();
        co_await engine::Seconds(1);
    }
}

void MainMenuPanel::OnMainPanelChildShow(GameBasePanel* panel) {
    CheckFightButton();
    if (dynamic_cast<ShopPanel*>(panel)) SetShown(imgShopBuzz, false);
    if (dynamic_cast<ZombiaryPanel*>(panel)) SetShown(imgCollectionBuzz, false);
}

void MainMenuPanel::OnMainPanelChildHide(GameBasePanel* panel) {
    CheckFightButton();
    if (dynamic_cast<SafePopup*>(panel) || dynamic_cast<RewardsPopup*>(panel)) CheckSafeBuzz();
}

void MainMenuPanel::OnUnlockedNewUnit(const UnitUnlockedEvent&) {
    SetShown(imgEditTeamBuzz, true);
    CheckTeamButton();
}

void MainMenuPanel::OnEquipUnit(const UnitEquipEvent&) {
    ShowTeam();
    CheckTeamButton();
}

void MainMenuPanel::OnSafeChangeValue(const SafeChangeValueEvent& event) {
    if (event.value) SetShown(imgSafeBuzz, true);
}

void MainMenuPanel::OnFeatureUnlocked(const FeatureUnlockedEvent& event) {
    if (event.id != IDs::FEATURE_SHOP) return;
    btnShop->SetEnable(true);
    SetShown(imgShopBuzz, true);
}
