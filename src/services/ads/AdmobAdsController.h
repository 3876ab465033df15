#pragma once
#include <array>

#include "engine/time/Routine.h"
#include "services/ads/AdNetwork.h"
#include "services/ads/AdsController.h"

// Keeps adverts loaded for AdsController: one or two normal videos, the race video, which is offered first,
// and an interstitial. Each is replaced once it was shown, and a failed load is tried again after 15, 30 and
// then every 60 seconds. What the network reports is brought to the main thread first.
class AdmobAdsController : public engine::Referable {
public:
    using OnCompleted = AdsController::OnCompleted;

    AdmobAdsController(AdsController* front, AdNetwork* network) : mFront(front), mNetwork(network) {}

    void Setup();
    void OnDestroy() { mAds = {}; }

    bool IsRewardedVideoAvailable() const;
    void ShowRewardedVideo(OnCompleted pOnCompleted);
    void CheckActiveUse2NormalRewardAds();

    void ActiveStartInitInter();  // unless adverts were bought off
    bool IsInterAvailable() const { return IsLoaded(kInterstitial); }
    void ShowInter(OnCompleted pOnCompleted);  // only while one is available

private:
    enum Slot { kNormal1, kNormal2, kRace, kInterstitial, kSlots };
    // How the loads of one ad unit go. The two normal videos share theirs.
    struct Retries {
        int attempt = 0;  // failed loads in a row
        bool isLoadFail = false;
        engine::RoutineHandle waiting;
    };

    void StartInitAds();
    engine::Routine LoadInterDelayActive();
    void CreateAndLoad(Slot slot);
    void Hear(Slot slot, Ad::Event event);
    void OnGone(Slot slot);
    engine::Routine ReloadLater(Slot slot, float seconds);
    bool IsLoaded(Slot slot) const { return mAds[slot] && mAds[slot]->IsLoaded(); }
    Retries& RetriesOf(Slot slot) { return mRetries[slot == kNormal2 ? kNormal1 : slot]; }

    engine::Ref<AdsController> mFront;
    engine::Ref<AdNetwork> mNetwork;
    std::array<std::unique_ptr<Ad>, kSlots> mAds;
    std::array<Retries, kSlots> mRetries;
    Slot mJustShownNormal = kNormal2;  // the other one has the next turn
    OnCompleted mOnRewardedAdCompleted, mOnInterAdCompleted;
};
