#pragma once
#include "engine/base/Delegate.h"
#include "engine/draw/Sprite.h"
#include "model/SavedTypes.h"

// Something that the player owns a number of and uses up.
class ConsumableItemData : public DataGroup {
public:
    using DataGroup::DataGroup;

    int StockNumber() const { return mStockNumber->Value(); }
    int UsageNumber() const { return mUsageNumber->Value(); }
    bool CanSell() const { return StockNumber() > 0; }
    bool Use(int quantity);  // false, and nothing happens, when there are too few

    virtual int CompareTo(const ConsumableItemData& other) const {
        return StockNumber() - other.StockNumber();
    }
    virtual bool CanUse(int quantity) const { return StockNumber() > 0 && StockNumber() >= quantity; }
    virtual void CountUsage(int value);
    virtual void SetStock(int value);
    virtual void AddToStock(int value);
    virtual engine::SpriteRef GetIcon() const { return nullptr; }

    engine::Delegate<void(int)> onStockNumberChanged;  // by how much, or to what SetStock set it
    engine::Delegate<void(int)> onUsageNumberChanged;  // how many were used just now

private:
    IntegerData* const mStockNumber = AddCount(0);
    IntegerData* const mUsageNumber = AddCount(1);
};
