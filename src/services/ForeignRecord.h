#pragma once
#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/Json.h"

// Records out of JSON that a server or another player's device wrote. Unlike the readers of authored files
// these log nothing and forgive nothing: a value of the wrong kind makes the record none.
namespace foreign {

inline bool Read(const engine::Json& json, std::string& text) {
    if (json.is_string()) text = json.get<std::string>();
    return json.is_string();
}

inline bool Read(const engine::Json& json, int& number) {
    bool fits = json.is_number() && std::abs(json.get<double>()) <= std::numeric_limits<int>::max();
    if (fits) number = int(json.get<double>());
    return fits;
}

// The elements of a list, which a database may also hand out as an object with numbers for keys. None is
// null.
std::optional<std::vector<const engine::Json*>> ElementsOf(const engine::Json& json);

template <engine::HasFields Record>
bool Read(const engine::Json& json, Record& record);

template <class T>
bool Read(const engine::Json& json, std::vector<T>& list) {
    auto elements = ElementsOf(json);
    list.clear();
    return elements &&
           std::ranges::all_of(*elements, [&](auto* element) { return Read(*element, list.emplace_back()); });
}

// Absent fields keep their defaults, but an object that has none of them is something else.
template <engine::HasFields Record>
bool Read(const engine::Json& json, Record& record) {
    bool fits = true, hasAny = false;
    engine::ForEachField<Record>([&](const char* name, auto member) {
        auto found = json.find(name);
        if (found == json.end() || found->is_null()) return;
        hasAny = true;
        fits = fits && Read(*found, record.*member);
    });
    return fits && hasAny;
}

// A name on one line, cut to a length that a screen can bear.
std::string Name(std::string_view text);

}  // namespace foreign
