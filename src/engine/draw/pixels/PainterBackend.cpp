#include "engine/draw/pixels/PainterBackend.h"

#include <cmath>

#include "engine/jobs/Jobs.h"

namespace engine {

Painter::Backend::Backend(SDL_Renderer* renderer, Vec2 size) : renderer(renderer), size(size) {
    SDL_RendererInfo info;
    if (SDL_GetRendererInfo(renderer, &info) == 0 && info.max_texture_width > 0)
        largestTexture = std::min(info.max_texture_width, info.max_texture_height);
    atlas = std::make_unique<Atlas>(renderer, largestTexture);
    canvasScale = stepScale = size.y / 1080;
    ClearPages();
    // SDL's list of corners grows in the first frame that needs more, and that takes it ten frames' time.
    constexpr size_t kCornersOfAFullScreen = 90'000;
    const std::vector<SDL_Vertex> nothing(kCornersOfAFullScreen);
    SDL_RenderGeometry(renderer, atlas->White().texture, nothing.data(), int(nothing.size()), nullptr, 0);
    SDL_RenderFlush(renderer);
}

Painter::Backend::~Backend() {
    for (Ordered& order : ordered) {
        Jobs::Get(order.drawings);
        --order.sprite.pixels->orders;
    }
}

void Painter::Backend::BeginFrame(Vec2 newSize, float scale) {
    constexpr int kFramesOfTenSeconds = 600;
    Flush();
    ++frame;
    bool isFull = atlas->PagesFilled() > mostPages;
    // What is on the screen needs more room than there was.
    if (isFull && frame - lastCleared < kFramesOfTenSeconds) mostPages *= 2;
    // A dragged window passes through many sizes, but only for the one at which it rests are pictures drawn
    // anew.
    constexpr int kFramesAtRest = 15;
    if (std::exchange(size, newSize) != newSize) resized = frame;
    if (std::exchange(canvasScale, scale) != scale) isScaleNew = true;
    bool isResized = frame - resized >= kFramesAtRest && std::exchange(isScaleNew, false) &&
                     std::exchange(stepScale, scale) != scale;
    if (isFull || isResized) RenewAtlas();
    atlas->DropLargeUnusedSince(frame - kFramesOfTenSeconds);
    redrawn = 0;
    opacity = {1};
    clips.clear();
    ApplyClip();
    asideNext = {};
    asideRow = 0;
}

void Painter::Backend::BeginWindow(const Color& ground) {
    Flush();
    if (SDL_GetRenderTarget(renderer)) SDL_SetRenderTarget(renderer, nullptr);
    backdrop.Begin(ToBytes(Lerp(Color{0, 0, 0, 1}, ground.WithAlpha(1), ground.a)));
}

std::optional<Vec2> Painter::Backend::TakeRoomAside(Vec2 room) {
    if (!atlas->Aside(size)) return std::nullopt;
    if (asideNext.x + room.x > size.x) asideNext = {0, asideRow};
    if (asideNext.y + room.y > size.y) return std::nullopt;
    if (!SDL_GetRenderTarget(renderer)) {
        SDL_SetRenderTarget(renderer, atlas->Aside(size));
        SDL_SetRenderDrawColor(renderer, 0, 0, 0, 0);
        SDL_RenderClear(renderer);
    }
    asideRow = std::max(asideRow, asideNext.y + room.y);
    return std::exchange(asideNext, asideNext + Vec2{room.x, 0});
}

float Painter::Backend::ScaleOf(const Affine& toScreen, Vec2 unitsPerPixel) {
    float x = (toScreen.a * toScreen.a + toScreen.b * toScreen.b) * unitsPerPixel.x * unitsPerPixel.x;
    float y = (toScreen.c * toScreen.c + toScreen.d * toScreen.d) * unitsPerPixel.y * unitsPerPixel.y;
    return std::sqrt(std::max(x, y));
}

void Painter::Backend::AddWhole(const Sprite& sprite, const Affine& place, float scale, SDL_Color color,
                                Look look, bool isCovered) {
    if (!(scale > 0)) return;
    const Copy& copy = Find(sprite, look, scale);
    if (copy.isLarge && backdrop.IsGathering() && place.b == 0 && place.c == 0 && place.a != 0 &&
        place.d != 0)
        return backdrop.Add({copy.large.lock().get(), place * copy.min, place * copy.max, color});
    int first = Use(copy.texture);
    int holeCount = isCovered ? copy.hull.holeCount : 0, count = copy.hull.count + holeCount;
    if (count == 0) return;
    SDL_Vertex* vertex = vertices.Extend(size_t(count));
    const Affine own = place;  // stays in registers, as no vertex can overwrite it
    for (size_t i = 0; i < size_t(count); ++i) {
        Vec2 corner = own * copy.hull.corners[i], uv = copy.hullUv[i];
        *vertex++ = {{corner.x, corner.y}, color, {uv.x, uv.y}};
    }
    if (holeCount > 0) {
        int* index = indices.Extend(3 * size_t(count));
        for (size_t i = 0; i < 3 * size_t(count); ++i) index[i] = first + copy.hull.ring[i];
    } else {
        int* index = indices.Extend(3 * size_t(count - 2));
        for (int i = 2; i < count; ++i) *index++ = first, *index++ = first + i - 1, *index++ = first + i;
    }
}

SDL_Vertex* Painter::Backend::AddPart(const Sprite& sprite, const Affine& place, const Rect& area,
                                      SDL_Color color, Look look, const Rect& part) {
    Affine screen = ToScreen(place);
    Vec2 size = area.Size();
    float scale = ScaleOf(screen, {size.x / sprite.size.x, size.y / sprite.size.y});
    if (!(scale > 0)) return nullptr;
    const auto& copy = Find(sprite, look, scale);
    // Shares from the upper left; a side that is cut gets no soft edge.
    Vec2 min{part.min.x > 0 ? part.min.x : copy.min.x, part.max.y < 1 ? 1 - part.max.y : copy.min.y};
    Vec2 max{part.max.x < 1 ? part.max.x : copy.max.x, part.min.y > 0 ? 1 - part.min.y : copy.max.y};
    if (min.x >= max.x || min.y >= max.y) return nullptr;
    Use(copy.texture);
    AddQuad(screen, {area.min.x + min.x * size.x, area.max.y - min.y * size.y},
            {area.min.x + max.x * size.x, area.max.y - max.y * size.y}, copy.uv + copy.uvPerShare * min,
            copy.uv + copy.uvPerShare * max, color);
    return vertices.data() + vertices.size() - 4;
}

int Painter::Backend::Use(SDL_Texture* next) {
    if (texture != next || backdrop.IsGathering()) Flush();
    texture = next;
    return int(vertices.size());
}

void Painter::Backend::AddVertex(Vec2 place, Vec2 uv, SDL_Color color) {
    uv = InTexture(uv);
    *vertices.Extend(1) = {{place.x, place.y}, color, {uv.x, uv.y}};
}

void Painter::Backend::AddQuad(const Affine& place, Vec2 min, Vec2 max, Vec2 uvMin, Vec2 uvMax,
                               SDL_Color color) {
    int first = int(vertices.size());
    AddVertex(place * min, uvMin, color);
    AddVertex(place * Vec2{max.x, min.y}, {uvMax.x, uvMin.y}, color);
    AddVertex(place * max, uvMax, color);
    AddVertex(place * Vec2{min.x, max.y}, {uvMin.x, uvMax.y}, color);
    int* index = indices.Extend(6);
    for (int corner : {0, 1, 2, 0, 2, 3}) *index++ = first + corner;
}

void Painter::Backend::Flush() {
    if (backdrop.IsGathering()) backdrop.Draw(*this);
    if (indices.size() > 0) {
        if (texture) SDL_SetTextureBlendMode(texture, blending);
        SDL_RenderGeometry(renderer, texture, vertices.data(), int(vertices.size()), indices.data(),
                           int(indices.size()));
        onBatch(texture, {vertices.data(), vertices.size()}, {indices.data(), indices.size()});
    }
    vertices.clear();
    indices.clear();
}

void Painter::Backend::SetBlending(SDL_BlendMode mode) {
    Flush();
    blending = mode;
}

void Painter::Backend::ApplyClip() {
    Flush();
    SDL_RenderSetClipRect(renderer, clips.empty() ? nullptr : &clips.back());
}

SDL_Color Painter::Backend::ToBytes(const Color& color) const {
    auto byte = [](float value) { return Uint8(std::clamp(value, 0.f, 1.f) * 255 + 0.5f); };
    return {byte(color.r), byte(color.g), byte(color.b), byte(color.a * opacity.back())};
}

}  // namespace engine
