/*
 * Serves menu pictures and skeletons from one loaded resource. The hero lists are no fields of
 * that resource, so instance() fills them from "Data/Units" and tries again on later calls while
 * unitSprites is still empty. If the resource can't be loaded, callers share one empty static
 * collection.
 */
#include "model/art/AssetsCollection.h"

#include <algorithm>

#include "engine/data/Resources.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "model/IDs.h"
#include "model/economy/LogicAPI.h"
#include "model/heroes/UnitDefinitions.h"

AssetsCollection& AssetsCollection::instance() {
    static AssetsCollection none;
    auto* collection = engine::Resources::Load<AssetsCollection>("Collection/AssetsCollection");
    if (collection && collection->unitSprites.empty()) collection->AddUnits();
    return collection ? *collection : none;
}

void AssetsCollection::AddUnits() {
    const auto* units = engine::Resources::Load<std::vector<CharacterDefinition>>("Data/Units");
    if (!units) return;
    for (const CharacterDefinition& unit : *units) {
        if (unit.id < 1) continue;
        const auto place = size_t(unit.id - 1);
        // Ids may come in any order, so the lists only grow and stay equally long. Ids 1 and 4
        // alone give four places, the middle two null.
        unitSprites.resize(std::max(unitSprites.size(), place + 1));
        unitAnimationDataAssets.resize(unitSprites.size());
        const engine::Object* original = engine::Template::Get("Unit/U" + std::to_string(unit.oldId));
        const auto* shown =
            original ? original->GetComponentInChildren<engine::SkeletonRenderer>(true) : nullptr;
        engine::SkeletonRef figure = shown ? shown->skeleton : nullptr;
        // Reads the path before the next line moves the figure away.
        unitSprites[place] = figure ? engine::Sprite::Load(figure->path + "#portrait") : nullptr;
        unitAnimationDataAssets[place] = std::move(figure);
    }
}

engine::SpriteRef AssetsCollection::GetRankIcon(int rank) const {
    // With 10 icons, rank 12 is cut to 10 and gives index 9.
    return ranks().GetAsset(std::min(rank, int(rankSprites.size())) - 1);
}

engine::SpriteRef AssetsCollection::GetCurrencyIcon(int type, int amount) const {
    switch (type) {
        case IDs::CURRENCY_GOLD:
            return GetGoldIcon(amount);
        case IDs::CURRENCY_CASH:
            return GetCashIcon();
        case IDs::CURRENCY_MEDAL:
            return GetMedalIcon();
        default:
            return nullptr;
    }
}

engine::SpriteRef AssetsCollection::GetGoldIcon(int amount) const {
    // The bounds are inclusive: were the two rewards 50 and 100, 50 would show iconCoin1, 51
    // iconCoin2 and 101 iconCoin3.
    const char* icon = amount < 0                                         ? "iconCoin"
                       : amount <= LogicAPI::GetRewardGoldByMission(1, 1) ? "iconCoin1"
                       : amount <= LogicAPI::GetRewardGoldByMission(1, 2) ? "iconCoin2"
                                                                          : "iconCoin3";
    return common().GetAsset(icon);
}
