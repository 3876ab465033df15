/*
 * Writes and reads values as texts, and does the trimming, splitting and pattern filling around
 * them. Numbers go through to_chars, to_string and from_chars, which keeps the device's locale out
 * of them. The parsers trim first and give nullopt on failure instead of throwing.
 */
#include "framework/common/Text.h"

#include <algorithm>
#include <charconv>

namespace Utilities::Common {

namespace {

template <class T>
std::string Significant(T value, int digits) {
    // Even 15 digits with sign, point and exponent fit well within 64 characters.
    char text[64];
    auto end = std::to_chars(text, text + sizeof text, value, std::chars_format::general, digits).ptr;
    std::replace(text, end, 'e', 'E');
    return {text, end};
}

template <class T>
std::optional<T> ParseNumber(std::string_view text) {
    text = Trim(text);
    // from_chars takes a minus but no plus, so a plus is dropped first. "+-5" keeps its plus and
    // is therefore refused.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T value{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // Number and text must end together: "12a" fails, and so does "1.5" as an int. Empty and
    // overflowing texts fail through the error code.
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}

}  // namespace

std::string ToText(bool value) { return value ? "True" : "False"; }
std::string ToText(int64_t value) { return std::to_string(value); }
std::string ToText(uint64_t value) { return std::to_string(value); }
std::string ToText(float value) { return Significant(value, 7); }
std::string ToText(double value) { return Significant(value, 15); }

std::optional<int> ParseInt(std::string_view text) { return ParseNumber<int>(text); }
std::optional<int64_t> ParseLong(std::string_view text) { return ParseNumber<int64_t>(text); }
std::optional<float> ParseFloat(std::string_view text) { return ParseNumber<float>(text); }

std::optional<bool> ParseBool(std::string_view text) {
    std::string word = ToLower(std::string(Trim(text)));
    if (word == "true") return true;
    if (word == "false") return false;
    return std::nullopt;
}

// The result is a view into the caller's text and lives no longer than that does.
std::string_view Trim(std::string_view text) {
    constexpr std::string_view kBlanks = " \t\r\n\v\f";
    size_t first = text.find_first_not_of(kBlanks);
    return first == text.npos ? std::string_view()
                              : text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

std::string ToLower(std::string text) {
    for (char& letter : text)
        if (letter >= 'A' && letter <= 'Z') letter = char(letter + 'a' - 'A');
    return text;
}

std::vector<std::string> Split(std::string_view text, char separator) {
    std::vector<std::string> parts;
    for (size_t start = 0;;) {
        size_t end = text.find(separator, start);
        // At the last part end is npos, and substr cuts the excessive length to what is left.
        // "a,,b" gives three parts, and an empty text gives one empty part.
        parts.emplace_back(text.substr(start, end - start));
        if (end == text.npos) return parts;
        start = end + 1;
    }
}

std::string FormatTexts(std::string_view pattern, std::initializer_list<std::string> values) {
    std::string text;
    while (!pattern.empty()) {
        size_t open = pattern.find('{');
        text += pattern.substr(0, open);
        if (open == pattern.npos) break;
        pattern.remove_prefix(open);
        // Only a single digit between braces is a place; a character below '0' wraps to a huge
        // index and fails the next test. Given one value 5, "{0}/{2}" becomes "5/{2}".
        size_t index = pattern.size() > 2 && pattern[2] == '}' ? size_t(pattern[1] - '0') : values.size();
        if (index < values.size()) {
            text += values.begin()[index];
            pattern.remove_prefix(3);
        } else {
            // Only the brace is consumed, so a place right behind it still counts: "{{0}" with 5
            // gives "{5".
            text += '{';
            pattern.remove_prefix(1);
        }
    }
    return text;
}

}  // namespace Utilities::Common
