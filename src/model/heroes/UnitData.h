#pragma once
#include <string>

#include "engine/base/Delegate.h"
#include "engine/draw/Sprite.h"
#include "model/SavedTypes.h"
#include "model/texts/LockReason.h"

// What the player has reached with one unit. A unit climbs the levels of a rank one by one; at the last of
// them it can begin the next rank at level 1, which is worth all the levels below it.
class UnitData : public DataGroup {
public:
    explicit UnitData(int id);
    void Mend() override;

    virtual bool IsSkill() const { return false; }  // a vehicle skill, else a hero or an enemy
    virtual std::string GetName() = 0;
    virtual engine::SpriteRef GetIcon() const = 0;
    virtual int GetRecruitCost() const = 0;
    virtual int GetDeloyCost() const = 0;  // in a battle
    virtual std::string GetUnlockConditionDescription() const = 0;

    bool Unlocked() const { return mUnlocked->Value(); }
    int Level() const { return mLevel->Value(); }
    int Rank() const { return mRank->Value(); }
    bool Viewed() const { return mViewed->Value() || KillsCount() > 0; }  // in the bestiary: was met
    bool Buzzed() const { return mBuzzed->Value(); }                      // wears the badge of something new
    int KillsCount() const { return mKillsCount->Value(); }

    int GetLevelMax() const;
    int GetRankMax() const;
    bool IsMaxLevel() const { return Level() >= GetLevelMax(); }
    bool IsMaxRank() const { return Rank() >= GetRankMax(); }
    // False when there is none to reach. The caller has paid.
    bool LevelUp();
    bool RankUp(bool force = false);  // forced: from any level

    void Unlock();
    bool CanEquip(LockReason& reason) const;
    bool IsEquipped() const;
    engine::SpriteRef GetRankIcon() const;
    void View();
    void AddKillsCount(int amount) { mKillsCount->SetValue(KillsCount() + amount); }
    void Buzz(bool on) { mBuzzed->SetValue(on); }

    // For a profile that comes from the cloud.
    void LoadInfo(int unlocked, int level, int rank);
    void ResetLockUnit();

    // Only onUnlocked and onUpgraded are raised. Who joins the team and who goes up a rank is told by
    // UnitEquipEvent and UnitUpgradeEvent.
    engine::Event<bool> onEquipped;
    engine::Event<> onUnlocked;
    engine::Event<> onUpgraded;  // its level or rank is another
    engine::Event<> onRankUp;

private:
    BoolData* const mUnlocked = AddData<BoolData>(0);
    IntegerData* const mLevel = AddData<IntegerData>(1, 1);
    IntegerData* const mRank = AddData<IntegerData>(2, 1);
    BoolData* const mViewed = AddData<BoolData>(4);
    BoolData* const mBuzzed = AddData<BoolData>(5);
    IntegerData* const mKillsCount = AddCount(6);
};
