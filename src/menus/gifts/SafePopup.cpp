#include "menus/gifts/SafePopup.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(SafePopup)
