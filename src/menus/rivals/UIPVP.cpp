#include "menus/rivals/UIPVP.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(UIPVP)
