#include "services/ForeignRecord.h"

#include "engine/base/Utf8.h"
#include "framework/common/Text.h"

namespace foreign {

std::optional<std::vector<const engine::Json*>> ElementsOf(const engine::Json& json) {
    if (!json.is_structured()) return std::nullopt;
    std::map<int, const engine::Json*> byIndex;
    for (const auto& member : json.items()) {
        std::optional<int> index = Utilities::Common::ParseInt(member.key());
        if (!index) return std::nullopt;
        if (!member.value().is_null()) byIndex[*index] = &member.value();
    }
    std::vector<const engine::Json*> elements;
    for (const auto& [index, element] : byIndex) elements.push_back(element);
    return elements;
}

std::string Name(std::string_view text) {
    constexpr int kMostLetters = 40;
    std::string name;
    size_t at = 0;
    for (int count = 0; count < kMostLetters && at < text.size(); ++count)
        name += engine::ToUtf8(std::max(engine::NextLetter(text, at), U' '));
    return name;
}

}  // namespace foreign
