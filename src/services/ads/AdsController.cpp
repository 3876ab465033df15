#include "services/ads/AdsController.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/storage/Preferences.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "services/Services.h"
#include "services/ads/AdmobAdsController.h"
#include "services/cloud/RFirebaseManager.h"

using Utilities::Common::DateTimes;

REGISTER_COMPONENT(AdsController)

static const GameConfigGroup& Purchases() { return *GameData::Instance()->GameConfigGroup(); }

AdsController::AdsController() = default;
AdsController::~AdsController() = default;

AdsController* AdsController::Instance() { return Services::Get<AdsController>(); }

void AdsController::OnCreate() {
    admob = std::make_unique<AdmobAdsController>(this, GetComponent<AdNetwork>());
}

void AdsController::OnStart() {
    using engine::Preferences;
    admob->Setup();
    auto read = [](const char* key, float& seconds) { seconds = Preferences::GetFloat(key, seconds); };
    read(RemoteConfigGame::strSaveRemoteTimeOpen, TIME_INTERSTITIAL_OPENING);
    read(RemoteConfigGame::strSaveRemoteTimeAfterRv, TIME_INTERSTITIAL_AFTER_RV);
    read(RemoteConfigGame::strSaveRemoteTimeAfterInter, TIME_INTERSTITIAL_AFTER_INTERSTITIAL);
    MIN_LEVEL_INTERSTITIAL =
        Preferences::GetInt(RemoteConfigGame::strSaveRemoteLvShow, MIN_LEVEL_INTERSTITIAL);
    PauseInterstitials(TIME_INTERSTITIAL_OPENING);
}

void AdsController::OnDestroy() { admob->OnDestroy(); }

void AdsController::EndInitAds() {
    isInit = true;
    if (std::exchange(isTriggerCheckUse2NormalRewardAds, false)) ActiveUse2NormalRewardAds();
    if (std::exchange(isTriggerCheckUseInter, false)) ActiveUseInter();
}

void AdsController::ActiveUse2NormalRewardAds() {
    if (isInit)
        admob->CheckActiveUse2NormalRewardAds();
    else
        isTriggerCheckUse2NormalRewardAds = true;
}

void AdsController::ActiveUseInter() {
    if (isInit)
        admob->ActiveStartInitInter();
    else
        isTriggerCheckUseInter = true;
}

bool AdsController::IsRewardedVideoAvailable(const std::string&) const {
    return Purchases().FreeVideoAds() || (isInit && admob->IsRewardedVideoAvailable());
}

void AdsController::ShowRewardedVideo(OnCompleted pOnCompleted, const std::string&) {
    if (Purchases().FreeVideoAds())
        pOnCompleted(true);
    else if (isInit)
        admob->ShowRewardedVideo(std::move(pOnCompleted));
    else
        pOnCompleted(false);
}

bool AdsController::CanShowInterstitial() const {
    return !Purchases().NoAds() &&
           GameData::Instance()->MissionsGroup()->CountMissionWin() > MIN_LEVEL_INTERSTITIAL &&
           DateTimes::Now() > m_TimeShowInterstitial;
}

bool AdsController::IsInterAdAvailable(const std::string&) const {
    return isInit && CanShowInterstitial() && admob->IsInterAvailable();
}

bool AdsController::ShowInterAd(OnCompleted pOnCompleted, const std::string&) {
    if (!IsInterAdAvailable()) {
        bool noneIsDue = !isInit || Purchases().NoAds();
        pOnCompleted(true);
        return noneIsDue;
    }
    admob->ShowInter(std::move(pOnCompleted));
    RFirebaseManager::analytics().Service().Send({Constants::EVENT_SHOW_INTER});
    PauseInterstitials(TIME_INTERSTITIAL_AFTER_INTERSTITIAL);
    return true;
}

void AdsController::PauseInterstitials(float seconds) {
    m_TimeShowInterstitial = DateTimes::Now() + std::chrono::milliseconds(int64_t(seconds * 1000));
}
