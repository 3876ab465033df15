#include "engine/draw/pixels/PainterBackend.h"

#include <cmath>

namespace engine {
namespace {

// Numbers of atlases never come twice, so that sprites notice when theirs is gone.
int sAtlases = 0;
// Pixels in a frame that are drawn anew only to be sharper.
constexpr size_t kMostRedrawn = 1 << 20;
// How far a copy may be stretched or shrunk before another one is drawn.
constexpr float kStretched = 1.12f, kShrunk = 0.49f;
// Round each picture lie transparent pixels of its edge's colour: turned edges fade out over them.
constexpr int kBorder = 2;
// In pixels of the screen; each costs as much time as its square.
constexpr float kWidestOutline = 64;

Picture WithBorder(const Picture& picture) {
    Picture framed(picture.width + 2 * kBorder, picture.height + 2 * kBorder);
    for (int y = 0; y < framed.height; ++y) {
        int fromY = std::clamp(y - kBorder, 0, picture.height - 1);
        for (int x = 0; x < framed.width; ++x) {
            int fromX = std::clamp(x - kBorder, 0, picture.width - 1);
            const uint8_t* from = picture.At(fromX, fromY);
            uint8_t* to = framed.At(x, y);
            std::copy(from, from + 4, to);
            if (fromX != x - kBorder || fromY != y - kBorder) to[3] = 0;
        }
    }
    return framed;
}

}  // namespace

Painter::Backend::Backend(SDL_Renderer* renderer)
    : renderer(renderer), atlas(std::make_unique<Atlas>(renderer)), atlasNumber(++sAtlases) {
    SDL_RendererInfo info;
    if (SDL_GetRendererInfo(renderer, &info) == 0 && info.max_texture_width > 0)
        largestTexture = std::min(info.max_texture_width, info.max_texture_height);
}
Painter::Backend::~Backend() = default;

void Painter::Backend::BeginFrame(float scale) {
    Flush();
    ++frame;
    bool isFull = atlas->PixelCount() > mostPixels;
    // What is on the screen needs more room than there was.
    if (isFull && frame - lastCleared < 600) mostPixels *= 2;
    if (isFull || scale != canvasScale) {
        texture = nullptr;
        atlas = std::make_unique<Atlas>(renderer);
        atlasNumber = ++sAtlases;
        canvasScale = scale;
        lastCleared = frame;
    }
    redrawn = 0;
    opacity = {1};
    clips.clear();
    ApplyClip();
}

Sprite::Pixels::Drawing Sprite::Pixels::As(Look look, Drawing drawing) const {
    if (look == Look::White) drawing.picture.MakeWhite();
    if (look == Look::Grey) drawing.picture.MakeGrey();
    if (look == Look::Outline) {
        float radius = std::clamp(growth * drawing.scale, 0.f, kWidestOutline);
        int margin = int(std::ceil(radius)) + 1;
        drawing.picture = drawing.picture.Grown(radius, margin);
        drawing.corner = drawing.corner - Vec2(float(margin), float(margin));
    }
    return drawing;
}

const Sprite::Pixels::Copy& Painter::Backend::Find(const Sprite& sprite, Look look, float scale) {
    Sprite::Pixels& pixels = *sprite.pixels;
    if (pixels.atlas != atlasNumber) {
        for (auto& copies : pixels.copies) copies.clear();
        pixels.atlas = atlasNumber;
    }
    auto& copies = pixels.copies[size_t(look)];
    auto use = [&](auto fits) {
        auto found = std::find_if(copies.begin(), copies.end(), fits);
        if (found == copies.end()) return false;
        std::swap(*found, copies.front());
        return true;
    };
    if (use([&](const auto& copy) {
            return scale <= copy.scale * kStretched && scale >= copy.scale * kShrunk;
        }))
        return copies.front();
    // A fast zoom shows what is there already, rather than wait.
    if (!copies.empty() && redrawn > kMostRedrawn) return copies.front();

    float steps = std::ceil(2 * std::log2(scale / kStretched / canvasScale));
    float wanted = canvasScale * std::exp2(std::clamp(steps, -12.f, 6.f) / 2);
    // Backgrounds are soft: close by, they need no more pixels than the window can show of them.
    float longest = std::min(float(largestTexture - 64), 1.5f * std::max(size.x, size.y));
    wanted = std::min(wanted, longest / std::max(sprite.size.x, sprite.size.y));
    if (use([&](const auto& copy) { return copy.scale == wanted; })) return copies.front();

    auto drawing = pixels.Draw(wanted);
    if (!drawing.picture) drawing.picture = Picture(1, 1);
    if (!copies.empty()) redrawn += drawing.picture.rgba.size() / 4;
    // What has an outline is about to be drawn itself as well.
    if (auto& normal = pixels.copies[size_t(Look::Normal)]; look == Look::Outline && normal.empty())
        normal.push_back(Keep(sprite, drawing, wanted));
    copies.insert(copies.begin(), Keep(sprite, pixels.As(look, std::move(drawing)), wanted));
    return copies.front();
}

Sprite::Pixels::Copy Painter::Backend::Keep(const Sprite& sprite, const Sprite::Pixels::Drawing& drawing,
                                            float scale) {
    Vec2 own{float(drawing.picture.width), float(drawing.picture.height)};
    bool isLarge = std::max(own.x, own.y) > Atlas::kLargest - 2 * kBorder;
    float border = isLarge ? 0 : kBorder;
    TexturePart part = atlas->Add(isLarge ? drawing.picture : WithBorder(drawing.picture));
    if (sprite.pixels->isPlain)
        return {part.texture, scale, (part.min + part.max) * 0.5f, {}, {0, 0}, {1, 1}};

    Vec2 room = own + Vec2{2 * border, 2 * border};
    Vec2 uvPerPixel = (part.max - part.min) * Vec2{1 / room.x, 1 / room.y};
    Vec2 whole = sprite.size * drawing.scale;  // the sprite in the picture's pixels
    Vec2 fade = Vec2{border, border} * 0.5f, sharePerPixel{1 / whole.x, 1 / whole.y};
    return {.texture = part.texture,
            .scale = scale,
            .uv = part.min + (Vec2{border, border} - drawing.corner) * uvPerPixel,
            .uvPerShare = whole * uvPerPixel,
            .min = (drawing.corner - fade) * sharePerPixel,
            .max = (drawing.corner + own + fade) * sharePerPixel};
}

float Painter::Backend::ScaleOf(const Affine& toScreen, Vec2 unitsPerPixel) {
    float x = (toScreen.a * toScreen.a + toScreen.b * toScreen.b) * unitsPerPixel.x * unitsPerPixel.x;
    float y = (toScreen.c * toScreen.c + toScreen.d * toScreen.d) * unitsPerPixel.y * unitsPerPixel.y;
    return std::sqrt(std::max(x, y));
}

SDL_Vertex* Painter::Backend::AddSprite(const Sprite& sprite, const Affine& place, const Rect& area,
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
    return &vertices[vertices.size() - 4];
}

int Painter::Backend::Use(SDL_Texture* next) {
    if (texture != next || vertices.size() > 60000) Flush();
    texture = next;
    return int(vertices.size());
}

// SDL draws nothing at all if a single place lies outside the texture, be it only by rounding.
void Painter::Backend::AddVertex(Vec2 place, Vec2 uv, SDL_Color color) {
    vertices.push_back({{place.x, place.y}, color, {std::clamp(uv.x, 0.f, 1.f), std::clamp(uv.y, 0.f, 1.f)}});
}

void Painter::Backend::AddQuad(const Affine& place, Vec2 min, Vec2 max, Vec2 uvMin, Vec2 uvMax,
                               SDL_Color color) {
    int first = int(vertices.size());
    AddVertex(place * min, uvMin, color);
    AddVertex(place * Vec2{max.x, min.y}, {uvMax.x, uvMin.y}, color);
    AddVertex(place * max, uvMax, color);
    AddVertex(place * Vec2{min.x, max.y}, {uvMin.x, uvMax.y}, color);
    for (int corner : {0, 1, 2, 0, 2, 3}) indices.push_back(first + corner);
}

void Painter::Backend::Flush() {
    if (!indices.empty())
        SDL_RenderGeometry(renderer, texture, vertices.data(), int(vertices.size()), indices.data(),
                           int(indices.size()));
    vertices.clear();
    indices.clear();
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
