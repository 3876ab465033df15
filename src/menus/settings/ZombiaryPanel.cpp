#include "menus/settings/ZombiaryPanel.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(ZombiaryPanel)
