#include "menus/common/VideoOffer.h"

#include "menus/common/Widgets.h"
#include "model/Config.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/settings/GameConfigGroup.h"
#include "services/ads/AdsController.h"

void VideoOffer::Watch(const engine::Component* button, engine::Delegate<void()> grant) const {
    AdsController* ads = AdsController::Instance();
    if (!ads->IsRewardedVideoAvailable(placement)) return Widgets::Refuse(button, Widgets::kNoVideo);
    auto onCompleted = [offer = *this, grant](bool earned) {
        if (!earned) return;
        if (offer.paramName.empty())
            Config::LogEvent(offer.event);
        else
            Config::LogEvent(offer.event, offer.paramName, offer.paramValue);
        Config::LogEvent(Constants::EVENT_REWARD_VIDEO_COMP, Constants::PARAM_COMP_VIDEO, offer.event);
        if (offer.isCounted) GameData::Instance()->GameConfigGroup()->AddCountWatchVR();
        grant();
    };
    ads->ShowRewardedVideo(onCompleted, placement);
}
