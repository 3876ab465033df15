#include "engine/draw/Painter.h"

#include <SDL_image.h>

#include "engine/base/Log.h"
#include "engine/base/Prefetch.h"
#include "engine/draw/Screen.h"
#include "engine/draw/pixels/PainterBackend.h"

namespace engine {
namespace {

// In a crowd a sprite has left the cache since the last frame, and waiting for each in turn costs more than
// drawing it.
void PrefetchSprite(const Sprite& sprite, Look look) {
    constexpr int kLinesOfACopy = int(sizeof(Sprite::Pixels::Copy) + 63) / 64;
    Prefetch(&sprite.size);
    Prefetch(&sprite.pixels->atlas);
    Prefetch(sprite.pixels->copies[size_t(look)].data(), kLinesOfACopy);
}

}  // namespace

Painter::Painter() = default;
Painter::~Painter() = default;

void Painter::SetView(const Affine& toPixels) {
    mBackend->view = toPixels;
    mBackend->toScreen = Affine{1, 0, 0, -1, 0, mBackend->size.y} * toPixels;
}
const Affine& Painter::View() const { return mBackend->view; }
Vec2 Painter::WindowSize() const { return mBackend->size; }

void Painter::DrawSprite(const Sprite& sprite, const Affine& place, const Rect& area, const Color& color,
                         Look look, const Rect& part) {
    if (color.a <= 0) return;
    if (part != Rect{{0, 0}, {1, 1}})
        return void(mBackend->AddPart(sprite, place, area, mBackend->ToBytes(color), look, part));
    Vec2 size = area.Size();
    Affine fromShares = mBackend->ToScreen(place) * Affine{size.x, 0, 0, -size.y, area.min.x, area.max.y};
    float scale = Backend::ScaleOf(fromShares, {1 / sprite.size.x, 1 / sprite.size.y});
    mBackend->AddWhole(sprite, fromShares, scale, mBackend->ToBytes(color), look);
}

void Painter::DrawCuts(const Affine& place, std::span<const Cut> cuts, std::span<const Coat> coats) {
    // A cut that is squashed or a little stretched makes do with the pixels of the others.
    constexpr float kMostStretch = 1.4f;
    Affine toScreen = mBackend->ToScreen(place);
    float scale = Backend::ScaleOf(toScreen, {1, 1});
    std::array<SDL_Color, 2> colors{};
    coats = coats.first(std::min(coats.size(), colors.size()));
    for (size_t i = 0; i < coats.size(); ++i) colors[i] = mBackend->ToBytes(coats[i].color);
    for (const Coat& coat : coats)
        for (const Cut& cut : cuts) PrefetchSprite(*cut.sprite, coat.look);
    for (const auto& [sprite, own] : cuts) {
        float stretch = std::max(own->a * own->a + own->b * own->b, own->c * own->c + own->d * own->d);
        // A cut that is stretched further doubles its scale, so that one copy serves its whole swelling.
        float cutScale = scale;
        for (; stretch > kMostStretch * kMostStretch && cutScale < 8 * scale; stretch /= 4) cutScale *= 2;
        Affine fromShares = toScreen * *own *
                            Affine{sprite->size.x, 0, 0, sprite->size.y, sprite->origin.x, sprite->origin.y};
        // An outline fades before its drawing does, so a solid one has opaque cuts on it.
        for (size_t i = 0; i < coats.size(); ++i)
            mBackend->AddWhole(*sprite, fromShares, cutScale, colors[i], coats[i].look, colors[i].a == 255);
    }
}

void Painter::Prepare(const Sprite& sprite, float scale, const std::vector<Look>& looks) {
    mBackend->Order(sprite, looks, scale);
}

void Painter::PrepareNow(const Sprite& sprite, float scale, Look look) {
    mBackend->Find(sprite, look, scale);
}

void Painter::DrawShaded(const Sprite& sprite, const Affine& place, const Rect& area, const Color& color,
                         const CornerColors& shades) {
    SDL_Vertex* corner = color.a > 0 ? mBackend->AddPart(sprite, place, area, {}, Look::Normal) : nullptr;
    if (!corner) return;
    for (const Color* shade : {&shades.topLeft, &shades.topRight, &shades.bottomRight, &shades.bottomLeft})
        (corner++)->color = mBackend->ToBytes(*shade * color);
}

void Painter::DrawSliced(const Sprite& sprite, const Affine& place, const Rect& area, float unitsPerPixel,
                         const Color& color, Look look) {
    const auto& borders = sprite.borders;
    Vec2 size = area.Size();
    if (size.x <= 0 || size.y <= 0 || color.a <= 0) return;
    Affine toScreen = mBackend->ToScreen(place);
    // Too small for its corners: they shrink together.
    float scale = unitsPerPixel;
    if (float both = (borders.left + borders.right) * scale; both > size.x) scale *= size.x / both;
    if (float both = (borders.top + borders.bottom) * scale; both > size.y) scale *= size.y / both;
    const auto& copy = mBackend->Find(sprite, look, Backend::ScaleOf(toScreen, {scale, scale}));

    // The lines between the nine parts, as shares of the picture and as places.
    Vec2 own = sprite.size;
    bool slicesX = borders.left + borders.right > 0, slicesY = borders.top + borders.bottom > 0;
    float xScale = slicesX ? scale : size.x / own.x, yScale = slicesY ? scale : size.y / own.y;
    float shareX[4] = {copy.min.x, borders.left / own.x, 1 - borders.right / own.x, copy.max.x};
    float shareY[4] = {copy.min.y, borders.top / own.y, 1 - borders.bottom / own.y, copy.max.y};
    float placeX[4] = {area.min.x + copy.min.x * own.x * xScale, area.min.x + borders.left * xScale,
                       area.max.x - borders.right * xScale, area.max.x + (copy.max.x - 1) * own.x * xScale};
    float placeY[4] = {area.max.y - copy.min.y * own.y * yScale, area.max.y - borders.top * yScale,
                       area.min.y + borders.bottom * yScale, area.min.y - (copy.max.y - 1) * own.y * yScale};
    mBackend->Use(copy.texture);
    SDL_Color bytes = mBackend->ToBytes(color);
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            mBackend->AddQuad(toScreen, {placeX[column], placeY[row]}, {placeX[column + 1], placeY[row + 1]},
                              copy.uv + copy.uvPerShare * Vec2{shareX[column], shareY[row]},
                              copy.uv + copy.uvPerShare * Vec2{shareX[column + 1], shareY[row + 1]}, bytes);
}

void Painter::DrawRect(const Affine& place, const Rect& area, const Color& color) {
    TexturePart white = mBackend->atlas->White();
    mBackend->Use(white.texture);
    mBackend->AddQuad(mBackend->ToScreen(place), area.min, area.max, white.min, white.max,
                      mBackend->ToBytes(color));
}

void Painter::DrawMesh(const Sprite& sprite, std::span<const Vertex> vertices, std::span<const int> triangles,
                       Look look) {
    const auto& copy =
        mBackend->Find(sprite, look, Backend::ScaleOf(mBackend->toScreen, Vec2{1, 1} / kPixelsPerUnit));
    int first = mBackend->Use(copy.texture);
    for (const Vertex& vertex : vertices)
        mBackend->AddVertex(mBackend->toScreen * vertex.place, copy.uv + copy.uvPerShare * vertex.uv,
                            mBackend->ToBytes(vertex.color));
    for (int index : triangles) *mBackend->indices.Extend(1) = first + index;
}

float Painter::SnapToPixels(Affine& place) const {
    Affine toScreen = mBackend->ToScreen(place);
    float scale = toScreen.a;
    if (toScreen.b != 0 || toScreen.c != 0 || std::abs(scale / mBackend->canvasScale - 1) > 0.001f) return 0;
    Vec2 shift{std::round(toScreen.e) - toScreen.e, std::round(toScreen.f) - toScreen.f};
    place.e += shift.x / mBackend->toScreen.a;
    place.f += shift.y / mBackend->toScreen.d;
    return scale;
}

void Painter::PushOpacity(float opacity) {
    mBackend->opacity.push_back(mBackend->opacity.back() * std::clamp(opacity, 0.f, 1.f));
}
void Painter::PopOpacity() {
    if (mBackend->opacity.size() > 1) mBackend->opacity.pop_back();
}

void Painter::PushClip(const Affine& place, const Rect& area) {
    Affine toScreen = mBackend->ToScreen(place);
    Vec2 a = toScreen * area.min, b = toScreen * area.max;
    int left = int(std::lround(std::min(a.x, b.x))), right = int(std::lround(std::max(a.x, b.x)));
    int top = int(std::lround(std::min(a.y, b.y))), bottom = int(std::lround(std::max(a.y, b.y)));
    if (!mBackend->clips.empty()) {
        const SDL_Rect& outer = mBackend->clips.back();
        left = std::max(left, outer.x), right = std::min(right, outer.x + outer.w);
        top = std::max(top, outer.y), bottom = std::min(bottom, outer.y + outer.h);
    }
    mBackend->clips.push_back({left, top, std::max(0, right - left), std::max(0, bottom - top)});
    mBackend->ApplyClip();
}
void Painter::PopClip() {
    if (mBackend->clips.empty()) return;
    mBackend->clips.pop_back();
    mBackend->ApplyClip();
}

std::optional<Painter::Aside> Painter::BeginAside(const Rect& area) {
    // Whole pixels, so that it comes back as sharp as it is.
    const Rect window{{}, mBackend->size}, seen = BoundsOf(mBackend->toScreen, area);
    const Vec2 from{std::max(std::floor(seen.min.x), 0.f), std::max(std::floor(seen.min.y), 0.f)};
    const Vec2 to{std::min(std::ceil(seen.max.x), window.max.x),
                  std::min(std::ceil(seen.max.y), window.max.y)};
    if (from.x >= to.x || from.y >= to.y) return std::nullopt;
    const std::optional<Vec2> corner = mBackend->TakeRoomAside(to - from);
    if (!corner) return std::nullopt;
    Affine& view = mBackend->toScreen;
    view = Affine{1, 0, 0, 1, corner->x - from.x, corner->y - from.y} * view;
    return Aside{{from, to}, {*corner, *corner + to - from}};
}

void Painter::EndAside(const Aside& picture) {
    const Vec2 back = picture.seen.min - picture.spot.min;
    mBackend->toScreen = Affine{1, 0, 0, 1, back.x, back.y} * mBackend->toScreen;
}

void Painter::DrawAside(const Aside& picture, float opacity) {
    const Vec2 size = mBackend->size, perPixel{1 / size.x, 1 / size.y};
    mBackend->SetBlending(Atlas::BlendingOfAside());
    mBackend->Use(mBackend->atlas->Aside(size));
    mBackend->AddQuad({}, picture.seen.min, picture.seen.max, picture.spot.min * perPixel,
                      picture.spot.max * perPixel, mBackend->ToBytes({opacity, opacity, opacity, opacity}));
    mBackend->SetBlending(SDL_BLENDMODE_BLEND);
}

Color Painter::PixelAt(Vec2 pixel) const {
    Screen::PaintToRead();
    mBackend->Flush();
    SDL_Rect picture;
    SDL_RenderGetViewport(mBackend->renderer, &picture);
    SDL_Rect area{int(pixel.x), picture.y + int(mBackend->size.y) - 1 - int(pixel.y), 1, 1};
    Uint8 bytes[4] = {};
    SDL_RenderReadPixels(mBackend->renderer, &area, SDL_PIXELFORMAT_RGBA32, bytes, 4);
    return {bytes[0] / 255.f, bytes[1] / 255.f, bytes[2] / 255.f, bytes[3] / 255.f};
}

bool Painter::SavePicture(const std::filesystem::path& png) {
    std::error_code refused;  // then the picture itself says so
    std::filesystem::create_directories(png.parent_path(), refused);
    Screen::PaintToRead();
    mBackend->Flush();
    int width = int(mBackend->size.x), height = int(mBackend->size.y);
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 24, SDL_PIXELFORMAT_RGB24);
    bool saved = surface &&
                 SDL_RenderReadPixels(mBackend->renderer, nullptr, SDL_PIXELFORMAT_RGB24, surface->pixels,
                                      surface->pitch) == 0 &&
                 IMG_SavePNG(surface, png.string().c_str()) == 0;
    SDL_FreeSurface(surface);
    if (!saved) Log::Error("The picture " + png.string() + " was not written: " + SDL_GetError());
    return saved;
}

}  // namespace engine
