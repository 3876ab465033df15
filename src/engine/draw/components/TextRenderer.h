#pragma once
#include "engine/draw/Drawable.h"
#include "engine/draw/TextLayout.h"

namespace engine {

// A text in the world, 100 of its pixels for a unit.
class TextRenderer : public Drawable {
public:
    FIELDS_WITH_BASE(TextRenderer, Drawable, text, style, color, box, shades)
    std::string text;
    TextStyle style;
    Color color;  // times that of the style
    Vec2 box;     // the room for wrapping and alignment, in pixels, centred on the object
    CornerColors shades;

    Vec2 PreferredSize() const { return Layout().Size(); }  // in pixels
    void Draw(Painter& painter) override;
    Rect WorldBounds() const override;

private:
    const TextLayout& Layout() const { return mCache.Get(text, style, box); }
    mutable TextCache mCache;
};

}  // namespace engine
