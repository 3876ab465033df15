#pragma once
#include <string>
#include <vector>

#include "framework/common/Attributes.h"
#include "model/gifts/ConsumableItemData.h"
#include "model/heroes/Attribute.h"

// A kind of power-up.
struct PowerUpDefinition : Utilities::Common::AttributesCollection {
    int id = 0;
    std::string name;
    std::vector<int> craftMaterialIds, craftMaterialQuantities;
    bool visible = false;  // players can get it
    int buyCost = 0;
    int sellCost = 0;  // gold for one that is sold
    FIELDS_WITH_BASE(PowerUpDefinition, AttributesCollection, id, name, craftMaterialIds,
                     craftMaterialQuantities, visible, buyCost, sellCost)
};

// The player's stock of one kind of power-up.
class PowerUpItemData : public ConsumableItemData {
public:
    PowerUpItemData(int id, PowerUpDefinition definition);

    const PowerUpDefinition& baseData() const { return mBaseData; }
    const Utilities::Common::AttributesContainer<CoreGameBase::Attribute>& attsContainer() const {
        return mAttsContainer;
    }
    void AddToStock(int value) override;
    engine::SpriteRef GetIcon() const override;
    engine::SpriteRef GetBigIcon() const;
    std::string GetName() const { return mLocalizedName.Get(); }
    std::string GetDescription() const { return GetAttributeDescription(); }
    std::string GetAttributeDescription() const;  // a line for each thing that it does
    void Sell();

private:
    const PowerUpDefinition mBaseData;
    Utilities::Common::AttributesContainer<CoreGameBase::Attribute> mAttsContainer;
    mutable LocalizationGetter mLocalizedName;
};

// The player's power-ups, which battles use up.
class ItemsGroup : public DataGroup {
public:
    explicit ItemsGroup(int id);

    PowerUpItemData* GetPowerUpItem(int id) const { return mPowerUpItemsGroup->GetData<PowerUpItemData>(id); }
    // Those that players can get; sorted, the smallest stock comes first.
    std::vector<PowerUpItemData*> GetPowerUpItems(bool sort = false) const;
    PowerUpItemData* GetRandomPowerUpItem() const;
    PowerUpItemData* AddPowerUpItem(int id, int value);  // none if there is no such kind
    PowerUpItemData* AddPowerUpItemRandomly(int value);

private:
    DataGroup* const mPowerUpItemsGroup = AddData<DataGroup>(0);
};
