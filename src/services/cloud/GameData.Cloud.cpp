/*
 * Moves the whole game between its groups and the flat record of the cloud profile, and builds or
 * reads the text of a backup. GetDataMyLocal copies the groups into a record, and
 * LoadDataFromFirebase writes a record over them; both end by saving the game. The list of heroes
 * carries the team through its order alone, so the two must agree on it.
 * LoadDataFromFirebaseOnServer first marks the introduction as done and then loads in the same
 * way.
 */
#include "model/GameData.h"
#include "framework/data/savers/DataSaverContainer.h"
#include "framework/time/DateTime.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/settings/TutorialsGroup.h"
#include "model/truck/FoodGuyData.h"
#include "model/truck/VehicleData.h"
#include "model/wallet/CurrenciesGroup.h"
#include "services/cloud/SyncMark.h"
#include "services/cloud/UserData.h"
#include "services/cloud/backup/StorageGameData.h"

using Utilities::Common::DateTimes;
using Utilities::Pattern::Data::DataSaverContainer;

// The half of GameData that the cloud profile needs.

void GameData::GetDataMyLocal(UserData& record) {
    // A record may be used twice; without this the heroes would be appended to the earlier ones.
    record.m_CharacterInfos.clear();
    // The team comes first, since the first heroes make up the team of whoever takes the profile.
    std::vector<UnitData*> heroes = mUnitsGroup->GetUnitsUnlocked();
    // Each hero is sorted by its place in the team. Who is not in it gets the team's size, so
    // comes after all members, and the stable sort keeps the others in their order. With team 7, 3
    // and heroes 1, 3, 5, 7 the result is 7, 3, 1, 5.
    std::ranges::stable_sort(heroes, {}, [&team = mUnitsGroup->CharactersEquipped()](const UnitData* hero) {
        return std::ranges::find(team, hero->Id()) - team.begin();
    });
    for (const UnitData* hero : heroes)
        record.m_CharacterInfos.push_back({hero->Id(), hero->Unlocked(), hero->Level(), hero->Rank()});
    record.m_FreeVideoAds = mGameConfigGroup->FreeVideoAds();
    record.m_RemoveAds = mGameConfigGroup->NoAds();
    record.m_PlayingLevel = mMissionsGroup->CountMissionWin();
    record.m_PlayingBoss = mGameConfigGroup->PlayingBoss();
    record.m_VehicleLevel = mVehicleData->Level();
    record.m_ChefLevel = mFoodGuyData->Level();
    record.m_Money = mCurrenciesGroup->GetGold();
    record.m_Diamond = mCurrenciesGroup->GetCash();
    record.m_PVPMedal = mCurrenciesGroup->GetMedal();
    record.m_PVPSlotChoosing = mGameConfigGroup->PVPSlotChoosing();
    record.m_SaveCount = mGameConfigGroup->SaveCount();
    record.m_UserName = mGameConfigGroup->UserName();
    record.m_FacebookId = mGameConfigGroup->FacebookId();
    // Asking for the record thus also writes the save; the counter in the record is the one read
    // before that.
    SaveGame();
}

void GameData::LoadDataFromFirebase(const UserData& record) {
    // Has to come before everything that unlocks, or it would take back what the record gives.
    mUnitsGroup->ResetLockUnitAll();
    // The truck's items share the team's places, and a mission gives each only once.
    for (int item : mMissionsGroup->ItemsWon(record.m_PlayingLevel))
        if (!mUnitsGroup->GetSkillData(item)->Unlocked()) mUnitsGroup->UnlockUnit(true, item);
    // Heroes are equipped in the order of the record until no place is free, which restores the
    // team that GetDataMyLocal put in front. The items above may have taken places already.
    for (const CharacterInfoCloud& info : record.m_CharacterInfos) {
        CharacterData* character = mUnitsGroup->GetCharacterData(info.m_Id);
        if (!character) continue;  // a hero of a later version of the game
        character->LoadInfo(info.m_Unlocked, info.m_Level, info.m_Rank);
        if (!mUnitsGroup->IsMaxEquippedUnits()) mUnitsGroup->EquipUnit(false, info.m_Id);
    }
    // Covers a record whose list is empty or names no hero this game knows.
    mUnitsGroup->EnsureStartingHero();
    TakePurchases(record);
    // The current mission is the one after the last win: 12 wins lead to mission 13. The clamp
    // holds it between 1 and kMostWins + 1, while the count of wins below is stored as it came.
    mMissionsGroup->SetCurrentMission(std::clamp(record.m_PlayingLevel, 0, MissionsGroup::kMostWins) + 1);
    mMissionsGroup->SetCountMissionWin(record.m_PlayingLevel);
    mGameConfigGroup->SetPlayingBoss(record.m_PlayingBoss);
    mVehicleData->SetLevel(record.m_VehicleLevel);
    mFoodGuyData->SetLevel(record.m_ChefLevel);
    mCurrenciesGroup->SetGold(record.m_Money);
    mCurrenciesGroup->SetCash(record.m_Diamond);
    mCurrenciesGroup->SetMedal(record.m_PVPMedal);
    // Databases drop empty lists: a slot that is missing is free.
    for (size_t slot = 0; slot < GlobalConfig::MAX_PVP_SLOT; ++slot)
        mGameConfigGroup->AddPVPSlotChoosing(
            int(slot), slot < record.m_PVPSlotChoosing.size() ? record.m_PVPSlotChoosing[slot] : -1);
    mGameConfigGroup->SetSaveCount(record.m_SaveCount);
    mGameConfigGroup->SetFacebookName(record.m_UserName);
    mGameConfigGroup->SetFacebookID(record.m_FacebookId);
    // Only now are all groups filled from the record, so this works on the complete new game, and
    // the save after it includes the outcome.
    Mend();
    SaveGame();
}

// Purchases are only ever switched on. A record with 0 leaves alone what was bought on this
// device.
void GameData::TakePurchases(const UserData& record) {
    if (record.m_FreeVideoAds == 1) mGameConfigGroup->SetFreeVideoAds(true);
    if (record.m_RemoveAds == 1) mGameConfigGroup->SetNoAds(true);
}

// The flags are set before the load, so the save at its end includes them. The last call needs the
// units and missions of the record in place.
void GameData::LoadDataFromFirebaseOnServer(const UserData& record) {
    mTutorialsGroup->FinishALLTutorialGetFirebase();
    mGameConfigGroup->SetMysteryGift(5);
    mGameConfigGroup->SetOpenedStartBattleBox(true);
    mTutorialsGroup->Finish(TutorialsGroup::PRE_UNIT);
    mMissionsGroup->AddCountRequestWinStreak();
    mUnitsGroup->SetClaimHero(1);
    LoadDataFromFirebase(record);
    mUnitsGroup->CheckAddUnlockMapUnitBasic();
}

// An empty text changes nothing, not even the sync mark. Otherwise the mark is forgotten first,
// since the counter of the imported game says nothing about the stored profile.
void GameData::ImportData(const std::string& text) {
    if (text.empty()) return;
    SyncMark::Forget();
    Import(text);
    mUnitsGroup->EnsureStartingHero();
}

StorageGameData GameData::BuildStorageData() {
    ActiveSaveData();
    return {.gameData = DataSaverContainer::GetAllData(),
            .updatedDate = DateTimes::ToText(DateTimes::Now()),
            .comparisonData = BuildComparisonData()};
}

// The mission is again the wins plus one, here without the upper limit that LoadDataFromFirebase
// applies.
ComparisonData GameData::BuildComparisonData() const {
    return {.missionId = mMissionsGroup->CountMissionWin() + 1,
            .vehicleLevel = mVehicleData->Level(),
            .gold = mCurrenciesGroup->GetGold()};
}
