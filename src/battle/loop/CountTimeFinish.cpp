#include "battle/loop/CountTimeFinish.h"

#include <algorithm>

#include "engine/base/Prefetch.h"
#include "engine/base/Random.h"

void CountTimeFinish::Init() {
    mInstance = this;
    mDestroyed = false;
}

void CountTimeFinish::Destroy() {
    mDestroyed = true;
    for (int key : mListActive) Stop(key);
}

int CountTimeFinish::SetInfo(float mTime, OnComplete mOnComplete, OnUpdate mOnUpdate, bool loop,
                             float mTimeRdMin, float mTimeRdMax) {
    if (mDestroyed) return 0;
    int key = GetKeySet();
    Of(key) = {.timeTarget = mTime,
               .inverseTimeTarget = 1 / mTime,
               .loop = loop,
               .hasOnUpdate = bool(mOnUpdate),
               .triggerRemove = false};
    OrderOf(key) = {std::move(mOnUpdate), std::move(mOnComplete), mTimeRdMin, mTimeRdMax};
    mListActive.push_back(key);
    return key;
}

// Freed keys come first, so there are never more keys than countdowns ran at one time.
int CountTimeFinish::GetKeySet() {
    if (mOldestFreed == 0) {
        mByKey.emplace_back();
        mOrders.emplace_back();
        return int(mByKey.size());
    }
    const int key = std::exchange(mOldestFreed, Of(mOldestFreed).nextFreed);
    if (mOldestFreed != 0) engine::Prefetch(&OrderOf(mOldestFreed), 3);  // it has lain there longest
    return key;
}

void CountTimeFinish::Stop(int pKeyDic) {
    if (pKeyDic > 0 && size_t(pKeyDic) <= mByKey.size()) Of(pKeyDic).triggerRemove = true;
}

float CountTimeFinish::ShareLeft(int key) const {
    const Countdown& countdown = mByKey.at(size_t(key - 1));
    return countdown.elapsedTime > 0 ? 1 - countdown.elapsedTime * countdown.inverseTimeTarget : 1;
}

int CountTimeFinish::CountRunning() const {
    return int(std::ranges::count(mByKey, false, &Countdown::triggerRemove));
}

void CountTimeFinish::UpdateMe(float deltaTime) {
    bool hasGaps = false;
    for (size_t i = mListActive.size(); i-- > 0;) {
        if (Of(mListActive[i]).triggerRemove) {
            Free(std::exchange(mListActive[i], 0));
            hasGaps = true;
        } else {
            Advance(mListActive[i], deltaTime);
        }
    }
    // The others keep their order: an effect that ends a little later must not change whose blow falls first.
    if (hasGaps) std::erase(mListActive, 0);
}

void CountTimeFinish::Advance(int key, float deltaTime) {
    Countdown& countdown = Of(key);
    countdown.elapsedTime += deltaTime;
    bool finished = countdown.timeTarget <= countdown.elapsedTime;
    if (countdown.hasOnUpdate) OrderOf(key).onUpdate(key, finished ? 0 : ShareLeft(key));
    if (finished) Finish(key);
}

void CountTimeFinish::Finish(int key) {
    if (!Of(key).triggerRemove) OrderOf(key).onComplete(key);  // its last update may have stopped it
    Countdown& countdown = Of(key);
    if (!countdown.loop) return Stop(key);
    if (const Order& order = OrderOf(key); order.timeRdMin != 0)
        countdown.timeTarget = order.timeRdMin == order.timeRdMax
                                   ? order.timeRdMin
                                   : engine::Random::Range(order.timeRdMin, order.timeRdMax);
    countdown.inverseTimeTarget = 1 / countdown.timeTarget;
    countdown.elapsedTime = 0;
}

// Its callbacks, and whatever they hold, stay until the key is handed out again.
void CountTimeFinish::Free(int key) {
    (mOldestFreed == 0 ? mOldestFreed : Of(mNewestFreed).nextFreed) = key;
    mNewestFreed = key;
}
