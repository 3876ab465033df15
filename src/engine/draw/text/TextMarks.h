#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

// One letter of a marked text, or one inline picture, with what the marks before it say.
struct MarkedLetter {
    char32_t letter = 0;  // 0 for a picture
    int picture = 0;
    bool bold = false;
    float size = 1;  // a share of the text's own size; below 0, pixels
    std::optional<Color> color;
};

// Splits a text at its marks, if it may have any. What is no mark stays text; broken UTF-8 becomes question
// marks.
std::vector<MarkedLetter> ReadMarks(std::string_view text, bool mayHaveMarks = true);

}  // namespace engine
