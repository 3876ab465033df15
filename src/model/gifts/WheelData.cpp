#include "model/gifts/WheelData.h"

#include <algorithm>

#include "framework/time/TimeHelper.h"
#include "model/ConfigGP.h"
#include "model/GameData.h"
#include "model/GameEvents.h"
#include "model/IDs.h"

static constexpr int kLongestWaitForSpin = 7200;

WheelData::WheelData(int id)
    : DataGroup(id),
      mWheelRewards(
          GameData::GetTable<WheelRewardDefinition>("Data/WheelRewards", &WheelRewardDefinition::id)),
      mHeroRarityRatioDefinitions(HeroRarityRatioDefinition::GetTable("Data/RatioUnlockCharacters")) {
    mTimer->SetOnComplete({this, &WheelData::GetFreeSpin});
}

void WheelData::Mend() {
    DataGroup::Mend();
    mTimer->ShortenTo(kLongestWaitForSpin);
    if (!IsRunning()) mFreeSpin->MendTo(true);
}

std::string WheelData::GetTimeFree() const {
    return Utilities::Common::TimeHelper::FormatHHMMss(double(mTimer->RemainSeconds()), true);
}

WheelData::Result WheelData::SpinFree() {
    mFreeSpin->SetValue(false);
    mSpinCountPerDay->SetValue(mSpinCountPerDay->Value() + 1);
    int spins = mSpinCountPerDay->Value();
    mTimer->Start(spins == 1 ? 900 : spins == 2 ? 1800 : kLongestWaitForSpin);
    return Spin(false);
}

WheelData::Result WheelData::Spin(bool adsSpin) {
    auto isHero = [](const WheelRewardDefinition& row) {
        return row.rewardType == IDs::REWARD_TYPE_UNLOCK_CHARACTER;
    };
    int sector = mSpinCountRewardGetHero->Value() + 1 >= ConfigGP::COUNT_SPIN_GET_HERO
                     ? int(std::ranges::find_if(mWheelRewards, isHero) - mWheelRewards.begin())
                     : DrawByRatio(mWheelRewards);
    const WheelRewardDefinition& row = mWheelRewards.at(size_t(sector));
    mSpinCountRewardGetHero->SetValue(isHero(row) ? 0 : mSpinCountRewardGetHero->Value() + 1);
    mSpinCount->SetValue(SpinCount() + 1);
    if (adsSpin) mAdsSpinCountPerDay->SetValue(AdsSpinCountPerDay() + 1);
    return {sector, row.GetReward()};
}

void WheelData::GetFreeSpin(TimerTask*, int64_t remainSeconds) {
    if (remainSeconds <= 0) mFreeSpin->SetValue(true);
}

void WheelData::NewDay() {
    mFreeSpin->SetValue(true);
    mSpinCountPerDay->SetValue(0);
    mAdsSpinCountPerDay->SetValue(0);
}

void WheelData::SetCountRollRewardHeroGetGem(int count) {
    mCountRollRewardHeroGetGem->SetValue(count);
    Utilities::Common::EventDispatcher::Raise(CountRollRewardHeroGetGemEvent());
}

void WheelData::AddSpinCountGetReward(int value) {
    if (SpinCountGetBonus() < kFullBonus) mSpinCountGetBonus->SetValue(SpinCountGetBonus() + value);
}

int WheelData::RandomRarity() const {
    return HeroRarityRatioDefinition::RandomRarity(mHeroRarityRatioDefinitions);
}
