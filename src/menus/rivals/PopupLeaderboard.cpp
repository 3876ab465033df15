#include "menus/rivals/PopupLeaderboard.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(PopupLeaderboard)
