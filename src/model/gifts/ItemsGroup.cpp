#include "model/gifts/ItemsGroup.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "model/GameData.h"
#include "model/GameEvents.h"
#include "model/IDs.h"
#include "model/art/AssetsCollection.h"
#include "model/wallet/CurrenciesGroup.h"

using CoreGameBase::Attribute;

PowerUpItemData::PowerUpItemData(int id, PowerUpDefinition definition)
    : ConsumableItemData(id),
      mBaseData(std::move(definition)),
      mLocalizedName("POWERUP_NAME_" + std::to_string(id), mBaseData.name) {
    for (const auto& design : mBaseData.Attributes) mAttsContainer.Add(std::make_shared<Attribute>(design));
}

void PowerUpItemData::AddToStock(int value) {
    ConsumableItemData::AddToStock(value);
    Utilities::Common::EventDispatcher::Raise(StockPowerUpItemChangedEvent(Id()));
}

engine::SpriteRef PowerUpItemData::GetIcon() const {
    return AssetsCollection::instance().powerUpItem().GetAsset(Id() - 1);
}

engine::SpriteRef PowerUpItemData::GetBigIcon() const {
    return AssetsCollection::instance().powerUpItemBig().GetAsset(Id() - 1);
}

std::string PowerUpItemData::GetAttributeDescription() const {
    std::string text;
    for (const auto& design : mBaseData.Attributes)
        text += Attribute(design.id, design.value).GetDisplayBonus(1) + "\n";
    return text;
}

void PowerUpItemData::Sell() {
    if (!CanSell()) return;
    GameData::Instance()->CurrenciesGroup()->Add(IDs::CURRENCY_GOLD, mBaseData.sellCost);
    AddToStock(-1);
}

ItemsGroup::ItemsGroup(int id) : DataGroup(id) {
    for (auto& definition :
         GameData::GetTable<PowerUpDefinition>("Data/PowerUpItems", nullptr, /*mayBeEmpty=*/false))
        mPowerUpItemsGroup->AddData<PowerUpItemData>(definition.id, definition);
}

std::vector<PowerUpItemData*> ItemsGroup::GetPowerUpItems(bool sort) const {
    std::vector<PowerUpItemData*> items;
    for (FunData* child : mPowerUpItemsGroup->Children())
        if (auto* item = static_cast<PowerUpItemData*>(child); item->baseData().visible)
            items.push_back(item);
    if (sort) std::ranges::stable_sort(items, [](auto* a, auto* b) { return a->CompareTo(*b) < 0; });
    return items;
}

PowerUpItemData* ItemsGroup::GetRandomPowerUpItem() const {
    auto items = GetPowerUpItems();
    return items.at(size_t(engine::Random::Range(0, int(items.size()))));
}

PowerUpItemData* ItemsGroup::AddPowerUpItem(int id, int value) {
    PowerUpItemData* item = GetPowerUpItem(id);
    if (item) item->AddToStock(value);
    return item;
}

PowerUpItemData* ItemsGroup::AddPowerUpItemRandomly(int value) {
    PowerUpItemData* item = GetRandomPowerUpItem();
    item->AddToStock(value);
    return item;
}
