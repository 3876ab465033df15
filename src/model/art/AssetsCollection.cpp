#include "model/art/AssetsCollection.h"

#include <algorithm>

#include "engine/data/Resources.h"
#include "model/IDs.h"
#include "model/economy/LogicAPI.h"

AssetsCollection& AssetsCollection::instance() {
    static AssetsCollection none;
    auto* collection = engine::Resources::Load<AssetsCollection>("Collection/AssetsCollection");
    return collection ? *collection : none;
}

engine::SpriteRef AssetsCollection::GetRankIcon(int rank) const {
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
    const char* icon = amount < 0                                         ? "iconCoin"
                       : amount <= LogicAPI::GetRewardGoldByMission(1, 1) ? "iconCoin1"
                       : amount <= LogicAPI::GetRewardGoldByMission(1, 2) ? "iconCoin2"
                                                                          : "iconCoin3";
    return common().GetAsset(icon);
}
