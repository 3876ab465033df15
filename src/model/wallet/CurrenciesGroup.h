#pragma once
#include <optional>

#include "framework/time/DateTime.h"
#include "model/SavedTypes.h"

// An amount of one currency. It is kept masked, so that it cannot simply be found in memory or in the save; a
// nuisance to cheaters, not a protection.
class CurrencyData : public DataGroup {
public:
    using DateTime = Utilities::Common::DateTime;

    // A maximum below 1 means none.
    CurrencyData(int id, int defaultValue, int max)
        : DataGroup(id), mValue(AddData<IntegerData>(0, Mask(defaultValue))), mMax(max) {}
    // Online-only amounts count between two dates, and can be paid with at any time.
    CurrencyData(int id, int defaultValue, int max, bool onlineOnly, std::optional<DateTime> startDate,
                 std::optional<DateTime> endDate)
        : CurrencyData(id, defaultValue, max) {
        mOnlineOnly = onlineOnly;
        mStartDate = startDate;
        mExpiredDate = endDate;
    }

    void Mend() override {
        if (GetValueMH() < 0) mValue->MendTo(Mask(0));
    }
    int GetValueMH() const { return Mask(mValue->Value()); }  // the stored amount, whatever the date
    int GetValue() const;
    bool CanPay(int price) const { return GetValueMH() >= price; }
    bool Pay(int price);
    void Add(int value, bool limit = false);  // tells the screens
    void AddValueMH(int value, bool limit);   // does not
    void SetValue(int amount) { mValue->SetValue(Mask(amount)); }
    void SetDate(DateTime start, DateTime end) {
        mStartDate = start;
        mExpiredDate = end;
    }
    static DateTime GetNow();  // in the server's time zone

private:
    static constexpr int Mask(int amount) { return amount ^ 0x2E6B51D9; }

    IntegerData* const mValue;
    const int mMax;
    bool mOnlineOnly = false;
    std::optional<DateTime> mStartDate, mExpiredDate;
};

// The player's wallet: gold, gems (called cash) and medals, numbered as in IDs. Whoever asks for another
// currency finds it empty.
class CurrenciesGroup : public DataGroup {
public:
    using DataGroup::DataGroup;

    int GetValue(int type) const;
    int GetGold() const { return mGold->GetValue(); }
    int GetCash() const { return mCash->GetValue(); }
    int GetMedal() const { return mMedal->GetValue(); }

    bool CanPay(int type, int price) const;
    bool Pay(int type, int price);  // false, and nothing happens, when there is too little

    // Screens hear of it. With a limit, the currency's maximum holds.
    void Add(int type, int value, bool limit = false);
    void AddGold(int value, bool limit = false) { mGold->Add(value, limit); }
    void AddCash(int value, bool limit = false) { mCash->Add(value, limit); }
    void AddMedal(int value, bool limit = false) { mMedal->Add(value, limit); }

    // Nobody hears of it.
    void SetGold(int amount) { mGold->SetValue(amount); }
    void SetCash(int amount) { mCash->SetValue(amount); }
    void SetMedal(int amount) { mMedal->SetValue(amount); }
    void SetDate(int type, CurrencyData::DateTime start, CurrencyData::DateTime end);

private:
    CurrencyData* Find(int type) const { return GetData<CurrencyData>(type); }

    CurrencyData* const mGold = AddData<CurrencyData>(1, 0, -1);
    CurrencyData* const mCash = AddData<CurrencyData>(2, 0, -1);
    CurrencyData* const mMedal = AddData<CurrencyData>(3, 0, -1);
};
