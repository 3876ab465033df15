#pragma once
#include <string>

#include "engine/draw/Painter.h"

namespace engine {

// What is shown of the game: the whole window, or a picture of its size where there is none. Opened when the
// first picture is drawn, so that tests of rules need no graphics.
class Screen {
public:
    // A window that would not fit the desktop is made smaller, in the same shape. `narrowest` is the least
    // width for a height of 1 in which the game can be played; a narrower window shows it between two dark
    // bars.
    static void SetUp(Vec2 pixels, bool visible, std::string title = {}, float narrowest = 0);
    // At once instead; false, and one line in the log, where there is nothing to draw on.
    static bool Open();
    static bool IsOpen();
    static void SetIcon(const std::string& sprite);  // of an open window
    static Vec2 Size();                              // in pixels, without the bars
    // May bring another painter. The user's own changes of the window's size are noticed at the next frame.
    static void Resize(Vec2 pixels);
    // From places that the window system tells, from the upper left, to pixels from the lower left. Fingers
    // come as shares of the window.
    static Vec2 ToPixels(Vec2 windowPlace);
    static Vec2 ShareToPixels(Vec2 shareOfWindow);
    // Draws the cameras' views of the world and then the canvases, and shows the frame.
    static void DrawFrame();
    static Painter& GetPainter();
    static void Close();

private:
    friend class Painter;
    static void Paint();  // a frame without showing it
    // What was shown in a window is gone from memory; it is painted once more to be read.
    static void PaintToRead();
};

}  // namespace engine
