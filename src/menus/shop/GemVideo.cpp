/*
 * Lets the player earn gems by watching a video. WaitText asks the game config whether one may be
 * watched and otherwise words the time left, and Watch uses that same text as its gate, so the
 * label on a card and the refusal of its button agree.
 */
#include "menus/shop/GemVideo.h"

#include "framework/time/TimeHelper.h"
#include "menus/common/VideoOffer.h"
#include "menus/common/Widgets.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/settings/GameConfigGroup.h"
#include "services/cloud/CloudInfo.h"

namespace GemVideo {

std::string WaitText() {
    using Utilities::Common::TimeHelper;
    const GameConfigGroup& config = *GameData::Instance()->GameConfigGroup();
    if (config.CheckCanWhatchGetGem()) return "";
    return config.IsCountDelayWatchGem()
               ? "Wait " + TimeHelper::FormatHHMMss(double(config.TimeDelayWatchGem()), true)
               : "Reset in " + TimeHelper::FormatHHMMss(double(config.TimeResetWatchGem()), true);
}

void Watch(const engine::Component* button, engine::Delegate<void()> onGranted) {
    // An empty text means that a video can be watched, so the text doubles as the check.
    if (std::string wait = WaitText(); !wait.empty()) return Widgets::Refuse(button, wait);
    VideoOffer{"watch_get_gem", Constants::EVENT_MAIN_GEM_REWARDED}.Watch(button, [onGranted] {
        // Runs once the video is rewarded. The gems and the count come before both saves, so that
        // these hold them, and onGranted comes last, so that a redraw sees the new count.
        LogicAPI::ClaimReward({IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_CASH, kGems});
        GameData::Instance()->GameConfigGroup()->WatchGetGemDone();
        CloudInfo::Instance()->SaveUserDataToCloud();
        GameData::Instance()->SaveGame();
        onGranted();
    });
}

}  // namespace GemVideo
