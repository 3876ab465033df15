#pragma once
#include "framework/data/DataGroup.h"

namespace Utilities::Pattern::Data {

// A saved list of items, records with the fields Id and Quantity. No two have the same id.
template <class T>
class InventoryData : public DataGroup {
public:
    using DataGroup::DataGroup;

    int Count() const { return mItems->Count(); }
    const T& GetItem(int index) const { return mItems->Item(index); }
    void SetItem(int index, T item) { mItems->SetItem(index, std::move(item)); }
    int GetNewItemId() {
        mLastItemId->SetValue(mLastItemId->Value() + 1);
        return mLastItemId->Value();
    }

    // An item without an id (0 or less) gets the next one. False, and an error in the log, for an id that is
    // taken.
    bool Insert(T item) {
        if (item.Id <= 0)
            item.Id = GetNewItemId();
        else if (Find(item.Id) >= 0)
            return Refuse("Id of inventory item must be unique!");
        mLastItemId->SetValue(std::max(mLastItemId->Value(), item.Id));
        mItems->Add(std::move(item));
        return true;
    }
    // All of them or none.
    bool Insert(const std::vector<T>& items) {
        auto before = mItems->Values();
        int lastId = mLastItemId->Value();
        for (const T& item : items) {
            if (Insert(item)) continue;
            mItems->SetValues(before);
            mLastItemId->SetValue(lastId);
            return false;
        }
        return true;
    }
    bool UpdateItem(T item) {
        int index = Find(item.Id);
        if (index < 0) return Refuse("Could not update item, because Id is not found!");
        mItems->SetItem(index, std::move(item));
        return true;
    }
    bool Delete(const T& item) {
        int index = Find(item.Id);
        if (index < 0) return Refuse("Could not delete item, because Id is not found!");
        auto& items = mItems->GetValues();
        items.erase(items.begin() + index);
        mItems->MarkChange();
        return true;
    }

private:
    int Find(int id) const {
        auto found = std::ranges::find(mItems->Values(), id, &T::Id);
        return found == mItems->Values().end() ? -1 : int(found - mItems->Values().begin());
    }
    static bool Refuse(const char* why) {
        engine::Log::Error(why);
        return false;
    }

    ListData<T>* const mItems = AddData<ListData<T>>(0);
    IntegerData* const mLastItemId = AddData<IntegerData>(1);
};

}  // namespace Utilities::Pattern::Data
