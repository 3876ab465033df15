#pragma once
#include <vector>

#include "framework/time/TimerTask.h"
#include "framework/time/waits/WaitUtil.h"

namespace Utilities::Common {

// Lets all running countdowns take a step once a second, and knows the present time as far as it can be
// trusted. A step reads the clocks, so that time without steps (a sleeping phone) is not lost.
class TimerTaskManager : public IUpdate {
public:
    static constexpr int MONTHS_PER_YEAR = 12, DAYS_PER_WEEK = 7, DAYS_PER_MONTH = 30, HOURS_PER_DAY = 24,
                         MINUTES_PER_HOUR = 60;
    static constexpr int SECONDS_PER_MINUTE = 60, SECONDS_PER_HOUR = SECONDS_PER_MINUTE * MINUTES_PER_HOUR,
                         SECONDS_PER_DAY = SECONDS_PER_HOUR * HOURS_PER_DAY,
                         SECONDS_PER_WEEK = SECONDS_PER_DAY * DAYS_PER_WEEK,
                         SECONDS_PER_MONTH = SECONDS_PER_DAY * DAYS_PER_MONTH,
                         SECONDS_PER_YEAR = SECONDS_PER_MONTH * MONTHS_PER_YEAR;  // of 360 days
    static constexpr int MILLISECONDS_PER_SECOND = 1000, MICROSECONDS_PER_SECOND = 1000000;
    static constexpr int64_t MICROSECONDS_PER_MILLISECOND = 1000, NANOSECONDS_PER_MICROSECOND = 1000,
                             NANOSECONDS_PER_MILLISECOND = 1000000, NANOSECONDS_PER_SECOND = 1000000000;
    static constexpr float SECONDS_PER_MILLISECOND = 1e-3f, SECONDS_PER_MICROSECOND = 1e-6f,
                           SECONDS_PER_NANOSECOND = 1e-9f, MILLISECONDS_PER_MICROSECOND = 1e-3f,
                           MILLISECONDS_PER_NANOSECOND = 1e-6f, MICROSECONDS_PER_NANOSECOND = 1e-3f;
    static constexpr DateTime mDayZero = DateTimes::Make(2017, 1, 1);  // from which clocks are counted

    static TimerTaskManager& instance();  // made at the first call, and asks the server for its time

    void AddTimerTask(TimerTask* task);  // once, however often it is added

    // The server's time if it is known, else the device's.
    DateTime GetNow() const;
    // 0 while the server's time is not known; it is then asked for.
    int64_t GetCurrentServerSeconds();
    int64_t GetSecondsSinceBoot() const { return GetMillisSinceBoot() / MILLISECONDS_PER_SECOND; }
    int64_t GetMillisSinceBoot() const { return engine::Time::Device().BootMilliseconds(); }
    int64_t GetLocalMillisSeconds() const { return (DateTimes::Now() - mDayZero).count(); }

    // Asks the server for its time; what is known of it holds until the answer comes.
    void SyncTimeServer() { mServer.Sync(); }
    void OnFocusChanged(bool focused) {
        if (focused) SyncTimeServer();
    }

    void Update(float unscaledSeconds) override;

private:
    ServerClock mServer;
    float mSecondsElapsed = 0;
    std::vector<engine::Ref<TimerTask>> mTimerTasks;
};

}  // namespace Utilities::Common
