#include "tools/editor/common/CreateMapAssetsCollection.h"

#include "engine/data/Resources.h"
#include "engine/scene/Template.h"

const CreateMapAssetsCollection& CreateMapAssetsCollection::instance() {
    auto* collection = engine::Resources::Load<CreateMapAssetsCollection>("editor/CreateMapAssetsCollection");
    if (!collection) throw std::runtime_error("Chua khoi tao create map collection");
    return *collection;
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
    return look >= 1 && look <= int(objBarrier1002.size()) ? objBarrier1002[size_t(look - 1)].Get() : nullptr;
}
