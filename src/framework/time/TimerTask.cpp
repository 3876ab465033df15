/*
 * Takes the time that has passed off a saved rest, step by step. Start(), or loading with seconds
 * left, hands the task to the TimerTaskManager; Advance() then compares new clock readings with
 * the saved ones and saves the new ones for the next step. The server's clock has a rest of its
 * own, which goes with the last server reading, and the local clocks serve when that cannot be
 * used. When a step leaves nothing, Finished() clears the values and calls back.
 */
#include "framework/time/TimerTask.h"

#include "framework/net/ServerSetting.h"
#include "framework/time/TimerTaskManager.h"

namespace Utilities::Common {

static int64_t WallSeconds() { return std::chrono::system_clock::to_time_t(engine::Time::Device().Wall()); }

void TimerTask::Start(int64_t seconds) {
    TimerTaskManager& manager = TimerTaskManager::instance();
    mTaskDurationSeconds->SetValue(seconds);
    mRemainSeconds->SetValue(seconds);
    mServerRemainSeconds->SetValue(mOnlineOnly ? 0 : seconds);
    mServerSeconds->SetValue(mOnlineOnly ? 0 : manager.GetCurrentServerSeconds());
    // Without readings from the start, the first local step would have nothing to count from.
    if (!mOnlineOnly) NoteLocalClocks(manager.GetSecondsSinceBoot());
    manager.AddTimerTask(this);
}

void TimerTask::Stop() {
    for (LongData* value :
         {mRemainSeconds, mLocalSeconds, mServerRemainSeconds, mServerSeconds, mBootId, mWallSeconds})
        value->SetValue(0);
}

void TimerTask::Finished() {
    // Read before Stop() sets it to 0. The callback comes last, so it finds a stopped task and can
    // start it again.
    int64_t remaining = RemainSeconds();
    Stop();
    mOnCompleted(this, remaining);
}

void TimerTask::PassSeconds(int64_t seconds) {
    if (!IsRunning()) return;
    AddSeconds(-seconds);
    if (!IsRunning()) Finished();
}

void TimerTask::AddSeconds(int64_t seconds) {
    if (!IsRunning()) return;
    mRemainSeconds->SetValue(RemainSeconds() + seconds);
    // Both rests move together; otherwise the next step on the server's clock would bring back the
    // old one.
    mServerRemainSeconds->SetValue(mServerRemainSeconds->Value() + seconds);
}

void TimerTask::Advance(int64_t serverSeconds, int64_t localSeconds, int64_t onlineSeconds) {
    if (!IsRunning()) return;
    if (mOnlineOnly) {
        mRemainSeconds->SetValue(RemainSeconds() - onlineSeconds);
    } else {
        // Counts from the last server reading and so replaces what local steps took off since.
        // With 100 left at server second 1000, a reading of 1040 gives 60, whatever the local
        // clock said between. A reading below the saved one is not used for counting.
        if (mServerSeconds->Value() > 0 && serverSeconds >= mServerSeconds->Value())
            mRemainSeconds->SetValue(mServerRemainSeconds->Value() -
                                     (serverSeconds - mServerSeconds->Value()));
        else
            AdvanceLocally(localSeconds);
        // Must follow AdvanceLocally(), which still needs the readings of the step before.
        NoteLocalClocks(localSeconds);
        if (serverSeconds > 0) {
            mServerSeconds->SetValue(serverSeconds);
            mServerRemainSeconds->SetValue(RemainSeconds());
        }
    }
    if (!IsRunning()) Finished();
}

void TimerTask::AdvanceLocally(int64_t localSeconds) {
    if (mLocalSeconds->Value() <= 0) return;
    int64_t elapsed = localSeconds - mLocalSeconds->Value();
    // The boot clock begins again at a restart, so its readings cannot be compared across one. If
    // the last step was at 5000 and the clock now says 300, at least 300 seconds have passed; with
    // no time endpoint, a wall clock that moved on by 7200 makes it 7200.
    bool isOtherBoot = mBootId->Value() != 0 && mBootId->Value() != engine::Time::Device().BootId();
    if (isOtherBoot || elapsed < 0) elapsed = localSeconds;  // the least that has passed since
    if (isOtherBoot && ServerSetting::Get().timeAddress.empty())
        elapsed = std::max(elapsed, WallSeconds() - mWallSeconds->Value());
    mRemainSeconds->SetValue(RemainSeconds() - elapsed);
}

void TimerTask::NoteLocalClocks(int64_t localSeconds) {
    mLocalSeconds->SetValue(localSeconds);
    mBootId->SetValue(engine::Time::Device().BootId());
    mWallSeconds->SetValue(WallSeconds());
}

void TimerTask::ShortenTo(int64_t seconds) {
    // The server's rest is lowered too, or the next step on its clock would restore the longer
    // time.
    for (LongData* value : {mRemainSeconds, mServerRemainSeconds})
        if (value->Value() > seconds) value->MendTo(seconds);
}

void TimerTask::Load(const std::string& baseKey, const std::string& saverId) {
    DataGroup::Load(baseKey, saverId);
    if (IsRunning()) TimerTaskManager::instance().AddTimerTask(this);
}
void TimerTask::Reload(bool clearIndex) {
    DataGroup::Reload(clearIndex);
    if (IsRunning()) TimerTaskManager::instance().AddTimerTask(this);
}

}  // namespace Utilities::Common
