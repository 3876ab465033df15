/*
 * Steps the running countdowns about once a second and tells the time, preferring the server's
 * clock to the device's. WaitUtil calls Update in every frame; it adds up the frame times until a
 * second is full, then reads both clocks once and hands the same values to each task.
 */
#include "framework/time/TimerTaskManager.h"

#include <algorithm>

namespace Utilities::Common {

TimerTaskManager& TimerTaskManager::instance() {
    static std::weak_ptr<TimerTaskManager> instance;  // the waits of this run own it
    auto manager = instance.lock();
    if (!manager) {
        instance = manager = std::make_shared<TimerTaskManager>();
        WaitUtil::AddUpdate(manager);
        manager->SyncTimeServer();
    }
    return *manager;
}

void TimerTaskManager::AddTimerTask(TimerTask* task) {
    if (std::ranges::find(mTimerTasks, engine::Ref(task)) == mTimerTasks.end()) mTimerTasks.push_back(task);
}

DateTime TimerTaskManager::GetNow() const { return mServer.Now().value_or(DateTimes::Now()); }

int64_t TimerTaskManager::GetCurrentServerSeconds() {
    // Rounds down: 1.9 seconds after mDayZero count as 1.
    if (auto now = mServer.Now()) return std::chrono::floor<std::chrono::seconds>(*now - mDayZero).count();
    SyncTimeServer();
    return 0;
}

void TimerTaskManager::Update(float unscaledSeconds) {
    if (mTimerTasks.empty()) return;
    mSecondsElapsed += unscaledSeconds;
    if (mSecondsElapsed < 1) return;
    // Takes one second off instead of clearing, so 1.1 leaves 0.1 for the next step. After a long
    // frame the following frames catch up, one step each.
    mSecondsElapsed -= 1;
    int64_t serverSeconds = GetCurrentServerSeconds(), localSeconds = GetSecondsSinceBoot();
    auto isOver = [](const auto& task) { return !task || !task->IsRunning(); };
    std::erase_if(mTimerTasks, isOver);
    // The newest first. A task may start others when it ends.
    for (size_t i = mTimerTasks.size(); i-- > 0;)
        if (!isOver(mTimerTasks[i])) mTimerTasks[i]->Advance(serverSeconds, localSeconds, 1);
}

}  // namespace Utilities::Common
