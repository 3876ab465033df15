#pragma once
#include "menus/common/GameBasePanel.h"

// The choice of an opponent.
class UIPVPLobby : public GameBasePanel {
public:
    FIELDS_WITH_BASE(UIPVPLobby, GameBasePanel)
    void SetInfo() {}
    void SetLoginButton(bool /*loggedIn*/) {}
};
