#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Math.h"

namespace Utilities::Common {

// Colours as texts ("#FF8C00", "0xFF8C00", "FF8C0080") and as whole numbers (red in the highest byte, alpha
// in the lowest), and some by name.
class ColorHelper {
public:
    static constexpr engine::Color HexToColor(std::string_view text) {
        // What remains of the text without "0x" and "#"; missing digits count as 0.
        char digits[8] = {};
        int count = 0;
        for (size_t i = 0; i < text.size(); ++i) {
            if (text[i] == '#') continue;
            if (text.substr(i, 2) == "0x") {
                ++i;
                continue;
            }
            if (count < 8) digits[count] = text[i];
            ++count;
        }
        auto channel = [&](int at) { return float(Digit(digits[at]) * 16 + Digit(digits[at + 1])) / 255; };
        return {channel(0), channel(2), channel(4), count == 8 ? channel(6) : 1.f};
    }
    static std::string ToHex(engine::Color color);           // RRGGBB
    static std::string ToHexWithAlpha(engine::Color color);  // RRGGBBAA
    static int32_t ColorToInt(engine::Color color);
    static engine::Color IntToColor(int32_t value);

    static const engine::Color CGBlue, ElectricBlue, CGRed, BrickRed, AcidGreen, AppleGreen, DarkPurple,
        ElectricPurple, DarkOrange, DeepPink, AmaranthPink, AfricanViolet, DarkViolet;

private:
    static constexpr int Digit(char digit) {
        if (digit >= '0' && digit <= '9') return digit - '0';
        if (digit >= 'a' && digit <= 'f') return digit - 'a' + 10;
        if (digit >= 'A' && digit <= 'F') return digit - 'A' + 10;
        return 0;
    }
};

inline constexpr engine::Color ColorHelper::CGBlue = HexToColor("#007AA5");
inline constexpr engine::Color ColorHelper::ElectricBlue = HexToColor("#7DF9FF");
inline constexpr engine::Color ColorHelper::CGRed = HexToColor("#E03C31");
inline constexpr engine::Color ColorHelper::BrickRed = HexToColor("#CB4154");
inline constexpr engine::Color ColorHelper::AcidGreen = HexToColor("#B0BF1A");
inline constexpr engine::Color ColorHelper::AppleGreen = HexToColor("#8DB600");
inline constexpr engine::Color ColorHelper::DarkPurple = HexToColor("#301934");
inline constexpr engine::Color ColorHelper::ElectricPurple = HexToColor("#BF00FF");
inline constexpr engine::Color ColorHelper::DarkOrange = HexToColor("#FF8C00");
inline constexpr engine::Color ColorHelper::DeepPink = HexToColor("#FF1493");
inline constexpr engine::Color ColorHelper::AmaranthPink = HexToColor("#F19CBB");
inline constexpr engine::Color ColorHelper::AfricanViolet = HexToColor("#B284BE");
inline constexpr engine::Color ColorHelper::DarkViolet = HexToColor("#9400D3");

class ColorExtension {
public:
    static constexpr engine::Color Invert(engine::Color color) {
        return {1 - color.r, 1 - color.g, 1 - color.b, color.a};
    }
};

}  // namespace Utilities::Common
