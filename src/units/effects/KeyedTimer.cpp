/*
 * Wraps one countdown of CountTimeFinish and remembers its key. Start and StartLoop both go
 * through Arm, which stops the earlier countdown before it asks for a new one; OnComplete and
 * OnUpdate pass on only calls that carry the present key.
 */
#include "units/effects/KeyedTimer.h"

#include "battle/loop/CountTimeFinish.h"

void KeyedTimer::Start(float seconds, Complete complete, Update update) {
    mLoops = false;
    Arm(seconds, 0, std::move(complete), std::move(update));
}

void KeyedTimer::StartLoop(float first, float period, Complete complete) {
    mLoops = true;
    Arm(first, period, std::move(complete), {});
}

void KeyedTimer::Arm(float seconds, float period, Complete complete, Update update) {
    Stop();
    CountTimeFinish* timers = CountTimeFinish::mInstance;
    // Without timers the key stays 0 and neither callback is ever called.
    if (!timers) return;
    mComplete = std::move(complete);
    mUpdate = std::move(update);
    CountTimeFinish::OnUpdate onUpdate;
    if (mUpdate) onUpdate = {this, &KeyedTimer::OnUpdate};
    mKey = timers->SetInfo(seconds, {this, &KeyedTimer::OnComplete}, onUpdate, mLoops, period, period);
}

void KeyedTimer::Stop() {
    if (mKey > 0 && CountTimeFinish::mInstance) CountTimeFinish::mInstance->Stop(mKey);
    mKey = 0;
}

float KeyedTimer::Rest() const {
    const CountTimeFinish* timers = CountTimeFinish::mInstance;
    return mKey > 0 && timers ? timers->ShareLeft(mKey) : 0;
}

void KeyedTimer::OnComplete(int key) {
    // A late call from a countdown that was replaced carries another key and is dropped.
    if (key != mKey) return;
    // Cleared before the callback, which may start a new countdown; clearing afterwards would lose
    // the new key.
    if (!mLoops) mKey = 0;
    mComplete();
}

void KeyedTimer::OnUpdate(int key, float rest) {
    if (key == mKey) mUpdate(rest);
}
