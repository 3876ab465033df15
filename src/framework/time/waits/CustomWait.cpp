/*
 * Runs a single countdown as a routine, which Run starts afresh and Kill cuts short without
 * onComplete.
 */
#include "framework/time/waits/CustomWait.h"

namespace Utilities::Common {

void CustomWait::Run() {
    Kill();
    mRoutine = engine::Routines::Start(Wait(), this);
}

void CustomWait::Kill() {
    mRoutine.Stop();
    mIsRunning = false;
}

engine::Routine CustomWait::Wait() {
    mIsRunning = true;
    // A waitTime of 5 with an offsetTime of 2 leaves 3 seconds.
    mRemainTime = waitTime - offsetTime;
    onStart();
    while (mIsRunning && (mRemainTime -= engine::Time::Delta()) > 0) {
        if (breakCondition()) {
            mIsRunning = false;
            onBreak();
            co_return;
        }
        co_await engine::NextFrame();
    }
    // Cleared before the call, so onComplete already sees isRunning as false.
    if (std::exchange(mIsRunning, false)) onComplete();
}

}  // namespace Utilities::Common
