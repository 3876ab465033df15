#pragma once
#include <optional>
#include <vector>

#include "model/SavedTypes.h"
#include "model/heroes/CharacterData.h"
#include "model/heroes/UnitPerkData.h"
#include "model/truck/VehicleSkillData.h"

// A hero that gifts can bring ("Data/RatioHeroRollBasic").
struct RatioHeroRollBasicDefinition {
    int idHero = 0;
    int ratio = 0;  // its weight beside the others
    FIELDS(RatioHeroRollBasicDefinition, idHero, ratio)
};

// What the wheel's draw says of one hero. Entry -1 stands for all that the player has already.
struct InfoMaxBonusRatioRollHeroFailSpin {
    int id = 0;
    int baseRatio = 0;
    int bonusRatio = 0;         // what failed spins have moved here from entry -1
    float maxBonusRatio = 0;    // in percent of entry -1, for all heroes together
    float rateRatioNonGem = 0;  // its share among the heroes still to win
};

struct HeroSpinRatios {
    std::vector<InfoMaxBonusRatioRollHeroFailSpin> entries;
    std::vector<int> weights;
    int total = 0;  // before anything was moved
};

struct InfoUnitRatioData {
    int idUnit = 0;  // -1: all that the player has already
    int ratio = 0;
};

// All units of the player's progress, the battle team, and the draws that bring new heroes. A unit is a
// character (a hero or an enemy) or a vehicle skill; both have ids of their own, so many questions ask which
// is meant.
class UnitsGroup : public DataGroup {
public:
    explicit UnitsGroup(int id);
    void Mend() override;
    void PostLoad() override;
    // Nobody plays without the first hero, and no team is empty.
    void EnsureStartingHero();

    CharacterData* GetCharacterData(int id) const { return mCharactersGroup->GetData<CharacterData>(id); }
    VehicleSkillData* GetSkillData(int id) const { return mSkillsGroup->GetData<VehicleSkillData>(id); }
    UnitPerkData* GetPerk(int id) const { return mPerksGroup->GetData<UnitPerkData>(id); }
    std::vector<UnitPerkData*> GetPerks(int characterId) const;
    bool IsHero(int id) const;  // owned or not
    UnitData* GetUnit(bool isSkill, int id) const;
    UnitData* GetUnitDataByOldId(bool isSkill, int oldId) const;  // by the battle's id

    // In the order of the tables; hidden skills never.
    std::vector<UnitData*> GetUnits(bool equippableOnly, bool withSkills) const;
    std::vector<CharacterData*> GetZombieUnits() const;  // all that are no heroes
    std::vector<UnitData*> GetUnitsUnlocked() const;     // heroes
    int GetCountUnitUnlock() const;
    bool HasUpgradableCharacter() const { return !GetUnitsUnlocked().empty(); }
    // Heroes, owned or not, that the player has won enough missions for; the rarest last.
    std::vector<UnitData*> GetUnitsCanUnlock() const;

    // The battle team.
    const std::vector<int>& CharactersEquipped() const { return mCharactersEquipped->Values(); }
    const std::vector<int>& SkilsEquipped() const { return mSkillsEquipped->Values(); }
    std::vector<UnitData*> GetEquippedUnits() const;
    bool HasEquippedUnit(bool isSkill, int id) const { return Equipped(isSkill)->Contain(id); }
    bool IsMaxEquippedUnits() const;
    bool EquipUnit(bool isSkill, int id);  // false when the team is full or the unit is in it
    bool ReplaceUnit(bool isSkill, int oldId, int newId);

    // A hero joins the team while there is room; a truck item takes the least trained hero's place if there
    // is none.
    void UnlockUnit(bool isSkill, int id);
    void UnlockAllUnits();
    void UnlockPerk(int id);
    void ResetLockUnitAll();
    // Units that the player has not been shown yet.
    void SetLastUnlockedUnit(UnitData* unit);
    const std::vector<UnitData*>& GetLastUnlockedUnitToShow() const { return mLastUnlockedUnits; }
    void SetLastUnlockedUnitShowed() { mLastUnlockedUnits.clear(); }

    int LastZombieViewedId() const { return mLastZombieViewedId->Value(); }
    void SetLastZombieViewed(int id) { mLastZombieViewedId->SetValue(id); }

    // The rescue panel: how many heroes came from it, and who waits there (-1 for nobody).
    int CountClaimHero() const { return mCountClaimHero->Value(); }
    int ClaimHeroId() const { return mClaimHeroId->Value(); }
    void RemainShowClaimHero(int id) { mClaimHeroId->SetValue(id); }
    void ClaimHero() { SetClaimHero(CountClaimHero() + 1); }
    void SetClaimHero(int count);
    void ResetClaimHero() { mClaimHeroId->SetValue(-1); }

    // Draws of a hero by the weights of the roll table; -1 for nobody.
    int GetIdUnitBasicRd() const;          // of all
    int GetIdUnitBasicLockRd() const;      // of those that the player lacks
    int GetIdUnitBasicMysteryBox() const;  // likewise
    int GetIdUnitBasicRdHelpBox() const;   // of all, rather of those that the player lacks
    int GetIdUnitBasicRdFromSpin() const;  // of the wheel: -1 for somebody whom the player has
    // The wheel's weights after so many spins without a new hero: each moves some weight to the heroes that
    // the player lacks.
    HeroSpinRatios GetListRatioHeroFromSpin(int failedSpins) const;
    std::vector<InfoUnitRatioData> GetListRatioRollBasic() const;
    bool CheckContainIdUnitBasic(int id) const;
    // Two heroes join the roll table once the player has won enough. Called at each start.
    void CheckAddUnlockMapUnitBasic();
    CharacterData* GetRandomCharacter(int rarity = -1) const;  // a hero; none if there is no such

private:
    ListData<int>* Equipped(bool isSkill) const { return isSkill ? mSkillsEquipped : mCharactersEquipped; }
    template <class T, class Test>
    std::vector<T*> Select(const DataGroup* group, Test test) const;
    // Nobody can win a hero whom the tables lack.
    bool IsLocked(int heroId) const {
        const CharacterData* hero = GetCharacterData(heroId);
        return hero && !hero->Unlocked();
    }
    int DrawHero(std::optional<int> ratioOfUnlocked) const;
    int LeastOfTeam() const;

    std::vector<RatioHeroRollBasicDefinition> mHeroRollBasic;
    DataGroup* const mCharactersGroup = AddData<DataGroup>(0);
    DataGroup* const mPerksGroup = AddData<DataGroup>(1);
    ListData<int>* const mCharactersEquipped = AddData<ListData<int>>(2);
    ListData<int>* const mSkillsEquipped = AddData<ListData<int>>(3);
    DataGroup* const mSkillsGroup = AddData<DataGroup>(4);
    IntegerData* const mLastZombieViewedId = AddData<IntegerData>(5, -1);
    IntegerData* const mCountClaimHero = AddCount(6);
    IntegerData* const mClaimHeroId = AddData<IntegerData>(7, -1);
    IntegerData* const mNewestHeroId = AddData<IntegerData>(8, -1);
    std::vector<UnitData*> mLastUnlockedUnits;
};
