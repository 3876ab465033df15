#pragma once
#include <memory>
#include <string>

#include "engine/data/Json.h"
#include "engine/scene/Object.h"

// Objects read from files in assets/, so that a screen can be changed without compiling:
//
//     { "name": "Row", "components": [ {"type": "Image", "sprite": "screens/inset"} ],
//       "rect": {"sizeDelta": [600, 96]},
//       "children": [ {"name": "btnOk", "from": "ui/YellowButton", "position": [240, 0]} ] }
//
// An object knows: name, active, layer, tag, position, angle, scale, rect (a widget's RectTransform),
// components, children. "from" begins with a copy of another template; those of its components and children
// that are named again, by type or name, are then changed instead of added. A reference field names an object
// of the same file ("btnOk" or "Bottom/btnOk"), or another template ("@panels/Row").
namespace engine {

class Template {
public:
    // The template of that path, read once; none (and a log line) when it is missing.
    static Object* Get(const std::string& path);
    static std::unique_ptr<Object> Read(const Json& json, const JsonPlace& place);
    // What a reference in a file means; none and a log line when nothing has that name.
    static Object* Resolve(const std::string& reference, const JsonPlace& place);
    static void Clear();
};

template <class T>
struct JsonValue<Ref<T>> {
    static void Read(const Json& json, Ref<T>& value, const JsonPlace& place) {
        if (!json.is_string()) return place.Expected("the name of an object");
        Object* object = Template::Resolve(json.get<std::string>(), place);
        if constexpr (std::is_same_v<T, Object>) {
            value = object;
        } else if (object) {
            value = object->GetComponent<T>();
            if (!value) place.Expected("an object with a " + std::string(T::kTypeName));
        }
    }
    static Json Write(const Ref<T>& value) {
        if (!value) return "";
        if constexpr (std::is_same_v<T, Object>)
            return value->Name();
        else
            return value->GetObject()->Name();
    }
};

}  // namespace engine
