#pragma once
#include <string>

#include "engine/draw/Sprite.h"
#include "framework/common/EventDispatcher.h"

// A gift: so much of something. The types and ids are those of IDs; heroes and power-ups with an id below 0
// are drawn when the gift is granted. For a gift of gold by factors, the id is one of them.
class RewardInfo {
public:
    RewardInfo(int type, int id, int value, int ratio = 100)
        : mType(type), mId(id), mValue(value), mRatio(ratio) {}

    int Type() const { return mType; }
    int Id() const { return mId; }
    int Value() const { return mValue; }
    int Ratio() const { return mRatio; }
    void SetId(int id) { mId = id; }
    bool operator==(const RewardInfo&) const = default;

    engine::SpriteRef GetIcon() const;
    std::string GetName() const;
    std::string GetShortDescription() const;
    std::string GetDescription() const;
    // Settles what an id of -1 stands for, as far as that can be known before the gift is granted.
    RewardInfo& PrePickReward();

private:
    int mType, mId, mValue, mRatio;
};

// A gift was granted, and this is what came of it. The home screen shows it.
class RewardClaimedEvent : public Utilities::Common::BaseEvent {
public:
    explicit RewardClaimedEvent(const RewardInfo& reward) : reward(reward) {}
    RewardInfo reward;
};
