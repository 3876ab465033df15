#include "engine/storage/Preferences.h"
#include "engine/ui/controls/Button.h"
#include "model/Config.h"
#include "model/missions/MissionsGroup.h"
#include "services/OnlineGame.h"
#include "services/ads/AdsController.h"
#include "services/ads/LocalAdNetwork.h"
#include "services/device/VibrationManager.h"

namespace {

struct Ads : testing::Test {
    void End(bool watched) {
        network.EndBreak(watched);
        game.run.Frames(1);
    }
    // The ad unit of the video that the next request gets.
    std::string Watch() {
        ads.ShowRewardedVideo(hear);
        std::string unit = network.UnitOnScreen();
        End(true);
        return unit;
    }

    Device device;
    OnlineGame game{device};
    AdsController& ads = *AdsController::Instance();
    LocalAdNetwork& network = *Services::Get<LocalAdNetwork>();
    std::vector<bool> heard;
    AdsController::OnCompleted hear = [this](bool done) { heard.push_back(done); };
};

}  // namespace

TEST_F(Ads, AVideoRewardsOnceAndOnlyWhenWatchedToItsEnd) {
    EXPECT_FALSE(ads.IsRewardedVideoAvailable());
    ads.ShowRewardedVideo(hear);
    EXPECT_EQ(std::exchange(heard, {}), std::vector{false});

    game.Pass(2);
    ads.ShowRewardedVideo(hear);
    engine::World::FindObject("btnSkip")->GetComponent<engine::Button>()->click();
    game.Pass(10);
    EXPECT_TRUE(heard.empty());

    engine::Time::SetScale(0);  // as behind the popups of a battle
    ads.ShowRewardedVideo(hear);
    game.Pass(3);
    EXPECT_TRUE(heard.empty());
    game.Pass(10);
    EXPECT_EQ(heard, std::vector{true});
    EXPECT_FALSE(engine::World::FindObject("VideoBreak"));
    EXPECT_EQ(game.run.errors, std::vector<std::string>());
}

TEST_F(Ads, FreeVideosNeedNoNetwork) {
    game.Config().SetFreeVideoAds(true);
    EXPECT_TRUE(ads.IsRewardedVideoAvailable());
    EXPECT_EQ(Watch(), "");
    EXPECT_EQ(heard, std::vector{true});
}

TEST_F(Ads, TheRaceVideoComesFirstAndEachIsReplaced) {
    game.Pass(2);
    EXPECT_EQ(Watch(), ads.adUnitIdRace);
    EXPECT_EQ(Watch(), ads.adUnitId);
    EXPECT_FALSE(ads.IsRewardedVideoAvailable());
    game.Pass(1);

    network.failsToShow = true;
    Watch();
    network.failsToShow = false;
    game.Pass(1);
    EXPECT_EQ(Watch(), ads.adUnitIdRace);
    EXPECT_EQ(heard, (std::vector{true, true, false, true}));
}

TEST_F(Ads, ASecondNormalVideoCanBeKeptReady) {
    ads.isUse2NormalRewardAds = true;
    game.Pass(2);
    for (const std::string& unit : {ads.adUnitIdRace, ads.adUnitId, ads.adUnitId}) EXPECT_EQ(Watch(), unit);
    EXPECT_FALSE(ads.IsRewardedVideoAvailable());
}

TEST_F(Ads, AFailedLoadIsTriedAgainLaterAndLater) {
    network.secondsToLoad = 0;
    auto secondsUntilOneIsThere = [&](int failingSeconds) {
        network.failsToLoad = true;
        int seconds = 0;
        do {
            game.Pass(1);
            network.failsToLoad = ++seconds < failingSeconds;
        } while (!ads.IsRewardedVideoAvailable() && seconds < 500);
        return seconds;
    };
    EXPECT_NEAR(secondsUntilOneIsThere(120), 15 + 30 + 60 + 60, 4);
    game.Pass(1);
    network.failsToLoad = true;
    Watch();
    Watch();
    EXPECT_NEAR(secondsUntilOneIsThere(5), 15, 2);
}

TEST_F(Ads, InterstitialsKeepTheirDistance) {
    ads.isUseInter = true;
    game->MissionsGroup()->SetCountMissionWin(6);
    game.Pass(59);
    EXPECT_FALSE(ads.ShowInterAd(hear));
    game.Pass(2);
    EXPECT_TRUE(ads.IsInterAdAvailable());

    game->MissionsGroup()->SetCountMissionWin(5);
    EXPECT_FALSE(ads.CanShowInterstitial());
    game->MissionsGroup()->SetCountMissionWin(6);
    game.Config().SetNoAds(true);
    ads.ShowInterAd(hear);
    EXPECT_EQ(network.UnitOnScreen(), "");
    game.Config().SetNoAds(false);

    EXPECT_TRUE(ads.ShowInterAd(hear));
    EXPECT_EQ(RFirebaseManager::analytics().LastEvents().back().name, "show_interstitial");
    EXPECT_EQ(heard.size(), 2u);
    game.Pass(62);  // it closes after four seconds, and the pause counts from then
    EXPECT_EQ(heard, (std::vector{true, true, true}));
    EXPECT_FALSE(ads.CanShowInterstitial());
    game.Pass(3);
    EXPECT_TRUE(ads.IsInterAdAvailable());

    Watch();
    game.Pass(59);
    EXPECT_FALSE(ads.CanShowInterstitial());
    game.Pass(2);
    EXPECT_TRUE(ads.CanShowInterstitial());
}

TEST_F(Ads, ThePreferencesChangeThePacing) {
    engine::Preferences::SetInt("inter_level_show", 0);
    engine::Preferences::SetFloat("inter_time_open", 0);
    game->MissionsGroup()->SetCountMissionWin(1);
    game.Pass(40);
    EXPECT_TRUE(ads.CanShowInterstitial());
    EXPECT_FALSE(ads.IsInterAdAvailable());  // the game as it is shipped has none
}

TEST(Analytics, DropsWhatComesBeforeItsStart) {
    Device device;
    OnlineGame game(device);
    Config::LogEvent("early");
    game.Settle();
    Config::LogEvent("level_failed", "level_fail", "level_7");
    Config::LogEvent("level_completed_7", "time_fail", 61);
    EXPECT_TRUE(RFirebaseManager::analytics().LastEvents() ==
                (std::deque<AnalyticEvent>{{"login"},
                                           {"level_failed", {{"level_fail", "level_7"}}},
                                           {"level_completed_7", {{"time_fail", int64_t(61)}}}}));
}

TEST(RemoteConfig, ChangesOnlyByAFetchThatSucceeds) {
    struct Service : RemoteConfigService {
        void Fetch(engine::Delegate<void(const Fetched&)> onFetched) override { onFetched({status}); }
        void Activate() override { active = 2; }
        std::optional<int64_t> Number(const std::string&) const override { return active; }
        Status status = Status::Throttled;
        int64_t active = 7;
    };
    TestRun run;
    auto* service = new Service;
    RemoteConfigGame config{std::unique_ptr<RemoteConfigService>(service)};
    config.FetchDataAsync();
    EXPECT_EQ(RemoteConfigGame::KEY_CONFIG_EVOLE_UNIT, 1);
    service->status = Service::Status::Success;
    config.FetchDataAsync();
    EXPECT_EQ(RemoteConfigGame::KEY_CONFIG_EVOLE_UNIT, 2);

    RemoteConfigGame local;
    local.FetchDataAsync();
    run.Frames(1);
    EXPECT_EQ(RemoteConfigGame::KEY_CONFIG_EVOLE_UNIT, 1);
}

TEST(Vibration, FollowsThePlayersSwitch) {
    Device device;
    GameRun game(device);
    EXPECT_EQ(VibrationManager::Vibrate(TapticModel::success).size(), 2u);
    game->GameConfigGroup()->SetEnableVibration(false);
    EXPECT_TRUE(VibrationManager::Vibrate(TapticModel::heavy).empty());
}
