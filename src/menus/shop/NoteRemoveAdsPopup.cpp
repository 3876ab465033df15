/*
 * Shows the note on removing adverts, with the part on free videos only on request.
 */
#include "menus/shop/NoteRemoveAdsPopup.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(NoteRemoveAdsPopup)

void NoteRemoveAdsPopup::SetInfo(bool withFreeVideos) {
    objRemoveAds->SetActive(true);
    objFreeReward->SetActive(withFreeVideos);
}
