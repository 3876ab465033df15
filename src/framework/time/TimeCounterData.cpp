/*
 * Saves when a countdown began and how long it is, and works out the rest from these on demand.
 * The wait in WaitUtil only serves to call Finish() at the end. Starting, loading and waking all
 * go through Register(), which drops the old wait before it sets one for the present rest.
 */
#include "framework/time/TimeCounterData.h"

#include "framework/time/TimeHelper.h"

namespace Utilities::Common {

void TimeCounterData::Start(int seconds) {
    mDuration->SetValue(seconds);
    mLocalStart->SetValue(DateTimes::Now());
    mServerStart->SetValue(TimeHelper::GetServerTime());
    Register();
}

void TimeCounterData::Stop() {
    if (mCounter) WaitUtil::RemoveCountdownEvent(mCounter);
    mCounter = nullptr;
}

void TimeCounterData::Finish() {
    Stop();
    mOnFinished(GetRemainSeconds());
}

void TimeCounterData::Register() {
    Stop();
    mCounter = WaitUtil::Start(float(GetRemainSeconds()), true, {this, [this](float) { Finish(); }});
}

double TimeCounterData::GetRemainSeconds() const {
    if (mLocalStart->IsNullOrEmpty()) return 0;
    DateTime now = DateTimes::Now(), start = *mLocalStart->Value();
    // Both ends of the difference must come from the same clock, so they are replaced together. If
    // 40 seconds have passed on the device, the carried start lies 40 seconds before the server's
    // present time.
    if (auto serverNow = TimeHelper::GetServerTime()) {
        // A start without a server is carried over to the server's clock.
        if (mServerStart->IsNullOrEmpty()) mServerStart->SetValue(*serverNow - (now - start));
        now = *serverNow;
        start = *mServerStart->Value();
    }
    return double(mDuration->Value()) - std::chrono::duration<double>(now - start).count();
}

void TimeCounterData::PostLoad() {
    DataGroup::PostLoad();
    if (IsRunning()) Register();
}

void TimeCounterData::OnPauseChanged(bool paused) {
    DataGroup::OnPauseChanged(paused);
    if (!paused && mCounter) Register();  // waits stand still while the game sleeps
}

}  // namespace Utilities::Common
