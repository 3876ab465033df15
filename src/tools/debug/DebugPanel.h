#pragma once
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/ui/controls/TextButtons.h"
#include "menus/common/GameBasePanel.h"

namespace CoreGameBase::UI {

// A developer's panel, which unlocks any hero and takes whatever buttons and switches are needed for the
// moment. No screen of the game leads to it; the scene DebugTools shows it.
class DebugPanel : public GameBasePanel {
public:
    using Button = Utilities::Components::SimpleTMPButton;

    FIELDS_WITH_BASE(DebugPanel, GameBasePanel, mButtonContainer, mToggleContainer, mToggle, mButton,
                     mTxtIdHeroToUnlock, mBtnUnlockHero, mBtnGetTime)
    engine::Ref<Button> mBtnGetTime;  // its action is the scene's to give

    Button* CreateButton(const std::string& name, engine::Color pButtonColor,
                         engine::Delegate<void()> pDoSomething);
    // The listener hears of the default too, if the template stands otherwise.
    engine::Toggle* CreateToggle(const std::string& name, engine::Delegate<void(bool)> pDoSomething,
                                 bool pDefault);
    void OnBtnUnlockHero_Pressed();

    static std::string EventsSent();
    static void SetEventsSent(const std::string& value);

    void OnStart() override;

private:
    engine::Ref<engine::Object> mButtonContainer, mToggleContainer;
    engine::Ref<engine::Toggle> mToggle;  // templates
    engine::Ref<Button> mButton;
    engine::Ref<engine::InputField> mTxtIdHeroToUnlock;
    engine::Ref<Button> mBtnUnlockHero;
};

}  // namespace CoreGameBase::UI
