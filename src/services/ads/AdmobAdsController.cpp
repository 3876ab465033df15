#include "services/ads/AdmobAdsController.h"

#include "engine/jobs/MainThread.h"
#include "model/GameData.h"
#include "model/settings/GameConfigGroup.h"

namespace {
constexpr std::array kSecondsToRetry{15.f, 30.f, 60.f};
constexpr float kSecondsToFirstInterstitialLoad = 30;  // the videos have the line to themselves at first

bool AreInterstitialsBoughtOff() { return GameData::Instance()->GameConfigGroup()->NoAds(); }
}  // namespace

void AdmobAdsController::Setup() {
    mNetwork->Start([self = engine::Ref(this)] {
        engine::MainThread::Post([self] {
            if (self) self->StartInitAds();
        });
    });
}

void AdmobAdsController::StartInitAds() {
    CreateAndLoad(kNormal1);
    if (mFront->isUse2NormalRewardAds) CreateAndLoad(kNormal2);
    CreateAndLoad(kRace);
    engine::Routines::Start(LoadInterDelayActive(), this);
    mFront->EndInitAds();
}

engine::Routine AdmobAdsController::LoadInterDelayActive() {
    co_await engine::RealSeconds(kSecondsToFirstInterstitialLoad);
    ActiveStartInitInter();
}

void AdmobAdsController::ActiveStartInitInter() {
    if (mFront->isUseInter && !mAds[kInterstitial] && !AreInterstitialsBoughtOff())
        CreateAndLoad(kInterstitial);
}

void AdmobAdsController::CheckActiveUse2NormalRewardAds() {
    if (!mAds[kNormal2]) CreateAndLoad(kNormal2);
}

void AdmobAdsController::CreateAndLoad(Slot slot) {
    const std::string& unit = slot == kInterstitial ? mFront->adUnitIdInterNormal
                              : slot == kRace       ? mFront->adUnitIdRace
                                                    : mFront->adUnitId;
    RetriesOf(slot).isLoadFail = false;
    mAds[slot] = mNetwork->Create(slot == kInterstitial ? Ad::Kind::Interstitial : Ad::Kind::Rewarded, unit,
                                  [self = engine::Ref(this), slot](Ad::Event event) {
                                      engine::MainThread::Post([self, slot, event] {
                                          if (self) self->Hear(slot, event);
                                      });
                                  });
    mAds[slot]->Load();
}

bool AdmobAdsController::IsRewardedVideoAvailable() const {
    return IsLoaded(kRace) || IsLoaded(kNormal1) || (mFront->isUse2NormalRewardAds && IsLoaded(kNormal2));
}

void AdmobAdsController::ShowRewardedVideo(OnCompleted pOnCompleted) {
    for (Slot slot : {kRace, mJustShownNormal == kNormal1 ? kNormal2 : kNormal1, mJustShownNormal}) {
        if (!IsLoaded(slot) || (slot == kNormal2 && !mFront->isUse2NormalRewardAds)) continue;
        if (slot != kRace) mJustShownNormal = slot;
        mOnRewardedAdCompleted = std::move(pOnCompleted);
        return mAds[slot]->Show();
    }
}

void AdmobAdsController::ShowInter(OnCompleted pOnCompleted) {
    mOnInterAdCompleted = std::move(pOnCompleted);
    mAds[kInterstitial]->Show();
}

void AdmobAdsController::Hear(Slot slot, Ad::Event event) {
    Retries& retries = RetriesOf(slot);
    switch (event) {
        case Ad::Event::Loaded:
            retries.isLoadFail = false;
            retries.attempt = 0;
            break;
        case Ad::Event::FailedToLoad: {
            float seconds = kSecondsToRetry[std::min(size_t(retries.attempt++), kSecondsToRetry.size() - 1)];
            retries.isLoadFail = true;
            retries.waiting.Stop();
            retries.waiting = engine::Routines::Start(ReloadLater(slot, seconds), this);
            break;
        }
        case Ad::Event::Opening:
            break;
        case Ad::Event::RewardEarned:
            if (OnCompleted waiting = std::exchange(mOnRewardedAdCompleted, {})) {
                mFront->RewardVideoComplete();
                waiting(true);
            }
            break;
        case Ad::Event::FailedToShow:
            OnGone(slot);
            if (slot != kInterstitial) std::exchange(mOnRewardedAdCompleted, {})(false);
            break;
        case Ad::Event::Closed:
            OnGone(slot);
            break;
    }
}

void AdmobAdsController::OnGone(Slot slot) {
    CreateAndLoad(slot);
    if (slot != kInterstitial) return;
    mFront->CloseInterShow();
    std::exchange(mOnInterAdCompleted, {})(true);
}

engine::Routine AdmobAdsController::ReloadLater(Slot slot, float seconds) {
    co_await engine::Seconds(seconds);
    if (!RetriesOf(slot).isLoadFail) co_return;
    for (Slot other : {kNormal1, kNormal2, kRace, kInterstitial}) {
        if (&RetriesOf(other) != &RetriesOf(slot) || !mAds[other] || IsLoaded(other)) continue;
        if (other == kInterstitial)
            CreateAndLoad(other);
        else
            mAds[other]->Load();
    }
}
