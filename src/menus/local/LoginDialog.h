#pragma once
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"

// Asks for the name under which the player joins the ranking; without one it takes the name that the field
// suggests. LocalSocialNetwork makes it, and destroys it.
class LoginDialog : public engine::Component {
public:
    FIELDS(LoginDialog, inputName, btnLogin, btnClose)
    engine::Ref<engine::InputField> inputName;
    engine::Ref<engine::Button> btnLogin, btnClose;

    void OnCreate() override;
    void OnStart() override;
    void Update() override;

private:
    void Accept();
};
