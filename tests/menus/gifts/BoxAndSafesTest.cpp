#include "menus/gifts/GiftsTest.h"
#include "menus/gifts/OpenChestPanel.h"
#include "menus/gifts/SafePopup.h"
#include "model/gifts/SafeData.h"

using MysteryBox = GiftsTest;
using Rescue = GiftsTest;
using ThreeSafes = GiftsTest;

TEST_F(MysteryBox, TheFirstAndThirdHoldTheHeroAndNoLaterOne) {
    ComeHome("wins=10 taught freeVideos");
    for (int earlier : {0, 2, 3}) {
        Settings().SetMysteryGift(earlier);
        Main().ShowOpenChestPanel();
        int prize = Main().OpenChestPanel()->TopPrizeId(), money = Gold() + Gems();
        EXPECT_EQ(TextOf("prizeName"), earlier < 3 ? Hero(prize).GetName() : "Gems");
        probe.Wait(0.25f);
        PressBoth("btnOpen", "btnOpen");
        Back();
        EXPECT_EQ(Top(), "OpenChestPanel");
        Pass(1);
        TakeGifts();
        EXPECT_EQ(Top(), "MainMenuPanel");
        EXPECT_EQ(Hero(prize).Unlocked(), earlier < 3);
        EXPECT_EQ(Gold() + Gems() > money, earlier == 3);
        EXPECT_EQ(Settings().CountGetMysteryGift(), earlier + 1);
    }
}

TEST_F(MysteryBox, APauseOpensItAtOnceEvenBelowAnotherPanel) {
    ComeHome("wins=5 taught");
    Pass(0.5f);
    EXPECT_FALSE(Shows("OpenChestPanel/btnClose"));
    Press("btnOpen");
    EndVideo(true);
    Play("claim 1 1 5");
    engine::World::SendPause(true);
    EXPECT_EQ(Settings().CountGetMysteryGift(), 1);
    engine::World::SendPause(false);
    TakeGifts();
    EXPECT_EQ(Top(), "MainMenuPanel");
    EXPECT_EQ(Settings().CountGetMysteryGift(), 1);
}

TEST_F(MysteryBox, ItCanBeLeftShutAfterTwoSeconds) {
    ComeHome("wins=5 taught");
    Back();
    EXPECT_EQ(Top(), "OpenChestPanel");
    Pass(1.6f);
    Press("OpenChestPanel/btnClose");
    EXPECT_EQ(Top(), "MainMenuPanel");
    Main().ShowOpenChestPanel();
    Pass(2.4f);
    Back();
    EXPECT_EQ(Top(), "MainMenuPanel");
    EXPECT_EQ(Settings().CountGetMysteryGift(), 0);
}

TEST_F(Rescue, TheFirstIsFreeAndLaterOnesCostAVideoOrAreDeclined) {
    ComeHome("wins=2 taught rescue=2");
    EXPECT_FALSE(Shows("RescueHeroPanel/btnClose") || Shows("RescueHeroPanel/perk"));
    Back();
    PressBoth("btnRescue", "btnRescue");
    TakeGifts();
    EXPECT_TRUE(Hero(2).Unlocked());
    EXPECT_EQ(Save().UnitsGroup()->CountClaimHero(), 1);

    for (bool watched : {false, true}) {
        ComeHome("rescue=7");
        EXPECT_TRUE(Shows("RescueHeroPanel/perk"));
        Press("btnRescue");
        EndVideo(watched);
        watched ? TakeGifts() : Press("RescueHeroPanel/btnClose");
        EXPECT_EQ(Top(), "MainMenuPanel");
        EXPECT_EQ(Hero(7).Unlocked(), watched);
        EXPECT_EQ(Save().UnitsGroup()->ClaimHeroId(), -1);
    }
}

TEST_F(ThreeSafes, OneIsUnlockedOnceByATeamThatIsLargeEnough) {
    ComeHome("wins=10 taught heroes=4");
    Press("btnSafe");
    EXPECT_FALSE(Shows("safe2/btnUnlock"));
    Press("safe1/btnUnlock");
    EXPECT_EQ(TextOf("safe1/gold/amount"), "0");
    Save().SafeData()->GetData<SafeData::TimerTask>(0)->PassSeconds(5400);
    AllShown<ItemExploreUI>().front()->btnUnlock->click();
    probe.Wait(0.1f);
    EXPECT_EQ(TextOf("safe1/gems/amount"), "10");
    Save().SafeData()->GetData<SafeData::TimerTask>(0)->PassSeconds(5400);
    EXPECT_TRUE(Shows("safe1/btnClaim"));
}

TEST_F(ThreeSafes, AFullOneIsEmptiedOnceOrThreeTimesOverAndNeverMore) {
    ComeHome("wins=10 taught heroes=8 fullSafes=3 gold=0 gems=0");
    Press("btnSafe");
    PressBoth("safe1/btnClaim", "safe1/btnClaim");
    TakeGifts();
    EXPECT_EQ(std::pair(Gold(), Gems()), std::pair(5400, 20));
    EXPECT_FALSE(Shows("safe1/btnClaim"));

    Play("player gold=0 gems=0");
    Press("safe3/btnClaimAdsX3");
    EndVideo(true);
    TakeGifts();
    EXPECT_EQ(std::pair(Gold(), Gems()), std::pair(3 * 14400, 150));
    EXPECT_EQ(Reported("explore_claim_ads_2"), 1);

    Play("player gold=0 gems=0");
    AllShown<ItemExploreUI>()[1]->btnClaimAdsX3->click();
    AllShown<ItemExploreUI>()[1]->btnClaim->click();
    EndVideo(true);
    EXPECT_EQ(std::pair(Gold(), Gems()), std::pair(3 * 10800, 105));
}
