#include "menus/rivals/UIPVPLocked.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(UIPVPLocked)
