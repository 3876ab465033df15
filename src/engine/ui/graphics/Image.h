#pragma once
#include "engine/ui/graphics/Graphic.h"

namespace engine {

// A picture in its rectangle. One with borders keeps its corners however large it is drawn. Without a sprite
// it is a plain rectangle in its colour.
class Image : public Graphic {
public:
    enum class Fill { None, FromLeft, FromRight, FromBottom, FromTop, Clockwise, CounterClockwise };

    FIELDS_WITH_BASE(Image, Graphic, sprite, fill, amount, keepsAspect)
    SpriteRef sprite;
    Fill fill = Fill::None;  // how the shown part grows; the round ones begin at the top
    float amount = 1;        // the shown share when it fills
    bool keepsAspect = false;

    Vec2 PreferredSize() const override;  // the native one

    void Draw(Painter& painter) override;
    void Prepare(Painter& painter, float pixelsPerUnit) override;

private:
    Rect Area() const;
    void DrawRound(Painter& painter, const Affine& place, const Rect& area) const;
};

constexpr auto EnumNames(Image::Fill) {
    return std::array{"none",    "fromLeft",  "fromRight",       "fromBottom",
                      "fromTop", "clockwise", "counterClockwise"};
}

}  // namespace engine
