#include "framework/net/ForeignJson.h"

#include "engine/data/Json.h"

namespace Utilities::Common {

namespace {

// Copying a value recurses, and finding a member takes as long as its object is wide.
bool IsOfModestShape(std::string_view text) {
    constexpr int kMostDepth = 32, kMostValues = 8000;
    int depth = 0, values = 0;
    bool inText = false;
    for (size_t i = 0; i < text.size(); ++i) {
        char letter = text[i];
        if (letter == '"') inText = !inText;
        if (inText) {
            if (letter == '\\') ++i;
            continue;
        }
        depth += (letter == '[' || letter == '{') - (letter == ']' || letter == '}');
        values += letter == ',';
        if (depth > kMostDepth || values > kMostValues) return false;
    }
    return true;
}

}  // namespace

engine::Json ParseForeignJson(std::string_view text) {
    if (!IsOfModestShape(text)) return engine::Json::value_t::discarded;
    return engine::Json::parse(text, nullptr, false);
}

}  // namespace Utilities::Common
