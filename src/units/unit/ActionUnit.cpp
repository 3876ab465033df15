/*
 * Registers the ActionUnit component; all it holds is declared in its header.
 */
#include "units/unit/ActionUnit.h"
#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(ActionUnit)
