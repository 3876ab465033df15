/*
 * A popup whose back button closes it through the base panel; SetInfo picks which of its two
 * explanations are visible before the player reads it.
 */
#pragma once
#include "menus/common/GameBasePanel.h"

// Explains what the two offers against adverts do.
class NoteRemoveAdsPopup : public GameBasePanel {
public:
    FIELDS_WITH_BASE(NoteRemoveAdsPopup, GameBasePanel, btnBack2, objRemoveAds, objFreeReward)
    engine::Ref<engine::Button> btnBack2;
    engine::Ref<engine::Object> objRemoveAds, objFreeReward;

    void SetInfo(bool withFreeVideos);
    void OnStart() override { btnBack2->click.Add({this, &NoteRemoveAdsPopup::BtnBack_Pressed}); }
};
