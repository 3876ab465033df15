#pragma once
#include <optional>

#include "model/SavedTypes.h"

// Something with one level that the player pays to raise. Only the level is saved; a Definition tells what it
// is worth and what the next one costs.
template <class Definition>
class UpgradableData : public DataGroup {
public:
    using DataGroup::DataGroup;

    void Mend() override {
        mLevel->MendTo(std::clamp(Level(), 1, LevelMax()));
        RefreshData();
    }
    int Level() const { return mLevel->Value(); }
    // The definition follows at the next RefreshData.
    void SetLevel(int level) { mLevel->SetValue(level); }
    void RefreshData() { mInfo = DefinitionOf(Level()); }

    bool IsMaxLevel() const { return Level() >= LevelMax(); }
    bool LevelUp() {  // the caller has paid
        if (IsMaxLevel()) return false;
        SetLevel(Level() + 1);
        RefreshData();
        RaiseUpgraded();
        return true;
    }
    const Definition& GetCurrentLevelInfo() const { return mInfo; }
    std::optional<Definition> GetNextLevelInfo() const {
        if (IsMaxLevel()) return std::nullopt;
        return DefinitionOf(Level() + 1);
    }
    // Gold; 0 at the highest level.
    int GetCurrentCostUpgrade() const { return IsMaxLevel() ? 0 : DefinitionOf(Level()).cost; }

protected:
    virtual Definition DefinitionOf(int level) const = 0;
    virtual int LevelMax() const = 0;
    virtual void RaiseUpgraded() const = 0;

private:
    IntegerData* const mLevel = AddData<IntegerData>(0, 1);
    Definition mInfo;
};
