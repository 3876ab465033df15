#pragma once
#include "menus/common/GameBasePanel.h"

// The shop.
class ShopPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(ShopPanel, GameBasePanel)
    void SetInfo() {}
};
