#pragma once
#include "menus/common/GameBasePanel.h"

// The formation for a fight against another player.
class UIPVP : public GameBasePanel {
public:
    FIELDS_WITH_BASE(UIPVP, GameBasePanel)
    void SetInfo() {}
};
