/*
 * Wraps a text in a rich-text color tag whose hex code includes the alpha.
 */
#include "framework/common/Debug.h"

#include "framework/common/math/ColorHelper.h"

namespace Utilities::Common {

std::string Debug::Colored(const std::string& text, engine::Color color) {
    // kNoColor is replaced by yellow.
    if (color == kNoColor) color = {1, 0.92156863f, 0.015686275f, 1};
    return "<color=\"#" + ColorHelper::ToHexWithAlpha(color) + "\">" + text + "</color>";
}

}  // namespace Utilities::Common
