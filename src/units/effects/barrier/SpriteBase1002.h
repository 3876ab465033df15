#pragma once
#include <vector>

#include "engine/draw/components/SpriteRenderer.h"
#include "units/effects/barrier/FlagBaseZombie.h"

// One look of the devils' barrier (unit 1002); it stands below the unit.
class SpriteBase1002 : public engine::Component {
public:
    FIELDS(SpriteBase1002, arrSprite, flag, trSwitchParent, arrChange)

    std::vector<engine::Ref<engine::SpriteRenderer>> arrSprite;  // flash at a hit, as the flag does
    engine::Ref<FlagBaseZombie> flag;
    std::vector<engine::Ref<engine::Object>> trSwitchParent;  // scenery that stays when the barrier goes
    std::vector<engine::Ref<engine::Object>> arrChange;       // decorations: a stage shows one or none

    void ShowDecorationOf(int idStage);
};
