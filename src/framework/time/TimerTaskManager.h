#pragma once
#include <vector>

#include "framework/time/TimerTask.h"
#include "framework/time/waits/WaitUtil.h"

namespace Utilities::Common {

// Lets all running countdowns take a step once a second, and knows the present time as far as it can be
// trusted. A step reads the clocks, so that time without steps (a sleeping phone) is not lost.
class TimerTaskManager : public IUpdate {
public:
    static TimerTaskManager& instance();  // made at the first call, and asks the server for its time

    void AddTimerTask(TimerTask* task);  // once, however often it is added

    // The server's time if it is known, else the device's.
    DateTime GetNow() const;
    // 0 while the server's time is not known; it is then asked for.
    int64_t GetCurrentServerSeconds();
    int64_t GetSecondsSinceBoot() const { return GetMillisSinceBoot() / 1000; }
    int64_t GetMillisSinceBoot() const { return engine::Time::Device().BootMilliseconds(); }

    void Update(float unscaledSeconds) override;

private:
    ServerClock mServer;
    float mSecondsElapsed = 0;
    std::vector<engine::Ref<TimerTask>> mTimerTasks;
};

}  // namespace Utilities::Common
