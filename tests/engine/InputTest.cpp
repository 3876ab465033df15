/*
 * Feeds made-up SDL events to the engine and checks what Input reports after the next frame.
 * Events wait in SDL's queue until a frame runs, so each push is followed by Frames before
 * anything is read. The expected places count y from the bottom of a 1920 by 1080 screen, while
 * SDL counts from the top: a click at y 80 is read as 1000.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/TestRun.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"

using namespace engine;

namespace {

void PushMouse(Uint32 type, Uint8 button, int x, int y) {
    SDL_Event event{};
    event.type = type;
    // This overwrites the whole union member, and the type with it, so the type has to be given
    // again.
    event.button = {.type = type, .button = button, .x = x, .y = y};
    SDL_PushEvent(&event);
}

void PushFinger(Uint32 type, SDL_FingerID finger, float x, float y) {
    SDL_Event event{};
    event.type = type;
    event.tfinger = {.type = type, .fingerId = finger, .x = x, .y = y};
    SDL_PushEvent(&event);
}

// Lists touches as "finger:x,y " in the order Input holds them, with fractions cut off.
std::string FingersDown() {
    std::string text;
    for (const Touch& touch : Input::Touches())
        text += std::to_string(touch.finger) + ":" + std::to_string(int(touch.place.x)) + "," +
                std::to_string(int(touch.place.y)) + " ";
    return text;
}

}  // namespace

TEST(Input, ReadsTheWindow) {
    TestRun run;
    ASSERT_TRUE(Screen::Open());
    run.Frames(1);
    PushMouse(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, 100, 80);
    run.Frames(1);
    EXPECT_EQ(FingersDown(), "0:100,1000 ");
    PushMouse(SDL_MOUSEBUTTONUP, SDL_BUTTON_LEFT, 100, 80);
    PushMouse(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_RIGHT, 20, 1060);
    run.Frames(1);
    EXPECT_TRUE(Input::WasRightPressed());
    EXPECT_EQ(Input::MousePlace(), (Vec2{20, 20}));
    run.Frames(1);
    EXPECT_FALSE(Input::WasRightPressed());
    EXPECT_EQ(FingersDown(), "");

    // A new finger takes the first free number, whatever the device calls it.
    PushFinger(SDL_FINGERDOWN, 7001, 0.5f, 0.5f);
    PushFinger(SDL_FINGERDOWN, 7002, 0.25f, 0.25f);
    run.Frames(1);
    EXPECT_EQ(FingersDown(), "0:960,540 1:480,810 ");
    PushFinger(SDL_FINGERUP, 7001, 0.5f, 0.5f);
    run.Frames(2);
    PushFinger(SDL_FINGERDOWN, 7003, 0, 0);
    run.Frames(1);
    // The freed number 0 is taken again, but the new touch stands last in the list.
    EXPECT_EQ(FingersDown(), "1:480,810 0:0,1080 ");
    Input::FeedPause(true);
    run.Frames(2);
    // The pause has dropped both fingers: this late release changes nothing, and 7004 gets number
    // 0, which 7003 had held.
    PushFinger(SDL_FINGERUP, 7002, 0, 0);
    PushFinger(SDL_FINGERDOWN, 7004, 0, 0);
    run.Frames(1);
    EXPECT_EQ(FingersDown(), "0:0,1080 ");

    SDL_Event back{};
    back.type = SDL_KEYDOWN;
    back.key.keysym.sym = SDLK_AC_BACK;
    SDL_PushEvent(&back);
    run.Frames(1);
    EXPECT_TRUE(Input::WasKeyPressed(Key::Escape));
    run.Frames(1);
    // No key-up was pushed, so the key stays down, while the press counts for one frame only.
    EXPECT_TRUE(Input::IsKeyDown(Key::Escape));
    EXPECT_FALSE(Input::WasKeyPressed(Key::Escape));
}
