#include "services/ads/LocalAdNetwork.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/time/Routine.h"

REGISTER_COMPONENT(LocalAdNetwork)

class LocalAdNetwork::Break : public Ad, public engine::Referable {
public:
    Break(LocalAdNetwork* network, Kind kind, std::string unitId, Listener listener)
        : mNetwork(network), mKind(kind), mUnitId(std::move(unitId)), mListener(std::move(listener)) {}

    void Load() override { engine::Routines::Start(Arrive(), this); }
    bool IsLoaded() const override { return mLoaded; }
    void Show() override {
        mLoaded = false;
        engine::Object* screen = engine::Template::Get(mNetwork->screen);
        if (!screen || mNetwork->failsToShow || mNetwork->mListenerOnScreen)
            return mListener(Event::FailedToShow);
        mNetwork->mUnitOnScreen = mUnitId;
        mNetwork->mKindOnScreen = mKind;
        mNetwork->mListenerOnScreen = mListener;
        mNetwork->mScreen = screen->Copy(mNetwork->GetObject(), screen->Name());
        mListener(Event::Opening);
    }

private:
    engine::Routine Arrive() {
        co_await engine::RealSeconds(mNetwork->secondsToLoad);
        mLoaded = !mNetwork->failsToLoad;
        mListener(mLoaded ? Event::Loaded : Event::FailedToLoad);
    }

    engine::Ref<LocalAdNetwork> mNetwork;
    Kind mKind;
    std::string mUnitId;
    Listener mListener;
    bool mLoaded = false;
};

std::unique_ptr<Ad> LocalAdNetwork::Create(Ad::Kind kind, const std::string& unitId, Ad::Listener listener) {
    return std::make_unique<Break>(this, kind, unitId, std::move(listener));
}

void LocalAdNetwork::EndBreak(bool watchedToTheEnd) {
    Ad::Listener listener = std::exchange(mListenerOnScreen, nullptr);
    if (!listener) return;
    mUnitOnScreen.clear();
    if (mScreen) mScreen->Destroy();
    if (watchedToTheEnd && mKindOnScreen == Ad::Kind::Rewarded) listener(Ad::Event::RewardEarned);
    listener(Ad::Event::Closed);
}
