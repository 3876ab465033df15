// The panels of the home scene, and how each is opened.
#include "menus/home/MainPanel.h"
#include "framework/scene/SceneLoader.h"
#include "menus/home/AllPanels.h"
#include "model/Config.h"
#include "model/Constants.h"

namespace CoreGameBase::UI {

void MainPanel::ShowMainMenuPanel() { PushPanelToTop(mMainMenuPanel); }
void MainPanel::ShowLoadingPanel() { PushPanelToTop(mLoadingPanel); }
void MainPanel::LoadGamePlayScreen() { PushPanelToTop(mLoadingPanel)->LoadGamePlayScreen(); }
void MainPanel::LoadHomeScreen() { Utilities::Common::SceneLoader::LoadScene("Home", false, true); }
void MainPanel::ShowQuitPopup() { PushPanelToTop(mQuitPanel)->SetInfo(); }

void MainPanel::HideLoading() {
    if (TopPanel() == LoadingPanel()) LoadingPanel()->Back();
}

// ---- the team and its battles

void MainPanel::ShowUpgradeHeroPanel(CharacterData* hero) { PushPanelToTop(mUpgradeHeroPanel)->Init(hero); }
void MainPanel::ShowEditTeamPanel() { PushPanelToTop(mEditTeamPanel)->ShowPopup(); }
void MainPanel::ShowEditTeamInMainMenu(CharacterData* hero) { MainMenuPanel()->ShowEditTeam(hero); }
void MainPanel::ShowVehiclePanel() { PushPanelToTop(mVehiclePanel)->ShowPopup(); }
void MainPanel::ShowFoodPanel() { PushPanelToTop(mFoodPanel)->ShowPopup(); }
void MainPanel::ShowMissionDetailPanel() { PushPanelToTop(mMissionDetailPanel); }
void MainPanel::ShowBossPopup() { PushPanelToTop(mBossPopup)->SetInfo(); }

// ---- shop, gifts and settings

void MainPanel::ShowShopPanel() { PushPanelToTop(mShopPanel)->SetInfo(); }
void MainPanel::ShowRemoveAdsPopup() { PushPanelToTop(mNoteRemoveAdsPopup)->SetInfo(false); }
void MainPanel::ShowFreeVideoAdsPopup() { PushPanelToTop(mNoteRemoveAdsPopup)->SetInfo(true); }
void MainPanel::ShowSpinningWheelPanel() { PushPanelToTop(mSpinningWheelPanel)->ShowPopup(); }
void MainPanel::ShowNoteSpinPopup() { PushPanelToTop(mNoteSpinPopup)->SetInfo(); }
void MainPanel::ShowOpenChestPanel() { PushPanelToTop(mOpenChestPanel)->ShowPopup(); }
void MainPanel::ShowRescueHeroPanel(int heroId) { PushPanelToTop(mRescueHeroPanel)->Init(heroId); }
void MainPanel::ShowSafePopup() { PushPanelToTop(mSafePopup)->Init(); }
void MainPanel::ShowSettingPanel() { PushPanelToTop(mSettingPanel)->ShowPopup(); }
void MainPanel::ShowGiftCodePanel() { PushPanelToTop(mGiftCodePanel); }
void MainPanel::ShowBestiaryPanel() { PushPanelToTop(mZombiaryPanel); }

void MainPanel::ShowRewardsPopup(const std::vector<RewardInfo>& rewards, const engine::RectTransform* from) {
    // One whose show is over begins anew. One that is still at it, or lies below another panel, takes these
    // too.
    RewardsPopup* popup = GetCachedPanel(mRewardsPopup);
    if (popup && popup == TopPanel()) popup->Back();
    if (!popup || !popup->IsActiveOrEnable()) popup = PushPanelToTop(mRewardsPopup);
    popup->SetRewards(rewards, from);
}

void MainPanel::ShowEvolveRewardsPopup(const std::vector<RewardInfo>& rewards,
                                       const engine::RectTransform* from) {
    EvolveRewardsPopup* popup = PushPanelToTop(mEvolveRewardsPopup);
    popup->SetRewards(rewards, from);
    popup->ShowPopup();
}

// ---- other players

void MainPanel::ShowPVPLobby() { PushPanelToTop(m_UIPVPLobby)->SetInfo(); }
void MainPanel::ShowPVPLocked() { PushPanelToTop(m_UIPVPLocked)->SetInfo(); }
void MainPanel::ShowPVP() { PushPanelToTop(m_UIPVP)->SetInfo(); }
void MainPanel::ShowRanking() { PushPanelToTop(m_UILeaderboard)->SetInfo(); }
void MainPanel::ShowCloudOrLocal(const UserData& record) { PushPanelToTop(m_UICloudOrLocal)->Setup(record); }

void MainPanel::OnPlayPVP() {
    Config::typeMenuInGameMode = Config::TYPE_MODE_DESTROY_BARRIER_PVP;
    Config::LogEvent(Constants::EVENT_PLAY_PVP);
    LoadGamePlayScreen();
}

// ---- the panels themselves

::QuitPanel* MainPanel::QuitPanel() const { return GetCachedPanel(mQuitPanel); }
::MainMenuPanel* MainPanel::MainMenuPanel() const { return GetCachedPanel(mMainMenuPanel); }
::LoadingPanel* MainPanel::LoadingPanel() const { return GetCachedPanel(mLoadingPanel); }
::ZombiaryPanel* MainPanel::ZombiaryPanel() const { return GetCachedPanel(mZombiaryPanel); }
::SettingPanel* MainPanel::SettingPanel() const { return GetCachedPanel(mSettingPanel); }
::ShopPanel* MainPanel::ShopPanel() const { return GetCachedPanel(mShopPanel); }
::OpenChestPanel* MainPanel::OpenChestPanel() const { return GetCachedPanel(mOpenChestPanel); }
::UpgradeVehiclePanel* MainPanel::VehiclePanel() const { return GetCachedPanel(mVehiclePanel); }
::UpgradeFoodPanel* MainPanel::FoodPanel() const { return GetCachedPanel(mFoodPanel); }
::UpgradeHeroPanel* MainPanel::UpgradeHeroPanel() const { return GetCachedPanel(mUpgradeHeroPanel); }
::SpinningWheel* MainPanel::SpinningWheelPanel() const { return GetCachedPanel(mSpinningWheelPanel); }
::EditTeamPanel* MainPanel::EditTeamPanel() const { return GetCachedPanel(mEditTeamPanel); }
::MissionDetailPanel* MainPanel::MissionDetailPanel() const { return GetCachedPanel(mMissionDetailPanel); }
::RescueHeroPanel* MainPanel::RescueHeroPanel() const { return GetCachedPanel(mRescueHeroPanel); }
::SafePopup* MainPanel::SafePopup() const { return GetCachedPanel(mSafePopup); }
::UIPVPLocked* MainPanel::UIPVPLocked() const { return GetCachedPanel(m_UIPVPLocked); }
::UIPVPLobby* MainPanel::UIPVPLobby() const { return GetCachedPanel(m_UIPVPLobby); }
::PopupLeaderboard* MainPanel::UILeaderboard() const { return GetCachedPanel(m_UILeaderboard); }
::UIPVP* MainPanel::UIPVP() const { return GetCachedPanel(m_UIPVP); }
::UICloudOrLocal* MainPanel::UICloudOrLocal() const { return GetCachedPanel(m_UICloudOrLocal); }

}  // namespace CoreGameBase::UI
