/*
 * Runs the game with its online services inside a test and lets frames pass until they have
 * answered. The constructor fills in the settings and hands over screens that only take notes,
 * before the first frame starts the services. Tests then act through CloudInfo or the database and
 * call Settle, which is built on Until, before they look at the results. The destructor puts back
 * the developer profile, which is shared by the tests of a process.
 */
#pragma once
#include <gtest/gtest.h>

#include <thread>

#include "engine/data/Resources.h"
#include "framework/debug/DevSetting.h"
#include "framework/net/ServerSetting.h"
#include "model/GameRun.h"
#include "model/heroes/UnitsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/wallet/CurrenciesGroup.h"
#include "services/Services.h"
#include "services/TestServer.h"
#include "services/cloud/CloudInfo.h"
#include "services/cloud/RFirebaseManager.h"
#include "services/cloud/database/HostedDatabase.h"
#include "services/cloud/database/RFirebaseDatabase.h"
#include "services/cloud/social/LocalSocialNetwork.h"

// Notes what the home screen would be told.
class NotingScreens : public CloudScreens {
public:
    bool HasMainMenu() const override { return hasMainMenu; }
    void ShowLoading() override { loading = true; }
    void HideLoading() override { loading = false; }
    void ShowCloudOrLocal(const UserData& cloud) override { choices.push_back(cloud); }
    void ReloadHome() override { ++reloads; }
    void OnOpponentSearchFailed() override { ++failedSearches; }
    void OnLeaderboardFetched(bool success) override { failedBoards += !success; }

    bool hasMainMenu = true, loading = false;
    int reloads = 0, failedSearches = 0, failedBoards = 0;
    std::vector<UserData> choices;
};

// A run of the game with its services, which begin in the first frame that the test lets pass. With the
// address of a server its database lies there.
class OnlineGame : public GameRun {
public:
    explicit OnlineGame(Device& device, const std::string& database = "",
                        const std::filesystem::path& assets = "assets")
        : GameRun(device, assets) {
        Setting().databaseAddress = database;
        Setting().databaseToken = TestServer::kToken;
        CloudInfo::Instance()->screens = &screens;
    }
    ~OnlineGame() { DevSetting::Instance().profile = mProfile; }

    static Utilities::Common::ServerSetting& Setting() {
        return *engine::Resources::Load<Utilities::Common::ServerSetting>("ServerSetting");
    }
    GameConfigGroup& Config() const { return *(*this)->GameConfigGroup(); }
    CurrenciesGroup& Wallet() const { return *(*this)->CurrenciesGroup(); }
    CloudInfo& Cloud() const { return *CloudInfo::Instance(); }
    // Unlocks four, so one hero must be unlocked already to make five.
    void UnlockFiveHeroes() const {
        for (int hero : {2, 4, 7, 8}) (*this)->UnitsGroup()->UnlockUnit(false, hero);
    }

    // The game's clock stands all but still meanwhile, so that nothing runs out of time on a busy machine.
    void Until(const std::function<bool()>& condition) {
        auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!condition()) {
            // A failed assertion leaves only Until, so the caller goes on with the condition
            // unmet.
            ASSERT_LT(std::chrono::steady_clock::now(), end);
            // Gives other threads real time to answer. Twenty seconds hold at most 100,000 such
            // waits, which move the game's clock by no more than 0.1 seconds.
            std::this_thread::sleep_for(std::chrono::microseconds(200));
            run.Frames(1, 1e-6f);
        }
    }
    // Until the database has answered all, and nothing new is asked.
    void Settle() {
        // Counts quiet frames in a row; a busy one sets it back to 0. A single quiet look is not
        // enough, since an answer may lead to another request some frames later.
        int quietFrames = 0;
        Until([&] {
            RFirebaseDatabase& database = RFirebaseManager::database();
            // The client is asked for only once the database is initialized. A local database, or
            // none yet, gives null and counts as quiet.
            auto* hosted =
                database.Initialized() ? dynamic_cast<HostedDatabase*>(&database.Client()) : nullptr;
            quietFrames = hosted && hosted->IsBusy() ? 0 : quietFrames + 1;
            return quietFrames > 12;
        });
    }
    void Upload() {
        Cloud().SaveUserDataToCloud();
        Settle();
    }
    void LogIn(const std::string& account, const std::string& name) {
        // The account must be set before the login begins, and Accept then answers that login.
        DevSetting::Instance().profile.testUserId = account;
        Cloud().LoginFacebook();
        Services::Get<LocalSocialNetwork>()->Accept(name);
        Settle();
    }
    std::vector<std::string> Opponents() const {
        std::vector<std::string> names;
        for (int i = 0; i < Cloud().OpponentCount(); ++i)
            names.push_back(Cloud().GetOpponentData(i)->m_UserName);
        return names;
    }

    NotingScreens screens;

private:
    // Copied while the object is built, before a test changes the profile.
    DevSetting::Profile mProfile = DevSetting::Instance().profile;
};

inline std::string ProfileAt(const std::string& id) { return "UsersAll/UserProfile/" + id; }

// With five heroes in the formation, whose power is 50 times the level.
inline UserData Profile(const std::string& name, int medals, int level = 1) {
    UserData profile{.m_PVPMedal = medals, .m_UserName = name, .m_PVPSlotChoosing = {1, 2, 4, 7, 8}};
    // Each is unlocked, with the given level and rank 1: at level 3 the five have 150 together.
    for (int hero : profile.m_PVPSlotChoosing) profile.m_CharacterInfos.push_back({hero, 1, level, 1});
    return profile;
}
