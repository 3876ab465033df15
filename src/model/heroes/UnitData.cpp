#include "model/heroes/UnitData.h"

#include "model/GameData.h"
#include "model/GameEvents.h"
#include "model/art/AssetsCollection.h"
#include "model/economy/LogicAPI.h"
#include "model/heroes/UnitsGroup.h"

using Utilities::Common::EventDispatcher;

UnitData::UnitData(int id) : DataGroup(id) {
    mLevel->Within(1, LogicAPI::HERO_LEVEL_MAX);
    mRank->Within(1, LogicAPI::HERO_RANK_MAX);
}

void UnitData::Mend() {
    std::pair before(Level(), Rank());
    DataGroup::Mend();
    if (before != std::pair(Level(), Rank())) onUpgraded();
}

int UnitData::GetLevelMax() const { return LogicAPI::GetHeroLevelMax(Rank()); }
int UnitData::GetRankMax() const { return LogicAPI::GetHeroRankMax(); }

bool UnitData::LevelUp() {
    if (IsMaxLevel()) return false;
    mLevel->SetValue(Level() + 1);
    onUpgraded();
    EventDispatcher::Raise(UnitUpgradeEvent(IsSkill(), Id()));
    return true;
}

bool UnitData::RankUp(bool force) {
    if (IsMaxRank() || !(IsMaxLevel() || force)) return false;
    mLevel->SetValue(1);
    mRank->SetValue(Rank() + 1);
    onUpgraded();
    GameData::Instance()->SaveGame();
    EventDispatcher::Raise(UnitUpgradeEvent(IsSkill(), Id()));
    return true;
}

void UnitData::Unlock() {
    if (Unlocked()) return;
    mUnlocked->SetValue(true);
    Buzz(true);
    onUnlocked();
    GameData::Instance()->UnitsGroup()->SetLastUnlockedUnit(this);
    EventDispatcher::Raise(UnitUnlockedEvent(IsSkill(), Id()));
}

void UnitData::LoadInfo(int unlocked, int level, int rank) {
    if (unlocked == 1) Unlock();
    mLevel->SetValue(level);
    mRank->SetValue(rank);
    onUpgraded();
}

void UnitData::ResetLockUnit() {
    mUnlocked->Reset();
    mLevel->Reset();
    mRank->Reset();
    mViewed->Reset();
    mBuzzed->Reset();
    mKillsCount->Reset();
    onUpgraded();
}

bool UnitData::CanEquip(LockReason& reason) const {
    reason = {!Unlocked()    ? LockReasonType::NotUnlocked
              : IsEquipped() ? LockReasonType::Existed
                             : LockReasonType::None};
    return reason.lockReasonType == LockReasonType::None;
}

bool UnitData::IsEquipped() const {
    return GameData::Instance()->UnitsGroup()->HasEquippedUnit(IsSkill(), Id());
}

engine::SpriteRef UnitData::GetRankIcon() const { return AssetsCollection::instance().GetRankIcon(Rank()); }

void UnitData::View() {
    mViewed->SetValue(true);
    Buzz(true);
    GameData::Instance()->UnitsGroup()->SetLastZombieViewed(Id());
}
