/*
 * Looks up battle scenery and gun icons by numbers that count from 1, in a shared read-only
 * collection that is empty if its resource can't be loaded.
 */
#include "model/art/GPAssetsCollection.h"

#include "engine/data/Resources.h"

const GPAssetsCollection& GPAssetsCollection::instance() {
    static const GPAssetsCollection none;
    const auto* collection = engine::Resources::Load<GPAssetsCollection>("Collection/GPAssetsCollection");
    return collection ? *collection : none;
}

// Zero and negative numbers get the first background too; null comes back only for an empty list
// or entry.
engine::Object* GPAssetsCollection::GetPrefabBG(int idBG) const {
    if (prefabBg.empty()) return nullptr;
    return prefabBg[idBG >= 1 && idBG <= int(prefabBg.size()) ? size_t(idBG - 1) : 0];
}

engine::Object* GPAssetsCollection::GetPrefabDoor(int idDoor) const {
    return idDoor >= 1 && idDoor <= int(prefabDoor.size()) ? prefabDoor[size_t(idDoor - 1)] : nullptr;
}

// Some guns look alike, so the list is shorter than the ids.
engine::SpriteRef GPAssetsCollection::GetIconGun(int idGun) const {
    // Guns 17 to 19 share places 0 to 2 with guns 1 to 3, and 24 to 30 share 3 to 9 with 4 to 10.
    int place = idGun >= 17 && idGun <= 19 ? idGun - 17 : idGun >= 24 && idGun <= 30 ? idGun - 21 : idGun - 1;
    return iconGuns.GetAsset(place);
}
