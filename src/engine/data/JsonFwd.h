#pragma once
#include <nlohmann/json_fwd.hpp>

// For headers that only name JSON: the full one (Json.h) costs every file that reads it a second to compile.
namespace engine {

using Json = nlohmann::ordered_json;
struct JsonPlace;
template <class T>
struct JsonValue;

}  // namespace engine
