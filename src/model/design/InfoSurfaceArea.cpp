/*
 * Looks up rows in a ground area's design and reads the list of area kinds from its resource.
 */
#include "model/design/InfoSurfaceArea.h"

#include "model/design/Rows.h"

int InfoSurfaceArea::GetIndexInfoSwitchArea(int id) const {
    return IndexOfRow(arrTimeSwitch, &InfoSwitchArea::idArea, id);
}

std::vector<InfoSurfaceArea> AllInfoSurfaceArea::CreateFromJSON(const std::string& path) {
    return ReadRows(path, &AllInfoSurfaceArea::arrInfoSurFace);
}
