#pragma once
#include <SDL.h>

#include "engine/draw/Painter.h"
#include "engine/draw/pixels/SpritePixels.h"

namespace engine {

// The painter's hold on the graphics chip: gathers triangles until another texture or clip is needed.
struct Painter::Backend {
    explicit Backend(SDL_Renderer* renderer);
    ~Backend();

    // The copy of a sprite whose pixels come nearest to those of the screen; drawn now if there is none.
    const Sprite::Pixels::Copy& Find(const Sprite& sprite, Look look, float scale);
    // How many pixels of the screen lie along one pixel of a picture, on its longer axis.
    static float ScaleOf(const Affine& toScreen, Vec2 unitsPerPixel);
    // Gives its corners, from the upper left clockwise; none if there is nothing to be seen.
    SDL_Vertex* AddSprite(const Sprite& sprite, const Affine& place, const Rect& area, SDL_Color color,
                          Look look, const Rect& part = {{0, 0}, {1, 1}});
    // Brings a drawing to the graphics chip.
    Sprite::Pixels::Copy Keep(const Sprite& sprite, const Sprite::Pixels::Drawing& drawing, float scale);
    // Begins to add triangles of that texture; gives the index of the next vertex.
    int Use(SDL_Texture* texture);
    void AddVertex(Vec2 place, Vec2 uv, SDL_Color color);
    void AddQuad(const Affine& toScreen, Vec2 min, Vec2 max, Vec2 uvAtMin, Vec2 uvAtMax, SDL_Color color);
    void Flush();
    void BeginFrame(float canvasScale);
    void ApplyClip();
    SDL_Color ToBytes(const Color& color) const;
    Affine ToScreen(const Affine& place) const { return toScreen * place; }

    SDL_Renderer* renderer;
    std::unique_ptr<Atlas> atlas;
    int atlasNumber = 0;
    int largestTexture = 4096;
    size_t mostPixels = 64 << 20;  // after which the atlas begins anew
    int64_t frame = 0, lastCleared = -1000;
    // Pictures are drawn at steps of this scale, at which the canvas shows them.
    float canvasScale = 1;
    size_t redrawn = 0;  // pixels of this frame that stand in for others

    Affine view, toScreen;  // the latter in pixels from the upper left
    Vec2 size;
    std::vector<float> opacity{1};
    std::vector<SDL_Rect> clips;

    SDL_Texture* texture = nullptr;
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
};

}  // namespace engine
