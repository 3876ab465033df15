#include "model/groups/GameConfigGroup.h"

#include <algorithm>
#include <limits>

#include "model/Config.h"
#include "model/GameData.h"
#include "model/data/GameEvents.h"
#include "model/gifts/WheelData.h"
#include "model/progress/LogicAPI.h"

using Utilities::Common::DateTimes;
using Utilities::Common::EventDispatcher;

namespace {

constexpr int kEnemyBonusVersion = 1;

std::array<float, 10> EnemyBonus() {
    return {LogicAPI::ENEMY_BONUS_BY_MAP,          LogicAPI::ENEMY_BONUS_BY_MAP_1_TO_10,
            LogicAPI::ENEMY_BONUS_BY_MAP_11_TO_19, LogicAPI::ENEMY_BONUS_BY_MAP_20_TO_28,
            LogicAPI::ENEMY_BONUS_BY_MAP_29_TO_37, LogicAPI::ENEMY_BONUS_BY_MAP_38_TO_46,
            LogicAPI::ENEMY_BONUS_BY_MAP_47_TO_55, LogicAPI::ENEMY_BONUS_BY_MAP_56_TO_64,
            LogicAPI::ENEMY_BONUS_BY_MAP_65_TO_73, LogicAPI::ENEMY_BONUS_BY_MAP_74_TO_82};
}

int DayOfYear() {
    using namespace std::chrono;
    auto today = floor<days>(DateTimes::Now());
    auto newYear = local_days(year_month_day(today).year() / January / 1);
    return int((today - newYear).count()) + 1;
}

}  // namespace

GameConfigGroup::GameConfigGroup(int id) : DataGroup(id) {
    auto bonus = EnemyBonus();
    for (size_t i = 0; i < bonus.size(); ++i) mCFEnemyBonus[i] = AddData<FloatData>(33 + int(i), bonus[i]);
    mTimerResetCountWatchGem->SetOnComplete({this, &GameConfigGroup::ResetCountWatchGem});
    mTimerDelayCountWatchGem->SetOnComplete({this, &GameConfigGroup::DelayCountWatchGem});
}

void GameConfigGroup::PostLoad() {
    DataGroup::PostLoad();
    if (int today = DayOfYear(); today != mLastDay->Value()) {
        mLastDay->SetValue(today);
        mShowedDailyRate->SetValue(false);
    }
    if (!mTimerResetCountWatchGem->IsRunning()) mTimerResetCountWatchGem->Start(kSecondsToWatchReset);
    if (!mTimerDelayCountWatchGem->IsRunning()) mIsCountDelayWatchGem->SetValue(false);
    if (mVersionCFEnemyBonus->Value() < kEnemyBonusVersion) {
        mVersionCFEnemyBonus->SetValue(kEnemyBonusVersion);
        auto bonus = EnemyBonus();
        for (size_t i = 0; i < bonus.size(); ++i) mCFEnemyBonus[i]->SetValue(bonus[i]);
    }
}

void GameConfigGroup::SetEnableSFX(bool on) {
    mEnableSFX->SetValue(on);
    onEnableSFX(on);
}

void GameConfigGroup::SetEnableMusic(bool on) {
    mEnableMusic->SetValue(on);
    onEnableMuisic(on);
}

void GameConfigGroup::SetEnableVibration(bool on) {
    mEnableVibration->SetValue(on);
    onEnableVibration(on);
}

void GameConfigGroup::SetEnableAuto(bool on) {
    mEnableAuto->SetValue(on);
    if (on) SetFirstActiveAuto(true);
}

void GameConfigGroup::ResetCountWatchGem(TimerTask*, int64_t remainSeconds) {
    if (remainSeconds > 0) return;
    mCountWatchGetGold->SetValue(0);
    mCountWatchGetGem->SetValue(0);
    mIsCountDelayWatchGem->SetValue(false);
    mTimerDelayCountWatchGem->Stop();
    GameData::Instance()->WheelData()->NewDay();
    EventDispatcher::Raise(ResetCountWatchGemEvent());
    mTimerResetCountWatchGem->Start(kSecondsToWatchReset);
}

void GameConfigGroup::DelayCountWatchGem(TimerTask*, int64_t remainSeconds) {
    if (remainSeconds > 0) return;
    mIsCountDelayWatchGem->SetValue(false);
    EventDispatcher::Raise(DelayDoneCountWatchGemEvent());
}

void GameConfigGroup::AddCountWatchVR() {
    if (mCountWatchVR->Value() >= 20) return;
    AddOne(mCountWatchVR);
    int count = mCountWatchVR->Value();
    if (count == 3 || count % 5 == 0) Config::LogEvent("rv_comp_" + std::to_string(count));
}

void GameConfigGroup::AddCountShowRate() {
    mShowedDailyRate->SetValue(true);
    AddOne(mCountShowRate);
}

void GameConfigGroup::AddCountTimePlayGame(int value) {
    int64_t total = int64_t(CountTimePlayGame()) + value;
    mCountTimePlayGame->SetValue(int(std::min<int64_t>(total, std::numeric_limits<int>::max())));
}

bool GameConfigGroup::CheckNewDayForSpin() const { return mLastDay->Value() != DayOfYear(); }

GameConfigGroup::DateTime GameConfigGroup::LastTimeRestore() const {
    return DateTimes::FromText(mLastTimeRestore->Value()).value_or(DateTimes::kSmallest);
}

void GameConfigGroup::LastTimeRestore(DateTime time) { mLastTimeRestore->SetValue(DateTimes::ToText(time)); }

void GameConfigGroup::SetStorageAccount(const std::string& userId, const std::string& userName) {
    mStorageUserId->SetValue(userId);
    mStorageUserName->SetValue(userName);
}

void GameConfigGroup::SetFacebookName(const std::string& name) {
    mUserName->SetValue(name.empty() ? mUserName->DefaultValue() : name);
    GameData::Instance()->SaveGame();
}

void GameConfigGroup::SetFacebookID(const std::string& id) {
    mFacebookId->SetValue(id);
    GameData::Instance()->SaveGame();
}
