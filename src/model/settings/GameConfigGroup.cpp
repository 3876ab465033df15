/*
 * Holds the parts of the player's settings that do more than read or write one entry. Mend brings
 * timers and battle slots back within their rules, and PostLoad reacts to a changed day, idle
 * timers and an outdated bonus version. Two timer callbacks renew the advert allowances and
 * announce it through EventDispatcher, while the switches for sound, music and vibration call
 * their own events.
 */
#include "model/settings/GameConfigGroup.h"

#include <algorithm>
#include <limits>

#include "model/Config.h"
#include "model/GameData.h"
#include "model/GameEvents.h"
#include "model/gifts/WheelData.h"
#include "model/heroes/UnitsGroup.h"

using Utilities::Common::DateTimes;
using Utilities::Common::EventDispatcher;

// Days since 1 January plus one, so 1 February gives 31 + 1 = 32.
static int DayOfYear() {
    using namespace std::chrono;
    auto today = floor<days>(DateTimes::Now());
    auto newYear = local_days(year_month_day(today).year() / January / 1);
    return int((today - newYear).count()) + 1;
}

// The timers are created by the member initialisers in the header, which run before this body, so
// they can take their callbacks here.
GameConfigGroup::GameConfigGroup(int id) : DataGroup(id) {
    mTimerResetCountWatchGem->SetOnComplete({this, &GameConfigGroup::ResetCountWatchGem});
    mTimerDelayCountWatchGem->SetOnComplete({this, &GameConfigGroup::DelayCountWatchGem});
}

void GameConfigGroup::Mend() {
    DataGroup::Mend();
    for (TimerTask* timer : {mTimerResetCountWatchGem, mTimerDelayCountWatchGem})
        timer->ShortenTo(ConfigGP::TIME_8_HOUR);
    // Five slots, and in each nobody or a hero who stands in no other.
    std::vector<int> slots = PVPSlotChoosing();
    // A short list is filled up with -1 and a long one cut.
    slots.resize(mPVPSlotChoosing->DefaultValue().size(), -1);
    // Only the slots before the present one are searched, so the first of two equal heroes stays:
    // with heroes 3 and 5, {3, 3, 5} ends as {3, -1, 5, -1, -1}.
    for (auto slot = slots.begin(); slot != slots.end(); ++slot)
        if (!GameData::Instance()->UnitsGroup()->IsHero(*slot) || std::count(slots.begin(), slot, *slot))
            *slot = -1;
    mPVPSlotChoosing->MendTo(slots);
}

void GameConfigGroup::PostLoad() {
    DataGroup::PostLoad();
    if (int today = DayOfYear(); today != mLastDay->Value()) {
        mLastDay->SetValue(today);
        mShowedDailyRate->SetValue(false);
        Config::isNewDayAdManager = true;
    }
    if (!mTimerResetCountWatchGem->IsRunning()) mTimerResetCountWatchGem->Start(ConfigGP::TIME_8_HOUR);
    // Without a running timer nothing would end the delay, so the flag is cleared here.
    if (!mTimerDelayCountWatchGem->IsRunning()) mIsCountDelayWatchGem->SetValue(false);
    if (VersionCFEnemyBonus() < LogicAPI::VERSION_ENEMY_BONUS) {
        mVersionCFEnemyBonus->SetValue(LogicAPI::VERSION_ENEMY_BONUS);
        for (FloatData* bonus :
             {mCFEnemyBonus, mCFEnemyBonus_1_to_10, mCFEnemyBonus_11_to_19, mCFEnemyBonus_20_to_28,
              mCFEnemyBonus_29_to_37, mCFEnemyBonus_38_to_46, mCFEnemyBonus_47_to_55, mCFEnemyBonus_56_to_64,
              mCFEnemyBonus_65_to_73, mCFEnemyBonus_74_to_82})
            bonus->Reset();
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
    // An old delay must not run on into the new period.
    mTimerDelayCountWatchGem->Stop();
    GameData::Instance()->WheelData()->NewDay();
    EventDispatcher::Raise(ResetCountWatchGemEvent());
    mTimerResetCountWatchGem->Start(ConfigGP::TIME_8_HOUR);
}

void GameConfigGroup::DelayCountWatchGem(TimerTask*, int64_t remainSeconds) {
    if (remainSeconds > 0) return;
    mIsCountDelayWatchGem->SetValue(false);
    EventDispatcher::Raise(DelayDoneCountWatchGemEvent());
}

void GameConfigGroup::AddCountWatchVR() {
    // Reports go out at 3, 5, 10, 15 and 20; after that the count stands still, so none is sent
    // twice.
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
    // Added in 64 bits, since an int sum could overflow before the cap is applied.
    int64_t total = int64_t(CountTimePlayGame()) + value;
    mCountTimePlayGame->SetValue(int(std::min<int64_t>(total, std::numeric_limits<int>::max())));
}

// PostLoad stores the day, so this turns true once midnight passes during play.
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
    // An empty name brings back the default.
    mUserName->SetValue(name.empty() ? mUserName->DefaultValue() : name);
    GameData::Instance()->SaveGame();
}

void GameConfigGroup::SetFacebookID(const std::string& id) {
    mFacebookId->SetValue(id);
    GameData::Instance()->SaveGame();
}
