/*
 * Turns typed values into the texts that a saver keeps, and back. SavedText knows for each type
 * how to write and read it, ValueData holds the value in memory, and FunData finds its pair in the
 * saver. Loading runs the stored text through Read and falls back to the default. A change only
 * sets a flag; Stage later writes the value out and clears it. Lists are edited in place, so there
 * the editing code has to set the flag.
 */
#pragma once
#include <algorithm>
#include <vector>

#include "framework/common/JsonHelper.h"
#include "framework/common/ObjectCopier.h"
#include "framework/data/FunData.h"
#include "framework/time/DateTime.h"

// The kinds of single saved values.
namespace Utilities::Pattern::Data {

// How one type is stored as a text; records as JSON objects.
template <class T>
struct SavedText {
    static constexpr const char* kName = T::kTypeName;
    static constexpr bool kKeepsEmpty = false;  // an empty text means the default
    static std::string Write(const T& record) { return engine::WriteJsonText(engine::WriteJson(record)); }
    static std::optional<T> Read(const std::string& text) {
        engine::Json json = engine::TryParseJson(text);
        // Valid JSON of another kind, such as an array, counts as unreadable too, and
        // GetSavedValue then logs it and takes the default.
        if (!json.is_object()) return std::nullopt;
        T record;
        engine::ReadJson(json, record, engine::JsonPlace{kName});
        return record;
    }
};

// A value with a default. Only a change makes it write: a new game stores nothing.
template <class T>
class ValueData : public FunData {
public:
    // Until Load runs, the value is an empty T() and not the default given here.
    explicit ValueData(int id, T defaultValue = T()) : FunData(id), mDefaultValue(std::move(defaultValue)) {}

    const T& Value() const { return mValue; }
    void SetValue(T value) {
        // An equal value leaves the flag alone, so setting what is already there causes no write.
        // This is why T needs ==.
        if (value == mValue) return;
        mValue = std::move(value);
        mChanged = true;
    }
    const T& DefaultValue() const { return mDefaultValue; }
    // What is stored, whatever the value is now.
    T GetSavedValue() const {
        auto text = GetStringValue();
        // No text comes back when the saver or the pair is missing or the text can't be decrypted.
        // An empty text gives the default too, except for types that count it as a value.
        if (!text || (text->empty() && !SavedText<T>::kKeepsEmpty)) return mDefaultValue;
        if (auto value = SavedText<T>::Read(*text)) return *value;
        engine::Log::Error("can not parse key " + Key() + " with value " + *text + " to " +
                           SavedText<T>::kName);
        return mDefaultValue;
    }

    // The range into which a loaded number is brought.
    ValueData* Within(T least, T most) requires std::is_arithmetic_v<T> {
        mRange = std::pair(least, most);
        return this;
    }
    // Sets a value in place of one that can't be right.
    void MendTo(T value) {
        if (value == mValue) return;
        // Logged before the value is set, while mValue still holds the old one. The old text is
        // cut to 80 characters, since a list or record can be long.
        engine::Log::Warning("The saved value " + Key() + " was " +
                             SavedText<T>::Write(mValue).substr(0, 80) + " and is now " +
                             SavedText<T>::Write(value));
        SetValue(std::move(value));
    }
    void Mend() override {
        // For other types the clamp is not compiled, so they need no order. With Within(0, 100) a
        // loaded 250 becomes 100, and since MendTo goes through SetValue, the next Stage writes
        // the 100.
        if constexpr (std::is_arithmetic_v<T>)
            if (mRange) MendTo(std::clamp(mValue, mRange->first, mRange->second));
    }

    void Load(const std::string& baseKey, const std::string& saverId) override {
        FunData::Load(baseKey, saverId);
        // Unlike Reload, this does not mend: a number may lie outside its range until Mend is
        // called.
        mValue = GetSavedValue();
    }
    void Reload(bool clearIndex) override {
        FunData::Reload(clearIndex);
        mValue = GetSavedValue();
        // Cleared before Mend, because a correction there has to set the flag again, or the mended
        // value would not be staged.
        mChanged = false;
        Mend();  // before its group works with it
    }
    void Reset() override { SetValue(mDefaultValue); }
    bool Stage() override {
        // Without a saver the flag stays set, so a later Stage tries again.
        if (!mChanged || !SetStringValue(SavedText<T>::Write(mValue))) return false;
        mChanged = false;
        return true;
    }
    // After pairs were removed from the saver the place is unknown, and this is false until a read
    // or write by key finds it again.
    bool Cleanable() const override { return Index() >= 0 && mValue == mDefaultValue; }

protected:
    T mValue{};
    T mDefaultValue;
    // Set by a change to the value, and cleared once Stage has handed it to the saver or Reload
    // has replaced it.
    bool mChanged = false;

private:
    // Empty unless Within was called; Mend then leaves the value as it is.
    std::optional<std::pair<T, T>> mRange;
};

using IntegerData = ValueData<int>;
using LongData = ValueData<int64_t>;
using FloatData = ValueData<float>;
using BoolData = ValueData<bool>;
using StringData = ValueData<std::string>;

// What the number types share. The aliases above only name their classes; a specialization of
// SavedText must still be declared before the first code that instantiates ValueData for its type.
template <class T>
struct SavedNumber {
    static constexpr bool kKeepsEmpty = false;
    static std::string Write(T value) { return Common::ToText(value); }
};
template <>
struct SavedText<int> : SavedNumber<int> {
    static constexpr const char* kName = "int";
    static std::optional<int> Read(const std::string& text) { return Common::ParseInt(text); }
};
template <>
struct SavedText<int64_t> : SavedNumber<int64_t> {
    static constexpr const char* kName = "long";
    static std::optional<int64_t> Read(const std::string& text) { return Common::ParseLong(text); }
};
template <>
struct SavedText<float> : SavedNumber<float> {
    static constexpr const char* kName = "float";
    static std::optional<float> Read(const std::string& text) { return Common::ParseFloat(text); }
};
template <>
struct SavedText<bool> : SavedNumber<bool> {
    static constexpr const char* kName = "bool";
    static std::optional<bool> Read(const std::string& text) { return Common::ParseBool(text); }
};
template <>
struct SavedText<std::string> {
    static constexpr const char* kName = "text";
    // With the default "abc", a stored empty text is read as empty and not as "abc".
    static constexpr bool kKeepsEmpty = true;
    static std::string Write(const std::string& value) { return value; }
    static std::optional<std::string> Read(const std::string& text) { return text; }
};

using OptionalDateTime = std::optional<Common::DateTime>;
template <>
struct SavedText<OptionalDateTime> {
    static constexpr const char* kName = "date";
    static constexpr bool kKeepsEmpty = false;
    static std::string Write(const OptionalDateTime& value) {
        // No date is written as an empty text, which GetSavedValue answers with the default
        // without calling Read.
        return value ? Common::DateTimes::ToText(*value) : "";
    }
    // The outer optional tells whether the text could be read, the inner one whether there is a
    // date. A text that is no date must leave the outer one empty, so that GetSavedValue logs it.
    static std::optional<OptionalDateTime> Read(const std::string& text) {
        if (auto time = Common::DateTimes::FromText(text)) return OptionalDateTime(*time);
        return std::nullopt;
    }
};

// A date and time, or none. Stored to the second.
class DateTimeData : public ValueData<OptionalDateTime> {
public:
    using ValueData::ValueData;

    bool IsNullOrEmpty() const { return !mValue; }
    // Nothing happens while there is no date.
    void AddYears(int count) { AddMonths(count * 12); }
    void AddMonths(int count) {
        // Months differ in length, so they can't go through Add, which takes a fixed duration.
        if (mValue) SetValue(Common::DateTimes::AddMonths(*mValue, count));
    }
    void AddDays(int count) { Add(std::chrono::days(count)); }
    void AddHours(int count) { Add(std::chrono::hours(count)); }
    void AddMinutes(int count) { Add(std::chrono::minutes(count)); }
    void AddSeconds(int count) { Add(std::chrono::seconds(count)); }

private:
    template <class Duration>
    void Add(Duration duration) {
        if (mValue) SetValue(*mValue + duration);
    }
};

// A list of numbers, texts or records, stored as a JSON array.
template <class T>
struct SavedText<std::vector<T>> {
    static constexpr const char* kName = "list";
    static constexpr bool kKeepsEmpty = false;
    static std::string Write(const std::vector<T>& list) { return Common::JsonHelper::ListToJson(list); }
    static std::optional<std::vector<T>> Read(const std::string& text) {
        return Common::JsonHelper::GetJsonList<T>(text);
    }
};

// The elements need ==, because SetValues compares whole lists; they need an order only where Sort
// is called.
template <class T>
class ListData : public ValueData<std::vector<T>> {
    using Base = ValueData<std::vector<T>>;
    using Base::mChanged;
    using Base::mValue;

public:
    using Base::Base;

    const std::vector<T>& Values() const { return mValue; }
    // A list equal to the present one marks no change, unlike the editing methods below, which set
    // the flag without comparing.
    void SetValues(std::vector<T> values) { Base::SetValue(std::move(values)); }
    // The list itself; call MarkChange after editing it.
    std::vector<T>& GetValues() { return mValue; }
    // Stage skips a list that was edited through GetValues until this is called.
    void MarkChange() { mChanged = true; }

    int Count() const { return int(mValue.size()); }
    // A negative index turns into a huge size_t, so at throws std::out_of_range for it just as for
    // one past the end.
    const T& Item(int index) const { return mValue.at(size_t(index)); }
    void SetItem(int index, T element) {
        mValue.at(size_t(index)) = std::move(element);
        mChanged = true;
    }
    void Add(T element) {
        mValue.push_back(std::move(element));
        mChanged = true;
    }
    void AddRange(const std::vector<T>& elements) {
        mValue.insert(mValue.end(), elements.begin(), elements.end());
        mChanged = true;
    }
    void Remove(const T& element) {
        // Takes out the first match only: removing 2 from 2, 5, 2 leaves 5, 2.
        if (auto found = std::ranges::find(mValue, element); found != mValue.end()) mValue.erase(found);
        mChanged = true;
    }
    bool Contain(const T& element) const { return std::ranges::find(mValue, element) != mValue.end(); }
    void Sort() {
        std::ranges::sort(mValue);
        mChanged = true;
    }

    void Reset() override {
        mValue = this->mDefaultValue;
        // Marked even if the list already equals the default, where the base's Reset would write
        // nothing.
        mChanged = true;
    }
    bool Cleanable() const override { return false; }
};

// One record, which compares with others of its kind. To change it, set a changed copy.
template <class T>
class ObjectData : public ValueData<T> {
public:
    using ValueData<T>::ValueData;
    // Value gives a const reference, and SetValue looks for a difference from the record in place,
    // so an edit belongs on a copy like this one.
    static T Clone(const T& source) { return Common::ObjectCopier::Clone(source); }
    bool Cleanable() const override { return false; }
};

}  // namespace Utilities::Pattern::Data
