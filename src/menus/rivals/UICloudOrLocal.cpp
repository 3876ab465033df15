#include "menus/rivals/UICloudOrLocal.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(UICloudOrLocal)
