#include "menus/rivals/UIPVPLobby.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(UIPVPLobby)
