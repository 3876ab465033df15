#include <gtest/gtest.h>

#include "battle/player/BattlePlayer.h"
#include "engine/scene/World.h"
#include "menus/home/MainPanel.h"
#include "model/Config.h"
#include "model/missions/MissionsGroup.h"
#include "services/OnlineGame.h"

namespace {

bool IsOnScreen(const std::string& path) {
    const engine::Object* widget = engine::World::FindObject(path);
    return widget && widget->ActiveInHierarchy();
}

void WaitForBattle(BattleRun& game) {
    ASSERT_TRUE(game.Until([] { return engine::World::IsSceneLoaded("GamePlay"); }, 10));
    ASSERT_TRUE(game.Until([] { return !BattleRun::Units().empty(); }, 10));
}

void GoHomeAsWinner(BattleRun& game) {
    ASSERT_TRUE(game.Until([] { return IsOnScreen("Win/btnContinue"); }, 15));
    game.DoAll("wait 1\npress Win/btnContinue");
    ASSERT_TRUE(game.Until([] { return engine::World::IsSceneLoaded("Home"); }, 10));
    game.Wait(1);
}

std::string Progress() {
    UserData record;
    GameData::Instance()->GetDataMyLocal(record);
    return record.ToJsonString();
}

}  // namespace

// All that another game needs a network for, from the first start to the next, with the local services alone.
TEST(Offline, APlayerGoesFromTheFirstBattleIntoTheRanking) {
    using CoreGameBase::UI::MainPanel;
    TestFolder save;
    std::string progress;
    int rank = 0;
    {
        BattleRun game(save.path);
        if (std::getenv("LONG_RUN")) {
            game.Do("scene Start");
            WaitForBattle(game);
            BattlePlayer(game, BattlePlayer::Kind::Keen).PlayOn();
            GoHomeAsWinner(game);
        }
        game.DoAll("player wins=1 taught gold=5000 level=24\nscene Home\nwait 1");
        CharacterData* guard = GameData::Instance()->UnitsGroup()->GetCharacterData(1);
        MainPanel::instance()->ShowUpgradeHeroPanel(guard);
        game.DoAll("wait 0.3\npress UpgradeHeroPanel/btnUpgrade\nwait 0.3\npress btnEvolveAds\nwait 6");
        EXPECT_EQ(guard->Rank(), 2);

        game.DoAll("scene Home\nwait 0.5");
        game.DoAll(
            "press btnShop\nwait 0.3\npress starterPack/btnBuy\nwait 0.1\npress btnTake\nwait 1\nkey "
            "Escape\nkey Escape");
        EXPECT_TRUE(GameData::Instance()->GameConfigGroup()->BuyStartPack());
        game.DoAll("show btnWheel\npress btnWheel\nwait 0.3\npress mBtnSpin\nwait 10.2");
        EXPECT_TRUE(IsOnScreen("RewardsPopup"));
        game.DoAll("wait 1\nkey Escape\nkey Escape\nplayer hero=2 hero=4 hero=7 hero=8 level=20");

        MainPanel::instance()->ShowPVPLobby();
        game.DoAll(
            "wait 0.3\npress UIPVPLobby/btnLogin\npress btnJoin\nwait 1\npress rival0/btnAttack\nwait 0.3\n"
            "press card1\npress card8\npress card4\npress card2\npress card7\npress UIPVP/btnBattle");
        // A duel of the two guards keeps it short, and its end does not hang on the balance of the heroes.
        UserData& rival = *CloudInfo::Instance()->m_BattleWithId;
        rival.m_CharacterInfos = {{1, 1, 1, 1}};
        rival.m_PVPSlotChoosing = {1, -1, -1, -1, -1};
        for (int slot = 1; slot < 5; ++slot)
            GameData::Instance()->GameConfigGroup()->AddPVPSlotChoosing(slot, -1);
        WaitForBattle(game);
        BattlePlayer(game, BattlePlayer::Kind::Idle).PlayOn();
        GoHomeAsWinner(game);
        ASSERT_EQ(CloudInfo::MyMedals(), 3);

        CloudInfo& cloud = *CloudInfo::Instance();
        EXPECT_EQ(cloud.OpponentCount(), 5);
        MainPanel::instance()->ShowPVPLobby();
        game.DoAll("wait 0.3\npress UIPVPLobby/btnRefresh\nwait 4.5\npress UIPVPLobby/btnRanking");
        EXPECT_EQ(cloud.OpponentCount(), 12);
        EXPECT_TRUE(IsOnScreen("PopupLeaderboard"));
        rank = cloud.MyRank();
        EXPECT_EQ(cloud.Leaderboard().infos.at(size_t(rank - 1)).medal, 3);
        EXPECT_EQ(std::ranges::count(game.run.log, "GamePayment Initialized"), 1);
        EXPECT_EQ(game.Errors(), "");
        progress = Progress();
        engine::World::SendQuit();
    }
    BattleRun game(save.path);
    game.DoAll("scene Home\nwait 0.5");
    EXPECT_EQ(Progress(), progress);
    EXPECT_NEAR(CloudInfo::Instance()->MyRank(), rank, 1);  // somebody else has three medals too
    EXPECT_EQ(game.Errors(), "");
}
