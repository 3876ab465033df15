#pragma once
#include "engine/draw/Painter.h"

namespace engine {

// The window, or a picture of its size where there is none. Opened when the first picture is drawn, so that
// tests of rules need no graphics.
class Screen {
public:
    static void SetUp(Vec2 pixels, bool visible);
    static Vec2 Size();
    static void Resize(Vec2 pixels);
    // Draws the cameras' views of the world and then the canvases, and shows the frame.
    static void DrawFrame();
    static Painter& GetPainter();
    static void Close();
};

}  // namespace engine
