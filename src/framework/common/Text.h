#pragma once
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

#include "engine/data/Json.h"

// Values as texts, in one form on every device: a decimal point, "True" and "False". Saved games and requests
// to the server hold these texts, so the language of the device must not change them.
namespace Utilities::Common {

std::string ToText(bool value);
std::string ToText(int64_t value);
std::string ToText(uint64_t value);
// At most 7 significant digits: 1.5, 0.1, 1E+07.
std::string ToText(float value);
std::string ToText(double value);

// Any value: texts as they are, records as JSON, nothing for what is absent.
template <class T>
std::string ToText(const T& value) {
    if constexpr (std::is_same_v<T, std::nullptr_t>) {
        return {};
    } else if constexpr (std::is_convertible_v<const T&, const char*>) {
        const char* text = value;
        return text ? text : "";
    } else if constexpr (std::is_convertible_v<const T&, std::string_view>) {
        return std::string(std::string_view(value));
    } else if constexpr (std::is_enum_v<T>) {
        return ToText(int64_t(value));
    } else if constexpr (std::is_unsigned_v<T>) {
        return ToText(uint64_t(value));
    } else if constexpr (std::is_integral_v<T>) {
        return ToText(int64_t(value));
    } else if constexpr (requires { *value; }) {
        return value ? ToText(*value) : std::string();
    } else {
        return engine::WriteJsonText(engine::WriteJson(value));
    }
}

// Surrounding blanks and a sign are accepted; none when the text is anything but one number of that type.
std::optional<int> ParseInt(std::string_view text);
std::optional<int64_t> ParseLong(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);
std::optional<bool> ParseBool(std::string_view text);  // "true" or "false" in any letter case

std::string_view Trim(std::string_view text);
std::string ToLower(std::string text);  // of ASCII letters
std::vector<std::string> Split(std::string_view text, char separator);

std::string FormatTexts(std::string_view pattern, std::initializer_list<std::string> values);
// Puts the values in the places {0}, {1} ... of the pattern.
template <class... Args>
std::string Format(std::string_view pattern, const Args&... args) {
    return FormatTexts(pattern, {ToText(args)...});
}

}  // namespace Utilities::Common
