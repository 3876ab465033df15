/*
 * Turns text into JSON and back, reports where in a file a value does not fit, and reads and
 * writes vectors and colours. TryParseJson parses and catches the exceptions; ParseJson adds the
 * report through JsonPlace. Objects and lists of numbers go through ReadNumbers, which hands each
 * number to ReadJson with a place one step deeper, so that an error text names the whole path.
 */
#include "engine/data/Json.h"

#include <charconv>
#include <stdexcept>

#include "engine/base/Log.h"

template class nlohmann::basic_json<nlohmann::ordered_map>;

namespace engine {

std::string JsonPlace::Text() const {
    std::string own = row >= 0 ? "row " + std::to_string(row) : std::string(name);
    // The places are linked by plain pointers, so a parent must outlive its children. Those made
    // by Row() and Member() within a call last until that call returns.
    return parent ? parent->Text() + ": " + own : own;
}

void JsonPlace::Fault(std::string_view what) const {
    Log::Error(Text() + ": " + std::string(what));
    // The flag is only raised here, so one fault anywhere in a file is enough for ReadWhole to
    // give no record.
    if (hasFaults) *hasFaults = true;
}

void JsonPlace::Expected(std::string_view what) const { Fault("expected " + std::string(what)); }

Json ParseJson(std::string_view text, const JsonPlace& place) {
    std::string why;
    Json json = TryParseJson(text, &why);
    // A text of just null also parses to null, so the reason and not the result tells a failure.
    if (!why.empty()) place.Fault(why);
    return json;
}

// "line 4, column 9: ...", and what the parser leaves out: after a value there may be a comma as well.
static std::string InPlainWords(std::string fault) {
    constexpr std::string_view kBeforePlace = "parse error at ", kBeforeEnd = "; expected ";
    if (size_t found = fault.find(kBeforePlace); found != fault.npos)
        fault.erase(0, found + kBeforePlace.size());
    // Turns "; expected ']'" at the end into "; expected ',' or ']'".
    if (fault.ends_with("; expected ']'") || fault.ends_with("; expected '}'"))
        fault.insert(fault.rfind(kBeforeEnd) + kBeforeEnd.size(), "',' or ");
    return fault;
}

Json TryParseJson(std::string_view text, std::string* why) {
    // Whoever reads the result goes down into it call by call.
    constexpr int kDeepest = 100;
    auto check = [](int depth, Json::parse_event_t, Json&) {
        // Throwing out of the callback stops the parse at once, and the catch below makes it a
        // reason like a syntax error.
        if (depth > kDeepest) throw std::length_error("lists and objects lie too deep in each other");
        return true;
    };
    try {
        return Json::parse(text, check, true, true);
    } catch (const std::exception& error) {
        if (why) *why = InPlainWords(error.what());
        return nullptr;
    }
}

std::string WriteJsonText(const Json& json) {
    return json.dump(-1, ' ', false, Json::error_handler_t::replace);
}

// Goes by way of text: 0.1f widened directly would print as 0.10000000149011612, while its
// shortest text "0.1", read as a double, prints as 0.1. Infinity and NaN, which JSON cannot hold,
// become 0.
double ShortestDouble(float value) {
    if (!std::isfinite(value)) return 0;
    char text[32];
    auto end = std::to_chars(text, text + sizeof text, value).ptr;
    double result = 0;
    std::from_chars(text, end, result);
    return result;
}

namespace {

// Fills the named numbers from an object or a short list.
template <size_t N>
void ReadNumbers(const Json& json, const std::array<const char*, N>& names,
                 const std::array<float*, N>& numbers, const JsonPlace& place) {
    if (!json.is_object() && !json.is_array()) return place.Expected("an object or a list of numbers");
    if (json.is_array() && json.size() > N)
        return place.Expected("at most " + std::to_string(N) + " numbers");
    // A short list fills the first numbers and leaves the rest, so [1, 0, 0] for a colour keeps
    // the alpha it had.
    for (size_t i = 0; i < N; ++i) {
        if (json.is_array() && i < json.size()) ReadJson(json[i], *numbers[i], place.Row(int(i)));
        if (json.is_object() && json.contains(names[i]))
            ReadJson(json[names[i]], *numbers[i], place.Member(names[i]));
    }
}

}  // namespace

void JsonValue<Vec2>::Read(const Json& json, Vec2& value, const JsonPlace& place) {
    ReadNumbers<2>(json, {"x", "y"}, {&value.x, &value.y}, place);
}
Json JsonValue<Vec2>::Write(const Vec2& value) {
    return {{"x", ShortestDouble(value.x)}, {"y", ShortestDouble(value.y)}};
}

void JsonValue<Vec3>::Read(const Json& json, Vec3& value, const JsonPlace& place) {
    ReadNumbers<3>(json, {"x", "y", "z"}, {&value.x, &value.y, &value.z}, place);
}
Json JsonValue<Vec3>::Write(const Vec3& value) {
    return {{"x", ShortestDouble(value.x)}, {"y", ShortestDouble(value.y)}, {"z", ShortestDouble(value.z)}};
}

void JsonValue<Color>::Read(const Json& json, Color& value, const JsonPlace& place) {
    if (!json.is_string()) {
        return ReadNumbers<4>(json, {"r", "g", "b", "a"}, {&value.r, &value.g, &value.b, &value.a}, place);
    }
    std::string text = json.get<std::string>();
    uint32_t bits = 0;
    bool fits = (text.size() == 7 || text.size() == 9) && text[0] == '#';
    if (fits)
        fits = std::from_chars(text.data() + 1, text.data() + text.size(), bits, 16).ptr ==
               text.data() + text.size();
    if (!fits) return place.Expected("a colour such as \"#ffc83d\"");
    // Six digits get a full alpha: ffc83d becomes ffc83dff, from which green is 0xc8 / 255, about
    // 0.78.
    if (text.size() == 7) bits = bits << 8 | 0xff;
    auto channel = [&](int shift) { return float(bits >> shift & 0xff) / 255; };
    value = {channel(24), channel(16), channel(8), channel(0)};
}
Json JsonValue<Color>::Write(const Color& value) {
    return {{"r", ShortestDouble(value.r)},
            {"g", ShortestDouble(value.g)},
            {"b", ShortestDouble(value.b)},
            {"a", ShortestDouble(value.a)}};
}

}  // namespace engine
