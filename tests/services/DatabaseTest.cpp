/*
 * Puts the hosted and the local database through the same tests, so that both keep one contract
 * behind RFirebaseDatabase. A request goes through Ask, which lets frames pass until the database
 * is quiet and turns the callback into a text to compare. Several writes are sent without waiting,
 * and a later read shows what became of them. Start begins a new run on the same device and
 * server, which shows what outlasts a run.
 */
#include "engine/storage/Preferences.h"
#include "services/OnlineGame.h"
#include "services/cloud/database/LocalDatabase.h"

namespace {

// The parameter says whether the database is the hosted one. The local one has rivals up to 300 medals.
struct EitherDatabase : testing::TestWithParam<bool> {
    void SetUp() override { Start(); }
    void Start() {
        game.reset();
        game.emplace(device, GetParam() ? server.Address() : "");
        game->Settle();
    }
    RFirebaseDatabase& Db() { return RFirebaseManager::database(); }
    // The text that a request brings, or "missing" or "failed".
    std::string Ask(const std::function<void(RequestCallBack)>& request) {
        // An answer must come once, on the asking thread and only after the request has returned,
        // even from the local database. A caller can thus finish its own work before it hears
        // anything.
        std::vector<std::string> heard;
        auto hear = [&, asker = std::this_thread::get_id()](const std::string& text) {
            EXPECT_EQ(std::this_thread::get_id(), asker);
            heard.push_back(text);
        };
        request({hear, [&](bool missing) { hear(missing ? "missing" : "failed"); }});
        EXPECT_TRUE(heard.empty());
        game->Settle();
        EXPECT_EQ(heard.size(), 1u);
        return heard.empty() ? "" : heard[0];
    }
    std::string Read(const std::string& id) {
        return Ask([&](RequestCallBack reply) { Db().GetUserData(id, reply); });
    }
    static std::set<std::string> Ids(const std::string& answer) {
        std::set<std::string> ids;
        const engine::Json profiles = engine::Json::parse(answer);
        for (const auto& profile : profiles.items()) ids.insert(profile.key());
        return ids;
    }

    TestServer server;
    Device device;
    // Declared last and so destroyed first, while the server and the device it uses are still
    // there.
    std::optional<OnlineGame> game;
};

}  // namespace

INSTANTIATE_TEST_SUITE_P(, EitherDatabase, testing::Bool(),
                         [](auto& info) { return info.param ? "Hosted" : "Local"; });

TEST_P(EitherDatabase, KeepsReplacesAndRemovesProfiles) {
    // Has signs that change an address if they go out unescaped: %41 would be read as A, and ?
    // would begin a query.
    const std::string id = "Ánh &?=%41+";
    UserData profile = Profile("Ann", 3);
    EXPECT_EQ(Read(id), "missing");
    EXPECT_EQ(Ask([&](RequestCallBack reply) { Db().RegisterNewUser(profile, id, reply); }),
              profile.ToJsonString());

    // Holds the first of the two writes back. If the second overtook it, the save with count 1
    // would land last and the read would not find count 2.
    server.DelayNextWrite(30);
    for (int count : {1, 2}) {
        profile.m_SaveCount = count;
        Db().SaveUserDataToCloud(profile, id);
    }
    EXPECT_EQ(Read(id), profile.ToJsonString());
    EXPECT_EQ(Read("Ánh"), "missing");
    // A run that keeps nothing takes nothing away either.
    engine::Preferences::Flush();
    engine::Preferences::StopSaving(engine::Preferences::Obstacle::BrokenAssets);
    Db().DeleteUserData(id);
    Start();
    EXPECT_EQ(Read(id), profile.ToJsonString());
    Db().DeleteUserData(id);
    EXPECT_EQ(Read(id), "missing");
}

TEST_P(EitherDatabase, RefusesIdsThatLeadElsewhere) {
    for (const char* id : {"", ".", "..", "../../TopLeaderboard", "a/b", "a#", "$a", "a[0]", "a\nb"}) {
        EXPECT_EQ(Read(id), "failed") << id;
        EXPECT_EQ(Ask([&](RequestCallBack reply) { Db().RegisterNewUser({}, id, reply); }), "failed") << id;
        Db().DeleteUserData(id, [](bool removed) { EXPECT_FALSE(removed); });
    }
    EXPECT_TRUE(server.Requests("PUT").empty() && server.Requests("DELETE").empty());
}

TEST_P(EitherDatabase, FindsThoseWithTheMostMedalsUpToALimit) {
    for (int medals : {990, 1000, 1001, 1012, 1013})
        Db().SaveUserDataToCloud(Profile("", medals), std::to_string(medals));
    game->Settle();
    using Set = std::set<std::string>;
    // The three nearest from 1000 upwards, 1000 included, so the limit drops 1013.
    EXPECT_EQ(Ids(Ask([&](RequestCallBack reply) { Db().GetWorthyOpponent(reply, 1000, 3); })),
              (Set{"1000", "1001", "1012"}));
    EXPECT_EQ(Ids(Ask([&](RequestCallBack reply) { Db().GetsLowerOpponent(reply, 1000, 2); })),
              (Set{"990", "1000"}));
    EXPECT_EQ(Ask([&](RequestCallBack reply) { Db().GetsLowerOpponent(reply, -1, 10); }), "missing");
}

TEST_P(EitherDatabase, TellsAFailureFromWhatIsMissingAndWorksAfterASubmission) {
    auto cutOff = [&](bool fails) {
        server.SetFault(fails ? TestServer::Fault{TestServer::Fault::kCutOff} : TestServer::Fault{});
        // The cast holds only for the local run; the hosted one fails through the server's fault
        // instead.
        if (!GetParam()) static_cast<LocalDatabase&>(Db().Client()).fails = fails;
    };
    auto readBoard = [&](RequestCallBack reply) { Db().GetLeaderboardData(reply); };
    cutOff(true);
    EXPECT_EQ(Read("nobody"), "failed");
    EXPECT_EQ(Ask(readBoard), "failed");
    EXPECT_EQ(Ask([&](RequestCallBack reply) { Db().RegisterNewUser({}, "nobody", reply); }), "failed");
    cutOff(false);
    Db().SubmitScoreToLeaderboard({{{3, "A", "x", 250}}});
    EXPECT_EQ(Ask(readBoard), R"({"infos":[{"medal":3,"userName":"A","facebookId":"x","power":250}]})");
    // The failed registration must have left nothing behind.
    EXPECT_EQ(Read("nobody"), "missing");
}
