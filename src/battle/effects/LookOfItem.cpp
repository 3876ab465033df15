#include "battle/effects/LookOfItem.h"

#include "engine/scene/Template.h"
#include "model/design/Rows.h"

const LookOfItem* LookOfItem::Of(int typeItem) {
    const auto* file = engine::Resources::Load<LooksOfItems>("effects/Items");
    return file ? FindRow(file->items, &LookOfItem::typeItem, typeItem) : nullptr;
}

float LookOfItem::ScaleFor(int idUnit) const {
    auto own = scaleOfUnits.find(std::to_string(idUnit));
    return own == scaleOfUnits.end() ? scale : own->second;
}
