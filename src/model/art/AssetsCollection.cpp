#include "model/art/AssetsCollection.h"

#include <algorithm>

#include "engine/base/Resources.h"

AssetsCollection& AssetsCollection::instance() {
    static AssetsCollection none;
    auto* collection = engine::Resources::Load<AssetsCollection>("Collection/AssetsCollection");
    return collection ? *collection : none;
}

engine::SpriteRef AssetsCollection::GetRankIcon(int rank) const {
    return ranks().GetAsset(std::min(rank, int(rankSprites.size())) - 1);
}
