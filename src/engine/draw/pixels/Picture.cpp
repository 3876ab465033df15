/*
 * Brings images, SDL surfaces and SVG text into one layout of four bytes a pixel without gaps, and
 * reworks such pixels on the processor. What SDL_image loads goes through FromSurface, so the
 * other methods can index it directly. MakeWhite and MakeGrey work in place; the rest give back a
 * new picture. An SvgDrawing checks its text once and keeps the view and the body, before which
 * DrawPart sets a new opening tag for the part and scale wanted.
 */
#include "engine/draw/pixels/Picture.h"

#include <SDL_image.h>

#include <cstdio>
#include <cstring>
#include <pugixml.hpp>

#include "engine/jobs/Jobs.h"

namespace engine {

Picture Picture::FromSurface(SDL_Surface* surface) {
    // The surface is freed even when the conversion fails; the null that comes back then ends in
    // an empty picture.
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32) {
        SDL_Surface* plain = SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0);
        SDL_FreeSurface(surface);
        surface = plain;
    }
    if (!surface) return {};
    Picture picture(surface->w, surface->h);
    for (int y = 0; y < surface->h; ++y)
        std::memcpy(picture.At(0, y), static_cast<char*>(surface->pixels) + size_t(y) * surface->pitch,
                    size_t(surface->w) * 4);
    SDL_FreeSurface(surface);
    return picture;
}

Picture Picture::Decode(std::string_view file) {
    return FromSurface(IMG_Load_RW(SDL_RWFromConstMem(file.data(), int(file.size())), 1));
}

Picture Picture::Part(const Rect& area) const {
    // The right edge is clamped from left on and the bottom from top on, so no size falls below
    // zero. In a width of 10, an area from 12 to 15 gives left 10 and right 10.
    int left = std::clamp(int(area.min.x), 0, width), right = std::clamp(int(area.max.x), left, width);
    int top = std::clamp(int(area.min.y), 0, height), bottom = std::clamp(int(area.max.y), top, height);
    Picture part(right - left, bottom - top);
    for (int row = 0; row < part.height; ++row)
        std::copy_n(At(left, top + row), size_t(part.width) * 4, part.At(0, row));
    return part;
}

Rect Picture::VisiblePart() const {
    // The bounds start inside out, so a picture with nothing in it fails left < right. The ends
    // lie one past the last visible pixel: opacities 0 0 9 0 give begin 2 and end 3.
    int left = width, right = 0, top = height, bottom = 0;
    for (int y = 0; y < height; ++y) {
        int begin = 0, end = width;
        while (begin < end && At(begin, y)[3] == 0) ++begin;
        while (begin < end && At(end - 1, y)[3] == 0) --end;
        if (begin == end) continue;
        left = std::min(left, begin), right = std::max(right, end);
        top = std::min(top, y), bottom = y + 1;
    }
    return left < right ? Rect{{float(left), float(top)}, {float(right), float(bottom)}} : Rect{};
}

Picture Picture::Halved() const {
    Picture half((width + 1) / 2, (height + 1) / 2);
    for (int y = 0; y < half.height; ++y)
        for (int x = 0; x < half.width; ++x) {
            int right = std::min(2 * x + 1, width - 1), below = std::min(2 * y + 1, height - 1);
            const uint8_t* four[] = {At(2 * x, 2 * y), At(right, 2 * y), At(2 * x, below), At(right, below)};
            int opacity = 0, sum[3] = {};
            for (const uint8_t* pixel : four) {
                opacity += pixel[3];
                // Colours are weighted by opacity, or the hidden colour of clear pixels would
                // bleed into the edges. One opaque red pixel among three clear ones stays full
                // red, with opacity 255 / 4 = 63. Four clear ones would divide by zero, so the
                // first one's colour is taken.
                for (int i = 0; i < 3; ++i) sum[i] += pixel[i] * pixel[3];
            }
            uint8_t* target = half.At(x, y);
            for (int i = 0; i < 3; ++i) target[i] = uint8_t(opacity ? sum[i] / opacity : four[0][i]);
            target[3] = uint8_t(opacity / 4);
        }
    return half;
}

void Picture::MakeWhite() {
    for (size_t i = 0; i < rgba.size(); i += 4) rgba[i] = rgba[i + 1] = rgba[i + 2] = 255;
}

void Picture::MakeGrey() {
    for (size_t i = 0; i < rgba.size(); i += 4)
        rgba[i] = rgba[i + 1] = rgba[i + 2] =
            uint8_t((rgba[i] * 77 + rgba[i + 1] * 150 + rgba[i + 2] * 29) >> 8);
}

namespace {
// So many values at a time, which the compiler makes one step of.
constexpr int kLanes = 8;
void RaiseTo(int16_t* __restrict values, const int16_t* __restrict least, int16_t plus) {
    for (int i = 0; i < kLanes; ++i) values[i] = std::max(values[i], int16_t(least[i] + plus));
}
}  // namespace

// Stamps a disc on the visible pixels and keeps the highest sum of disc and opacity at each place.
// The margin alone sets the size of the result; the disc fades out at radius + 1, and what lies
// beyond the margin is not drawn.
Picture Picture::Grown(float radius, int margin) const {
    // How much a fully covered pixel gives to the ones around it. The rows are filled up with nothing.
    int across = 2 * margin + 1, row = (across + kLanes - 1) / kLanes * kLanes;
    // With margin 3, across is 7 and row is 8. The filling of -255 plus an opacity of at most 255
    // cannot exceed 0, so lanes that run into the next row change nothing there; after the last
    // row they land in the extra kLanes of opacity.
    std::vector<int16_t> disc(size_t(across) * row, -255);
    for (int y = 0; y < across; ++y)
        for (int x = 0; x < across; ++x) {
            float left = radius - Vec2{float(x - margin), float(y - margin)}.Length();
            // At radius 2, a place 2.5 away has left -0.5 and holds -127: an opaque pixel gives it
            // 128, one of opacity 128 gives it 1.
            disc[size_t(y) * row + x] = int16_t(std::clamp(left, -1.f, 1.f) * 255);
        }
    Picture grown(width + 2 * margin, height + 2 * margin);
    size_t pixels = size_t(grown.width) * grown.height;
    std::vector<int16_t> opacity(pixels + kLanes);
    auto from = [&](int x, int y) {
        return x < 0 || y < 0 || x >= width || y >= height ? uint8_t(0) : At(x, y)[3];
    };
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            int own = from(x, y);
            if (own == 0) continue;
            int16_t* target = &opacity[size_t(y) * grown.width + x];  // the disc's upper left
            if (own == 255 &&
                std::min({from(x - 1, y), from(x + 1, y), from(x, y - 1), from(x, y + 1)}) == 255) {
                // Only the rim can reach further than its neighbours do.
                target[size_t(margin) * grown.width + margin] = 255;
                continue;
            }
            // A partly covered pixel has the edge inside it, and reaches that much less far.
            for (int dy = 0; dy < across; ++dy, target += grown.width)
                for (int dx = 0; dx < row; dx += kLanes)
                    RaiseTo(target + dx, &disc[size_t(dy) * row + dx], int16_t(own));
        }
    }
    std::fill(grown.rgba.begin(), grown.rgba.end(), uint8_t(255));
    for (size_t i = 0; i < pixels; ++i) grown.rgba[i * 4 + 3] = uint8_t(std::min<int>(opacity[i], 255));
    return grown;
}

namespace {
// The SVG reader rounds down the colour of a faint pixel to one of as few steps as its opacity has. On the
// soft edge of a light shape that leaves dark specks, which show where the picture is turned or enlarged. So
// faint pixels take the colour of their most solid neighbour.
void MendFaintPixels(Picture& picture) {
    constexpr int kFaint = 16;
    for (int y = 1; y + 1 < picture.height; ++y)
        for (int x = 1; x + 1 < picture.width; ++x) {
            uint8_t* pixel = picture.At(x, y);
            if (pixel[3] == 0 || pixel[3] >= kFaint) continue;
            const uint8_t* solid = pixel;
            for (const uint8_t* beside :
                 {picture.At(x - 1, y), picture.At(x + 1, y), picture.At(x, y - 1), picture.At(x, y + 1)})
                if (beside[3] > solid[3]) solid = beside;
            std::copy_n(solid, 3, pixel);
        }
}
}  // namespace

SvgDrawing::SvgDrawing(std::string_view text) {
    // The library draws whatever it understands of a broken text, so that is found out here.
    pugi::xml_document document;
    if (!document.load_buffer(text.data(), text.size())) return;
    pugi::xml_node svg = document.child("svg");
    float x = 0, y = 0, width = svg.attribute("width").as_float(),
          height = svg.attribute("height").as_float();
    // A viewBox overrides the width and height attributes. Without one, sscanf stores nothing, and
    // they stand with the corner at 0, 0.
    std::sscanf(svg.attribute("viewBox").value(), "%f%*[ ,]%f%*[ ,]%f%*[ ,]%f", &x, &y, &width, &height);
    // The whole condition is negated so that NaN, which fails these comparisons, is turned away
    // too. mView then keeps no size, and IsReadable says no.
    if (!(width > 0 && height > 0 && width < 20000 && height < 20000 && std::abs(x) < 1e6 &&
          std::abs(y) < 1e6))
        return;
    mView = {{x, y}, {x + width, y + height}};
    mBody = text.substr(text.find('>', text.find("<svg")) + 1);
}

Picture SvgDrawing::DrawPart(const Rect& view, float scale) const {
    char header[256];
    Vec2 size = view.Size();
    // The body keeps its own coordinates: viewBox picks the part, width and height its pixels. A
    // view of 100 x 50 at scale 2 becomes 200 x 100.
    std::snprintf(
        header, sizeof header,
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="%.4f" height="%.4f" viewBox="%.9g %.9g %.9g %.9g">)",
        size.x * scale, size.y * scale, view.min.x, view.min.y, size.x, size.y);
    std::string text = header + mBody;
    Picture picture =
        Picture::FromSurface(IMG_LoadTyped_RW(SDL_RWFromConstMem(text.data(), int(text.size())), 1, "SVG"));
    MendFaintPixels(picture);
    return picture;
}

Picture SvgDrawing::Draw(const Rect& view, float scale) const {
    constexpr int kRows = 96;
    int width = int(std::ceil(view.Size().x * scale)), height = int(std::ceil(view.Size().y * scale));
    if (width * height < 1 << 19) return DrawPart(view, scale);
    // A background takes long: its strips are drawn side by side.
    Picture whole(width, height);
    // A height of 200 makes 3 strips of 96, 96 and 8 rows. No two write to the same row of whole,
    // so they need no lock.
    Jobs::For((height + kRows - 1) / kRows, 1, [&](int strip) {
        int first = strip * kRows, rows = std::min(kRows, height - first);
        float top = view.min.y + float(first) / scale;
        Picture part = DrawPart({{view.min.x, top}, {view.max.x, top + float(rows) / scale}}, scale);
        // A strip may come back a little smaller or larger than planned, or empty if it failed.
        // What it lacks stays clear in whole.
        for (int row = 0; row < std::min(rows, part.height); ++row)
            std::memcpy(whole.At(0, first + row), part.At(0, row), size_t(std::min(width, part.width)) * 4);
    });
    return whole;
}

}  // namespace engine
