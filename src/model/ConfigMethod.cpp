#include "model/ConfigMethod.h"

#include <algorithm>
#include <cstdio>
#include <numeric>

#include "engine/base/Random.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "model/ConfigGP.h"

using engine::Random;

engine::Vec2 ConfigMethod::GetRandomInBattle(float xMin, float xMax, float yMin, float yMax) {
    auto draw = [](float min, float max, float mapMin, float mapMax) {
        return Random::Range(std::clamp(min, mapMin, mapMax), std::clamp(max, mapMin, mapMax));
    };
    float x = draw(xMin, xMax, ConfigGP::xMinMap, ConfigGP::xMaxMap);
    float y = draw(yMin, yMax, ConfigGP::yMinMap, ConfigGP::yMaxMap);
    return {x, y};
}

std::string ConfigMethod::GetTime(int seconds) {
    char text[32];
    std::snprintf(text, sizeof text, "%02d:%02d", seconds / 60, seconds % 60);
    return text;
}

void ConfigMethod::CenterTextAndIcon(float center, engine::Text& text, engine::Image* icon, int type) {
    auto place = [line = text.GetObject()->LocalPosition()](engine::Graphic& widget, float x) {
        widget.GetObject()->SetLocalPosition({x, line.y, line.z});
    };
    if (!icon) return place(text, center);
    if (type != 1 && type != 2) return;
    float textWidth = text.PreferredSize().x;
    float iconWidth = icon->PreferredSize().x * icon->GetObject()->LocalScale().x;
    float start = center - (textWidth + iconWidth) / 2;
    place(text, start + textWidth / 2 + (type == 2 ? iconWidth : 0));
    place(*icon, start + iconWidth / 2 + (type == 2 ? 0 : textWidth));
}

std::vector<int> ConfigMethod::GetListRd(int length, int indexGet) {
    std::vector<int> list(size_t(std::max(length, 0)));
    std::iota(list.begin(), list.end(), 0);
    while (int(list.size()) > std::max(indexGet, 0))
        list.erase(list.begin() + Random::Range(0, int(list.size())));
    return list;
}

namespace {

// Random slots take what draw(rest) gives until nothing is left; the last slot takes the rest.
template <class Draw>
std::vector<int> Split(int amount, int parts, Draw draw) {
    std::vector<int> result(size_t(std::max(parts, 0)));
    for (std::vector<int> slots = ConfigMethod::GetListRd(parts, parts); !slots.empty() && amount > 0;) {
        int place = Random::Range(0, int(slots.size()));
        int part = slots.size() == 1 ? amount : draw(amount);
        result[size_t(slots[size_t(place)])] = part;
        slots.erase(slots.begin() + place);
        amount -= part;
    }
    return result;
}

}  // namespace

std::vector<int> ConfigMethod::GetListChiaRd(int amount, int parts) {
    return Split(amount, parts, [](int rest) { return Random::Range(0, rest + 1); });
}

std::vector<int> ConfigMethod::GetListChiaDeuRd(int amount, int parts, float minRate, float maxRate) {
    int low = int(float(amount) * minRate), high = std::max(int(float(amount) * maxRate), low);
    return Split(amount, parts, [=](int) { return Random::Range(low, high); });
}
