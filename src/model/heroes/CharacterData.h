#pragma once
#include <vector>

#include "engine/skeleton/SkeletonData.h"
#include "model/heroes/UnitData.h"
#include "model/heroes/UnitDefinitions.h"
#include "model/texts/Localization.h"

class UnitPerkData;

// A hero, or an enemy that the bestiary shows. Heroes of the player's army grow with level and rank;
// everybody else, the same hero in another player's army too, has the plain values of the table.
class CharacterData : public UnitData {
public:
    CharacterData(int id, CharacterDefinition definition);

    const CharacterDefinition& baseData() const { return mBaseData; }
    std::string GetName() override { return mLocalizedName.Get(); }
    std::string GetRarity() { return mLocalizedRarity.Get(); }
    std::string GetDescription() { return mLocalizedDescription.Get(); }  // for the bestiary
    engine::SpriteRef GetIcon() const override;
    engine::SkeletonRef GetSkeletonData() const;
    std::string GetSkillName() const { return SkinOfRank(Rank()); }  // the figure's skin
    static std::string SkinOfRank(int rank);
    int GetRecruitCost() const override { return mBaseData.recruitCost; }
    int GetDeloyCost() const override { return mBaseData.foodRequired; }
    std::string GetUnlockConditionDescription() const override;

    float GetHP(bool isArmyPlayer) const { return HPAt(Level(), isArmyPlayer); }
    float GetAtk(bool isMelee, bool isArmyPlayer) const { return AtkAt(Level(), isMelee, isArmyPlayer); }
    // Seconds between two attacks.
    float GetAtkSpeed(bool isMelee, bool isArmyPlayer) const {
        return AtkSpeedAt(Level(), isMelee, isArmyPlayer);
    }
    float GetNextLevelHP(bool isArmyPlayer) const { return HPAt(Level() + 1, isArmyPlayer); }
    float GetNextLevelAtk(bool isMelee, bool isArmyPlayer) const {
        return AtkAt(Level() + 1, isMelee, isArmyPlayer);
    }
    float GetNextLevelAtkSpeed(bool isMelee, bool isArmyPlayer) const {
        return AtkSpeedAt(Level() + 1, isMelee, isArmyPlayer);
    }
    float GetLuck() const { return mBaseData.luck; }
    int GetCostUpgrade() const;  // gold for the next level
    int GetCostUpRank() const;   // gems for the next rank
    std::vector<UnitPerkData*> GetPerks() const;
    int Fragments() const { return mFragments->Value(); }
    void LoadRankValue() {}  // a rank has no values of its own: LogicAPI works them out

private:
    bool Grows(bool isArmyPlayer) const { return isArmyPlayer && mBaseData.recruitable; }
    float HPAt(int level, bool isArmyPlayer) const;
    float AtkAt(int level, bool isMelee, bool isArmyPlayer) const;
    float AtkSpeedAt(int level, bool isMelee, bool isArmyPlayer) const;

    // Both have their place in the save, and nothing changes them.
    StringData* const mLevelDataStr = AddData<StringData>(10);
    IntegerData* const mFragments = AddCount(12);
    const CharacterDefinition mBaseData;
    LocalizationGetter mLocalizedName, mLocalizedDescription, mLocalizedRarity;
};
