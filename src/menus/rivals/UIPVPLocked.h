#pragma once
#include "menus/common/GameBasePanel.h"

// Says how many heroes a fight against other players needs.
class UIPVPLocked : public GameBasePanel {
public:
    FIELDS_WITH_BASE(UIPVPLocked, GameBasePanel)
    void SetInfo() {}
};
