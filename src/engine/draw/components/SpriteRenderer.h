#pragma once
#include "engine/draw/Drawable.h"

namespace engine {

// A picture in the world. Its own size is that of the drawing, 100 pixels for a unit; `size` stretches it to
// another one, with its corners kept if it has borders.
class SpriteRenderer : public Drawable {
public:
    FIELDS_WITH_BASE(SpriteRenderer, Drawable, sprite, color, flipX, size, look)
    SpriteRef sprite;
    Color color;
    bool flipX = false;
    Vec2 size;  // in units; 0 keeps the drawing's
    Look look = Look::Normal;

    Vec2 Size() const;  // as drawn, without the object's scale
    void Draw(Painter& painter) override;
    Rect WorldBounds() const override;
    void Prepare(Painter& painter, float pixelsPerUnit) override;

private:
    Rect Area() const;
    Affine Place() const;
};

}  // namespace engine
