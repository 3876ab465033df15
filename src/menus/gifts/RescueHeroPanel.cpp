#include "menus/gifts/RescueHeroPanel.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(RescueHeroPanel)
