#pragma once
#include <array>
#include <limits>
#include <map>
#include <memory>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "engine/data/Fields.h"

// Plain records from and to JSON through their field lists. Members are written in declaration order; unknown
// ones are ignored and missing ones keep their default. What does not fit is logged with its place
// ("Data/Units: row 2: cost: expected a number") and keeps its default too.
// Compiled once, in Json.cpp, rather than in every file that reads a record.
extern template class nlohmann::basic_json<nlohmann::ordered_map>;

namespace engine {

using Json = nlohmann::ordered_json;

// Where in a file a value stands, for error texts. `scope` is the object in which the names of a template are
// looked up.
struct JsonPlace {
    std::string_view name;
    int row = -1;
    const JsonPlace* parent = nullptr;
    const Referable* scope = nullptr;
    bool* hasFaults = nullptr;  // is told of every fault in the file

    JsonPlace Member(std::string_view member) const { return {member, -1, this, scope, hasFaults}; }
    JsonPlace Row(int index) const { return {{}, index, this, scope, hasFaults}; }
    std::string Text() const;
    void Fault(std::string_view what) const;  // logs it with its place
    void Expected(std::string_view what) const;
};

// Reads authored text, in which comments are allowed. A text that does not parse logs its place and gives
// null.
Json ParseJson(std::string_view text, const JsonPlace& place);
// The same without a word in the log, for texts that may be anything. Null when it does not parse; `why` then
// gets the reason.
Json TryParseJson(std::string_view text, std::string* why = nullptr);
// Compact text; broken UTF-8 is replaced.
std::string WriteJsonText(const Json& json);
// The double that prints as the shortest text of the float.
double ShortestDouble(float value);

// An enum has names in authored files when a function EnumNames(ItsType) lists them in order; its number is
// read as well.
template <class T>
concept HasNames = std::is_enum_v<T> && requires(T value) {
    EnumNames(value);
};

// How one type is read and written. Specialise it for a type that is neither plain data nor a record.
template <class T>
struct JsonValue;

template <class T>
void ReadJson(const Json& json, T& value, const JsonPlace& place) {
    JsonValue<T>::Read(json, value, place);
}
template <class T>
Json WriteJson(const T& value) {
    return JsonValue<T>::Write(value);
}

// A record of which everything fits, or none; the log says what does not.
template <class T>
std::optional<T> ReadWhole(std::string_view text, std::string_view name) {
    bool hasFaults = false;
    JsonPlace place{.name = name, .hasFaults = &hasFaults};
    T record;
    Json json = ParseJson(text, place);
    if (!hasFaults) ReadJson(json, record, place);
    return hasFaults ? std::nullopt : std::optional(std::move(record));
}

// The fields that the object names.
template <class T>
void ReadFields(const Json& json, T& record, const JsonPlace& place) {
    ForEachField<T>([&](const char* name, auto member) {
        if (auto found = json.find(name); found != json.end() && !found->is_null())
            ReadJson(*found, record.*member, place.Member(name));
    });
}

template <class T>
Json WriteFields(const T& record) {
    Json json = Json::object();
    ForEachField<T>([&](const char* name, auto member) { json[name] = WriteJson(record.*member); });
    return json;
}

template <class T>
struct JsonValue {
    static void Read(const Json& json, T& value, const JsonPlace& place) {
        if constexpr (std::is_same_v<T, bool>) {
            if (json.is_boolean())
                value = json.template get<bool>();
            else if (json.is_number())
                value = json.template get<double>() != 0;
            else
                place.Expected("true or false");
        } else if constexpr (std::is_enum_v<T>) {
            if constexpr (HasNames<T>) {
                if (json.is_string()) return ReadName(json.get_ref<const std::string&>(), value, place);
            }
            auto number = std::underlying_type_t<T>(value);
            ReadJson(json, number, place);
            if constexpr (HasNames<T>) {
                if (size_t(number) >= EnumNames(value).size()) return ReadName({}, value, place);
            }
            value = T(number);
        } else if constexpr (std::is_arithmetic_v<T>) {
            if (!json.is_number()) return place.Expected("a number");
            // A double holds all but the longest whole numbers.
            if (sizeof(T) == 8 && json.is_number_integer()) return void(value = json.template get<T>());
            double number = json.template get<double>();
            constexpr double kLeast = double(std::numeric_limits<T>::lowest());
            constexpr double kMost = double(std::numeric_limits<T>::max());
            // The shortest text of the largest float is a little more than it.
            constexpr double kRoom = std::is_integral_v<T> ? 1 : 1e30;
            if (!(number > kLeast - kRoom && number < kMost + kRoom))
                return place.Expected("a smaller number");
            if (std::is_integral_v<T> && number != std::trunc(number))
                return place.Expected("a whole number");
            value = T(number);
        } else if constexpr (std::is_same_v<T, std::string>) {
            if (json.is_string())
                value = json.template get<std::string>();
            else
                place.Expected("a text");
        } else {
            static_assert(HasFields<T>, "a record needs FIELDS, another type its own JsonValue");
            if (json.is_object())
                ReadFields(json, value, place);
            else
                place.Expected("an object");
        }
    }
    static Json Write(const T& value) {
        if constexpr (std::is_enum_v<T>) {
            return std::underlying_type_t<T>(value);
        } else if constexpr (std::is_same_v<T, float>) {
            return ShortestDouble(value);
        } else if constexpr (HasFields<T>) {
            return WriteFields(value);
        } else {
            return value;
        }
    }

private:
    static void ReadName(std::string_view name, T& value, const JsonPlace& place) {
        std::string known;
        int number = 0;
        for (const char* candidate : EnumNames(value)) {
            if (name == candidate) return void(value = T(number));
            known += (number++ ? ", " : "") + std::string(candidate);
        }
        place.Expected("one of " + known + (name.empty() ? "" : ", not \"" + std::string(name) + '"'));
    }
};

template <class T>
struct JsonValue<std::vector<T>> {
    static void Read(const Json& json, std::vector<T>& list, const JsonPlace& place) {
        if (!json.is_array()) return place.Expected("a list");
        list.clear();
        list.reserve(json.size());
        for (const Json& element : json) {
            T value{};
            ReadJson(element, value, place.Row(int(list.size())));
            list.push_back(std::move(value));
        }
    }
    static Json Write(const std::vector<T>& list) {
        Json json = Json::array();
        for (const auto& element : list) json.push_back(WriteJson<T>(element));
        return json;
    }
};

template <class T, size_t N>
struct JsonValue<std::array<T, N>> {
    static void Read(const Json& json, std::array<T, N>& list, const JsonPlace& place) {
        if (!json.is_array() || json.size() > N) return place.Expected("a list of " + std::to_string(N));
        for (size_t i = 0; i < json.size(); ++i) ReadJson(json[i], list[i], place.Row(int(i)));
    }
    static Json Write(const std::array<T, N>& list) {
        Json json = Json::array();
        for (const T& element : list) json.push_back(WriteJson(element));
        return json;
    }
};

template <class T>
struct JsonValue<std::map<std::string, T>> {
    static void Read(const Json& json, std::map<std::string, T>& map, const JsonPlace& place) {
        if (!json.is_object()) return place.Expected("an object");
        for (const auto& [name, element] : json.items()) ReadJson(element, map[name], place.Member(name));
    }
    static Json Write(const std::map<std::string, T>& map) {
        Json json = Json::object();
        for (const auto& [name, element] : map) json[name] = WriteJson(element);
        return json;
    }
};

// Places, sizes and colours are objects by member name; authored files may also write short lists ([x, y]),
// and a colour as "#rrggbb" or "#rrggbbaa".
template <>
struct JsonValue<Vec2> {
    static void Read(const Json& json, Vec2& value, const JsonPlace& place);
    static Json Write(const Vec2& value);
};
template <>
struct JsonValue<Vec3> {
    static void Read(const Json& json, Vec3& value, const JsonPlace& place);
    static Json Write(const Vec3& value);
};
template <>
struct JsonValue<Color> {
    static void Read(const Json& json, Color& value, const JsonPlace& place);
    static Json Write(const Color& value);
};
template <>
struct JsonValue<Json> {
    static void Read(const Json& json, Json& value, const JsonPlace&) { value = json; }
    static Json Write(const Json& value) { return value; }
};

}  // namespace engine
