#include "menus/gifts/NoteSpinPopup.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(NoteSpinPopup)
