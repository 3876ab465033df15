#include "menus/gifts/OpenChestPanel.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(OpenChestPanel)
