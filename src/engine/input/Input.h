#pragma once
#include <span>
#include <string>
#include <string_view>

#include "engine/base/Math.h"

namespace engine {

// A finger on the screen; the mouse with its left button held stands in for one.
struct Touch {
    enum class Phase { Began, Moved, Stationary, Ended, Cancelled };

    int finger = 0;  // 0 for the first one on the screen; kept until it is lifted
    Phase phase = Phase::Began;
    Vec2 place;  // in pixels from the window's lower left
    Vec2 delta;  // since the last frame
};

// Escape is also the phone's back key.
enum class Key { None, Escape, Enter, Backspace, Delete, Left, Right, Home, End, Count };

// A piece of text, or an editing key; held keys repeat. Tab is the text "\t", and with Shift "\v".
struct Keystroke {
    Key key = Key::None;
    std::string text;
};

// What the player did since the last frame. It stands still during a frame: whoever asks gets the same
// answer.
class Input {
public:
    static std::span<const Touch> Touches();
    static bool IsKeyDown(Key key);
    static bool WasKeyPressed(Key key);  // in this frame
    static std::span<const Keystroke> Typed();
    static void ShowKeyboard(bool shown);  // of a phone

    static Vec2 MousePlace();       // in pixels from the window's lower left
    static float Wheel();           // 0.1 for each notch, up is positive
    static bool WasRightPressed();  // the mouse's right button, in this frame
    static bool HasPlayerLeft();    // and everything has heard of it
    static bool IsPlayerAway();     // the window is minimised, or the app in the background

    // Acts as the player does, for tests and for driving the game without a window. Seen in the next frame;
    // what happens to one finger in quick succession takes a frame each, so that no tap gets lost.
    static void FeedTouch(int finger, Touch::Phase phase, Vec2 place);
    static void FeedKey(Key key, bool down);
    static void FeedText(std::string_view text);
    static void FeedMouse(Vec2 place);
    static void FeedWheel(float notches);
    static void FeedRightPress(Vec2 place);
    static void FeedPause(bool paused);
    static void FeedFocus(bool focused);
    static void FeedQuit();

    // For the main loop: takes what has come from the window and from the calls above.
    static void NextFrame();
    static void Clear();

private:
    static void ReadWindowEvents();
    static void ForgetWindowFingers();
    static void CancelTouches();
};

}  // namespace engine
