#pragma once
#include <string>
#include <vector>

#include "framework/time/TimerTask.h"
#include "model/ConfigGP.h"
#include "model/SavedTypes.h"
#include "model/economy/RewardRow.h"
#include "model/heroes/HeroRarityRatioDefinition.h"

// A sector of the wheel.
struct WheelRewardDefinition : RewardRow {
    FIELDS_WITH_BASE(WheelRewardDefinition, RewardRow)
};

// The lucky wheel: six sectors, and a free spin that comes back ever more slowly within a period. Further
// spins are paid with gems or adverts, which is the business of the wheel's screen. Whoever spins four times
// without a hero gets one.
class WheelData : public DataGroup {
public:
    using TimerTask = Utilities::Common::TimerTask;
    static constexpr int kAdsSpinsPerPeriod = ConfigGP::MAX_WATCH_SPIN;
    static constexpr int kFullBonus = ConfigGP::MAX_AMOUNT_GET_BONUS_SPIN;

    explicit WheelData(int id);
    void Mend() override;

    const std::vector<WheelRewardDefinition>& WheelRewards() const { return mWheelRewards; }
    int SpinCount() const { return mSpinCount->Value(); }
    bool FreeSpin() const { return mFreeSpin->Value(); }
    int AdsSpinCountPerDay() const { return mAdsSpinCountPerDay->Value(); }
    int CountRollRewardHeroGetGem() const { return mCountRollRewardHeroGetGem->Value(); }
    int SpinCountGetBonus() const { return mSpinCountGetBonus->Value(); }
    bool IsRunning() const { return mTimer->IsRunning(); }
    std::string GetTimeFree() const;  // until the free spin, as "01:02:05"
    bool CanAdsSpin() const { return AdsSpinCountPerDay() < kAdsSpinsPerPeriod; }

    struct Result {
        int sector;  // its place in WheelRewards
        RewardInfo reward;
    };
    // Grants nothing yet: the prize is owed until the wheel stands still.
    Result SpinFree();
    Result Spin(bool adsSpin);
    // Goes a step on the bonus bar as well. Once that is saved the prize is sure, for what is still owed at
    // the next start is granted then.
    void OwePrize(int sector);
    void GrantPrize();
    void PostLoad() override;
    void NewDay();  // a period is over

    // Spins since the wheel gave a new hero: the more, the likelier is one.
    void AddCountRollRewardHeroGetGem() { SetCountRollRewardHeroGetGem(CountRollRewardHeroGetGem() + 1); }
    void ResetCountRollRewardHeroGetGem() { SetCountRollRewardHeroGetGem(0); }
    // The bonus bar of the wheel's screen. A full one stays as it is.
    void AddSpinCountGetReward(int value);
    int RandomRarity() const;

    void GetFreeSpin(TimerTask* timer, int64_t remainSeconds);  // called by the countdown

private:
    void SetCountRollRewardHeroGetGem(int count);

    IntegerData* const mSpinCount = AddCount(0);
    IntegerData* const mSpinCountPerDay = AddCount(1);  // free ones
    TimerTask* const mTimer = AddData<TimerTask>(2);
    BoolData* const mFreeSpin = AddData<BoolData>(3, true);
    IntegerData* const mAdsSpinCountPerDay = AddCount(4);
    IntegerData* const mSpinCountRewardGetHero = AddCount(5);  // spins since a hero's sector
    IntegerData* const mCountRollRewardHeroGetGem = AddCount(6)->Within(0, 10000);
    IntegerData* const mSpinCountGetBonus = AddCount(7);
    IntegerData* const mOwedSector = AddData<IntegerData>(8, -1);
    BoolData* const mOwesBonus = AddData<BoolData>(9);
    std::vector<WheelRewardDefinition> mWheelRewards;
    std::vector<HeroRarityRatioDefinition> mHeroRarityRatioDefinitions;
};
