#pragma once
#include "framework/ui/controls/CustomToggles.h"
#include "menus/common/GameBasePanel.h"

// The four switches of the game, each saved as it is turned, and the ways to the privacy policy, the licences
// and the gift codes.
class SettingPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(SettingPanel, GameBasePanel, mTogMusic, mTogSFX, mTogVibration, mTogNotification, mInset,
                     mBtnPolicy, mBtnLicences, mBtnGiftCode, mBtnDebugPanel)
    engine::Ref<Utilities::Components::CustomToggleSlider> mTogMusic, mTogSFX, mTogVibration,
        mTogNotification;
    engine::Ref<engine::RectTransform> mInset;   // around the switches
    engine::Ref<engine::Button> mBtnPolicy;      // only with an address to open
    engine::Ref<engine::Button> mBtnLicences;    // of what a phone's game brings along
    engine::Ref<engine::Button> mBtnGiftCode;    // only a game server knows codes
    engine::Ref<engine::Button> mBtnDebugPanel;  // players never see it

    void ShowPopup() { Refresh(); }
    void Refresh();
    void OnStart() override;

private:
    void OnBtnPolicy_Pressed();
};
