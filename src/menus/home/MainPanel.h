#pragma once
#include <vector>

#include "menus/common/GameBasePanel.h"
#include "menus/common/messages/MessagesPopup.h"
#include "menus/common/messages/UITooltips.h"
#include "menus/common/rewards/UIEffects.h"
#include "model/economy/RewardInfo.h"
#include "model/texts/LockReason.h"

class BossPopup;
class CharacterData;
class EditTeamPanel;
class EvolveRewardsPopup;
class LoadingPanel;
class MainMenuPanel;
class MissionDetailPanel;
class NoteRemoveAdsPopup;
class NoteSpinPopup;
class OpenChestPanel;
class PopupLeaderboard;
class QuitPanel;
class RatePanel;
class RescueHeroPanel;
class RewardsPopup;
class SafePopup;
class SettingPanel;
class ShopPanel;
class SpinningWheel;
class UICloudOrLocal;
class UIPVP;
class UIPVPLobby;
class UIPVPLocked;
class UpgradeFoodPanel;
class UpgradeHeroPanel;
class UpgradeVehiclePanel;
class GiftCodePanel;
class ZombiaryPanel;
struct UserData;

namespace CoreGameBase::UI {

// The root of the home scene ("panels/MainPanel"). Every panel is its child and opens through it:
//
//     MainPanel::instance()->ShowShopPanel();
//
// The home screen lies at the bottom of its stack. A dark layer lies right below any other top panel, and a
// tap on it is the back key. Whatever LogicAPI::ClaimReward grants meanwhile, it shows in the rewards popup.
class MainPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(MainPanel, GameBasePanel, mBtnBackLayer, mVeil, mMainMenuPanel, mLoadingPanel,
                     mZombiaryPanel, mSettingPanel, mGiftCodePanel, mShopPanel, mOpenChestPanel,
                     mVehiclePanel, mFoodPanel, mUpgradeHeroPanel, mSpinningWheelPanel, mMessagePopup,
                     mRewardsPopup, mEvolveRewardsPopup, mRatePanel, mEditTeamPanel, mMissionDetailPanel,
                     mRescueHeroPanel, mSafePopup, mBossPopup, mNoteSpinPopup, mNoteRemoveAdsPopup,
                     mQuitPanel, m_UIPVPLocked, m_UIPVPLobby, m_UILeaderboard, m_UIPVP, m_UICloudOrLocal,
                     mUIWidgets, mEffects)

    static MainPanel* instance();  // none outside the home scene

    // With the panel that is on top now, and with the one that has gone.
    engine::Event<GameBasePanel*> onAnyChildShow, onAnyChildHide;
    // The store's own dialog for a rating, which answers whether it was shown. Where the platform sets none,
    // the game's page in the store is opened.
    engine::Delegate<void(engine::Delegate<void(bool)>)> reviewFlow;

    // ---- MainPanel.cpp: the stack, the back key, messages, rating and backup

    void Init() override;
    bool Initialized() const { return mInitialized; }
    bool IsBusy() const;  // some panel is locked
    void BtnBackLayer_Pressed();

    // One at a time, in the order in which they came.
    void ShowMessagePopup(MessagesPopup::SharedMessage message) { mMessageQueue.Add(std::move(message)); }
    void ShowMessagePopup(MessagesPopup::Message message) {
        ShowMessagePopup(std::make_shared<const MessagesPopup::Message>(std::move(message)));
    }

    bool CanBeRated() const;  // in the store's own dialog or on its page
    void ShowRatePanelIfAvailable();
    void ShowRateGoogle();
    void ShowRateLink();

    void OnAnyChildShow(PanelController* panel) override;
    void OnAnyChildHide(PanelController* panel) override;
    void OnStart() override;
    void OnEnable() override;
    void Update() override;

    // ---- MainPanel.Panels.cpp: each operation pushes its panel and fills it

    void ShowMainMenuPanel();
    void ShowLoadingPanel();
    void ShowLoading() { ShowLoadingPanel(); }
    void HideLoading();
    void LoadGamePlayScreen();  // set Config::typeMenuInGameMode first
    void LoadHomeScreen();
    void ShowQuitPopup();
    // For a lesson whose own dusk comes or goes: what is behind a panel gets as dark at once as it will be.
    void SettleVeil() {
        PlaceBackLayer();  // the panel may have gone in this frame
        FadeVeil(1);
    }

    void ShowUpgradeHeroPanel(CharacterData* hero);
    void ShowEditTeamPanel();
    void ShowEditTeamInMainMenu(CharacterData* hero);
    void ShowVehiclePanel();
    void ShowFoodPanel();
    void ShowMissionDetailPanel();
    void ShowBossPopup();

    void ShowShopPanel();
    void ShowRemoveAdsPopup();
    void ShowFreeVideoAdsPopup();
    void ShowSpinningWheelPanel();
    void ShowNoteSpinPopup();
    void ShowOpenChestPanel();
    void ShowRescueHeroPanel(int heroId);
    void ShowSafePopup();
    void ShowSettingPanel();
    void ShowGiftCodePanel();
    void ShowBestiaryPanel();

    void ShowPVPLobby();
    void ShowPVPLocked();
    void ShowPVP();
    void ShowRanking();
    void ShowCloudOrLocal(const UserData& record);
    void OnPlayPVP();

    // These grant nothing. The gifts fly in from the widget, if one is given.
    void ShowRewardsPopup(const std::vector<RewardInfo>& rewards,
                          const engine::RectTransform* from = nullptr);
    void ShowRewardsPopup(const RewardInfo& reward, const engine::RectTransform* from = nullptr) {
        ShowRewardsPopup(std::vector{reward}, from);
    }
    void ShowEvolveRewardsPopup(const std::vector<RewardInfo>& rewards,
                                const engine::RectTransform* from = nullptr);
    void ShowEvolveRewardsPopup(const RewardInfo& reward, const engine::RectTransform* from = nullptr) {
        ShowEvolveRewardsPopup(std::vector{reward}, from);
    }

    ::QuitPanel* QuitPanel() const;
    ::MainMenuPanel* MainMenuPanel() const;
    ::LoadingPanel* LoadingPanel() const;
    ::ZombiaryPanel* ZombiaryPanel() const;
    ::SettingPanel* SettingPanel() const;
    ::ShopPanel* ShopPanel() const;
    ::OpenChestPanel* OpenChestPanel() const;
    ::UpgradeVehiclePanel* VehiclePanel() const;
    ::UpgradeFoodPanel* FoodPanel() const;
    ::UpgradeHeroPanel* UpgradeHeroPanel() const;
    ::SpinningWheel* SpinningWheelPanel() const;
    ::EditTeamPanel* EditTeamPanel() const;
    ::MissionDetailPanel* MissionDetailPanel() const;
    ::RescueHeroPanel* RescueHeroPanel() const;
    ::SafePopup* SafePopup() const;
    ::UIPVPLocked* UIPVPLocked() const;
    ::UIPVPLobby* UIPVPLobby() const;
    ::PopupLeaderboard* UILeaderboard() const;
    ::UIPVP* UIPVP() const;
    ::UICloudOrLocal* UICloudOrLocal() const;

    // ---- MainPanel.Tooltips.cpp: what is said and flies above all panels

    ::UITooltips* UITooltips() const { return mUIWidgets; }
    void ShowMessageTooltip(engine::RectTransform* target, const ::UITooltips::Message& message);
    void ShowWarningTooltip(engine::RectTransform* target, const ::UITooltips::Message& message);
    void ShowLockReasonMessage(engine::RectTransform* target, const LockReason& reason);
    ::UITooltips::Board* ShowNotificationBoard(engine::RectTransform* target, const std::string& text,
                                               ::UITooltips::Alignment alignment, engine::Vec2 size);
    ::UITooltips::Board* ShowNotificationBoard(const ::UITooltips::Notification& notification);
    void HideNotificationBoard(int id) { mUIWidgets->HideNotificationBoard(id); }
    void ShowOptionsToolTip(engine::RectTransform* target, std::vector<::UITooltips::Option> options,
                            float width, engine::Delegate<void()> onCancel = {});
    void ShowTradeToolTip(engine::RectTransform* target, const ::UITooltips::QuickTrade& trade);
    void SpawnEffect(const engine::RectTransform* from, const UIEffects::Info& info);
    void SpawnEffect(const engine::RectTransform* from, const RewardInfo& reward);

private:
    void InitPanels();
    void PlaceBackLayer();
    void FadeVeil(float way);
    bool IgnoresBack(const PanelController* top) const;
    void OnRewardClaimed(const RewardClaimedEvent& event);
    void EndRating();
    engine::Routine BackUpWhenDue();
    template <class T>
    T& OnTop(engine::Ref<T>& widget);

    engine::Ref<engine::Button> mBtnBackLayer;
    engine::Ref<engine::CanvasGroup> mVeil;    // what is seen of that layer
    const PanelController* mVeiled = nullptr;  // the top panel, as the layer was last placed
    engine::Ref<::MainMenuPanel> mMainMenuPanel;
    engine::Ref<::LoadingPanel> mLoadingPanel;
    engine::Ref<::ZombiaryPanel> mZombiaryPanel;
    engine::Ref<::SettingPanel> mSettingPanel;
    engine::Ref<GiftCodePanel> mGiftCodePanel;
    engine::Ref<::ShopPanel> mShopPanel;
    engine::Ref<::OpenChestPanel> mOpenChestPanel;
    engine::Ref<UpgradeVehiclePanel> mVehiclePanel;
    engine::Ref<UpgradeFoodPanel> mFoodPanel;
    engine::Ref<::UpgradeHeroPanel> mUpgradeHeroPanel;
    engine::Ref<SpinningWheel> mSpinningWheelPanel;
    engine::Ref<MessagesPopup> mMessagePopup;
    engine::Ref<RewardsPopup> mRewardsPopup;
    engine::Ref<EvolveRewardsPopup> mEvolveRewardsPopup;
    engine::Ref<RatePanel> mRatePanel;
    engine::Ref<::EditTeamPanel> mEditTeamPanel;
    engine::Ref<::MissionDetailPanel> mMissionDetailPanel;
    engine::Ref<::RescueHeroPanel> mRescueHeroPanel;
    engine::Ref<::SafePopup> mSafePopup;
    engine::Ref<BossPopup> mBossPopup;
    engine::Ref<NoteSpinPopup> mNoteSpinPopup;
    engine::Ref<NoteRemoveAdsPopup> mNoteRemoveAdsPopup;
    engine::Ref<::QuitPanel> mQuitPanel;
    engine::Ref<::UIPVPLocked> m_UIPVPLocked;
    engine::Ref<::UIPVPLobby> m_UIPVPLobby;
    engine::Ref<PopupLeaderboard> m_UILeaderboard;
    engine::Ref<::UIPVP> m_UIPVP;
    engine::Ref<::UICloudOrLocal> m_UICloudOrLocal;
    engine::Ref<::UITooltips> mUIWidgets;
    engine::Ref<UIEffects> mEffects;

    MessageQueue mMessageQueue{*this, mMessagePopup};
    bool mInitialized = false;
    bool isShowRate = false;  // a rating is under way
    bool mBackingUp = false;
};

}  // namespace CoreGameBase::UI
