/*
 * Picks which decoration of the barrier a stage shows.
 */
#include "units/effects/barrier/SpriteBase1002.h"

#include "engine/scene/RegisterComponent.h"

void SpriteBase1002::ShowDecorationOf(int idStage) {
    // The extra slot means none: with three decorations, stage 5 shows index 1 and stage 7 gives
    // 3, which matches nothing.
    size_t shown = size_t(idStage) % (arrChange.size() + 1);
    for (size_t i = 0; i < arrChange.size(); ++i) arrChange[i]->SetActive(i == shown);
}

REGISTER_COMPONENT(SpriteBase1002)
