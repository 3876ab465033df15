#include "model/design/InfoSurfaceArea.h"

#include "engine/base/Resources.h"
#include "model/design/Rows.h"

int InfoSurfaceArea::GetIndexInfoSwitchArea(int id) const {
    return IndexOfRow(arrTimeSwitch, &InfoSwitchArea::idArea, id);
}

std::vector<InfoSurfaceArea> AllInfoSurfaceArea::CreateFromJSON(const std::string& path) {
    const auto* table = engine::Resources::Load<AllInfoSurfaceArea>(path);
    return table ? table->arrInfoSurFace : std::vector<InfoSurfaceArea>();
}
