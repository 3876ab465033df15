#pragma once
#include <array>
#include <string>

#include "framework/time/TimerTask.h"
#include "model/SavedTypes.h"

// Three safes, numbered from 0, that fill with gold and gems, also while the game is closed. The player
// unlocks each once; a full one can be emptied and begins anew. Granting what was in it is the business of
// its screen.
class SafeData : public DataGroup {
public:
    using TimerTask = Utilities::Common::TimerTask;
    static constexpr int kCount = 3;

    explicit SafeData(int id);
    void Mend() override;

    bool Unlock(int safe) const { return mUnlock.at(size_t(safe))->Value(); }
    bool CanClaimSafe(int safe) const { return mGetSafe.at(size_t(safe))->Value(); }
    bool CanUnlockSafe(int safe) const;  // it is locked, and the team is large enough for it
    void UnlockSafe(int safe);
    int ClaimSafe(int safe);  // gives its gold; ask CanClaimSafe first

    int GetSafe(int safe) const;            // its gold when full
    int GetGemSafe(int safe) const;         // and its gems
    float GetRateTimeSafe(int safe) const;  // how full it is, from 0 to 1; a safe that does not fill is full
    std::string GetTimeSafe(int safe) const;  // until it is full, as "01:02:05"; empty while it is not shown
    bool IsRunning() const { return mTimer[0]->IsRunning(); }  // the first one is filling

    // The same for each safe by its own name.
    bool Unlock1() const { return Unlock(0); }
    bool Unlock2() const { return Unlock(1); }
    bool Unlock3() const { return Unlock(2); }
    bool CanClaimSafe1() const { return CanClaimSafe(0); }
    bool CanClaimSafe2() const { return CanClaimSafe(1); }
    bool CanClaimSafe3() const { return CanClaimSafe(2); }
    void UnlockSafe1() { UnlockSafe(0); }
    void UnlockSafe2() { UnlockSafe(1); }
    void UnlockSafe3() { UnlockSafe(2); }
    int ClaimSafe1() { return ClaimSafe(0); }
    int ClaimSafe2() { return ClaimSafe(1); }
    int ClaimSafe3() { return ClaimSafe(2); }
    int GetSafe1() const { return GetSafe(0); }
    int GetSafe2() const { return GetSafe(1); }
    int GetSafe3() const { return GetSafe(2); }
    int GetGemSafe1() const { return GetGemSafe(0); }
    int GetGemSafe2() const { return GetGemSafe(1); }
    int GetGemSafe3() const { return GetGemSafe(2); }
    float GetRateTimeSafe1() const { return GetRateTimeSafe(0); }
    float GetRateTimeSafe2() const { return GetRateTimeSafe(1); }
    float GetRateTimeSafe3() const { return GetRateTimeSafe(2); }
    std::string GetTimeSafe1() const { return GetTimeSafe(0); }
    std::string GetTimeSafe2() const { return GetTimeSafe(1); }
    std::string GetTimeSafe3() const { return GetTimeSafe(2); }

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
