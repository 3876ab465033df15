#pragma once
#include <map>
#include <string>
#include <vector>

#include "model/design/DesignFile.h"
#include "units/effects/items/AnimUnitSkillBasic.h"

// How a skill item is seen on its carrier: a row of "effects/Items".
struct LookOfItem {
    int typeItem = 0;  // an ID_ANIM_SKILL_ of TypeManager
    engine::Ref<AnimUnitSkillBasic> picture;
    engine::Vec3 offset;
    bool turnsOffset = false;  // it lies ahead, whichever way the carrier faces
    float scale = 1;
    std::map<std::string, float> scaleOfUnits;  // in place of that, for those who throw it in their own size
    // The height at which its flight begins, on an arc or straight down. Such an item hurts where it lands.
    float thrownFrom = 0, sinksFrom = 0;
    FIELDS(LookOfItem, typeItem, picture, offset, turnsOffset, scale, scaleOfUnits, thrownFrom, sinksFrom)

    static const LookOfItem* Of(int typeItem);  // none for an item that has no picture
    float ScaleFor(int idUnit) const;
};
struct LooksOfItems : DesignFile {
    std::vector<LookOfItem> items;
    FIELDS(LooksOfItems, items)
};
