#include <gtest/gtest.h>

#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "menus/home/MainPanel.h"
#include "menus/rivals/FormationViews.h"
#include "menus/rivals/PopupLeaderboard.h"
#include "menus/rivals/UIPVP.h"
#include "menus/rivals/UIPVPLobby.h"
#include "menus/settings/CloudPanel.h"
#include "menus/start/LoadingPanel.h"
#include "model/Config.h"
#include "probe/Probe.h"
#include "services/OnlineGame.h"
#include "services/cloud/database/LocalDatabase.h"

namespace {

struct Rivals : testing::Test {
    using MainPanel = CoreGameBase::UI::MainPanel;

    void SetUp() override {
        Do("player wins=1 taught hero=2 hero=4 hero=7 hero=8 hero=9 level=3\nscene Home\nwait 1");
    }
    void TearDown() override { EXPECT_EQ(probe.run.errors, std::vector<std::string>()); }
    void Do(const std::string& script) { ASSERT_TRUE(probe.DoAll(script)) << script; }
    void OpenLobby() {
        MainPanel::instance()->ShowPVPLobby();
        probe.Wait(1.2f);
    }
    static engine::Object& Widget(const std::string& path) {
        return *engine::Ref(engine::World::FindObject(path));
    }
    static std::string Text(const std::string& path) {
        return Widget(path).GetComponent<engine::Text>()->text;
    }
    static bool IsSeen(const std::string& path) { return Widget(path).ActiveInHierarchy(); }
    static std::string Top() { return MainPanel::instance()->TopPanel()->GetObject()->Name(); }
    static std::vector<int> Formation() { return GameData::Instance()->GameConfigGroup()->PVPSlotChoosing(); }
    static LocalDatabase& Db() { return static_cast<LocalDatabase&>(RFirebaseManager::database().Client()); }

    Probe probe;
};

}  // namespace

TEST(Arena, IsLockedUntilThereAreFiveHeroes) {
    Probe probe;
    ASSERT_TRUE(
        probe.DoAll("player wins=9 taught hero=2 hero=4\nscene Home\nwait 1.5\npress btnPvp\nwait 0.3"));
    EXPECT_EQ(engine::World::FindObject("UIPVPLocked/progress")->GetComponent<engine::Text>()->text, "3/5");
    // Whoever has them on another device.
    ASSERT_TRUE(probe.DoAll("press UIPVPLocked/btnLogin\npress btnJoin\nwait 0.5"));
    EXPECT_TRUE(CloudInfo::HasAccount());
    EXPECT_TRUE(engine::World::FindObject("UIPVPLocked/btnLogout")->ActiveInHierarchy());
    EXPECT_TRUE(probe.Read("UIPVPLocked/text", "Text.text").starts_with("Welcome, Chef!"));
}

TEST_F(Rivals, TheFormationFollowsTapsAndDrags) {
    OpenLobby();
    Do("press rival1/btnAttack\nwait 0.3\npress card4\npress card1\npress card7\npress card1");
    EXPECT_EQ(Formation(), (std::vector{4, -1, 7, -1, -1}));
    EXPECT_EQ(Text("ownPower/number"), "60");
    EXPECT_TRUE(IsSeen("card4/selected") && !IsSeen("card1/selected"));
    EXPECT_EQ(Text("otherName"), CloudInfo::Instance()->GetOpponentData(1)->m_UserName);
    auto* rival = Widget("UIPVP").GetComponentsInChildren<UIHeroViewB>().at(0);
    rival->SetInfo({.m_Id = 1, .m_Rank = 3});
    EXPECT_EQ(rival->m_CharacterAnim->skin, "skin2") << "as in the battle";

    const std::pair<const char*, std::vector<int>> steps[] = {
        {"drag placed7 280 -50", {7, -1, 4, -1, -1}},    // onto another
        {"drag placed4 -280 -50", {7, -1, -1, -1, 4}},   // onto a free place
        {"drag placed7 600 0", {7, -1, -1, -1, 4}},      // onto the rival's side
        {"drag placed7 0 -30", {7, -1, -1, -1, 4}},      // onto its own place
        {"drag placed4 100 -300", {7, -1, -1, -1, -1}},  // onto the roster
        {"press card2", {7, 2, -1, -1, -1}},
        {"press placed2", {7, -1, -1, -1, -1}}};
    for (const auto& [step, formation] : steps) {
        Do(std::string(step) + "\nwait 0.25");
        EXPECT_EQ(Formation(), formation) << step;
        EXPECT_EQ(Widget("placed7").Parent()->Name(), "own0") << step;
        EXPECT_NEAR(Widget("placed7").LocalPosition().x, 0, 0.01) << step;
    }

    Do("key Escape\nwait 0.3");
    EXPECT_EQ(Top(), "UIPVPLobby");
    EXPECT_EQ(Text("me/power/number"), "30");
    Do("press rival0/btnAttack\nwait 0.3\npress card1\npress card2\npress card4\npress UIPVP/btnBattle");
    EXPECT_EQ(Top(), "UIPVP");
    Do("press card8\npress card9");
    EXPECT_EQ(Formation(), (std::vector{7, 1, 2, 4, 8}));
    Do("press UIPVP/btnBattle");
    EXPECT_TRUE(MainPanel::instance()->LoadingPanel()->IsLoading());
    EXPECT_EQ(std::exchange(Config::typeMenuInGameMode, Config::TYPE_MODE_DESTROY_BARRIER),
              Config::TYPE_MODE_DESTROY_BARRIER_PVP);
}

TEST_F(Rivals, TheRankingNeedsALoginWhichOffersAProfileThatIsThere) {
    OpenLobby();
    EXPECT_EQ(Text("me/name") + Text("me/rank"), "You#101");
    Do("press UIPVPLobby/btnRanking");
    EXPECT_TRUE(IsSeen("needsLogin"));
    Do("press UIPVPLobby/btnLogin\nkey Escape\nwait 0.1");
    EXPECT_EQ(Top(), "UIPVPLobby");  // the key was the dialog's

    Do("player medals=299\npress UIPVPLobby/btnLogin\npress LoginDialog/inputName\ntype <b>Ann\npress "
       "btnJoin\nwait 0.3");
    EXPECT_EQ(Text("me/name") + Text("me/rank"), "<b>Ann#2");
    EXPECT_FALSE(Widget("me/name").GetComponent<engine::Text>()->style.marks);
    Do("press UIPVPLobby/btnRanking\nwait 0.2");
    EXPECT_EQ(MainPanel::instance()->UILeaderboard()->m_ScrollView->total,
              CloudInfo::Instance()->Leaderboard().infos.size());

    Do("key Escape\npress UIPVPLobby/btnLogout\nplayer wins=12 medals=4 level=9 gold=70");
    EXPECT_EQ(Widget("me/face").GetComponent<engine::Image>()->sprite, engine::Sprite::Load("rivals/avatar"));
    Do("press UIPVPLobby/btnLogin\npress btnJoin\nwait 0.3\nkey Escape");
    EXPECT_EQ(Text("current/medals/number") + " " + Text("server/medals/number"), "4 299");
    EXPECT_EQ(Text("current/level") + " " + Text("server/level"), "Level 13, 70 gold Level 2, 0 gold");
    EXPECT_GT(std::stoi(Text("current/power/number")), std::stoi(Text("server/power/number")));
    Do("press server/btnChoose\nwait 0.5");
    EXPECT_EQ(CloudInfo::MyMedals(), 299);
    EXPECT_NE(Top(), "UIPVPLobby");  // the home screen has begun anew
}

TEST_F(Rivals, AVideoBringsOtherRivals) {
    OpenLobby();
    const std::string first = Text("rival0/name");
    Do("press UIPVPLobby/btnRefresh\nkey Escape\nwait 0.2");
    EXPECT_EQ(Text("rival0/name"), first);
    Do("press UIPVPLobby/btnRefresh\nwait 4.3");
    EXPECT_NE(Text("rival0/name"), first);
    EXPECT_LE(std::stoi(Text("rival0/power/number")), std::stoi(Text("rival2/power/number")));
}

TEST_F(Rivals, WithoutAConnectionEverySpinnerEnds) {
    Db().fails = true;
    Do("player medals=3");
    OpenLobby();
    EXPECT_TRUE(IsSeen("UIPVPLobby/noConnection") && IsSeen("rival0/nobody") && !IsSeen("rival0/searching"));
    Do("press UIPVPLobby/btnLogin\npress btnJoin\nwait 0.5\npress UIPVPLobby/btnRanking\nwait 0.2");
    EXPECT_TRUE(IsSeen("PopupLeaderboard/noConnection") && !IsSeen("PopupLeaderboard/spinner"));

    // Answers that come when their scene is gone.
    Db().fails = false;
    MainPanel::instance()->ShowPVPLobby();
    MainPanel::instance()->ShowRanking();
    Do("scene Gallery\nwait 0.3");
    EXPECT_EQ(CloudInfo::Instance()->OpponentCount(), 10);
}

TEST_F(Rivals, ACardShowsTheFaceOfWhomItShowsNow) {
    PlayerCard& card = *Widget("rival0").GetComponent<PlayerCard>();
    for (const char* next : {"none", "../me"}) {
        card.Show("rival-01", "A", 0, 0);
        probe.Wait(0.05f);
        EXPECT_NE(card.m_Avatar->sprite, card.m_DefaultAvatar);
        card.Show("rival-02", "B", 0, 0);
        card.Show(next, std::string(40, 'W'), 0, 0);
        probe.Wait(0.05f);
        EXPECT_EQ(card.m_Avatar->sprite, card.m_DefaultAvatar);
        EXPECT_TRUE(card.m_TextName->text.ends_with("W…"));
    }
}

TEST_F(Rivals, TheFirstOnesKeepTheirFacesWhereverTheyStand) {
    std::map<std::string, engine::SpriteRef> faces;
    OpenLobby();
    for (int beaten = 0; beaten < 4; ++beaten) {
        for (const char* card : {"rival0", "rival1", "rival2"}) {
            const PlayerCard& rival = *Widget(card).GetComponent<PlayerCard>();
            const auto [known, isNew] = faces.try_emplace(rival.m_TextName->text, rival.m_Avatar->sprite);
            EXPECT_EQ(known->second, rival.m_Avatar->sprite) << known->first;
            EXPECT_NE(rival.m_Avatar->sprite, rival.m_DefaultAvatar);
        }
        CloudInfo::Instance()->BattleWith(0);
        CloudInfo::Instance()->RemoveCurrentOpponent();
        Do("key Escape\nwait 0.3");
        OpenLobby();
    }
    EXPECT_EQ(faces.size(), 6u);
}

TEST_F(Rivals, TheBackupPanelAsksForAnAccountAndSpacesRestores) {
    engine::Ref<CloudPanel> panel = engine::Template::Get("panels/CloudPanel")->GetComponent<CloudPanel>();
    MainPanel::instance()->PushPanelToTop(panel);
    EXPECT_TRUE(IsSeen("signedOut") && !IsSeen("btnRestore"));
    EXPECT_EQ(Text("lastBackup"), "No Info");
    EXPECT_TRUE(CloudPanel::CheckLastTimeRestore());
    GameData::Instance()->GameConfigGroup()->LastTimeRestore(Utilities::Common::DateTimes::Now());
    probe.run.clock->Advance(239);
    EXPECT_FALSE(CloudPanel::CheckLastTimeRestore());
    probe.run.clock->Advance(2);
    EXPECT_TRUE(CloudPanel::CheckLastTimeRestore());
}
