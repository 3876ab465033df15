#pragma once
#include <string>

#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"

// Something that the player gets for watching a video. All such buttons go the same way:
//
//     VideoOffer{"preboost", Constants::EVENT_PREBOOST_REWARDED}.Watch(btnGet, {this, &Panel::OpenBox});
struct VideoOffer {
    std::string placement;
    std::string event;                  // reported when the video has been watched
    std::string paramName, paramValue;  // of that report, if it has one
    bool isCounted = true;              // among the videos that the player has watched

    // Without a video the button says so. Otherwise reports and counts the video once it has been watched,
    // and then grants; nothing happens if it fails or is closed early.
    void Watch(const engine::Component* button, engine::Delegate<void()> grant) const;
};
