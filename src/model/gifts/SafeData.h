#pragma once
#include <array>
#include <string>

#include "framework/time/TimerTask.h"
#include "model/data/SavedTypes.h"

// Three safes, numbered from 0, that fill with gold and gems, also while the game is closed. The player
// unlocks each once; a full one can be emptied and begins anew. Granting what was in it is the business of
// its screen.
class SafeData : public DataGroup {
public:
    using TimerTask = Utilities::Common::TimerTask;
    static constexpr int kCount = 3;

    explicit SafeData(int id);

    bool Unlock(int safe) const { return mUnlock.at(size_t(safe))->Value(); }
    bool CanClaimSafe(int safe) const { return mGetSafe.at(size_t(safe))->Value(); }
    void UnlockSafe(int safe);
    int ClaimSafe(int safe);  // gives its gold; ask CanClaimSafe first

    int GetSafe(int safe) const;            // its gold when full
    int GetGemSafe(int safe) const;         // and its gems
    float GetRateTimeSafe(int safe) const;  // how full it is, from 0 to 1; a safe that does not fill is full
    std::string GetTimeSafe(int safe) const;  // until it is full, as "01:02:05"; empty while it is not shown
    bool IsRunning() const { return mTimer[0]->IsRunning(); }  // the first one is filling

private:
    template <class T>
    std::array<T*, kCount> AddThree(int firstId) {
        return {AddData<T>(firstId), AddData<T>(firstId + 1), AddData<T>(firstId + 2)};
    }
    void GetFreeSafe(TimerTask* timer, int64_t remainSeconds);  // called by the countdowns

    const std::array<TimerTask*, kCount> mTimer = AddThree<TimerTask>(0);
    const std::array<BoolData*, kCount> mGetSafe = AddThree<BoolData>(3);
    const std::array<BoolData*, kCount> mUnlock = AddThree<BoolData>(6);
};
