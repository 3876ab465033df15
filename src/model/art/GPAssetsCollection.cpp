#include "model/art/GPAssetsCollection.h"

#include "engine/base/Resources.h"

const GPAssetsCollection& GPAssetsCollection::instance() {
    static const GPAssetsCollection none;
    const auto* collection = engine::Resources::Load<GPAssetsCollection>("Collection/GPAssetsCollection");
    return collection ? *collection : none;
}

engine::Object* GPAssetsCollection::GetPrefabBG(int idBG) const {
    if (prefabBg.empty()) return nullptr;
    return prefabBg[idBG >= 1 && idBG <= int(prefabBg.size()) ? size_t(idBG - 1) : 0];
}
