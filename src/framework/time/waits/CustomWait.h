#pragma once
#include "framework/time/waits/WaitUtil.h"

namespace Utilities::Common {

// A countdown on the game's time that tells its beginning and its end and knows how far it is. It ends with
// this object.
class CustomWait : public engine::Referable {
public:
    engine::Delegate<void()> onStart, onComplete;
    ConditionalDelegate breakCondition;  // ends it without onComplete
    engine::Delegate<void()> onBreak;    // after that condition
    float waitTime = 0;
    float offsetTime = 0;  // the part of it that is over at the start

    void Run();  // from its beginning
    void Kill();
    bool isRunning() const { return mIsRunning; }
    float remainTime() const { return mRemainTime; }
    float GetProgress() const { return waitTime > 0 ? 1 - mRemainTime / waitTime : 1; }

private:
    engine::Routine Wait();

    engine::RoutineHandle mRoutine;
    bool mIsRunning = false;
    float mRemainTime = 0;
};

}  // namespace Utilities::Common
