#pragma once
#include "framework/ui/controls/JustButton.h"
#include "menus/common/GameBasePanel.h"

// The lucky wheel.
class SpinningWheel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(SpinningWheel, GameBasePanel, mBtnSpin)
    engine::Ref<Utilities::Components::JustButton> mBtnSpin;
    bool initialized = false;

    void ShowPopup() { initialized = true; }
};
