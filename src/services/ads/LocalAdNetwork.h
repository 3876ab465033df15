#pragma once
#include "engine/scene/Object.h"
#include "services/ads/AdNetwork.h"

// Adverts without an advertiser: each is a short break on a screen of the game's own, which tells here how it
// ended.
class LocalAdNetwork : public AdNetwork {
public:
    FIELDS(LocalAdNetwork, screen, secondsToLoad, failsToLoad, failsToShow)
    std::string screen;  // the path of its template
    float secondsToLoad = 0.5f;
    bool failsToLoad = false, failsToShow = false;  // to try what a real network does at times

    void Start(std::function<void()> onReady) override { onReady(); }
    std::unique_ptr<Ad> Create(Ad::Kind kind, const std::string& unitId, Ad::Listener listener) override;

    const std::string& UnitOnScreen() const { return mUnitOnScreen; }  // empty between the breaks
    void EndBreak(bool watchedToTheEnd);

private:
    class Break;

    std::string mUnitOnScreen;
    Ad::Kind mKindOnScreen = Ad::Kind::Rewarded;
    Ad::Listener mListenerOnScreen;
    engine::Ref<engine::Object> mScreen;
};
