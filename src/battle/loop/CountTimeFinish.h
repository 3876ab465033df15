#pragma once
#include <vector>

#include "engine/base/Delegate.h"

// The countdowns of one battle. They advance with its fixed step, so they stand still while it is paused, and
// they vanish with it. Each is known by a key above 0, which is handed out again once the countdown is over.
// Most owners keep a KeyedTimer in place of the key.
class CountTimeFinish : public engine::Referable {
public:
    using OnComplete = engine::Delegate<void(int key)>;
    using OnUpdate = engine::Delegate<void(int key, float shareLeft)>;  // from just below 1 down to 0

    static inline engine::Ref<CountTimeFinish> mInstance;

    void Init();
    void Destroy();  // from then on nothing starts: SetInfo gives the key 0

    // Starts a countdown. A loop keeps its first period, unless mTimeRdMin is not 0: then each later one is
    // drawn between the two bounds.
    int SetInfo(float mTime, OnComplete mOnComplete, OnUpdate mOnUpdate = nullptr, bool loop = false,
                float mTimeRdMin = 0, float mTimeRdMax = 0);
    // Ends it without a call. Keys that are not running are ignored.
    void Stop(int pKeyDic);
    // Calls back from the newest countdown to the oldest. Callbacks may start and stop any of them.
    void UpdateMe(float deltaTime);
    float ShareLeft(int key) const;  // of one that runs; 1 until its first step
    int CountRunning() const;

private:
    // What every step reads lies apart from the rest, which most countdowns need only at their end.
    struct Countdown {
        float elapsedTime = 0, timeTarget = 0, inverseTimeTarget = 0;
        bool loop = false, hasOnUpdate = false;
        bool triggerRemove = true;  // over or stopped; its key is freed in the next step
        int nextFreed = 0;          // the key that was freed after this one
    };
    struct Order {
        OnUpdate onUpdate;
        OnComplete onComplete;
        float timeRdMin = 0, timeRdMax = 0;
    };

    // Neither stays in place while a callback starts more.
    Countdown& Of(int key) { return mByKey[size_t(key - 1)]; }
    Order& OrderOf(int key) { return mOrders[size_t(key - 1)]; }
    int GetKeySet();
    void Advance(int key, float deltaTime);
    void Finish(int key);
    void Free(int key);

    std::vector<Countdown> mByKey;  // at key - 1
    std::vector<Order> mOrders;     // likewise
    std::vector<int> mListActive;   // keys, the newest last; 0 for one that was freed in this step
    int mOldestFreed = 0,
        mNewestFreed = 0;  // the ends of the chain of freed keys; the first is 0 without any
    bool mDestroyed = false;
};
