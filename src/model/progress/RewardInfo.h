#pragma once

// A gift: so much of something. The types and ids are those of IDs; heroes and power-ups with an id below 0
// are drawn when the gift is granted, which then writes the drawn id here.
class RewardInfo {
public:
    RewardInfo(int type, int id, int value, int ratio = 100)
        : mType(type), mId(id), mValue(value), mRatio(ratio) {}

    int Type() const { return mType; }
    int Id() const { return mId; }
    int Value() const { return mValue; }
    int Ratio() const { return mRatio; }
    void SetId(int id) { mId = id; }

private:
    int mType, mId, mValue, mRatio;
};
