#pragma once
#include "menus/common/GameBasePanel.h"

// The bestiary.
class ZombiaryPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(ZombiaryPanel, GameBasePanel)
};
