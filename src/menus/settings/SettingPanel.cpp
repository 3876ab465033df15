#include "menus/settings/SettingPanel.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(SettingPanel)
