#pragma once
#include <filesystem>
#include <optional>
#include <span>

#include "engine/base/Math.h"
#include "engine/draw/Sprite.h"

namespace engine {

// Puts pictures on the screen. Places are in the units of the view that is set (y up); what comes later
// covers what came before. Neighbours that share a texture go to the graphics chip in one call.
class Painter {
public:
    struct Vertex {
        Vec2 place;
        Vec2 uv;  // shares of the sprite, from its upper left
        Color color;
    };

    // From the units that follow to pixels of the window, whose origin is the lower left.
    void SetView(const Affine& toPixels);
    const Affine& View() const;
    Vec2 WindowSize() const;

    // `place` puts the rectangle, in units, where it belongs. `part` is the share of the picture that is
    // shown, from its lower left.
    void DrawSprite(const Sprite& sprite, const Affine& place, const Rect& area, const Color& color = {},
                    Look look = Look::Normal, const Rect& part = {{0, 0}, {1, 1}});
    // The cuts of one drawing, each put by a place of its own in the drawing's pixels, and each in one or two
    // coats.
    struct Cut {
        const Sprite* sprite;
        const Affine* place;
    };
    struct Coat {
        Color color;
        Look look;
    };
    void DrawCuts(const Affine& place, std::span<const Cut> cuts, std::span<const Coat> coats);
    // Has a sprite drawn ahead, at so many pixels of the window for one of its own (see Preload).
    void Prepare(const Sprite& sprite, float scale, const std::vector<Look>& looks = {Look::Normal});
    void PrepareNow(const Sprite& sprite, float scale, Look look);  // inside the call
    // Keeps the corners in their drawn size, `unitsPerPixel` of the drawing.
    void DrawSliced(const Sprite& sprite, const Affine& place, const Rect& area, float unitsPerPixel,
                    const Color& color = {}, Look look = Look::Normal);
    void DrawShaded(const Sprite& sprite, const Affine& place, const Rect& area, const Color& color,
                    const CornerColors& shades);
    void DrawRect(const Affine& place, const Rect& area, const Color& color);
    void DrawMesh(const Sprite& sprite, std::span<const Vertex> vertices, std::span<const int> triangles,
                  Look look = Look::Normal);

    // Moves a place to whole pixels, so that letters stay crisp, and gives the pixels of one unit. A place
    // that is turned, or growing, stays as it is and gives 0.
    float SnapToPixels(Affine& place) const;

    // Opacity and clipping of all that follows, until the matching Pop. A clip is an upright rectangle in
    // units.
    void PushOpacity(float opacity);
    void PopOpacity();
    void PushClip(const Affine& place, const Rect& area);
    void PopClip();

    // Draws what follows beside the window, as one picture: of a thing that fades part by part, each would
    // show through the next. The area is in units; none when there is no room for it.
    struct Aside {
        Rect seen, spot;  // in pixels from the upper left, of the window and beside it
    };
    std::optional<Aside> BeginAside(const Rect& area);
    void EndAside(const Aside& picture);
    // Where it would have been in this view.
    void DrawAside(const Aside& picture, float opacity);

    // The frame as it was last drawn.
    bool SavePicture(const std::filesystem::path& png);

    // What the frame shows at a pixel of the window.
    Color PixelAt(Vec2 pixel) const;

    struct Backend;
    // For those who must talk to the graphics chip themselves.
    Backend& GetBackend() { return *mBackend; }
    Painter();
    ~Painter();

private:
    friend class Screen;
    std::unique_ptr<Backend> mBackend;
};

}  // namespace engine
