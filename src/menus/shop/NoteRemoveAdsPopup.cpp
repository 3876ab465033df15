#include "menus/shop/NoteRemoveAdsPopup.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(NoteRemoveAdsPopup)
