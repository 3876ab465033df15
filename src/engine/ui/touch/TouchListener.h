#pragma once
#include "engine/base/Math.h"

// What a component implements to be touched. The topmost graphic under a finger takes the touch, and the
// nearest object above it with a listener of the kind hears of it, on all its components of that kind.
namespace engine {

struct WidgetTouch {
    int finger = 0;
    Vec2 pixels;               // in the window, from its lower left
    Vec2 delta;                // in pixels, since the last frame
    Vec2 place;                // in the world, on the plane of the canvas
    bool isCancelled = false;  // it ends because the system took it away, not by the player's will
};

class PressListener {
public:
    virtual ~PressListener() = default;
    virtual void OnPress(const WidgetTouch&) {}
    virtual void OnRelease(const WidgetTouch&) {}  // wherever the finger is lifted, or when it begins a drag
    virtual void OnClick(const WidgetTouch&) {}    // pressed and released on the same object
    // The widget pressed last is the selected one; it gets what is typed.
    virtual void OnSelect() {}
    virtual void OnDeselect() {}
};

class DragListener {
public:
    virtual ~DragListener() = default;
    virtual void OnHold(const WidgetTouch&) {}  // the finger came down; a drag may follow
    virtual void OnBeginDrag(const WidgetTouch&) {}
    virtual void OnDrag(const WidgetTouch&) {}
    virtual void OnEndDrag(const WidgetTouch&) {}
};

}  // namespace engine
