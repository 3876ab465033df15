/*
 * Keeps unit records in a map chosen by side, and designs by id, reading each when it is first
 * needed. SetInfoList passes new records through SetInfoIntoUnit while GetInfoUnit stores the bare
 * design, so a list has to be set before its units are asked for.
 */
#include "model/design/unit/ManagerInfoUnit.h"

#include "engine/data/Resources.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Object.h"
#include "engine/scene/RegisterComponent.h"
#include "model/heroes/SetInfoIntoUnit.h"

REGISTER_COMPONENT(ManagerInfoUnit)

namespace {
// A unit without a design is logged and stays empty.
InfoUnitData ReadInfoUnit(int id) {
    const auto* design =
        engine::Resources::Load<SetInfoUnitScriptable>(ManagerInfoUnit::strSrc + std::to_string(id));
    return design ? InfoUnitData(design->infoUnit) : InfoUnitData();
}
}  // namespace

void ManagerInfoUnit::OnCreate() {
    // The newest manager takes over, and the object of the previous one is destroyed.
    if (Instance) Instance->GetObject()->Destroy();
    Instance = this;
}

void ManagerInfoUnit::SetInfoList(const std::vector<int>& listIdUnit, bool isArmyPlayer) {
    InfoUnitMap& map = MapOf(isArmyPlayer);
    for (int id : listIdUnit) {
        // An id already stored, by an earlier list or by GetInfoUnit, is not set up again.
        if (map.contains(id)) continue;
        InfoUnitData& unit = map[id] = ReadInfoUnit(id);
        SetInfoIntoUnit::SetInfoUnitFromDataUnit(unit, id, isArmyPlayer);
    }
}

const InfoUnitData& ManagerInfoUnit::GetInfoUnit(int id, bool isArmyPlayer) {
    InfoUnitMap& map = MapOf(isArmyPlayer);
    auto found = map.find(id);
    return found != map.end() ? found->second : map.emplace(id, ReadInfoUnit(id)).first->second;
}

const SetInfoUnitScriptable& ManagerInfoUnit::GetDesign(int id) {
    const SetInfoUnitScriptable*& design = mDesigns[id];
    // An unknown id is remembered too, as a pointer to the shared empty design.
    if (!design) design = &SetInfoUnitScriptable::Of(id);
    return *design;
}
