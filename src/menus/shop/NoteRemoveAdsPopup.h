#pragma once
#include "menus/common/GameBasePanel.h"

// Explains what the offers against adverts do.
class NoteRemoveAdsPopup : public GameBasePanel {
public:
    FIELDS_WITH_BASE(NoteRemoveAdsPopup, GameBasePanel)
    void SetInfo(bool /*withFreeVideos*/) {}
};
