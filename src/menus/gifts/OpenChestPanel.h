#pragma once
#include "menus/common/GameBasePanel.h"

// The mystery box.
class OpenChestPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(OpenChestPanel, GameBasePanel)
    void ShowPopup() {}
};
