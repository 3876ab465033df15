#include "engine/draw/pixels/Picture.h"

#include <SDL_image.h>

#include <cstdio>
#include <cstring>
#include <pugixml.hpp>

namespace engine {

Picture Picture::FromSurface(SDL_Surface* surface) {
    if (!surface) return {};
    SDL_Surface* plain = SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0);
    SDL_FreeSurface(surface);
    if (!plain) return {};
    Picture picture(plain->w, plain->h);
    for (int y = 0; y < plain->h; ++y)
        std::memcpy(picture.At(0, y), static_cast<char*>(plain->pixels) + size_t(y) * plain->pitch,
                    size_t(plain->w) * 4);
    SDL_FreeSurface(plain);
    return picture;
}

Picture Picture::Decode(std::string_view file) {
    return FromSurface(IMG_Load_RW(SDL_RWFromConstMem(file.data(), int(file.size())), 1));
}

Picture Picture::Part(const Rect& area) const {
    int left = std::clamp(int(area.min.x), 0, width), right = std::clamp(int(area.max.x), left, width);
    int top = std::clamp(int(area.min.y), 0, height), bottom = std::clamp(int(area.max.y), top, height);
    Picture part(right - left, bottom - top);
    for (int row = 0; row < part.height; ++row)
        std::memcpy(part.At(0, row), At(left, top + row), size_t(part.width) * 4);
    return part;
}

void Picture::MakeWhite() {
    for (size_t i = 0; i < rgba.size(); i += 4) rgba[i] = rgba[i + 1] = rgba[i + 2] = 255;
}

void Picture::MakeGrey() {
    for (size_t i = 0; i < rgba.size(); i += 4)
        rgba[i] = rgba[i + 1] = rgba[i + 2] =
            uint8_t((rgba[i] * 77 + rgba[i + 1] * 150 + rgba[i + 2] * 29) >> 8);
}

Picture Picture::Grown(float radius, int margin) const {
    // The darkest of all pixels within reach, in planes of opacity alone, so that the compiler can take many
    // at once.
    int reach = margin, wide = width + 2 * reach, high = height + 2 * reach;
    std::vector<uint8_t> from(size_t(width) * height), to(size_t(wide) * high);
    for (size_t i = 0; i < from.size(); ++i) from[i] = rgba[i * 4 + 3];
    for (int dy = -reach; dy <= reach; ++dy) {
        for (int dx = -reach; dx <= reach; ++dx) {
            float share = std::clamp(radius + 0.5f - std::sqrt(float(dx * dx + dy * dy)), 0.f, 1.f);
            auto weight = uint16_t(share * 256);
            if (weight == 0) continue;
            for (int y = 0; y < height; ++y) {
                const uint8_t* source = &from[size_t(y) * width];
                uint8_t* target = &to[size_t(y + reach + dy) * wide + reach + dx];
                for (int x = 0; x < width; ++x)
                    target[x] = std::max(target[x], uint8_t((source[x] * weight) >> 8));
            }
        }
    }
    Picture grown(wide, high);
    std::fill(grown.rgba.begin(), grown.rgba.end(), uint8_t(255));
    for (size_t i = 0; i < to.size(); ++i) grown.rgba[i * 4 + 3] = to[i];
    return grown;
}

SvgDrawing::SvgDrawing(std::string_view text) {
    size_t begin = text.find("<svg"), end = text.find('>', begin);
    if (begin == text.npos || end == text.npos) return;
    std::string tag(text.substr(begin, end - begin));
    if (tag.back() == '/') tag.pop_back();
    pugi::xml_document header;
    if (!header.load_string((tag + "/>").c_str())) return;
    pugi::xml_node svg = header.child("svg");
    float x = 0, y = 0, width = svg.attribute("width").as_float(),
          height = svg.attribute("height").as_float();
    std::sscanf(svg.attribute("viewBox").value(), "%f%*[ ,]%f%*[ ,]%f%*[ ,]%f", &x, &y, &width, &height);
    if (!(width > 0 && height > 0 && width < 20000 && height < 20000 && std::abs(x) < 1e6 &&
          std::abs(y) < 1e6))
        return;
    mView = {{x, y}, {x + width, y + height}};
    mBody = text.substr(end + 1);
}

Picture SvgDrawing::Draw(const Rect& view, float scale) const {
    char header[256];
    Vec2 size = view.Size();
    std::snprintf(
        header, sizeof header,
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="%.4f" height="%.4f" viewBox="%g %g %g %g">)",
        size.x * scale, size.y * scale, view.min.x, view.min.y, size.x, size.y);
    std::string text = header + mBody;
    return Picture::FromSurface(
        IMG_LoadTyped_RW(SDL_RWFromConstMem(text.data(), int(text.size())), 1, "SVG"));
}

}  // namespace engine
