#pragma once
#include "engine/base/Delegate.h"

// One countdown of the battle's timers (CountTimeFinish) together with its key, which it forgets when the
// countdown is over, since the key may then be handed to somebody else. Starting it again stops the one
// before, and a callback may do so too.
//
//     eCd.Start(timeDestroy, {this, &Flash::Hide});
class KeyedTimer : public engine::Referable {
public:
    using Complete = engine::Delegate<void()>;
    using Update = engine::Delegate<void(float rest)>;  // each step; the share that is left, from 1 to 0

    void Start(float seconds, Complete complete, Update update = {});
    // Completes after `first` seconds and then every `period`, until it is stopped.
    void StartLoop(float first, float period, Complete complete);
    void Stop();
    bool IsRunning() const { return mKey > 0; }
    float Rest() const;  // as an Update would be told; 0 when it does not run

private:
    void Arm(float seconds, float period, Complete complete, Update update);
    void OnComplete(int key);
    void OnUpdate(int key, float rest);

    int mKey = 0;
    bool mLoops = false;
    Update mUpdate;
    Complete mComplete;
};
