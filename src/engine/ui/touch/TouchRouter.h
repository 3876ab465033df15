#pragma once
#include "engine/base/Delegate.h"
#include "engine/scene/Object.h"

namespace engine {

class Graphic;

// Brings the fingers to the widgets, and what no widget takes to the world.
class TouchRouter {
public:
    // A finger counts as dragging once it has moved by this share of the window's height.
    static constexpr float kDragThreshold = 0.015f;

    // Whether a widget lies under the finger. As it was when this frame began, so that a tap that closes a
    // popup does not also hit the world behind it.
    static bool IsOverWidget(int finger);
    // The graphic that takes a touch there; none where the world is free.
    static Graphic* Topmost(Vec2 pixels);

    // Raised by a widget when it has done what a click asked of it.
    static Event<>& Answered();

    static Object* Selected();
    static void Select(Object* object);

    // For the main loop, after the input.
    static void Route();
    static void Clear();
};

}  // namespace engine
