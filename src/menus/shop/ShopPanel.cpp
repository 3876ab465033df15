#include "menus/shop/ShopPanel.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(ShopPanel)
