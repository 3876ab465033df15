#pragma once
#include "menus/common/GameBasePanel.h"

// The best players.
class PopupLeaderboard : public GameBasePanel {
public:
    FIELDS_WITH_BASE(PopupLeaderboard, GameBasePanel)
    void SetInfo() {}
};
