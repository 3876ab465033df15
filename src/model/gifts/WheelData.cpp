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
      mWheelRewards(GameData::GetTable<WheelRewardDefinition>("Data/WheelRewards", &WheelRewardDefinition::id,
                                                              /*mayBeEmpty=*/false)),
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
    const auto hero = std::ranges::find_if(mWheelRewards, isHero);
    const bool isDue = mSpinCountRewardGetHero->Value() + 1 >= ConfigGP::COUNT_SPIN_GET_HERO;
    int sector =
        isDue && hero != mWheelRewards.end() ? int(hero - mWheelRewards.begin()) : DrawByRatio(mWheelRewards);
    const WheelRewardDefinition& row = mWheelRewards.at(size_t(sector));
    mSpinCountRewardGetHero->SetValue(isHero(row) ? 0 : mSpinCountRewardGetHero->Value() + 1);
    mSpinCount->SetValue(SpinCount() + 1);
    if (adsSpin) mAdsSpinCountPerDay->SetValue(AdsSpinCountPerDay() + 1);
    return {sector, row.GetReward()};
}

void WheelData::OwePrize(int sector) {
    mOwedSector->SetValue(sector);
    mOwesBonus->SetValue(SpinCountGetBonus() < kFullBonus);
    AddSpinCountGetReward(1);
}

void WheelData::GrantPrize() {
    const std::pair<int, RewardInfo> kBonuses[]{
        {2, {IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_CASH, 50}},
        {5, {IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_CASH, 100}},
        {10, {IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_CASH, 150}},
        {15, {IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_CASH, 200}},
        {kFullBonus, {IDs::REWARD_TYPE_UNLOCK_CHARACTER, IDs::UNIT_24_ANNE_BONNY, 1}}};
    int sector = mOwedSector->Value();
    bool owesBonus = mOwesBonus->Value();
    mOwedSector->Reset();
    mOwesBonus->Reset();
    if (sector < 0 || sector >= int(mWheelRewards.size())) return;

    RewardInfo granted = LogicAPI::ClaimReward(mWheelRewards[size_t(sector)].GetReward(),
                                               /*fromGiftCode=*/false, /*fromWheel=*/true);
    AddCountRollRewardHeroGetGem();
    if (granted.Type() == IDs::REWARD_TYPE_UNLOCK_CHARACTER) ResetCountRollRewardHeroGetGem();
    for (const auto& [step, bonus] : kBonuses)
        if (owesBonus && step == SpinCountGetBonus()) LogicAPI::ClaimReward(bonus);
}

void WheelData::PostLoad() {
    DataGroup::PostLoad();
    GrantPrize();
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
