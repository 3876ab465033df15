#pragma once
#include "framework/data/DataGroup.h"
#include "framework/time/waits/WaitUtil.h"

namespace Utilities::Common {

// A saved countdown that is worked out from its start whenever somebody asks, on the device's own clock. Its
// end is told once, while the game runs.
class TimeCounterData : public Pattern::Data::DataGroup {
public:
    using DataGroup::DataGroup;

    void Start(int seconds);
    void Stop();    // tells nothing any more; the countdown itself goes on
    void Finish();  // tells now
    void Register();
    void SetListener(engine::Delegate<void(double)> onFinished) { mOnFinished = std::move(onFinished); }
    double GetRemainSeconds() const;  // below 0 once it is over; 0 if it was never started
    bool IsRunning() const { return GetRemainSeconds() > 0; }

    void PostLoad() override;
    void OnPauseChanged(bool paused) override;

private:
    Pattern::Data::DateTimeData* const mLocalStart = AddData<Pattern::Data::DateTimeData>(0);
    Pattern::Data::DateTimeData* const mServerStart = AddData<Pattern::Data::DateTimeData>(1);
    Pattern::Data::LongData* const mDuration = AddData<Pattern::Data::LongData>(2);
    engine::Delegate<void(double)> mOnFinished;
    WaitUtil::Countdown mCounter;
};

}  // namespace Utilities::Common
