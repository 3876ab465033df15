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
               .timeRdMin = mTimeRdMin,
               .timeRdMax = mTimeRdMax,
               .loop = loop,
               .triggerRemove = false,
               .onUpdate = std::move(mOnUpdate),
               .onComplete = std::move(mOnComplete)};
    mListActive.push_back(key);
    return key;
}

// Freed keys come first, so there are never more keys than countdowns ran at one time.
int CountTimeFinish::GetKeySet() {
    if (mOldestFreed == 0) {
        mByKey.emplace_back();
        return int(mByKey.size());
    }
    return std::exchange(mOldestFreed, Of(mOldestFreed).nextFreed);
}

void CountTimeFinish::Stop(int pKeyDic) {
    if (pKeyDic > 0 && size_t(pKeyDic) <= mByKey.size()) Of(pKeyDic).triggerRemove = true;
}

int CountTimeFinish::CountRunning() const {
    return int(std::ranges::count(mByKey, false, &Countdown::triggerRemove));
}

// The walk runs from the end, so the key that fills a gap has had its turn or was started just now.
void CountTimeFinish::UpdateMe(float deltaTime) {
    constexpr size_t kAhead = 4;
    for (size_t i = mListActive.size(); i-- > 0;) {
        if (i >= kAhead) engine::Prefetch(&Of(mListActive[i - kAhead]), 3);
        if (Of(mListActive[i]).triggerRemove)
            RemoveList(i);
        else
            Advance(mListActive[i], deltaTime);
    }
}

void CountTimeFinish::Advance(int key, float deltaTime) {
    Countdown& countdown = Of(key);
    countdown.elapsedTime += deltaTime;
    bool finished = countdown.timeTarget <= countdown.elapsedTime;
    countdown.onUpdate(key, finished ? 0 : 1 - countdown.elapsedTime * countdown.inverseTimeTarget);
    if (finished) Finish(key);
}

void CountTimeFinish::Finish(int key) {
    Countdown& countdown = Of(key);
    if (!countdown.triggerRemove) countdown.onComplete(key);  // its last update may have stopped it
    if (!countdown.loop) return Stop(key);
    if (countdown.timeRdMin != 0)
        countdown.timeTarget = countdown.timeRdMin == countdown.timeRdMax
                                   ? countdown.timeRdMin
                                   : engine::Random::Range(countdown.timeRdMin, countdown.timeRdMax);
    countdown.inverseTimeTarget = 1 / countdown.timeTarget;
    countdown.elapsedTime = 0;
}

void CountTimeFinish::RemoveList(size_t indexList) {
    int key = mListActive[indexList];
    mListActive[indexList] = mListActive.back();
    mListActive.pop_back();
    Of(key) = {};
    (mOldestFreed == 0 ? mOldestFreed : Of(mNewestFreed).nextFreed) = key;
    mNewestFreed = key;
}
