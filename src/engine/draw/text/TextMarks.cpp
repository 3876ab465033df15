/*
 * Reads a marked text from front to back and gives each letter or inline picture the style in
 * force at its place. Marks holds that style as a count and two stacks, which opening marks add to
 * and closing ones take from. ReadMarks offers it what stands between angle brackets; what it
 * refuses is read as plain letters.
 */
#include "engine/draw/text/TextMarks.h"

#include <charconv>
#include <map>

#include "engine/base/Utf8.h"

namespace engine {
namespace {

std::optional<Color> ReadColor(std::string_view text) {
    if (text.size() >= 2 && text.front() == '"' && text.back() == '"') text = text.substr(1, text.size() - 2);
    static const std::map<std::string_view, uint32_t> names{
        {"red", 0xff5252},   {"green", 0x008000},  {"blue", 0x0000ff},   {"white", 0xffffff},
        {"black", 0x000000}, {"yellow", 0xffff00}, {"orange", 0xffa500}, {"purple", 0x800080},
        {"grey", 0x808080},  {"gray", 0x808080}};
    uint32_t value = 0;
    bool hasAlpha = false;
    if (auto name = names.find(text); name != names.end()) {
        value = name->second;
    } else {
        if (text.empty() || text.front() != '#' || (text.size() != 7 && text.size() != 9))
            return std::nullopt;
        // Reading stops at the first character that is no hex digit, so the end is compared to
        // turn away #12345g. Of #ff000080 the last byte, 128, becomes an opacity of about 0.5, and
        // the shift leaves 0xff0000.
        auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
        if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
        hasAlpha = text.size() == 9;
    }
    uint32_t alpha = hasAlpha ? value & 255 : 255;
    if (hasAlpha) value >>= 8;
    return Color{float(value >> 16 & 255) / 255, float(value >> 8 & 255) / 255, float(value & 255) / 255,
                 float(alpha) / 255};
}

template <class T>
std::optional<T> ReadNumber(std::string_view text) {
    T value{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}

// What the marks before the place say.
struct Marks {
    int bold = 0;
    std::vector<float> sizes{1};
    std::vector<Color> colors;
    std::optional<int> picture;  // that the last mark was

    // True means the mark is understood and vanishes from the text, even a closing one with
    // nothing to close. The picture is reset first, or a later mark would repeat it.
    bool Read(std::string_view mark) {
        picture.reset();
        auto after = [&](std::string_view begin) {
            return mark.starts_with(begin) ? std::optional(mark.substr(begin.size())) : std::nullopt;
        };
        if (mark == "b") return ++bold;
        if (mark == "/b") return bold = std::max(0, bold - 1), true;
        if (mark == "/color") return colors.empty() || (colors.pop_back(), true);
        // The first size is not taken off, so that sizes.back() exists for letters outside the
        // marks.
        if (mark == "/size") return sizes.size() == 1 || (sizes.pop_back(), true);
        if (auto value = after("color=")) {
            auto color = ReadColor(*value);
            if (color) colors.push_back(*color);
            return color.has_value();
        }
        if (auto value = after("size=")) {
            bool isShare = value->ends_with('%');
            if (isShare) value->remove_suffix(1);
            auto size = ReadNumber<int>(*value);
            if (!size || *size <= 0 || *size > 1000) return false;
            // The sign tells the two kinds apart: 50% is stored as 0.5, a plain 24 as -24. Shares
            // are not multiplied when nested, so 50% within 50% is still 0.5.
            sizes.push_back(isShare ? float(*size) / 100 : -float(*size));
            return true;
        }
        auto value = after("sprite=");
        if (!value) value = after("sprite index=");
        if (value) picture = ReadNumber<int>(*value);
        return picture.has_value();
    }
};

}  // namespace

std::vector<MarkedLetter> ReadMarks(std::string_view text, bool mayHaveMarks) {
    std::vector<MarkedLetter> letters;
    letters.reserve(text.size());
    Marks marks;
    for (size_t at = 0; at < text.size();) {
        MarkedLetter letter;
        // If the mark is refused, the bracket alone is taken as a letter and reading goes on right
        // behind it. So in "2 < 3 <b>x" the first bracket stays text, and the <b> is still found.
        if (size_t end; mayHaveMarks && text[at] == '<' && (end = text.find('>', at)) != text.npos &&
                        marks.Read(text.substr(at + 1, end - at - 1))) {
            at = end + 1;
            if (!marks.picture) continue;
            letter.picture = *marks.picture;
        } else {
            letter.letter = NextLetter(text, at);
            // A letter of 0 would pass for a picture in the result.
            if (letter.letter == '\r' || letter.letter == 0) continue;
        }
        letter.bold = marks.bold > 0;
        letter.size = marks.sizes.back();
        if (!marks.colors.empty()) letter.color = marks.colors.back();
        letters.push_back(letter);
    }
    return letters;
}

}  // namespace engine
