#pragma once
#include "menus/common/GameBasePanel.h"

// The switches of the game.
class SettingPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(SettingPanel, GameBasePanel)
    void ShowPopup() {}
};
