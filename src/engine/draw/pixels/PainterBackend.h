#pragma once
#include <SDL.h>

#include <future>
#include <optional>

#include "engine/base/Delegate.h"
#include "engine/draw/Painter.h"
#include "engine/draw/pixels/Backdrop.h"
#include "engine/draw/pixels/SpritePixels.h"

namespace engine {

// A list that is filled anew in every frame, several elements at a time and without a test for each.
template <class T>
class Buffer {
public:
    T* Extend(size_t count) {  // gives the new ones
        mSize += count;
        if (mSize > mRoom.size()) mRoom.resize(2 * mSize);
        return mRoom.data() + mSize - count;
    }
    T* data() { return mRoom.data(); }
    size_t size() const { return mSize; }
    void clear() { mSize = 0; }

private:
    std::vector<T> mRoom;
    size_t mSize = 0;
};

// The painter's hold on the graphics chip: gathers triangles until another texture or clip is needed.
struct Painter::Backend {
    Backend(SDL_Renderer* renderer, Vec2 size);
    ~Backend();

    using Copy = Sprite::Pixels::Copy;

    // ---- PainterBackend.Copies.cpp
    // The copy of a sprite whose pixels come nearest to those of the screen; drawn now if there is none.
    const Copy& Find(const Sprite& sprite, Look look, float scale) {
        const auto& copies = sprite.pixels->copies[size_t(look)];
        bool isFirst = sprite.pixels->atlas == atlasNumber && !copies.empty() && !copies[0].isLarge &&
                       Fits(copies[0].scale, scale);
        return isFirst ? copies[0] : Search(sprite, look, scale);
    }
    // Has copies drawn on another thread, unless they are there. They stay until room is made.
    void Order(const Sprite& sprite, std::span<const Look> looks, float scale);
    bool KeepOneOrdered();           // false when none is ready
    void KeepOrdered(size_t place);  // waits for it
    void MakeRoom(float nextCanvasScale);
    void RenewAtlas();
    void ClearPages();

    // ---- PainterBackend.cpp
    // How many pixels of the screen lie along one pixel of a picture, on its longer axis.
    static float ScaleOf(const Affine& toScreen, Vec2 unitsPerPixel);
    // The whole sprite, filling no more pixels than it must. `toScreen` takes shares of it from its upper
    // left. An outline that `isCovered` by the opaque sprite itself leaves out what that hides.
    void AddWhole(const Sprite& sprite, const Affine& toScreen, float scale, SDL_Color color, Look look,
                  bool isCovered = false);
    // Gives its corners, from the upper left clockwise; none if there is nothing to be seen.
    SDL_Vertex* AddPart(const Sprite& sprite, const Affine& place, const Rect& area, SDL_Color color,
                        Look look, const Rect& part = {{0, 0}, {1, 1}});
    // Begins to add triangles of that texture; gives the index of the next vertex.
    int Use(SDL_Texture* texture);
    void AddVertex(Vec2 place, Vec2 uv, SDL_Color color);
    void AddQuad(const Affine& toScreen, Vec2 min, Vec2 max, Vec2 uvAtMin, Vec2 uvAtMax, SDL_Color color);
    // Its corner, for pictures of this frame beside the window.
    std::optional<Vec2> TakeRoomAside(Vec2 room);
    void Flush();
    void SetBlending(SDL_BlendMode mode);
    void BeginFrame(Vec2 windowSize, float scaleOfCanvas);
    void BeginWindow(const Color& ground);
    void ApplyClip();
    SDL_Color ToBytes(const Color& color) const;
    Affine ToScreen(const Affine& place) const { return toScreen * place; }

    SDL_Renderer* renderer;
    std::unique_ptr<Atlas> atlas;
    int atlasNumber = 0;
    int largestTexture = 4096;
    float mostPages = 2.5f;  // after which the atlas begins anew
    int64_t frame = 0, lastCleared = -1000, resized = -1000;
    float canvasScale = 1;
    bool isScaleNew = false;  // and no picture has been drawn anew for it
    // Pictures are drawn at steps of this, so that a canvas shows them pixel for pixel: its scale, or that of
    // the scene for which room has been made.
    float stepScale = 1;
    size_t drawnLate = 0;  // pictures so far for which a frame had to wait
    size_t redrawn = 0;    // pixels of this frame that stand in for others

    Affine view, toScreen;  // the latter in pixels from the upper left
    Vec2 size;
    std::vector<float> opacity{1};
    std::vector<SDL_Rect> clips;

    SDL_Texture* texture = nullptr;
    Buffer<SDL_Vertex> vertices;
    Buffer<int> indices;
    SDL_BlendMode blending = SDL_BLENDMODE_BLEND;
    Backdrop backdrop;
    Vec2 asideNext;  // the pictures beside the window stand in rows
    float asideRow = 0;
    // Hears each call to the graphics chip, for benchmarks and tests.
    Delegate<void(SDL_Texture*, std::span<const SDL_Vertex>, std::span<const int>)> onBatch;

    struct Ordered {
        Sprite sprite;
        float scale;
        std::vector<Look> looks;  // none when its scene has been left
        std::future<std::vector<Sprite::Pixels::Ready>> drawings;
    };
    std::vector<Ordered> ordered;

private:
    // How far a copy may be stretched or shrunk before another one is drawn.
    static constexpr float kStretched = 1.12f, kShrunk = 0.49f;
    static bool Fits(float drawn, float scale) {
        return scale <= drawn * kStretched && scale >= drawn * kShrunk;
    }
    // SDL draws nothing at all if a single place lies outside the texture, be it only by rounding.
    static Vec2 InTexture(Vec2 uv) { return {std::clamp(uv.x, 0.f, 1.f), std::clamp(uv.y, 0.f, 1.f)}; }
    std::vector<Copy>& CopiesOf(const Sprite& sprite, Look look);
    float ScaleToDraw(const Sprite& sprite, float scale) const;
    const Copy& Search(const Sprite& sprite, Look look, float scale);
    // Brings a drawing to the graphics chip, as the first copy of its look.
    const Copy& Keep(const Sprite& sprite, Sprite::Pixels::Ready ready, float scale);
    // The place of the order that will serve for this, if there is one.
    std::optional<size_t> FindOrdered(const Sprite& sprite, Look look, float scale) const;
};

}  // namespace engine
