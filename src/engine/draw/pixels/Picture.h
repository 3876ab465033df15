#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

struct SDL_Surface;

namespace engine {

// Pixels in main memory, on their way to the graphics chip: red, green, blue and opacity, from the upper
// left.
struct Picture {
    int width = 0, height = 0;
    std::vector<uint8_t> rgba;

    Picture() = default;
    Picture(int width, int height) : width(width), height(height), rgba(size_t(width) * height * 4) {}
    explicit operator bool() const { return !rgba.empty(); }
    uint8_t* At(int x, int y) { return rgba.data() + (size_t(y) * width + x) * 4; }
    const uint8_t* At(int x, int y) const { return rgba.data() + (size_t(y) * width + x) * 4; }

    static Picture FromSurface(SDL_Surface* surface);  // takes it over; none gives none
    static Picture Decode(std::string_view file);      // PNG, JPG and the like
    Picture Part(const Rect& area) const;              // from the upper left; empty outside
    Rect VisiblePart() const;                          // of no size where nothing is
    // Half as large; an odd last row or column counts twice.
    Picture Halved() const;

    void MakeWhite();
    void MakeGrey();
    // Its silhouette in white, larger by the radius on all sides, with `margin` pixels more room round it.
    Picture Grown(float radius, int margin) const;
};

// The text of a drawing, of which any view can be drawn at any size.
class SvgDrawing {
public:
    explicit SvgDrawing(std::string_view text);
    bool IsReadable() const { return mView.Size().x > 0 && mView.Size().y > 0; }
    // In the drawing's own pixels, from its upper left.
    const Rect& View() const { return mView; }
    Picture Draw(const Rect& view, float scale) const;

private:
    Picture DrawPart(const Rect& view, float scale) const;

    Rect mView;
    std::string mBody;  // all that follows the opening tag
};

}  // namespace engine
