#include "model/wallet/CurrenciesGroup.h"

#include <algorithm>
#include <limits>

#include "engine/time/Time.h"
#include "model/GameEvents.h"

int CurrencyData::GetValue() const {
    if (!mOnlineOnly) return GetValueMH();
    DateTime now = GetNow();
    bool counts = (!mStartDate || now > *mStartDate) && (!mExpiredDate || now < *mExpiredDate);
    return counts ? GetValueMH() : 0;
}

bool CurrencyData::Pay(int price) {
    if (!CanPay(price)) return false;
    Add(-price);
    return true;
}

void CurrencyData::Add(int value, bool limit) {
    if (value == 0) return;
    AddValueMH(value, limit);
    Utilities::Common::EventDispatcher::Raise(CurrencyChangedEvent(Id(), value));
}

void CurrencyData::AddValueMH(int value, bool limit) {
    int64_t highest = limit && mMax >= 1 ? mMax : std::numeric_limits<int>::max();
    int64_t lowest = std::numeric_limits<int>::min();
    SetValue(int(std::clamp(int64_t(GetValueMH()) + value, lowest, highest)));
}

CurrencyData::DateTime CurrencyData::GetNow() {
    using namespace std::chrono;
    auto utc = engine::Time::Device().Wall().time_since_epoch();
    return DateTime(duration_cast<milliseconds>(utc) + hours(7));
}

int CurrenciesGroup::GetValue(int type) const {
    CurrencyData* currency = Find(type);
    return currency ? currency->GetValue() : 0;
}

bool CurrenciesGroup::CanPay(int type, int price) const {
    CurrencyData* currency = Find(type);
    return currency && currency->CanPay(price);
}

bool CurrenciesGroup::Pay(int type, int price) {
    CurrencyData* currency = Find(type);
    return currency && currency->Pay(price);
}

void CurrenciesGroup::Add(int type, int value, bool limit) {
    if (CurrencyData* currency = Find(type)) currency->Add(value, limit);
}

void CurrenciesGroup::SetDate(int type, CurrencyData::DateTime start, CurrencyData::DateTime end) {
    if (CurrencyData* currency = Find(type)) currency->SetDate(start, end);
}
