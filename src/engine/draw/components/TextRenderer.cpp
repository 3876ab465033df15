/*
 * Draws a cached text layout at its object, scaled from pixels to units.
 */
#include "engine/draw/components/TextRenderer.h"

#include "engine/scene/RegisterComponent.h"

namespace engine {

void TextRenderer::Draw(Painter& painter) {
    Affine place = GetObject()->Place() * Affine::Place({}, 0, Vec2{1, 1} / kPixelsPerUnit);
    Layout().Draw(painter, place, color, shades);
}

Rect TextRenderer::WorldBounds() const {
    Vec2 size = Layout().Size();
    // A text can outgrow its box, so on each axis the larger of the two counts.
    Vec2 room{std::max(size.x, box.x), std::max(size.y, box.y)};
    return BoundsOf(GetObject()->Place(),
                    Rect::Around({}, (room + Vec2{1, 1} * style.outline * 3) / kPixelsPerUnit));
}

REGISTER_COMPONENT(TextRenderer)

}  // namespace engine
