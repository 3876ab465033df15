#include "model/design/InfoSurfaceArea.h"

#include <algorithm>

#include "engine/base/Resources.h"

int InfoSurfaceArea::GetIndexInfoSwitchArea(int id) const {
    auto found = std::ranges::find(arrTimeSwitch, id, &InfoSwitchArea::idArea);
    return found != arrTimeSwitch.end() ? int(found - arrTimeSwitch.begin()) : -1;
}

std::vector<InfoSurfaceArea> AllInfoSurfaceArea::CreateFromJSON(const std::string& path) {
    const auto* table = engine::Resources::Load<AllInfoSurfaceArea>(path);
    return table ? table->arrInfoSurFace : std::vector<InfoSurfaceArea>();
}
