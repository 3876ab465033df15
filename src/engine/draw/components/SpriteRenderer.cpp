/*
 * Draws one sprite at its object's place. Size() settles the extent in units, Area() lays it round
 * the pivot and Place() adds the mirroring; Draw and WorldBounds build on the same two, so the
 * bounds fit what is painted.
 */
#include "engine/draw/components/SpriteRenderer.h"

#include "engine/scene/RegisterComponent.h"

namespace engine {

Vec2 SpriteRenderer::Size() const {
    Vec2 own = sprite ? sprite->size / kPixelsPerUnit : Vec2{};
    // Each axis falls back alone: a 200 x 100 drawing with size {3, 0} becomes 3 x 1 units.
    return {size.x > 0 ? size.x : own.x, size.y > 0 ? size.y : own.y};
}

Rect SpriteRenderer::Area() const {
    if (!sprite) return {};
    Vec2 drawn = Size(), min = -(sprite->pivot * drawn);
    return {min, min + drawn};
}

Affine SpriteRenderer::Place() const {
    Affine place = GetObject()->Place();
    // The mirroring acts before the object's own place, so the picture flips about its pivot.
    return flipX ? place * Affine{-1, 0, 0, 1, 0, 0} : place;
}

Rect SpriteRenderer::WorldBounds() const { return BoundsOf(Place(), Area()); }

void SpriteRenderer::Draw(Painter& painter) {
    if (!sprite) return;
    if (size.x > 0 && sprite->borders.Any())
        painter.DrawSliced(*sprite, Place(), Area(), 1 / kPixelsPerUnit, color, look);
    else
        painter.DrawSprite(*sprite, Place(), Area(), color, look);
}

void SpriteRenderer::Prepare(Painter& painter, float pixelsPerUnit) {
    if (!sprite) return;
    float stretched = std::max(Size().x / sprite->size.x, Size().y / sprite->size.y);
    painter.Prepare(*sprite, pixelsPerUnit * (sprite->borders.Any() ? 1 / kPixelsPerUnit : stretched),
                    {look});
}

REGISTER_COMPONENT(SpriteRenderer)

}  // namespace engine
