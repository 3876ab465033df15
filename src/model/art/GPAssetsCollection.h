#pragma once
#include <vector>

#include "engine/scene/Template.h"

// The scenery of the battles: "Collection/GPAssetsCollection".
class GPAssetsCollection {
public:
    static const GPAssetsCollection& instance();

    // The template of a background, counted from 1; the first one for a number that is too high.
    engine::Object* GetPrefabBG(int idBG) const;

    std::vector<engine::Ref<engine::Object>> prefabBg;
    FIELDS(GPAssetsCollection, prefabBg)
};
