#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Component.h"

// One advert, which is shown at most once.
class Ad {
public:
    enum class Kind { Rewarded, Interstitial };
    enum class Event { Loaded, FailedToLoad, Opening, FailedToShow, RewardEarned, Closed };
    using Listener = std::function<void(Event)>;  // may be called on any thread

    virtual ~Ad() = default;
    virtual void Load() = 0;
    virtual bool IsLoaded() const = 0;
    virtual void Show() = 0;
};

// Where adverts come from. The game has one form of it, LocalAdNetwork.
class AdNetwork : public engine::Component {
public:
    virtual void Start(std::function<void()> onReady) = 0;  // may answer on any thread
    virtual std::unique_ptr<Ad> Create(Ad::Kind kind, const std::string& unitId, Ad::Listener listener) = 0;
};
