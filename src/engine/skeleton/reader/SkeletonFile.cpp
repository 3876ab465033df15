#include "engine/skeleton/reader/SkeletonFile.h"

#include <limits>

namespace engine {

const float skeletonfile::Numbers::kNoKey = std::numeric_limits<float>::quiet_NaN();

void JsonValue<skeletonfile::BonePlace>::Read(const Json& json, skeletonfile::BonePlace& value,
                                              const JsonPlace& place) {
    bool named = json.is_array() && json.size() == 3;
    if (!named && !(json.is_array() && json.size() == 2)) return place.Expected("[x, y] or [\"bone\", x, y]");
    if (named) ReadJson(json[0], value.bone, place.Row(0));
    size_t x = named ? 1 : 0;
    ReadJson(json[x], value.place.x, place.Row(int(x)));
    ReadJson(json[x + 1], value.place.y, place.Row(int(x + 1)));
}

void JsonValue<skeletonfile::Numbers>::Read(const Json& json, skeletonfile::Numbers& value,
                                            const JsonPlace& place) {
    if (json.is_number()) return ReadJson(json, value.added, place);
    if (!json.is_array()) return place.Expected("a number for each moment");
    value.keys.assign(json.size(), skeletonfile::Numbers::kNoKey);
    for (size_t i = 0; i < json.size(); ++i)
        if (!json[i].is_null()) ReadJson(json[i], value.keys[i], place.Row(int(i)));
}

void JsonValue<skeletonfile::Shown>::Read(const Json& json, skeletonfile::Shown& value,
                                          const JsonPlace& place) {
    if (!json.is_array()) return place.Expected("a variant for each moment");
    value.variants.clear();
    for (const Json& element : json) {
        std::string variant = value.variants.empty() ? "" : value.variants.back();
        if (!element.is_null()) ReadJson(element, variant, place.Row(int(value.variants.size())));
        value.variants.push_back(variant);
    }
}

void JsonValue<skeletonfile::Animation>::Read(const Json& json, skeletonfile::Animation& value,
                                              const JsonPlace& place) {
    if (!json.is_object()) return place.Expected("a table");
    ReadFields(json, value, place);
    for (const auto& [name, element] : json.items()) {
        bool isField = name == "note";
        ForEachField<skeletonfile::Animation>(
            [&, &key = name](const char* field, auto) { isField |= key == field; });
        if (isField) continue;
        skeletonfile::Row& row = value.rows[name] = {};
        ReadJson(element, row, place.Member(name));
    }
}

}  // namespace engine
