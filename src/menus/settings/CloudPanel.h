#pragma once
#include "engine/ui/graphics/Text.h"
#include "framework/ui/controls/JustButton.h"
#include "menus/common/GameBasePanel.h"

// Backs the whole save up in the cloud's file storage, and restores it from there. Nothing opens it while the
// game has no such storage.
class CloudPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(CloudPanel, GameBasePanel, mTxtUserId, mTxtUserName, mTxtLastBackup, mTxtMissionCleared,
                     mTxtTotalGold, mBtnBackup, mBtnRestore, mBtnLogin, mMessageBox, mFunctionButtons)
    engine::Ref<engine::Text> mTxtUserId, mTxtUserName, mTxtLastBackup, mTxtMissionCleared, mTxtTotalGold;
    engine::Ref<Utilities::Components::JustButton> mBtnBackup, mBtnRestore, mBtnLogin;
    engine::Ref<engine::Object> mMessageBox, mFunctionButtons;  // without an account, and with one

    void Refresh();
    static bool CheckLastTimeRestore();  // whether the last one is long enough ago

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void BtnBackup_Pressed();
    void BtnRestore_Pressed();
    static void Restore();
};
