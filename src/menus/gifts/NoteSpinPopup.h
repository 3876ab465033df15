#pragma once
#include "menus/common/GameBasePanel.h"

// The odds of the wheel.
class NoteSpinPopup : public GameBasePanel {
public:
    FIELDS_WITH_BASE(NoteSpinPopup, GameBasePanel)
    void SetInfo() {}
};
