#pragma once
#include "menus/common/GameBasePanel.h"

// A panel of the arena where the player logs in and out.
class LoginPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(LoginPanel, GameBasePanel, m_ButtonLogin, m_ButtonLogout)
    engine::Ref<engine::Button> m_ButtonLogin, m_ButtonLogout;  // only one of them is seen

    void Init() override;
    virtual void Refresh();
    void SetLoginButton(bool loggedIn);
};
