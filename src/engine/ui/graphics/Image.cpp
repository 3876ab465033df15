/*
 * Draws a sprite or a plain rectangle, whole or filled in part. Draw fits the picture into its
 * area, then picks one of four ways: a fan for round fills, a rectangle without a sprite, a plain
 * sprite, or a sliced one under a clip. Prepare uses the same area to tell the painter how large
 * the sprite will be.
 */
#include "engine/ui/graphics/Image.h"

#include "engine/scene/RegisterComponent.h"

namespace engine {

Vec2 Image::PreferredSize() const { return sprite ? sprite->size : Graphic::PreferredSize(); }

Rect Image::Area() const {
    Rect area = GetRect()->Bounds();
    // A sprite without width or height has no aspect to keep, and would be divided by below.
    if (!keepsAspect || !sprite || sprite->size.x <= 0 || sprite->size.y <= 0) return area;
    Vec2 room = area.Size();
    // The smaller ratio fits both ways: a 100 x 50 sprite in 200 x 200 gets min(2, 4) = 2 and
    // becomes 200 x 100, centred.
    return Rect::Around(area.Center(),
                        sprite->size * std::min(room.x / sprite->size.x, room.y / sprite->size.y));
}

void Image::Draw(Painter& painter) {
    if (!GetRect() || color.a <= 0) return;
    Affine place = GetObject()->Place();
    Rect area = Area();
    float shown = fill == Fill::None ? 1 : std::clamp(amount, 0.f, 1.f);
    if (shown <= 0) return;
    if (shown < 1 && sprite && (fill == Fill::Clockwise || fill == Fill::CounterClockwise))
        return DrawRound(painter, place, area);

    // The shown part in shares of the area: an amount of 0.3 from the right gives x from 0.7 to 1.
    Rect part{{0, 0}, {1, 1}};
    if (fill == Fill::FromLeft) part.max.x = shown;
    if (fill == Fill::FromRight) part.min.x = 1 - shown;
    if (fill == Fill::FromBottom) part.max.y = shown;
    if (fill == Fill::FromTop) part.min.y = 1 - shown;
    Rect visible{area.min + area.Size() * part.min, area.min + area.Size() * part.max};

    if (!sprite) return painter.DrawRect(place, visible, color);
    const Sprite::Borders& borders = sprite->borders;
    if (borders.left + borders.right + borders.top + borders.bottom <= 0)
        return painter.DrawSprite(*sprite, place, area, color, look, part);
    // A part of it is cut off, not squeezed.
    if (shown < 1) painter.PushClip(place, visible);
    painter.DrawSliced(*sprite, place, area, 1, color, look);
    if (shown < 1) painter.PopClip();
}

void Image::Prepare(Painter& painter, float pixelsPerUnit) {
    if (!sprite || !GetRect()) return;
    Vec2 size = Area().Size();
    float stretched = std::max(size.x / sprite->size.x, size.y / sprite->size.y);
    // With borders the corners aren't stretched, so the size of the area doesn't count.
    painter.Prepare(*sprite, pixelsPerUnit * (sprite->borders.Any() ? 1 : stretched), {look});
}

// A fan from the centre: the upper middle, the corners that the hand has passed, and its tip.
void Image::DrawRound(Painter& painter, const Affine& place, const Rect& area) const {
    std::vector<Painter::Vertex> vertices;
    std::vector<int> triangles;
    auto add = [&](Vec2 share) {
        // Mirrors the place and the texture together, so the fan turns the other way but the
        // picture doesn't flip.
        if (fill == Fill::CounterClockwise) share.x = 1 - share.x;
        vertices.push_back({place * (area.min + area.Size() * share), {share.x, 1 - share.y}, color});
    };
    add({0.5f, 0.5f});
    add({0.5f, 1});
    constexpr Vec2 kCorners[]{{1, 1}, {1, 0}, {0, 0}, {0, 1}};
    float turn = amount * 8;  // in eighths: the corners stand at 1, 3, 5 and 7
    // At an amount of 0.25 the turn is 2: only the corner at 1 is passed, and the tip lands at {1,
    // 0.5}.
    for (int i = 0; i < 4 && turn > float(2 * i + 1); ++i) add(kCorners[i]);
    float angle = amount * 360 * kDegreesToRadians;
    Vec2 hand{std::sin(angle), std::cos(angle)};
    // Dividing by the longer component pushes the tip from the circle out to the edge of the
    // square.
    add(Vec2{0.5f, 0.5f} + hand * (0.5f / std::max(std::abs(hand.x), std::abs(hand.y))));
    for (int i = 2; i < int(vertices.size()); ++i) triangles.insert(triangles.end(), {0, i - 1, i});
    painter.DrawMesh(*sprite, vertices, triangles, look);
}

REGISTER_COMPONENT(Image)

}  // namespace engine
