#include "menus/gifts/SpinningWheel.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(SpinningWheel)
