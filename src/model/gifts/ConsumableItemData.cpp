#include "model/gifts/ConsumableItemData.h"

bool ConsumableItemData::Use(int quantity) {
    if (!CanUse(quantity)) return false;
    AddToStock(-quantity);
    CountUsage(quantity);
    return true;
}

void ConsumableItemData::CountUsage(int value) {
    mUsageNumber->SetValue(UsageNumber() + value);
    onUsageNumberChanged(value);
}

void ConsumableItemData::SetStock(int value) {
    mStockNumber->SetValue(value);
    onStockNumberChanged(value);
}

void ConsumableItemData::AddToStock(int value) {
    mStockNumber->SetValue(StockNumber() + value);
    onStockNumberChanged(value);
}
