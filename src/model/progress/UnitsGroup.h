/*
 * Keeps unlock state, level and rank for single units, and groups the characters under one child
 * group where they are looked up by id. A CharacterData is read and filled through what it
 * inherits from UnitData.
 */
#pragma once
#include <vector>

#include "model/data/SavedTypes.h"

// What the player has reached with one unit.
class UnitData : public DataGroup {
public:
    using DataGroup::DataGroup;

    bool Unlocked() const { return mUnlocked->Value(); }
    int Level() const { return mLevel->Value(); }
    int Rank() const { return mRank->Value(); }
    // Can unlock but not lock: only the value 1 sets the flag, and any other leaves it as it was.
    // Level and rank are overwritten without a check.
    void LoadInfo(int unlocked, int level, int rank) {
        if (unlocked == 1) mUnlocked->SetValue(true);
        mLevel->SetValue(level);
        mRank->SetValue(rank);
    }

private:
    BoolData* const mUnlocked = AddData<BoolData>(0);
    // Level and rank both start at 1, not 0.
    IntegerData* const mLevel = AddData<IntegerData>(1, 1);
    IntegerData* const mRank = AddData<IntegerData>(2, 1);
};

class CharacterData : public UnitData {
public:
    using UnitData::UnitData;
};

// All units and the battle team.
class UnitsGroup : public DataGroup {
public:
    using DataGroup::DataGroup;

    CharacterData* GetCharacterData(int id) const { return mCharactersGroup->GetData<CharacterData>(id); }
    std::vector<UnitData*> GetUnitsUnlocked() const { return {}; }
    std::vector<UnitData*> GetEquippedUnits() const { return {}; }
    std::vector<UnitData*> GetUnitsCanUnlock() const { return {}; }
    bool IsMaxEquippedUnits() const { return false; }
    bool EquipUnit(bool /*isSkill*/, int /*id*/) { return false; }
    void ResetLockUnitAll() {}
    void SetClaimHero(int /*count*/) {}
    void CheckAddUnlockMapUnitBasic() {}

private:
    DataGroup* const mCharactersGroup = AddData<DataGroup>(0);
};
