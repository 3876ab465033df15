#include <set>

#include "engine/storage/Preferences.h"
#include "model/missions/MissionsGroup.h"
#include "services/OnlineGame.h"
#include "services/server/ServerManager.h"

namespace {

using Fault = TestServer::Fault;

struct Cloud : testing::Test {
    int StoredCount(const std::string& id) const {
        auto profile = UserData::Parse(server.Stored(ProfileAt(id)));
        return profile ? profile->m_SaveCount : -1;
    }
    void StoreProfile(const std::string& id, int count, const std::string& account = "none") {
        UserData profile = Profile("Stored", 30);
        profile.m_SaveCount = count;
        profile.m_Money = 777;
        profile.m_FacebookId = account;
        server.Store(ProfileAt(id), profile.ToJsonString());
    }

    TestServer server;
    Device device;
};

}  // namespace

TEST_F(Cloud, TheGreaterSaveCounterWins) {
    struct Case {
        int stored;  // the save's is 5
        bool fiveHeroes;
        int localAfter, storedAfter;
        bool isTaken;
    };
    for (Case c : {Case{7, true, 7, 7, true},
                   {5, true, 5, 5, false},
                   {3, true, 6, 6, false},
                   {-1, true, 6, 6, false},
                   {-1, false, 5, -1, false},
                   {3, false, 5, 3, false}}) {
        SCOPED_TRACE(c.stored);
        Device fresh;
        OnlineGame game(fresh, server.Address());
        const std::string id = CloudInfo::GetUniqueID();
        if (c.stored >= 0) StoreProfile(id, c.stored);
        if (c.fiveHeroes) game.UnlockFiveHeroes();
        game.Config().SetSaveCount(5);
        game.Settle();
        EXPECT_EQ(game.Config().SaveCount(), c.localAfter);
        EXPECT_EQ(StoredCount(id), c.storedAfter);
        EXPECT_EQ(game.Wallet().GetGold() == 777, c.isTaken);
        EXPECT_EQ(game.screens.reloads, c.isTaken);
        for (const std::string& line : game.run.log) EXPECT_EQ(line.find(id), line.npos) << line;
    }
}

TEST_F(Cloud, ABadNetworkLosesNothingAndEveryRequestEnds) {
    std::string wide = "{";
    for (int i = 0; i < 60'000; ++i) wide += "\"" + std::to_string(i) + "\":0,";
    const Fault faults[] = {
        {Fault::kCutOff},
        {Fault::kSilent},
        {Fault::kAnswers, "null", 500},
        {Fault::kAnswers, ""},
        {Fault::kAnswers, "<html>Welcome to the hotel</html>"},
        {Fault::kAnswers, "[1,2]"},
        {Fault::kAnswers, std::string(2 << 20, ' ') + "null"},
        {Fault::kAnswers, "{\"a\":" + std::string(200'000, '[') + std::string(200'000, ']') + ",\"b\":1}"},
        {Fault::kAnswers, wide + "\"a\":0}"}};
    OnlineGame game(device, server.Address());
    game.UnlockFiveHeroes();
    game.Wallet().SetMedal(3);
    game.Config().SetFacebookID("ann");
    StoreProfile("ann", 9, "ann");
    for (const Fault& fault : faults) {
        SCOPED_TRACE(&fault - faults);
        server.SetFault(fault);
        game.run.Frames(2);
        game.screens = {};
        game.Cloud().SaveUserDataToCloud();
        game.Cloud().GetWorthyOpponent(3);
        if (fault.kind == Fault::kSilent) game.Pass(32);  // the ranking is asked for again
        game.Settle();
        EXPECT_EQ(game.screens.failedSearches, 1);
        EXPECT_GE(game.screens.failedBoards, 1);
    }
    EXPECT_TRUE(server.Requests("PUT").empty());

    server.SetFault({});
    game.Upload();
    EXPECT_EQ(game.screens.choices.size(), 1u);
    EXPECT_EQ(StoredCount("ann"), 9);
    EXPECT_EQ(game.run.errors, std::vector<std::string>());
}

TEST_F(Cloud, AWrongRowReplacesNothingThatCantBeBroughtBack) {
    OnlineGame game(device, server.Address());
    game.UnlockFiveHeroes();
    game->MissionsGroup()->SetCurrentMission(41);
    game.Wallet().SetGold(5);
    const std::string id = CloudInfo::GetUniqueID();
    UserData fourHeroes = Profile("Stored", 30);
    fourHeroes.m_SaveCount = 99;
    fourHeroes.m_CharacterInfos.pop_back();
    for (const std::string& row : {std::string(R"({"m_SaveCount":99})"), fourHeroes.ToJsonString()}) {
        server.Store(ProfileAt(id), row);
        game.Upload();
        EXPECT_EQ(game->MissionsGroup()->CountMissionWin(), 40);
        EXPECT_EQ(server.Stored(ProfileAt(id)), row);
    }

    // This one is a profile, though it says that it is somebody else's.
    game.Config().SetSaveCount(0);
    StoreProfile(id, 99, "bob");
    game.Upload();
    EXPECT_EQ(game.screens.choices.size(), 1u);
    game.Cloud().OnChooServer(game.screens.choices.at(0));
    EXPECT_EQ(game.Wallet().GetGold(), 777);
    game.Upload();
    EXPECT_EQ(CloudInfo::GetUniqueID(), id);
    EXPECT_EQ(server.Stored(ProfileAt("bob")), "");
    game->ImportData(engine::Preferences::GetText("replaced_save_1"));
    EXPECT_EQ(game->MissionsGroup()->CountMissionWin(), 40);
    EXPECT_EQ(game.Wallet().GetGold(), 5);
}

// What lies on the disk is what a kill leaves.
TEST_F(Cloud, AKilledGameKnowsItsOwnProfile) {
    Device afterSending, afterTheAnswer;
    auto kill = [&](Device& left) {
        std::filesystem::copy(
            device.folder.path, left.folder.path,
            std::filesystem::copy_options::recursive | std::filesystem::copy_options::overwrite_existing);
    };
    {
        OnlineGame game(device, server.Address());
        game.UnlockFiveHeroes();
        game.Settle();
        game.Cloud().SaveUserDataToCloud();
        const std::string id = CloudInfo::GetUniqueID();
        game.Until([&] { return StoredCount(id) == game.Config().SaveCount(); });
        kill(afterSending);
        game.Settle();
        kill(afterTheAnswer);
    }
    for (Device* left : {&afterSending, &afterTheAnswer}) {
        OnlineGame game(*left, server.Address());
        game.Settle();
        game.Upload();
        EXPECT_TRUE(game.screens.choices.empty());
    }
}

// What such a run makes of the save must not come back by way of the profile.
TEST_F(Cloud, ARunWithoutATableSpoilsNeitherSaveNorProfile) {
    for (const std::string& database : {server.Address(), std::string()}) {
        Device device;
        {
            OnlineGame game(device, database);
            game->MissionsGroup()->SetCurrentMission(41);
            game.UnlockFiveHeroes();
            game.Settle();
            game.Upload();
        }
        {
            Tables tables{{"Missions", "[{]"}};
            OnlineGame game(device, database, tables.path);
            game.Settle();
            game.Wallet().SetGold(777);
            game.Upload();
        }
        OnlineGame game(device, database);
        game.Settle();
        EXPECT_EQ(game->MissionsGroup()->CurrentMissionId(), 41);
        EXPECT_NE(game.Wallet().GetGold(), 777);
        EXPECT_EQ(game.screens.reloads + game.screens.choices.size(), 0u);
    }
}

TEST_F(Cloud, AReplacedSaveThatWasBroughtBackIsNotReplacedAgain) {
    std::optional<OnlineGame> game(std::in_place, device, server.Address());
    game->UnlockFiveHeroes();
    game->Wallet().SetGold(5);
    game->Settle();
    const std::string id = CloudInfo::GetUniqueID();
    StoreProfile(id, 9);
    game.emplace(device, server.Address()).Settle();
    EXPECT_EQ(game->Wallet().GetGold(), 777);
    game->Upload();

    (*game)->ImportData(engine::Preferences::GetText("replaced_save_1"));
    game.emplace(device, server.Address()).Settle();
    EXPECT_EQ(game->screens.choices.size(), 1u);
    EXPECT_EQ(game->Wallet().GetGold(), 5);
    EXPECT_EQ(StoredCount(id), 10);
}

// The other device has all that this one had played, though this one never heard that it arrived.
TEST_F(Cloud, WhoeverWentOnFromALostAnswerIsKnown) {
    for (bool playsOn : {false, true}) {
        SCOPED_TRACE(playsOn);
        Device mine, other;
        server.Store(ProfileAt("ann"), "null");
        {
            OnlineGame game(mine, server.Address());
            game.UnlockFiveHeroes();
            game.Settle();
            game.LogIn("ann", "Ann");
            game.Wallet().SetGold(40);
            server.FailNextWrite(/*onlyTheAnswerIsLost=*/true);
            game.Upload();
        }
        {
            OnlineGame game(other, server.Address());
            game.Settle();
            game.LogIn("ann", "Ann");
            game.Cloud().OnChooServer(game.screens.choices.at(0));
            EXPECT_EQ(game.Wallet().GetGold(), 40);
            game.Wallet().SetGold(50);
            for (int i = 0; i < 10; ++i) game.Upload();
        }
        if (playsOn) {
            OnlineGame game(mine, "http://127.0.0.1:1");
            game.Settle();
            game.Upload();
        }
        OnlineGame game(mine, server.Address());
        game.Settle();
        EXPECT_EQ(game.screens.choices.size(), size_t(playsOn));
        EXPECT_EQ(game.Wallet().GetGold(), playsOn ? 40 : 50);
    }
}

TEST_F(Cloud, NoChoiceCostsWhatWasBought) {
    for (bool keepsThisOne : {false, true}) {
        Device fresh;
        OnlineGame game(fresh, server.Address());
        game.UnlockFiveHeroes();
        game.Config().SetNoAds(true);
        UserData profile = Profile("Ann", 3);
        profile.m_FreeVideoAds = 1;
        server.Store(ProfileAt("ann"), profile.ToJsonString());
        game.LogIn("ann", "Ann");
        UserData stored = game.screens.choices.at(0);
        keepsThisOne ? game.Cloud().OnChooseCurrent() : game.Cloud().OnChooServer(stored);
        EXPECT_TRUE(game.Config().NoAds() && game.Config().FreeVideoAds());
    }
}

TEST_F(Cloud, AnUploadThatFailedComesWithTheNextOrAfterARestart) {
    auto storedGold = [&] {
        return UserData::Parse(server.Stored(ProfileAt(CloudInfo::GetUniqueID())))->m_Money;
    };
    {
        OnlineGame game(device, server.Address());
        game.UnlockFiveHeroes();
        game.Settle();
        for (bool onlyTheAnswerIsLost : {false, true}) {
            server.FailNextWrite(onlyTheAnswerIsLost);
            game.Upload();
            game.Wallet().SetGold(40 + onlyTheAnswerIsLost);
            game.Upload();
            EXPECT_EQ(storedGold(), 40 + onlyTheAnswerIsLost);
        }
        EXPECT_EQ(game.Config().SaveCount(), 5);
    }
    {
        OnlineGame game(device, "http://127.0.0.1:1");
        game.Settle();
        game.Wallet().SetGold(42);
        game.Upload();
    }
    OnlineGame game(device, server.Address());
    game.Settle();
    EXPECT_EQ(storedGold(), 42);
}

TEST_F(Cloud, OfTwoDevicesNeitherReplacesWhatTheOtherHasPlayed) {
    struct Case {
        int uploadsHere;  // without a connection
        int uploadsThere;
        bool restarts;  // otherwise it uploads once more
        bool asks;
    };
    for (Case c : {Case{0, 2, true, false},
                   {1, 3, true, true},
                   {2, 2, true, true},
                   {5, 1, true, true},
                   {0, 1, false, true},
                   {0, 3, false, true},
                   {5, 1, false, true}})
        for (bool keepsThisOne : {false, true}) {
            SCOPED_TRACE(
                testing::PrintToString(std::tuple(c.uploadsHere, c.uploadsThere, c.restarts, keepsThisOne)));
            Device fresh;
            server.Store(ProfileAt("ann"), "null");
            std::optional<OnlineGame> game(std::in_place, fresh, server.Address());
            game->UnlockFiveHeroes();
            game->Wallet().SetGold(5);
            game->Settle();
            game->LogIn("ann", "Ann");
            const int theirCount = StoredCount("ann") + c.uploadsThere;
            StoreProfile("ann", theirCount, "ann");

            server.SetFault({Fault::kCutOff});
            for (int i = 0; i < c.uploadsHere; ++i) game->Upload();
            server.SetFault({});
            if (c.restarts)
                game.emplace(fresh, server.Address()).Settle();
            else
                game->Upload();
            EXPECT_EQ(StoredCount("ann"), theirCount);
            EXPECT_EQ(game->Wallet().GetGold(), c.asks ? 5 : 777);
            ASSERT_EQ(game->screens.choices.size(), size_t(c.asks));

            DevSetting::Instance().profile.testUserId = "ann";
            if (c.asks && keepsThisOne) game->Cloud().OnChooseCurrent();
            if (c.asks && !keepsThisOne) game->Cloud().OnChooServer(game->screens.choices[0]);
            game->Upload();
            EXPECT_EQ(game->screens.choices.size(), size_t(c.asks));
            EXPECT_GT(StoredCount("ann"), theirCount);
            EXPECT_EQ(UserData::Parse(server.Stored(ProfileAt("ann")))->m_Money,
                      c.asks && keepsThisOne ? 5 : 777);
        }
}

// Elsewhere a battle may be on, whose pay belongs to the game that was begun.
TEST_F(Cloud, AStoredGameWaitsForTheHomeScreenAndReplacesNothingThatWasWonMeanwhile) {
    for (bool hasFiveHeroes : {false, true})
        for (bool wins : {false, true}) {
            SCOPED_TRACE(testing::PrintToString(std::pair(hasFiveHeroes, wins)));
            Device fresh;
            OnlineGame game(fresh, server.Address());
            const std::string id = CloudInfo::GetUniqueID();
            StoreProfile(id, 7);
            if (hasFiveHeroes) game.UnlockFiveHeroes();
            game.screens.hasMainMenu = false;
            game.Settle();
            game.Wallet().SetGold(5);
            if (wins) game.Upload();
            EXPECT_EQ(game.Wallet().GetGold(), 5);
            game.screens.hasMainMenu = true;
            game.Settle();
            EXPECT_EQ(game.Wallet().GetGold(), wins ? 5 : 777);
            EXPECT_EQ(game.screens.choices.size(), size_t(wins));
            EXPECT_EQ(StoredCount(id), 7);
        }
}

TEST_F(Cloud, AStoredGameThatWaitsIsForgottenByALoginAndALogout) {
    OnlineGame game(device, server.Address());
    game.UnlockFiveHeroes();
    game.Wallet().SetGold(5);
    StoreProfile(CloudInfo::GetUniqueID(), 7);
    StoreProfile("ann", 3, "ann");
    game.screens.hasMainMenu = false;
    game.Settle();
    game.LogIn("ann", "Ann");
    game.screens.hasMainMenu = true;
    game.Settle();
    ASSERT_EQ(game.screens.choices.size(), 1u);
    EXPECT_EQ(game.screens.choices[0].m_SaveCount, 3);

    game.Cloud().OnChooseCurrent();
    game.Settle();
    StoreProfile("ann", 99, "ann");
    game.screens.hasMainMenu = false;
    game.Upload();
    game.Cloud().LogoutFacebook();
    game.screens.hasMainMenu = true;
    game.Settle();
    EXPECT_EQ(game.screens.choices.size(), 1u);
    EXPECT_EQ(game.Wallet().GetGold(), 5);
}

TEST_F(Cloud, WhoLogsOutAndInAgainIsAskedOnlyAfterAChangeAndKeepsTheBestiary) {
    OnlineGame game(device, server.Address());
    game.UnlockFiveHeroes();
    UnitData& devil = *GameData::Instance()->UnitsGroup()->GetZombieUnits().at(0);
    devil.View();
    auto logIn = [&] {
        game.LogIn("ann", "Ann");
        game.Settle();
    };
    auto logOut = [&] {
        game.Cloud().LogoutFacebook();
        game.Settle();
    };
    logIn();
    game.Wallet().SetGold(4);  // as when a hero is trained, which is sent with the next battle
    logOut();
    logIn();
    EXPECT_TRUE(game.screens.choices.empty());
    EXPECT_EQ(game.Wallet().GetGold(), 4);

    logOut();
    game.Wallet().SetGold(5);
    logIn();
    ASSERT_EQ(game.screens.choices.size(), 1u);
    game.Cloud().OnChooServer(game.screens.choices[0]);
    EXPECT_EQ(game.Wallet().GetGold(), 4);
    EXPECT_TRUE(devil.Viewed());
}

TEST(Https, OnlyAServerWithATrustedCertificateForItsAddressHearsAnything) {
    struct Case {
        const char* certifiedAddress;
        bool isTrusted, works;
    };
    for (Case c : {Case{"127.0.0.1", true, true}, {"127.0.0.1", false, false}, {"127.0.0.2", true, false}}) {
        SCOPED_TRACE(testing::PrintToString(std::tuple(c.certifiedAddress, c.isTrusted)));
        TestServer server(c.certifiedAddress);
        server.SetReply("/index/0/0", "here");
        engine::HttpRequest::trustedCertificates = c.isTrusted ? server.Certificate() : "";
        Device device;
        OnlineGame game(device, server.Address());
        DevSetting::Instance().profile.serverUrl = server.Address();
        game.UnlockFiveHeroes();
        std::optional<bool> isReached;
        ServerManager::CheckConnection([&](bool reached) { isReached = reached; });
        game.Until([&] { return isReached.has_value(); });
        game.Settle();
        EXPECT_EQ(isReached, c.works);
        EXPECT_EQ(UserData::Parse(server.Stored(ProfileAt(CloudInfo::GetUniqueID()))).has_value(), c.works);
        EXPECT_EQ(server.Requests("GET").empty(), !c.works);
    }
    engine::HttpRequest::trustedCertificates.clear();
}

TEST(Https, ARedirectNeverLeadsIntoClearText) {
    TestServer secret("127.0.0.1"), otherSecret("127.0.0.1"), plain;
    engine::HttpRequest::trustedCertificates = secret.Certificate() + otherSecret.Certificate();
    for (TestServer* target : {&plain, &otherSecret}) {
        secret.SetFault({Fault::kAnswers, target->Address() + "/profile", 307});
        auto request = engine::HttpRequest::PutJson(secret.Address() + "/profile", "{}");
        while (!request->IsDone()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        EXPECT_EQ(request->failed, target == &plain);
        EXPECT_EQ(target->Requests("PUT").size(), target != &plain);
    }
    engine::HttpRequest::trustedCertificates.clear();
}

TEST_F(Cloud, TwoPlayersMeetAndAProfileComesBackOnAFreshDevice) {
    auto join = [&](OnlineGame& game, const char* account, const char* name, int medals) {
        game.UnlockFiveHeroes();
        game.Wallet().SetMedal(medals);
        game.Settle();
        EXPECT_EQ(StoredCount(CloudInfo::GetUniqueIdNotFacebook()), 1);
        game.LogIn(account, name);
        EXPECT_EQ(StoredCount(CloudInfo::GetUniqueIdNotFacebook()), -1);
        EXPECT_FALSE(game.screens.loading);
        game.screens.loading = true;  // for a battle
        game.Pass(11);
        EXPECT_TRUE(game.screens.loading);
    };
    {
        OnlineGame ann(device, server.Address());
        join(ann, "ann", "Ánh", 4);
        EXPECT_EQ(ann.Cloud().MyRank(), 1);
        ann.Wallet().SetGold(1234);
        ann.Upload();
    }
    {
        Device other;
        OnlineGame bob(other, server.Address());
        join(bob, "bob", "Bob", 9);
        bob.Cloud().GetWorthyOpponent(9);
        bob.Settle();
        EXPECT_EQ(bob.Opponents(), std::vector<std::string>{"Ánh"});
    }
    {
        OnlineGame ann(device, server.Address());
        ann.Settle();
        EXPECT_EQ(ann.Opponents(), std::vector<std::string>{"Bob"});
        EXPECT_EQ(ann.Cloud().MyRank(), 2);
    }
    Device fresh;
    OnlineGame ann(fresh, server.Address());
    ann.Settle();
    ann.LogIn("ann", "Ánh");
    ASSERT_EQ(ann.screens.choices.size(), 1u);
    ann.Cloud().OnChooServer(ann.screens.choices[0]);
    ann.Settle();
    EXPECT_EQ(ann.Wallet().GetGold(), 1234);
    EXPECT_EQ(ann->UnitsGroup()->GetCountUnitUnlock(), 5);
    EXPECT_EQ(ann.Cloud().MyRank(), 2);
    EXPECT_EQ(ann.screens.reloads, 1);
}

TEST_F(Cloud, TheChoiceOfASaveOutlastsALostConnectionAndARestart) {
    StoreProfile("ann", 50, "ann");
    {
        OnlineGame game(device, server.Address());
        game.UnlockFiveHeroes();
        game.Wallet().SetGold(5);
        game.Settle();
        server.SetFault({Fault::kSilent});
        DevSetting::Instance().profile.testUserId = "ann";
        game.Cloud().LoginFacebook();
        Services::Get<LocalSocialNetwork>()->Accept("Ann");
        game.Pass(9);
        EXPECT_TRUE(game.screens.loading);
        game.Pass(2);
        EXPECT_FALSE(game.screens.loading);
        game.Pass(5);
        EXPECT_TRUE(server.Requests("DELETE").empty());
        server.SetFault({});
        game.Upload();
        game.Upload();
        EXPECT_EQ(game.screens.choices.size(), 1u);
    }
    OnlineGame game(device, server.Address());
    game.screens.hasMainMenu = false;
    game.Settle();
    EXPECT_TRUE(game.screens.choices.empty());
    game.screens.hasMainMenu = true;
    game.Settle();
    EXPECT_EQ(game.screens.choices.size(), 1u);
    EXPECT_EQ(StoredCount("ann"), 50);

    game.Cloud().OnChooseCurrent();
    game.Settle();
    EXPECT_EQ(game.Wallet().GetGold(), 5);
    EXPECT_EQ(StoredCount("ann"), 51);
    EXPECT_EQ(StoredCount(CloudInfo::GetUniqueIdNotFacebook()), -1);
}

TEST_F(Cloud, ALogoutDoesNotBringTheGameBeforeTheLoginBack) {
    StoreProfile("ann", 2, "ann");
    {
        OnlineGame game(device, server.Address());
        game.UnlockFiveHeroes();
        game.Config().SetSaveCount(20);
        game.Settle();
        game.LogIn("ann", "Ann");
        game.Cloud().OnChooServer(game.screens.choices.at(0));
        game.Settle();
        server.SetFault({Fault::kCutOff});  // so the earlier game stays under the device's id
        game.Cloud().LoginFacebook();
        game.Settle();
        EXPECT_GT(StoredCount(CloudInfo::GetUniqueID()), 20);
        EXPECT_EQ(game.Config().UserName(), "Guess");
        EXPECT_EQ(CloudInfo::GetUniqueID(), CloudInfo::GetUniqueIdNotFacebook());
    }
    server.SetFault({});
    OnlineGame game(device, server.Address());
    game.Settle();
    EXPECT_EQ(game.Wallet().GetGold(), 777);
}

TEST_F(Cloud, OpponentsAreOthersEachOnceAndARefreshBringsWeakerOnes) {
    OnlineGame game(device, server.Address());
    game.UnlockFiveHeroes();
    game.Wallet().SetMedal(20);
    for (int i = 1; i <= 4; ++i)
        server.Store(ProfileAt(std::to_string(i)), Profile(std::to_string(i), 19 + i, 10 - i).ToJsonString());
    UserData nameless = Profile("Guess", 0, 2);
    nameless.m_PVPSlotChoosing = {8, 7, -1, 2, 1};
    server.Store(ProfileAt("nameless"), nameless.ToJsonString());
    server.Store(ProfileAt("broken"), R"({"m_PVPMedal":3,"m_CharacterInfos":7})");
    game.Settle();
    for (int search = 0; search < 2; ++search) {
        game.Cloud().GetWorthyOpponent(20);
        game.Settle();
        EXPECT_EQ(game.Cloud().OpponentCount(), 5);
    }

    std::vector<std::string> names = game.Opponents();
    auto renamed = std::ranges::find_if(names, [](auto& name) { return name.starts_with("User#"); });
    ASSERT_NE(renamed, names.end());
    game.Cloud().BattleWith(int(renamed - names.begin()));
    EXPECT_EQ(game.Cloud().m_BattleWithId->m_PVPSlotChoosing, (std::vector{1, 2, 4, 7, 8}));
    game.Cloud().RemoveCurrentOpponent();
    names.erase(renamed);
    EXPECT_EQ(game.Opponents(), names);

    // The one that is left comes with the weaker ones, in the order of their power.
    game.Cloud().OnRefreshOpponent();
    EXPECT_EQ(game.Opponents(), std::vector{names.back()});
    game.Settle();
    EXPECT_TRUE(game.Opponents().front().starts_with("User#"));
    EXPECT_TRUE(std::ranges::count(game.Opponents(), names.back()));
}

TEST_F(Cloud, ADismissedOpponentComesBackWhenNobodyElseIsLeft) {
    OnlineGame game(device, server.Address());
    game.UnlockFiveHeroes();
    game.Wallet().SetMedal(50);
    constexpr int kRivals = 14;
    for (int i = 0; i < kRivals; ++i)
        server.Store(ProfileAt(std::to_string(i)), Profile(std::to_string(i), i, 1 + i).ToJsonString());
    game.Settle();
    game.Cloud().GetWorthyOpponent(50);
    game.Settle();
    std::vector<std::string> seen;
    for (int video = 0; video < 8; ++video) {
        std::vector<std::string> shown = game.Opponents();
        ASSERT_GE(shown.size(), 3u) << video;
        seen.insert(seen.end(), shown.begin(), shown.begin() + 3);
        game.Cloud().OnRefreshOpponent();
        game.Settle();
    }
    EXPECT_EQ(std::set(seen.begin(), seen.begin() + 12).size(), 12u);
    EXPECT_EQ(std::set(seen.begin(), seen.end()).size(), size_t(kRivals));

    server.SetFault({Fault::kCutOff});
    for (int video = 0; video < 5; ++video) {
        game.Cloud().OnRefreshOpponent();
        game.Settle();
        EXPECT_GE(game.Opponents().size(), 3u) << "without a network";
    }
}

TEST_F(Cloud, ADeveloperMakesRivalsOfTheSave) {
    OnlineGame game(device, server.Address());
    game.UnlockFiveHeroes();
    game.Settle();
    for (int i = 0; i < 10; ++i) game.Cloud().GenerateFakeUser();
    game.Settle();
    EXPECT_EQ(UserData::Parse(server.Stored(ProfileAt("Zoe")))->m_CharacterInfos.size(), 5u);

    EXPECT_TRUE(CloudInfo::SaveToJson(Profile("../A n/n", 3)));
    EXPECT_TRUE(std::filesystem::exists(device.folder.path / "Ann.json"));
    EXPECT_FALSE(CloudInfo::SaveToJson(Profile("..", 3)));
}

TEST(LocalRivals, ThereAreSomeOfGrowingPowerAtEveryCountOfMedals) {
    Device device;
    OnlineGame game(device);
    game.UnlockFiveHeroes();
    int meanBefore = 0;
    for (int medals : {0, 1, 40, 100, 200, 5000}) {
        SCOPED_TRACE(medals);
        game.Wallet().SetMedal(medals);
        game.Cloud().GetWorthyOpponent(medals);
        game.Pass(2);
        const int count = game.Cloud().OpponentCount();
        ASSERT_EQ(count, medals ? 10 : 6);
        int sum = 0;
        while (game.Cloud().OpponentCount() > 0) {
            game.Cloud().BattleWith(0);
            EXPECT_GT(std::ranges::min(game.Cloud().m_BattleWithId->m_PVPSlotChoosing), 0);
            sum += game.Cloud().m_BattleWithId->Power();
            game.Cloud().RemoveCurrentOpponent();
        }
        EXPECT_GT(sum / count, meanBefore);
        meanBefore = sum / count;
    }
    game.LogIn("", "Ann");
    EXPECT_EQ(game.Cloud().MyRank(), 1);
    // The ranking and the profiles are written apart, and must agree.
    const engine::Json& seeds = *engine::Resources::Load<engine::Json>("services/Database");
    for (const LeaderboardInfo& row : std::span(game.Cloud().Leaderboard().infos).subspan(1)) {
        auto profile = UserData::From(seeds.at(ProfileAt(row.facebookId)));
        EXPECT_EQ(std::tuple(row.userName, row.medal, row.power),
                  std::tuple(profile->m_UserName, profile->m_PVPMedal, profile->Power()));
    }
    EXPECT_GT(game.Cloud().Leaderboard().infos.size(), 30u);
    EXPECT_EQ(game.run.errors, std::vector<std::string>());
}
