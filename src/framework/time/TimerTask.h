#pragma once
#include "framework/data/DataGroup.h"
#include "framework/time/ServerClock.h"

namespace Utilities::Common {

using Pattern::Data::DataGroup;
using Pattern::Data::LongData;

// A saved countdown in whole seconds, which goes on while the game is closed. It counts on the server's clock
// when the server can be asked, else on the device's time since boot: setting the device's clock changes
// nothing. Only across a restart of the device, where no time endpoint is set, the wall clock is believed if
// it says more than the time since the start.
class TimerTask : public DataGroup {
public:
    using OnCompleted = engine::Delegate<void(TimerTask*, int64_t)>;

    // An online-only countdown stands still while the game is closed.
    explicit TimerTask(int id, bool onlineOnly = false) : DataGroup(id), mOnlineOnly(onlineOnly) {}

    int64_t RemainSeconds() const { return mRemainSeconds->Value(); }
    int64_t Seconds() const { return mLocalSeconds->Value(); }  // of the last step
    int64_t TaskDurationSeconds() const { return mTaskDurationSeconds->Value(); }
    bool IsRunning() const { return RemainSeconds() > 0; }

    void Start(int64_t seconds);
    void Stop();
    void Finished();  // stops, and calls back
    // Both do nothing while it is not running.
    void PassSeconds(int64_t seconds);
    void AddSeconds(int64_t seconds);
    void ShortenTo(int64_t seconds);  // for a loaded one that stands above its full length
    // Gets the seconds that remained: 0, or less if it was over before anybody looked.
    void SetOnComplete(OnCompleted onCompleted) { mOnCompleted = std::move(onCompleted); }

    // One step, with the present readings of both clocks; 0 when the server's time is not known.
    void Advance(int64_t serverSeconds, int64_t localSeconds, int64_t onlineSeconds);

    void Load(const std::string& baseKey, const std::string& saverId) override;
    void Reload(bool clearIndex) override;

private:
    void AdvanceLocally(int64_t localSeconds);
    void NoteLocalClocks(int64_t localSeconds);
    // Far beyond any date, and far from overflow.
    LongData* AddSecondsData(int id) { return AddData<LongData>(id)->Within(0, int64_t(1) << 40); }

    LongData* const mRemainSeconds = AddSecondsData(0);
    LongData* const mLocalSeconds = AddSecondsData(1);  // of the last step; 0 for none
    LongData* const mServerRemainSeconds = AddSecondsData(2);
    LongData* const mServerSeconds = AddSecondsData(3);  // of the last step; 0 for none
    LongData* const mTaskDurationSeconds = AddSecondsData(4);
    LongData* const mBootId = AddData<LongData>(5);    // of the last step; 0 for none
    LongData* const mWallSeconds = AddSecondsData(6);  // of the last step
    const bool mOnlineOnly;
    OnCompleted mOnCompleted;
};

}  // namespace Utilities::Common
