#include "model/gifts/SafeData.h"

#include <algorithm>

#include "framework/time/TimeHelper.h"
#include "model/ConfigGP.h"
#include "model/GameEvents.h"
#include "model/economy/LogicAPI.h"

using Utilities::Common::EventDispatcher;

namespace {

struct Safe {
    int seconds, gold, gems;
    bool (*isShown)();
};
constexpr std::array<Safe, SafeData::kCount> kSafes{{
    {ConfigGP::TIME_3_HOUR, 5400, 20, &LogicAPI::CanShowSafe1Panel},
    {ConfigGP::TIME_6_HOUR, 10800, 35, &LogicAPI::CanShowSafe2Panel},
    {ConfigGP::TIME_8_HOUR, 14400, 50, &LogicAPI::CanShowSafe3Panel},
}};

}  // namespace

SafeData::SafeData(int id) : DataGroup(id) {
    for (TimerTask* timer : mTimer) timer->SetOnComplete({this, &SafeData::GetFreeSafe});
}

void SafeData::Mend() {
    DataGroup::Mend();
    for (size_t safe = 0; safe < kCount; ++safe) {
        mTimer[safe]->ShortenTo(mUnlock[safe]->Value() ? kSafes[safe].seconds : 0);
        if (mUnlock[safe]->Value()) mGetSafe[safe]->MendTo(!mTimer[safe]->IsRunning());
    }
}

bool SafeData::CanUnlockSafe(int safe) const { return !Unlock(safe) && kSafes[size_t(safe)].isShown(); }

void SafeData::UnlockSafe(int safe) {
    mUnlock.at(size_t(safe))->SetValue(true);
    mTimer.at(size_t(safe))->Start(kSafes[size_t(safe)].seconds);
}

void SafeData::GetFreeSafe(TimerTask* timer, int64_t remainSeconds) {
    if (remainSeconds > 0) return;
    int safe = timer->Id();
    mGetSafe.at(size_t(safe))->SetValue(true);
    EventDispatcher::Raise(SafeChangeValueEvent(safe, true));
}

int SafeData::ClaimSafe(int safe) {
    mGetSafe.at(size_t(safe))->SetValue(false);
    EventDispatcher::Raise(SafeChangeValueEvent(safe, false));
    mTimer.at(size_t(safe))->Start(kSafes[size_t(safe)].seconds);
    return GetSafe(safe);
}

int SafeData::GetSafe(int safe) const { return kSafes.at(size_t(safe)).gold; }
int SafeData::GetGemSafe(int safe) const { return kSafes.at(size_t(safe)).gems; }

float SafeData::GetRateTimeSafe(int safe) const {
    return std::max(1 - float(mTimer.at(size_t(safe))->RemainSeconds()) / float(kSafes[size_t(safe)].seconds),
                    0.0f);
}

std::string SafeData::GetTimeSafe(int safe) const {
    if (!kSafes.at(size_t(safe)).isShown()) return "";
    return Utilities::Common::TimeHelper::FormatHHMMss(double(mTimer[size_t(safe)]->RemainSeconds()), true);
}
