#include "engine/TestFolder.h"
#include "menus/HomeTest.h"
#include "menus/heroes/EditTeamPanel.h"
#include "menus/heroes/UpgradeHeroPanel.h"
#include "menus/missions/MissionDetailPanel.h"
#include "menus/start/LoadingPanel.h"
#include "model/Config.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/truck/FoodGuyData.h"
#include "model/truck/VehicleData.h"
#include "services/cloud/RemoteConfigGame.h"

class HeroPanel : public HomeTest {
protected:
    ~HeroPanel() override { RemoteConfigGame::KEY_CONFIG_EVOLE_UNIT = 1; }
    void Open(const std::string& player) {
        ComeHome("wins=4 taught " + player);
        Press("hero1/tap");
    }
    const std::string upgrade = "UpgradeHeroPanel/btnUpgrade";
};

TEST_F(HeroPanel, EachLevelIsPaidOnceAndARefusalSaysWhy) {
    Open("gold=250");
    std::string nextHealth = TextOf("UpgradeHeroPanel/health/next");
    Press(upgrade);
    EXPECT_EQ(TextOf("UpgradeHeroPanel/health/now"), nextHealth);
    EXPECT_EQ(TextOf(upgrade + "/label"), "UPGRADE 120");
    PressBoth(upgrade, upgrade);
    EXPECT_EQ(Hero(1).Level(), 3);
    EXPECT_EQ(Gold(), 30);
    EXPECT_EQ(Tooltip(), "Not enough gold");
    EXPECT_EQ(Reported("first_upgrade"), 1);
    Back();
    EXPECT_EQ(Tooltip(), "");
}

TEST_F(HeroPanel, QuickTapsEndAtTheLastLevelAndLikesAreUsedAgain) {
    RemoteConfigGame::KEY_CONFIG_EVOLE_UNIT = 0;
    Open("gold=100000 gems=100 level=13");
    const engine::Vec2 finger = probe.PlaceOnScreen(*engine::World::FindObject(upgrade));
    for (int i = 0; i < 16; ++i) {
        probe.Tap(finger);
        probe.Wait(0.25f);
    }
    EXPECT_EQ(Hero(1).Level(), 25);
    EXPECT_EQ(Gold(), 100000 - 12 * 100 - 20 * (12 + 23) * 6);
    EXPECT_EQ(Gems(), 100);
    EXPECT_EQ(TextOf("UpgradeHeroPanel/attack/next"), "MAX");
    EXPECT_EQ(probe.Read("nextLook", "SkeletonGraphic.skin"), "skin2");
    EXPECT_LE(Main().UpgradeHeroPanel()->mListEmojiUI.size(), 6u);
}

TEST_F(HeroPanel, SaysWhatABattleTakesAndPromisesNoEmptyGain) {
    constexpr int kFighter = 4;
    Open("level=10 rank=2");
    EXPECT_TRUE(Shows("UpgradeHeroPanel/health/next"));
    EXPECT_FALSE(Shows("UpgradeHeroPanel/speed/next"));
    EXPECT_EQ(probe.Read("UpgradeHeroPanel/food/icon", "Image.sprite"), "screens/icon-food");
    Main().ShowUpgradeHeroPanel(&Hero(kFighter));
    EXPECT_EQ(probe.Read("UpgradeHeroPanel/food/icon", "Image.sprite"), "screens/icon-rage");
}

TEST_F(HeroPanel, OnlyAVideoThatIsWatchedBringsTheRank) {
    Open("level=25 gems=100");
    const int counted = Save().GameConfigGroup()->SaveCount();
    Press("btnEvolveAds");
    EndVideo(false);
    EXPECT_EQ(Hero(1).Rank(), 1);
    EXPECT_EQ(Save().GameConfigGroup()->SaveCount(), counted);
    probe.Wait(2);
    PressBoth("btnEvolveAds", "btnEvolveAds");
    EndVideo(true);
    EXPECT_EQ(Hero(1).Rank(), 2);
    EXPECT_EQ(Save().GameConfigGroup()->SaveCount(), counted + 1) << "or another device undoes it";
    EXPECT_EQ(Hero(1).Level(), 1);
    EXPECT_EQ(Gems(), 100);
    EXPECT_EQ(Reported("reward_video_comp"), 1);
    EXPECT_EQ(Main().UpgradeHeroPanel()->fxModel->Player().Current(0)->Name(), "evolveUnit1");
    EXPECT_EQ(Main().MainMenuPanel()->btnCharacters[0]->model->Player().Skin(), "skin2");
}

TEST_F(HeroPanel, TheRemoteSettingChoosesWhatEvolves) {
    struct Case {
        int setting;
        const char* player;
        bool forGems, forVideo;
    };
    Open("");
    for (auto [setting, player, forGems, forVideo] :
         {Case{0, "level=24 gems=40", false, false}, Case{1, "level=25", false, true},
          Case{0, "", true, true}, Case{2, "", true, false}, Case{2, "gems=39", true, true},
          Case{1, "rank=9000", true, false}}) {
        RemoteConfigGame::KEY_CONFIG_EVOLE_UNIT = setting;
        Play(std::string("player ") + player);
        Main().UpgradeHeroPanel()->Refresh();
        EXPECT_EQ(Shows("btnEvolve"), forGems) << setting << player;
        EXPECT_EQ(Shows("btnEvolveAds"), forVideo) << setting << player;
    }
    EXPECT_EQ(TextOf("btnEvolve/cost"), "MAX RANK");

    RemoteConfigGame::KEY_CONFIG_EVOLE_UNIT = 0;
    Play("player rank=1");
    Main().UpgradeHeroPanel()->Refresh();
    probe.Wait(0);
    Press("btnEvolve");
    EXPECT_EQ(Tooltip(), "Not enough Gem");
    Play("player gems=100");
    PressBoth("btnEvolve", "btnEvolve");
    EXPECT_EQ(Hero(1).Rank(), 2);
    EXPECT_EQ(Gems(), 60);
}

TEST_F(HeroPanel, PerksTellWhatTheyDoOrNeed) {
    ComeHome("wins=4 taught hero=2");
    Press("hero2/tap");
    Press("UpgradeHeroPanel/perk_2");
    EXPECT_EQ(Tooltip(), "Need Rank 2");
    EXPECT_EQ(AllShown<PerkInfoUI>().at(1)->imgIconPerk->look, engine::Look::Grey);
    Press("UpgradeHeroPanel/perk");
    EXPECT_EQ(Tooltip(), Hero(2).GetPerks()[0]->baseData().description);
    Play("language vietnamease");
    Press("UpgradeHeroPanel/perk");
    EXPECT_TRUE(Tooltip().starts_with("Cứ 12 giây")) << Tooltip();
}

using TruckPanels = HomeTest;

TEST_F(TruckPanels, TheCookChangesHisLookAfterHisRunAndEndsAtLevelFive) {
    ComeHome("wins=4 taught gold=30000");
    Press("cook/tap");
    EXPECT_EQ(TextOf("UpgradeFoodPanel/speed/next"), "+15 %");
    EXPECT_FALSE(Shows("UpgradeFoodPanel/food"));
    auto skins = [&] {
        return probe.Read("UpgradeFoodPanel/model", "SkeletonGraphic.skin") +
               probe.Read("MainMenuPanel/cook/model", "SkeletonGraphic.skin");
    };
    Press("UpgradeFoodPanel/btnUpgrade");
    EXPECT_EQ(skins(), "skin1skin1");
    probe.Wait(1);
    EXPECT_EQ(skins(), "skin2skin1");
    probe.Wait(0.6f);
    EXPECT_EQ(skins(), "skin2skin2");
    for (int i = 0; i < 5; ++i) Press("UpgradeFoodPanel/btnUpgrade");
    EXPECT_EQ(Save().FoodGuyData()->Level(), 5);
    EXPECT_EQ(Gold(), 10000);
    EXPECT_EQ(TextOf("UpgradeFoodPanel/btnUpgrade/label"), "Maxed");
    EXPECT_FALSE(Shows("UpgradeFoodPanel/speed/next"));
    EXPECT_FALSE(Shows("UpgradeFoodPanel/food"));
}

TEST_F(TruckPanels, LeavingInTheMiddleOfTheEffectKeepsWhatWasBought) {
    ComeHome("wins=4 taught gold=35000 truck=17");
    Press("truck/tap");
    Press("UpgradeVehiclePanel/btnUpgrade");
    Back();
    Press("truck/tap");
    EXPECT_EQ(probe.Read("UpgradeVehiclePanel/model", "SkeletonGraphic.flash"), "0.0");
    Press("UpgradeVehiclePanel/btnUpgrade");
    EXPECT_EQ(Tooltip(), "Not enough gold");
    EXPECT_EQ(Save().VehicleData()->Level(), 18);
    EXPECT_EQ(Gold(), 1000);
    EXPECT_EQ(TextOf("UpgradeVehiclePanel/health/now"), "25000");
    EXPECT_FALSE(Shows("UpgradeVehiclePanel/food/next")) << "a battle begins with 100 at most";
}

using TeamPanel = HomeTest;

TEST_F(TeamPanel, AHeroFromOutsideTakesThePlaceThatIsTapped) {
    ComeHome("wins=4 taught heroes=8 hero=30");
    for (int id = 1; id <= 8; ++id) Hero(id).Buzz(false);
    Save().UnitsGroup()->GetSkillData(1)->Unlock();  // new too, but none of those whom the panel shows
    Press("btnEditTeam");
    EXPECT_FALSE(Shows("btnJoin"));
    Press("EditTeamPanel/cell_10");  // locked
    EXPECT_EQ(TextOf("heroName"), Hero(1).GetName());
    EXPECT_EQ(Tooltip(), "Unit is not unlocked yet");
    Press("EditTeamPanel/cell_9");
    EXPECT_EQ(TextOf("heroName"), Hero(30).GetName());
    EXPECT_FALSE(Shows("btnEditTeam/badge"));

    Press("btnJoin");
    Press("btnCancelJoin");
    ASSERT_EQ(Top(), "EditTeamPanel");
    EXPECT_FALSE(Hero(30).IsEquipped());
    Press("btnJoin");
    PressBoth("hero3/tap", "hero4/tap");
    EXPECT_EQ(Save().UnitsGroup()->CharactersEquipped(), (std::vector{1, 2, 30, 4, 5, 6, 7, 8}));
    EXPECT_EQ(Top(), "EditTeamPanel");
    EXPECT_EQ(TextOf("EditTeamPanel/cell_3/name"), Hero(30).GetName());
    EXPECT_TRUE(Shows("EditTeamPanel/cell_3/chosen"));
    EXPECT_FALSE(Shows("EditTeamPanel/cell_9/chosen"));
    EXPECT_EQ(Main().MainMenuPanel()->btnCharacters[2]->characterData->Id(), 30);
}

using Missions = HomeTest;

TEST_F(Missions, TheFirstBoxIsFreeAndMustBeOpened) {
    ComeHome("wins=3 taught");
    Press("btnFight");
    Press("btnPlayDisable");
    EXPECT_EQ(Tooltip(), "Open the free box first");
    Press("areaName");
    PressBoth("btnGet", "btnGet");
    probe.Wait(0.5f);
    Press("RewardsPopup/btnContinue");
    Press("btnGet");
    EXPECT_NE(Tooltip(), "");
    EXPECT_EQ(Save().MissionsGroup()->CountRequestWinStreak(), 1);
    Config::typeMenuInGameMode = Config::TYPE_MODE_BOSS;
    Press("MissionDetailPanel/btnPlay");
    EXPECT_TRUE(Main().LoadingPanel()->IsLoading());
    EXPECT_EQ(Config::typeMenuInGameMode, Config::TYPE_MODE_DESTROY_BARRIER);
}

TEST_F(Missions, LaterBoxesCostAVideoAndComeOnceForABattle) {
    Play("player wins=4 taught boxes=1\nscene Home\nwait 0.05\npress btnFight\npress btnGet");
    EXPECT_EQ(Tooltip(), "Ads is not available yet!");
    probe.Wait(2);
    const int counted = Save().GameConfigGroup()->SaveCount();
    Press("btnGet");
    EXPECT_EQ(Save().MissionsGroup()->CountRequestWinStreak(), 1);
    EndVideo(true);
    EXPECT_EQ(Save().MissionsGroup()->CountRequestWinStreak(), 2);
    EXPECT_EQ(Save().GameConfigGroup()->SaveCount(), counted + 1) << "or another device undoes it";
    EXPECT_EQ(Top(), "RewardsPopup");
    ComeHome("lent=-1");
    EXPECT_FALSE(Main().MissionDetailPanel()->btnGet->Enabled());
}

TEST_F(Missions, TheBarShowsWhatIsWonAndWhatIsAhead) {
    ComeHome("wins=4 taught");
    Press("btnFight");
    MissionDetailPanel& panel = *Main().MissionDetailPanel();
    auto shown = [](const auto& pool) {
        return std::ranges::count_if(pool, [](const auto& one) { return one->ActiveSelf(); });
    };
    for (int mission = 1; mission <= 82; ++mission) {
        Save().MissionsGroup()->SetCurrentMission(mission);
        panel.InitProcessStage();
        long won = 0, marked = 0;
        for (const MissionDefinition* each : Save().MissionsGroup()->GetListMissionInCurrentArea())
            each->id < mission ? ++won : marked += each->hasBoss || each->hasBonus;
        EXPECT_EQ(long(panel.progressTransform->GetComponentsInChildren<engine::LayoutElement>().size()),
                  won);
        EXPECT_EQ(shown(panel.listBoss) + shown(panel.listBossElite) + shown(panel.listBrain), marked);
        size_t area = size_t(Save().MissionsGroup()->GetCurrentArea()->id - 1);
        EXPECT_TRUE(panel.imgAreas[area % 3]->IsRunning());
        EXPECT_EQ(panel.imgAreas[area % 3]->sprite, panel.areaSprites[area]);
    }
}

TEST_F(Missions, ABossWaitsForItsLevel) {
    ComeHome("wins=9 taught");
    Press("btnBoss");
    EXPECT_FALSE(Shows("btnFightBoss"));
    EXPECT_EQ(TextOf("BossPopup/unlock"), "Complete <color=\"green\">LEVEL 10</color> to unlock!");
    Play("key Escape\nplayer wins=50 boss=4\nwait 0.1\npress btnBoss");
    EXPECT_EQ(TextOf("BossPopup/unlock"), "More BIG BOSSES are coming soon!");
    EXPECT_TRUE(Shows("boss3"));
    Play("key Escape\nplayer wins=20 boss=2\nwait 0.1\npress btnBoss\nwait 0.3\npress btnFightBoss");
    EXPECT_EQ(std::exchange(Config::typeMenuInGameMode, 0), Config::TYPE_MODE_BOSS);
    EXPECT_EQ(Reported("play_boss_2"), 1);
    EXPECT_EQ(Top(), "LoadingPanel");
}

// The game is killed in the middle of the effects: what is on disk then must hold both halves of each trade.
TEST(Purchases, ThePriceAndWhatItBuysAreSavedTogether) {
    TestFolder running, killed;
    {
        Probe probe(running.path);
        ASSERT_TRUE(
            probe.DoAll("player wins=4 taught gold=2100\nscene Home\nwait 0.3\npress hero1/tap\nwait 0.3\n"
                        "press UpgradeHeroPanel/btnUpgrade\nkey Escape\npress cook/tap\nwait 0.3\n"
                        "press UpgradeFoodPanel/btnUpgrade"));
        engine::Input::FeedPause(true);
        probe.Wait(0);
        std::filesystem::copy(running.path, killed.path);
    }
    Probe probe(killed.path);
    probe.Do("player");
    EXPECT_EQ(GameData::Instance()->CurrenciesGroup()->GetGold(), 0);
    EXPECT_EQ(GameData::Instance()->UnitsGroup()->GetCharacterData(1)->Level(), 2);
    EXPECT_EQ(GameData::Instance()->FoodGuyData()->Level(), 2);
}
