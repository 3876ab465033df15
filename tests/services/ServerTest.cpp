/*
 * Tests what the game asks of its own server: the clock, the seasonal events, logins and gift
 * codes. The fixture prepares the replies before the first frame, and the tests then let frames
 * pass until a callback or a state of ServerManager shows that the answer is in. The server's date
 * is the evening of 24 December 2026, and the expected countdowns are reckoned from it. A login
 * comes before the gift codes are claimed.
 */
#include "framework/time/TimeHelper.h"
#include "model/PrintReward.h"
#include "services/OnlineGame.h"
#include "services/server/ServerManager.h"

using Utilities::Common::DateTimes;

namespace {

struct GameServer : testing::Test {
    GameServer() {
        // The game was built before this body runs and has copied the profile already, so its
        // destructor takes this address away again. No frame has passed yet, so the services still
        // start with it.
        DevSetting::Instance().profile.serverUrl = server.Address();
        OnlineGame::Setting().encryptKey = "AQI=";  // the bytes 1 and 2
        server.SetReply("/index/GetDate/0/0", "12/24/2026 07:30:00 PM");
        server.SetReply("/index/GetConfigs/0/0", "[]");
    }
    bool LogIn(const std::string& reply) {
        server.SetReply("/player/Login/1/0", reply);
        std::optional<bool> heard;
        ServerManager::Login("id", "", "An", [&](bool done) { heard = done; });
        game.Until([&] { return heard.has_value(); });
        return heard.value_or(false);
    }
    size_t Count(const std::string& path) const {
        return size_t(std::ranges::count(server.Requests("POST"), path, &TestServer::Request::path));
    }

    TestServer server;
    Device device;
    OnlineGame game{device};
};

// Both ends lie at 19:30, the time of day the server tells, so distances come out as whole days.
// An empty date leaves only the time of day.
std::string Window(const std::string& key, const std::string& start, const std::string& end,
                   const std::string& type = "event_datetime") {
    return engine::WriteJsonText(
        engine::WriteJson(ConfigDefinition{key, start + " 19:30", end + " 19:30", type}));
}

}  // namespace

TEST_F(GameServer, WithoutAnAddressTheClockIsTheDevices) {
    DevSetting::Instance().profile.serverUrl = "";
    game.Settle();
    EXPECT_EQ(ServerManager::GetCurrentTime(), DateTimes::Now());
    EXPECT_FALSE(ServerManager::HasEvent());
    // The countdown given when no such event is ahead.
    EXPECT_EQ(ServerManager::GetCountdownToNextEvent(SeasonalEvents::kChristmas), 300000);
    EXPECT_TRUE(server.Requests("POST").empty());
}

TEST_F(GameServer, ItsClockGoesOnThroughAPauseAndOutlastsAnUnreadableDate) {
    int completions = 0;
    ServerManager::Instance()->onInitialized.Add([&] { ++completions; });
    ServerManager::GetDate();
    // A request made while one is under way is dropped together with its callback.
    ServerManager::GetDate([](bool) { ADD_FAILURE(); });
    game.Until(ServerManager::Synced);
    EXPECT_EQ(Count("/index/GetDate/0/0"), 1u);
    EXPECT_EQ(completions, 1);

    // This date cannot be read, so SyncedTime turns false, but the clock goes on from the date
    // before.
    server.SetReply("/index/GetDate/0/0", "soon");
    ServerManager::GetDate();
    game.Until([] { return !ServerManager::SyncedTime(); });
    // Game time stands still, yet ten seconds must be counted: 19:30:00 becomes 19:30:10.
    engine::Time::SetScale(0);
    game.Pass(10);
    EXPECT_EQ(std::chrono::floor<std::chrono::seconds>(*ServerManager::GetCurrentTime()),
              DateTimes::Make(2026, 12, 24, 19, 30, 10));
}

TEST_F(GameServer, TheTimeEndpointIsAskedAtItsOwnAddress) {
    OnlineGame::Setting().timeAddress = server.Address() + "/now";
    server.SetReply("/now", "06/15/2023 12:30:00");
    std::optional<bool> heard;
    Utilities::Common::TimeHelper::CheckServerTime([&](bool done) { heard = done; });
    game.Until([&] { return heard.has_value(); });
    EXPECT_EQ(heard, true);
    EXPECT_EQ(std::chrono::floor<std::chrono::seconds>(*Utilities::Common::TimeHelper::GetServerTime()),
              DateTimes::Make(2023, 6, 15, 12, 30));
}

TEST_F(GameServer, HighlightsTheFirstEventThatIsNotOver) {
    constexpr double kDay = 86400;
    server.SetReply("/index/GetConfigs/0/0",
                    "[" + Window("event_christmas_event_new_year", "12/31/2026", "01/02/2027") + "," +
                        Window("event_easter", "12/01/2026", "12/30/2026", "text") + "," +
                        Window("season_event_christmas_2026", "12/20/2026", "12/26/2026") + "," +
                        Window("event_valentine", "", "") + "," +
                        Window("event_halloween", "10/30/2026", "12/23/2026") + "]");
    game.Until(ServerManager::Synced);
    // New Year stands first in the list but begins later. Halloween ended the day before, Easter
    // has another type than a date, and Valentine has no dates, which leaves Christmas.
    EXPECT_EQ(ServerManager::GetCurrentEvent(), SeasonalEvents::kChristmas);
    EXPECT_NEAR(ServerManager::GetCountdownOfEvent(SeasonalEvents::kChristmas), 2 * kDay, 1);
    EXPECT_NEAR(ServerManager::GetCountdownToNextEvent(SeasonalEvents::kNewYear), 7 * kDay, 1);
    EXPECT_EQ(ServerManager::GetCountdownToNextEvent(SeasonalEvents::kHalloween), 300000);
    EXPECT_EQ(ServerManager::GetCountdownOfEvent(SeasonalEvents::kEaster), 0);
    // It is now 1 January, 19:30. Christmas is over, and the highlight has not moved on to New
    // Year by itself.
    game.run.clock->Advance(8 * kDay);
    EXPECT_FALSE(ServerManager::HasEvent());
}

TEST_F(GameServer, ALoginIsEncipheredAndSentAgainAfterAnError) {
    std::vector<bool> heard;
    ServerManager::Login("id", "", "An", [&](bool done) { heard.push_back(done); });
    game.Until([&] { return !heard.empty(); });
    server.SetReply("/player/Login/1/0", R"([{"idPlayer":12,"displayName":"An"}])");
    // Six seconds are too few for the second try, eight are enough. The same callback hears both
    // results.
    game.Pass(6);
    EXPECT_EQ(Count("/player/Login/1/0"), 1u);
    game.Pass(2);
    game.Until(ServerManager::Authorized);
    EXPECT_EQ(heard, (std::vector{false, true}));
    auto requests = server.Requests("POST");
    std::erase_if(requests, [](const auto& request) { return request.path != "/player/Login/1/0"; });
    // Compares the whole body, so another key, order of fields or escaping fails here.
    EXPECT_EQ(requests.back().body,
              "ZmNuZVNmcXZpYGZJZA%3D%3D=aGY%3D&cW5idGZscW0%3D=QGxncm9qZw%3D%3D&ZG9iaWw%3D=&ZWtwcGxiek5hbmY%"
              "3D=QGw%3D");

    // An error outweighs an id that comes with it, and an id has to be a number.
    for (const char* refusal :
         {R"([{"result":"error","idPlayer":1}])", "[]", "hello", R"([{"idPlayer":"x"}])"})
        EXPECT_FALSE(LogIn(refusal)) << refusal;
}

TEST_F(GameServer, AGiftCodeBringsARewardOrAWord) {
    ASSERT_TRUE(LogIn(R"([{"idPlayer":12}])"));
    struct Case {
        std::string reply;
        std::optional<RewardInfo> reward;
        std::string word;
    };
    // A reward without an id gets id 1. A result the client does not know, or a text it cannot
    // read, brings neither reward nor word; the long run of brackets must not exhaust the stack of
    // a recursive reader.
    for (const Case& c :
         {Case{R"([{"rewardType":1,"rewardId":2,"rewardAmount":100}])", RewardInfo(1, 2, 100)},
          {R"([{"rewardType":1,"rewardAmount":5}])", RewardInfo(1, 1, 5)},
          {R"([{"result":"used"}])", {}, "used"},
          {R"([{"result":"not_found"}])", {}, "not_found"},
          {R"([{"result":"expired"}])", {}, "expired"},
          {R"([{"result":"busy"}])"},
          {"Fatal error"},
          {std::string(100'000, '[')}}) {
        server.SetReply("/player/ClaimGiftCode/1/0", c.reply);
        bool heard = false;
        ServerManager::ClaimGiftCode("X", [&](std::optional<RewardInfo> reward, const std::string& word) {
            EXPECT_TRUE(reward == c.reward && word == c.word) << c.reply.substr(0, 80);
            heard = true;
        });
        game.Until([&] { return heard; });
    }
}
