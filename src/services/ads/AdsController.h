#pragma once
#include <memory>
#include <string>

#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"
#include "framework/time/DateTime.h"

class AdmobAdsController;

// The game's front for adverts: videos that the player watches for a reward, and interstitials, which come
// unasked and are therefore paced. It honours the two purchases that change them.
//
//     AdsController& ads = *AdsController::Instance();
//     if (ads.IsRewardedVideoAvailable("spin"))
//         ads.ShowRewardedVideo({this, &SpinningWheel::OnVideoCompleted}, "spin");
//
// Callbacks come on the main thread. The placement names the screen that asks; no network is told of it.
class AdsController : public engine::Component {
public:
    using OnCompleted = engine::Delegate<void(bool)>;

    FIELDS(AdsController, adUnitId, adUnitIdRace, adUnitIdInterNormal, isUse2NormalRewardAds, isUseInter)
    std::string adUnitId, adUnitIdRace, adUnitIdInterNormal;  // by which the network knows the three kinds
    bool isUse2NormalRewardAds = false;                       // keeps a second normal video loaded
    bool isUseInter = true;                                   // without it there are no interstitials

    AdsController();
    ~AdsController() override;
    static AdsController* Instance();

    bool IsRewardedVideoAvailable(const std::string& where = {}) const;
    // True when the reward is earned (at once for whoever bought free videos), false when the video fails.
    // No call at all when none is loaded or the player closes it early.
    void ShowRewardedVideo(OnCompleted pOnCompleted, const std::string& pWhere = {});
    // Shows one if the pacing allows. The callback gets true exactly once, whether or not one was shown.
    bool ShowInterAd(OnCompleted pOnCompleted = {}, const std::string& pWhere = {});
    bool IsInterAdAvailable(const std::string& where = {}) const;
    bool CanShowInterstitial() const;

    // Each waits for the network if that has not started yet.
    void ActiveUse2NormalRewardAds();
    void ActiveUseInter();

    // For AdmobAdsController.
    void EndInitAds();
    void RewardVideoComplete() { PauseInterstitials(TIME_INTERSTITIAL_AFTER_RV); }
    void CloseInterShow() { PauseInterstitials(TIME_INTERSTITIAL_AFTER_INTERSTITIAL); }

    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;

private:
    void PauseInterstitials(float seconds);

    std::unique_ptr<AdmobAdsController> admob;
    bool isInit = false;
    bool isTriggerCheckUse2NormalRewardAds = false, isTriggerCheckUseInter = false;
    Utilities::Common::DateTime m_TimeShowInterstitial;  // none until after this moment

    // The pacing, which the preferences can change. Times are in seconds.
    int MIN_LEVEL_INTERSTITIAL = 5;  // none until more missions than this are won
    float TIME_INTERSTITIAL_OPENING = 60;
    float TIME_INTERSTITIAL_AFTER_RV = 60;
    float TIME_INTERSTITIAL_AFTER_INTERSTITIAL = 60;
};
