/*
 * Converts between JSON texts and vectors of records, strings or numbers. Reading parses the text,
 * checks the kind of each element with Fits and only then fills the vector, so one misfit refuses
 * the whole list. The array forms simply forward to the list forms.
 */
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "framework/debug/Debug.h"

namespace Utilities::Common {

// Lists of records as JSON texts: the design tables and the stored savers.
class JsonHelper {
public:
    // None when the text is no list of such elements; the log then names the element's type.
    template <class T>
    static std::optional<std::vector<T>> GetJsonList(std::string_view text) {
        engine::Json json = engine::TryParseJson(text);
        bool fits = json.is_array();
        // Stops at the first misfit. An empty array passes and gives an empty list, which callers
        // can tell from nullopt.
        for (size_t i = 0; fits && i < json.size(); ++i) fits = Fits<T>(json[i]);
        if (!fits) {
            Debug::LogError(TypeName<T>());
            return std::nullopt;
        }
        std::vector<T> list;
        engine::ReadJson(json, list, engine::JsonPlace{TypeName<T>()});
        return list;
    }
    template <class T>
    static std::optional<std::vector<T>> GetJsonArray(std::string_view text) {
        return GetJsonList<T>(text);
    }
    template <class T>
    static std::string ListToJson(const std::vector<T>& list) {
        return engine::WriteJsonText(engine::WriteJson(list));
    }
    template <class T>
    static std::string ArrayToJson(const std::vector<T>& array) {
        return ListToJson(array);
    }

private:
    template <class T>
    static constexpr const char* TypeName() {
        // A type that has no fields and is not std::string counts as a number, here and in Fits
        // alike; the two must stay in step.
        if constexpr (engine::HasFields<T>) return T::kTypeName;
        return std::is_same_v<T, std::string> ? "text" : "number";
    }
    template <class T>
    static bool Fits(const engine::Json& element) {
        if constexpr (engine::HasFields<T>) return element.is_object();
        if constexpr (std::is_same_v<T, std::string>) return element.is_string();
        return element.is_number();
    }
};

}  // namespace Utilities::Common
