/*
 * Gives the editors one shared collection of kinds and finds entries in it by id. The units are
 * not among the loaded fields, so instance adds them from the unit definitions before handing the
 * collection out.
 */
#include "tools/editor/common/CreateMapAssetsCollection.h"

#include "engine/data/Resources.h"
#include "engine/scene/Template.h"
#include "model/art/AssetsCollection.h"
#include "model/heroes/UnitDefinitions.h"

const CreateMapAssetsCollection& CreateMapAssetsCollection::instance() {
    auto* collection = engine::Resources::Load<CreateMapAssetsCollection>("editor/CreateMapAssetsCollection");
    if (!collection) throw std::runtime_error("Chua khoi tao create map collection");
    // An empty list is the sign that units are still to be added, so a failed load of them is
    // tried again at the next call.
    if (collection->iconUnit.empty()) collection->AddUnits();
    return *collection;
}

void CreateMapAssetsCollection::AddUnits() {
    const auto* units = engine::Resources::Load<std::vector<CharacterDefinition>>("Data/Units");
    if (!units) return;
    // The entry is known by oldId, but its picture goes by id, which counts from 1: id 3 takes
    // asset 2.
    for (const CharacterDefinition& unit : *units)
        iconUnit.push_back(
            {unit.oldId, unit.name, AssetsCollection::instance().unit().GetAsset(unit.id - 1)});
    std::ranges::sort(iconUnit, {}, &Choice::id);
}

Choice CreateMapAssetsCollection::Find(const std::vector<Choice>& kinds, int id) {
    if (auto found = std::ranges::find(kinds, id, &Choice::id); found != kinds.end()) return *found;
    Choice unknown;
    unknown.id = id;
    unknown.name = "unknown (" + std::to_string(id) + ")";
    return unknown;
}

std::vector<Choice> CreateMapAssetsCollection::Some(const std::vector<Choice>& kinds,
                                                    std::span<const int> ids) {
    std::vector<Choice> some;
    for (int id : ids) some.push_back(Find(kinds, id));
    return some;
}

engine::Object* CreateMapAssetsCollection::GetObj1002(int look) const {
    // Look 1 is element 0; with four objects, 0 and 5 both give null.
    return look >= 1 && look <= int(objBarrier1002.size()) ? objBarrier1002[size_t(look - 1)].Get() : nullptr;
}
