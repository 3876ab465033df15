#pragma once
#include "engine/draw/Drawable.h"
#include "engine/scene/RectTransform.h"

namespace engine {

// What can be seen or touched of a widget: pictures and texts derive from it. By itself it is an invisible
// area that catches touches.
//
// It can also stand in the world, outside any canvas. It is measured in canvas pixels all the same: scale its
// object by 0.01.
class Graphic : public Drawable {
public:
    FIELDS_WITH_BASE(Graphic, Drawable, color, look, catchesTouches)
    Color color;
    Look look = Look::Normal;  // grey when disabled
    bool catchesTouches = true;

    // Whether a touch there is meant for it, in its own plane (pixels from the pivot). Narrow it for other
    // shapes than the rectangle.
    virtual bool Catches(Vec2 place) const;
    // The size that it would choose itself.
    virtual Vec2 PreferredSize() const;

    void OnCreate() override;
    void Draw(Painter&) override {}
    Rect WorldBounds() const override;
    RectTransform* GetRect() const { return GetObject()->Rect(); }
};

}  // namespace engine
