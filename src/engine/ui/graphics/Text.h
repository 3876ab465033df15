#pragma once
#include "engine/draw/TextLayout.h"
#include "engine/ui/graphics/Graphic.h"

namespace engine {

// A text in its rectangle. Lets touches through unless told otherwise.
class Text : public Graphic {
public:
    FIELDS_WITH_BASE(Text, Graphic, text, style, shrinks)
    std::string text;
    TextStyle style;       // its colour is multiplied by the graphic's
    bool shrinks = false;  // a line that is wider than the rectangle is drawn as much smaller

    Text() { catchesTouches = false; }
    // What the lines need; a wrapping text keeps the width of its rectangle.
    Vec2 PreferredSize() const override;
    void Draw(Painter& painter) override;
    void Prepare(Painter& painter, float pixelsPerUnit) override;

private:
    const TextLayout& Layout() const;
    mutable TextCache mCache;
};

}  // namespace engine
