#pragma once
#include "menus/common/GameBasePanel.h"

// The three safes.
class SafePopup : public GameBasePanel {
public:
    FIELDS_WITH_BASE(SafePopup, GameBasePanel)
};
