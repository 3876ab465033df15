#pragma once
#include <memory>
#include <vector>

#include "engine/base/Delegate.h"
#include "framework/data/SavedValues.h"

namespace Utilities::Pattern::Data {

// A saved value that holds others, and passes on to them whatever it is told. Derived groups make their
// children once, in order:
//
//     class Purse : public DataGroup {
//     public:
//         explicit Purse(int id) : DataGroup(id) {}
//         IntegerData* const coins = AddData<IntegerData>(0, 100);
//     };
class DataGroup : public FunData {
public:
    using FunData::FunData;

    // Makes a child from its number and whatever else its type needs. A second child with the same number is
    // logged and given back, but is never loaded or saved.
    template <class T, class... Args>
    T* AddData(int id, Args&&... args) {
        return AddData(std::make_unique<T>(id, std::forward<Args>(args)...));
    }
    // A whole number that is never below 0, and has room to count on.
    IntegerData* AddCount(int id, int start = 0) {
        return AddData<IntegerData>(id, start)->Within(0, 2'000'000'000);
    }
    template <class T>
    T* AddData(std::unique_ptr<T> child) {
        T* added = child.get();
        Keep(std::move(child));
        return added;
    }
    // For a child that joins while the game runs; the caller loads it.
    template <class T>
    T* AddDataManually(std::unique_ptr<T> child) {
        mChanged = true;
        return AddData(std::move(child));
    }
    // Its stored text stays in the saver.
    void RemoveData(int id);

    // None if there is no such child, or if it is of another kind.
    template <class T>
    T* GetData(int id) const {
        return dynamic_cast<T*>(FindChild(id));
    }
    template <class T>
    T* GetDataByIndex(int index) const {
        return dynamic_cast<T*>(mChildren.at(size_t(index)));
    }
    template <class T>
    T* GetRandomData() const {
        return GetDataByIndex<T>(RandomIndex());
    }
    int ChildCount() const { return int(mChildren.size()); }
    std::span<FunData* const> Children() const override { return mChildren; }
    bool CheckExistedID(int id) const;  // logs the error too

    void Load(const std::string& baseKey, const std::string& saverId) override;
    void Mend() override;
    void PostLoad() override;
    void Reload(bool clearIndex) override;
    void Reset() override;
    bool Stage() override;
    bool Cleanable() const override;
    void ClearIndex() override;
    void OnPauseChanged(bool paused) override;
    void OnQuitting() override;

    void Save();
    // Stages one value a frame; the second call of two that overlap is dropped, with its callback.
    void StageAsync(engine::Delegate<void()> onCompleted = {});
    void SaveAsync(engine::Delegate<void()> onCompleted = {});

    // The single values under the group, depth first.
    std::vector<FunData*> GetDescendant();
    static std::vector<FunData*> GetDescendant(FunData* root);  // a single value is its own
    // Takes the texts of direct children that only repeat their defaults out of the saver.
    void CleanData();
    std::vector<int> GetCleanableIndexes() const;

    std::string GetJsonData() const;   // all that its saver holds now
    std::string GetSavedData() const;  // all that its saver has stored

private:
    void Keep(std::unique_ptr<FunData> child);
    FunData* FindChild(int id) const;
    int RandomIndex() const;

    std::vector<FunData*> mChildren;
    // Removed and refused children too, since the game may still hold them.
    std::vector<std::unique_ptr<FunData>> mOwned;
    bool mIsStagging = false;
    bool mChanged = false;  // children have joined or left
};

}  // namespace Utilities::Pattern::Data
