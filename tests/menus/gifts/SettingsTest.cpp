#include <thread>

#include "battle/player/BattleRun.h"
#include "engine/data/Resources.h"
#include "framework/debug/DevSetting.h"
#include "framework/net/ServerSetting.h"
#include "menus/common/rewards/RewardView.h"
#include "menus/gifts/GiftsTest.h"
#include "menus/settings/GiftCodePanel.h"
#include "menus/settings/ZombiaryPanel.h"
#include "model/missions/MissionsGroup.h"
#include "services/TestServer.h"
#include "services/server/ServerManager.h"

using Switches = GiftsTest;
using Bestiary = GiftsTest;

TEST_F(Switches, EachTurnsItsOwnValueAndShowsItAgain) {
    const std::pair<std::string, bool (GameConfigGroup::*)() const> switches[]{
        {"music", &GameConfigGroup::EnableMusic},
        {"sound", &GameConfigGroup::EnableSFX},
        {"vibration", &GameConfigGroup::EnableVibration},
        {"notifications", &GameConfigGroup::EnableNotification}};
    ComeHome("wins=1 taught");
    Press("btnSetting");
    for (const auto& [row, isOn] : switches) {
        EXPECT_TRUE((Settings().*isOn)()) << row;
        Press("SettingPanel/" + row + "/switch");
        EXPECT_FALSE((Settings().*isOn)()) << row;
    }
    ComeHome("");
    Press("btnSetting");
    for (const auto& [row, isOn] : switches) EXPECT_TRUE(Shows("SettingPanel/" + row + "/off")) << row;
    EXPECT_FALSE(Shows("btnPolicy")) << "without an address";
    EXPECT_FALSE(Shows("btnDebug"));
}

TEST_F(Bestiary, OnlyDevilsThatWereMetCanBeChosenAndTheLastIsRemembered) {
    ComeHome("wins=1 taught");
    EXPECT_FALSE(Shows("btnCollection"));
    Save().MissionsGroup()->Lose(0, {{11, 1}});
    ComeHome("");
    Press("btnCollection");
    const std::string ofAll = "/" + std::to_string(Save().UnitsGroup()->GetZombieUnits().size());
    EXPECT_EQ(TextOf("ZombiaryPanel/found"), "Found: 1" + ofAll);
    Press("ZombiaryPanel/cell_2");
    EXPECT_EQ(Tooltip(), "You have not met this one yet");
    Back();
    Play("player met=3");
    Press("btnCollection");
    Press("ZombiaryPanel/cell_2");
    Back();
    Press("btnCollection");
    EXPECT_EQ(TextOf("ZombiaryPanel/found"), "Found: 3" + ofAll);
    EXPECT_EQ(TextOf("ZombiaryPanel/index"), "2" + ofAll);
    EXPECT_EQ(TextOf("devilName"), Hero(12).GetName());
    EXPECT_EQ(std::ranges::count_if(AllShown<ZombieSlotView>(),
                                    [](auto* cell) { return cell->mTogViewDetail->IsOn(); }),
              1);
}

TEST_F(Bestiary, ShowsWhoCanHurtADevilUnlessEverybodyCan) {
    ComeHome("wins=1 taught hero=2 met=2");
    BattleRun::Design(1).meleeResist = 100;
    Press("btnCollection");
    Press("ZombiaryPanel/cell_2");
    EXPECT_FALSE(Shows("ZombiaryPanel/fears"));
    Press("ZombiaryPanel/cell");
    auto faces = AllShown<HeroFace>();
    ASSERT_EQ(faces.size(), 1u);
    EXPECT_EQ(faces[0]->portrait->sprite, Hero(2).GetIcon());
}

class GiftCodes : public GiftsTest {
protected:
    ~GiftCodes() override { DevSetting::Instance().profile.serverUrl = ""; }
    void Until(const std::function<bool()>& done) {
        for (int tries = 0; tries < 20'000 && !done(); ++tries) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            probe.run.Frames(1, 1e-6f);
        }
    }
    void Submit(const std::string& code, const std::string& reply) {
        server.SetReply("/player/ClaimGiftCode/1/0", reply);
        Play("press GiftCodePanel/code\ntype " + code + "\npress btnSubmit");
        Until([&] { return !Message().empty() || Top() == "RewardsPopup"; });
    }
    std::string Message() { return TextOf("GiftCodePanel/message"); }

    TestServer server;
};

TEST_F(GiftCodes, NeedTheServer) {
    ComeHome("wins=1 taught");
    Press("btnSetting");
    EXPECT_FALSE(Shows("btnGiftCode"));
    Main().ShowGiftCodePanel();
    Pass(0.3f);
    Press("btnSubmit");
    EXPECT_EQ(Message(), "No Connection");
}

TEST_F(GiftCodes, AreRefusedWithAReasonOrShownOnce) {
    ComeHome("wins=1 taught gems=0 gold=900");
    DevSetting::Instance().profile.serverUrl = server.Address();
    engine::Resources::Load<Utilities::Common::ServerSetting>("ServerSetting")->encryptKey = "AQI=";
    server.SetReply("/player/Login/1/0", R"([{"idPlayer":7}])");
    Press("btnSetting");
    Press("btnGiftCode");
    Until(ServerManager::Authorized);
    Submit("  ", "");
    EXPECT_EQ(Message(), "You must fill out gift code!");
    for (auto [reply, message] :
         {std::pair{R"([{"result":"used"}])", "This code has been used already"},
          {R"([{"result":"busy"}])", "The server can't be reached"},
          {R"([{"rewardType":4,"rewardId":7}])", "Code is invalid"},
          {R"([{"rewardType":99,"rewardId":1,"rewardAmount":5}])", "Code is invalid"},
          {R"([{"rewardType":1,"rewardId":9,"rewardAmount":5}])", "Code is invalid"},
          {R"([{"rewardType":3,"rewardId":11}])", "Code is invalid"},
          {R"([{"rewardType":1,"rewardId":1,"rewardAmount":-400}])", "Code is invalid"},
          {R"([{"rewardType":6,"rewardId":-1,"rewardAmount":1}])", "Code is invalid"}}) {
        Submit("SOUP", reply);
        EXPECT_EQ(Message(), message) << reply;
    }
    EXPECT_EQ(Gold(), 900);
    const int counted = Settings().SaveCount();
    Submit("SOUP", R"([{"rewardType":1,"rewardId":2,"rewardAmount":100}])");
    Pass(1);
    EXPECT_EQ(Gems(), 100);
    EXPECT_EQ(Settings().SaveCount(), counted + 1) << "or another device undoes it";
    EXPECT_EQ(AllShown<RewardView>().size(), 1u);
}
