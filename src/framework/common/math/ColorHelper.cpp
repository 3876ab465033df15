#include "framework/common/math/ColorHelper.h"

#include <algorithm>
#include <cstdio>

namespace Utilities::Common {

std::string ColorHelper::ToHex(engine::Color color) { return ToHexWithAlpha(color).substr(0, 6); }

std::string ColorHelper::ToHexWithAlpha(engine::Color color) {
    char text[9];
    std::snprintf(text, sizeof text, "%08X", unsigned(ColorToInt(color)));
    return text;
}

int32_t ColorHelper::ColorToInt(engine::Color color) {
    auto byte = [](float channel) { return uint32_t(std::lround(std::clamp(channel, 0.f, 1.f) * 255)); };
    return int32_t(byte(color.r) << 24 | byte(color.g) << 16 | byte(color.b) << 8 | byte(color.a));
}

engine::Color ColorHelper::IntToColor(int32_t value) {
    auto channel = [&](int shift) { return float(uint32_t(value) >> shift & 0xff) / 255; };
    return {channel(24), channel(16), channel(8), channel(0)};
}

}  // namespace Utilities::Common
