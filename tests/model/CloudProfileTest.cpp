#include <gtest/gtest.h>

#include "model/GameRun.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/settings/TutorialsGroup.h"
#include "model/truck/FoodGuyData.h"
#include "model/truck/VehicleData.h"
#include "model/wallet/CurrenciesGroup.h"
#include "services/cloud/CloudInfo.h"

TEST(CloudProfile, GoesToAnotherDeviceWithoutLoss) {
    UserData profile;
    {
        Device old;
        GameRun game(old);
        for (int hero : {5, 2, 9}) game->UnitsGroup()->UnlockUnit(false, hero);
        for (int i = 0; i < 7; ++i) game->UnitsGroup()->GetCharacterData(5)->LevelUp();
        game->UnitsGroup()->GetCharacterData(2)->RankUp(true);
        game->MissionsGroup()->SetCurrentMission(24);
        game->VehicleData()->LevelUp();
        game->FoodGuyData()->LevelUp();
        game->CurrenciesGroup()->SetGold(1234);
        game->CurrenciesGroup()->SetCash(56);
        game->CurrenciesGroup()->SetMedal(7);
        GameConfigGroup& config = *game->GameConfigGroup();
        config.SetNoAds(true);
        config.SetFreeVideoAds(true);
        config.SetPlayingBoss(3);
        config.AddPVPSlotChoosing(1, 9);
        config.SetFacebookName("Ánh");
        config.SetFacebookID("77");
        CloudInfo::GetMyLocalUserData();
        profile = CloudInfo::GetMyLocalUserData();
        EXPECT_EQ(profile.m_SaveCount, 2);
        EXPECT_EQ(profile.m_CharacterInfos.size(), 4u);
        EXPECT_EQ(profile.m_PlayingLevel, 23);
    }
    Device device;
    {
        GameRun game(device);
        game->UnitsGroup()->UnlockUnit(false, 7);
        game->LoadDataFromFirebaseOnServer(profile);
    }
    GameRun game(device);
    UserData copy;
    game->GetDataMyLocal(copy);
    EXPECT_EQ(copy.ToJsonString(), profile.ToJsonString());
    EXPECT_EQ(game->UnitsGroup()->CharactersEquipped(), (std::vector{1, 5, 2, 9}));
    EXPECT_EQ(game->UnitsGroup()->SkilsEquipped().size(), 2u);
    EXPECT_EQ(game->VehicleData()->GetHp(), 9000);
    EXPECT_EQ(game->MissionsGroup()->CurrentMissionId(), 24);
    EXPECT_TRUE(game->TutorialsGroup()->IsFinished(TutorialsGroup::PRE_UNIT));
    EXPECT_EQ(game->GameConfigGroup()->CountGetMysteryGift(), 5);
}

// Databases drop empty lists, and a later version of the game may know other heroes.
TEST(CloudProfile, TakesWhatItCanFromAPoorRecord) {
    Device device;
    GameRun game(device);
    game->GameConfigGroup()->AddPVPSlotChoosing(4, 9);
    UserData profile;
    profile.m_CharacterInfos = {{999, 1, 3, 1}, {4, 1, 3, 2}};
    profile.m_PVPSlotChoosing = {4};
    profile.m_FreeVideoAds = 2;
    profile.m_UserName = "";
    game->LoadDataFromFirebase(profile);
    EXPECT_EQ(game->GameConfigGroup()->PVPSlotChoosing(), (std::vector{4, -1, -1, -1, -1}));
    EXPECT_EQ(game->UnitsGroup()->GetCharacterData(4)->Rank(), 2);
    EXPECT_TRUE(game->UnitsGroup()->GetCharacterData(1)->Unlocked());
    EXPECT_FALSE(game->GameConfigGroup()->FreeVideoAds());
    EXPECT_EQ(game->GameConfigGroup()->UserName(), "Guess");
    EXPECT_EQ(game->MissionsGroup()->CurrentMissionId(), 1);

    game->LoadDataFromFirebase({});
    EXPECT_EQ(game->UnitsGroup()->CharactersEquipped(), std::vector<int>{1});
}
