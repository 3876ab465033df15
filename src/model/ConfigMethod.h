#pragma once
#include <string>
#include <vector>

#include "engine/base/Math.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

// Small helpers that battle and menus share.
class ConfigMethod {
public:
    // A random place in the box, as far as it lies on the battlefield.
    static engine::Vec2 GetRandomInBattle(float xMin, float xMax, float yMin, float yMax);
    static std::string GetTime(int seconds);  // 01:05
    // Puts a text (type 1) or its icon (type 2) first, and both together around the centre. Another type
    // leaves them where they are. Without an icon the text stands alone in the centre.
    static void CenterTextAndIcon(float center, engine::Text& text, engine::Image* icon, int type);
    // indexGet different numbers below length, in rising order; all of them when there are not more.
    static std::vector<int> GetListRd(int length, int indexGet);
    // Splits an amount at random into so many parts.
    static std::vector<int> GetListChiaRd(int amount, int parts);
    // The same with parts between two shares of the amount; the last one takes what is left.
    static std::vector<int> GetListChiaDeuRd(int amount, int parts, float minRate, float maxRate);
};
