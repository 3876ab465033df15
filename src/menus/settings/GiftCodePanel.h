#pragma once
#include <optional>
#include <string>

#include "engine/ui/controls/InputField.h"
#include "framework/ui/controls/JustButton.h"
#include "menus/common/GameBasePanel.h"
#include "model/economy/RewardInfo.h"

// Sends a gift code to the game's server and grants what that answers, also when the panel was closed
// meanwhile. It logs in to the server when it opens.
class GiftCodePanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(GiftCodePanel, GameBasePanel, mInputFieldCode, mBtnSubmit, mBtnPaste, mTxtMessage)
    engine::Ref<engine::InputField> mInputFieldCode;
    engine::Ref<Utilities::Components::JustButton> mBtnSubmit, mBtnPaste;
    engine::Ref<engine::Text> mTxtMessage;

    void OnStart() override;
    void OnEnable() override;

private:
    void OnLogin(bool done);
    void Refresh();
    void OnBtnSubmit_Pressed();
    void OnAnswer(std::optional<RewardInfo> reward, const std::string& errorWord);
    void Say(std::string message);
    void ClearAndSay(std::string message);
};
