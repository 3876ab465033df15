#pragma once
#include <optional>

#include "engine/ui/controls/Button.h"
#include "framework/ui/messages/ImageWithText.h"
#include "model/economy/RewardInfo.h"

// A card that shows one gift ("panels/parts/RewardView"): its picture and amount, and below it the name and
// what it is good for.
class RewardView : public engine::Component {
public:
    FIELDS(RewardView, mImgIcon, mTxtQuantity, mTxtInfo1, mTxtInfo2)
    engine::Ref<engine::Image> mImgIcon;
    engine::Ref<engine::Text> mTxtQuantity, mTxtInfo1, mTxtInfo2;

    // Give it what ClaimReward made of the gift, in which nothing is left to luck any more.
    void Init(const RewardInfo& reward);
};

// A small picture of a gift with its amount, which tells more when it is pressed.
class RewardInfoView : public Utilities::Components::ImageWithText {
public:
    FIELDS_WITH_BASE(RewardInfoView, ImageWithText, mBtnInfo)
    engine::Ref<engine::Button> mBtnInfo;

    void Init(const RewardInfo& reward);
    void OnStart() override;

private:
    void BtnInfo_Pressed();

    std::optional<RewardInfo> mRewardInfo;
};
