#pragma once
#include "engine/base/Delegate.h"
#include "engine/input/Input.h"

namespace engine {

struct Gesture {
    int finger = 0;
    Vec2 place;  // in pixels from the window's lower left
    Vec2 delta;  // since the last frame
    Vec2 start;  // where the finger came down
};

// What fingers do in the world, that is where no widget has taken them.
class Gestures {
public:
    static Event<const Gesture&>& Tapped();  // came up without having moved
    static Event<const Gesture&>& DragStarted();
    static Event<const Gesture&>& Dragged();
    static Event<const Gesture&>& DragEnded();
    static void Clear();
};

}  // namespace engine
