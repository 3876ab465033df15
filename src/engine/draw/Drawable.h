#pragma once
#include "engine/draw/Painter.h"
#include "engine/scene/Object.h"

namespace engine {

// What an object shows. Things in the world are drawn by depth, far ones first; widgets (what stands below a
// Canvas) in the order of the tree.
class Drawable : public Component {
public:
    FIELDS(Drawable, order)
    int order = 0;  // before depth: higher ones cover lower ones

    virtual void Draw(Painter& painter) = 0;
    // For a thing in the world, before the first one is drawn: time for Painter::BeginAside.
    virtual void DrawAside(Painter& /*painter*/) {}
    virtual Rect WorldBounds() const = 0;
    // Names to the painter what it may come to show, at so many pixels of the window for one unit of its
    // object.
    virtual void Prepare(Painter& /*painter*/, float /*pixelsPerUnit*/) {}
};

// Changes how a widget and everything below it is drawn: group opacity, scroll masks.
class DrawScope : public Component {
public:
    FIELDS(DrawScope)
    virtual void BeginDraw(Painter& painter) = 0;
    virtual void EndDraw(Painter& painter) = 0;
};

}  // namespace engine
