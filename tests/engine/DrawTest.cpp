#include <gtest/gtest.h>

#include "engine/TestRun.h"
#include "engine/draw/Screen.h"
#include "engine/draw/TextLayout.h"

using namespace engine;

TEST(Draw, Popup) {
    TestRun run;
    Painter& painter = Screen::GetPainter();
    Screen::DrawFrame();
    painter.SetView({1, 0, 0, 1, 960, 540});
    painter.DrawRect({}, Rect::Around({}, {1920, 1080}), {0.5f, 0.6f, 0.5f, 1});
    auto sliced = [&](const char* path, Vec2 center, Vec2 size) {
        painter.DrawSliced(*Sprite::Load(path), {}, Rect::Around(center, size), 1);
    };
    auto text = [&](const char* words, Vec2 center, float size, float outline, Color color = {}) {
        TextLayout(words, {.size = size, .color = color, .outline = outline}, {400, 100})
            .Draw(painter, Affine::Place(center, 0, {1, 1}));
    };
    sliced("screens/panel", {0, -12}, {960, 800});
    sliced("screens/inset", {0, -4}, {896, 466});
    sliced("screens/ribbon", {0, 394}, {624, 128});
    text("SETTINGS", {0, 410}, 60, 6);
    sliced("screens/button-yellow", {-336, -324}, {208, 112});
    text("Done", {-336, -320}, 40, 4);
    sliced("screens/button-blue", {-112, -324}, {208, 112});
    text("Restore", {-112, -320}, 40, 4);
    sliced("screens/button-red", {112, -324}, {208, 112});
    text("Quit", {112, -320}, 40, 4);
    text("Music", {-260, 148}, 36, 0, {0x4a / 255.f, 0x2f / 255.f, 0x3f / 255.f, 1});
    painter.DrawSprite(*Sprite::Load("characters/guard"), {}, Rect::Around({-650, -200}, {640, 540}));
    painter.DrawSprite(*Sprite::Load("characters/guard"), {}, Rect::Around({650, -200}, {640, 540}),
                       {1, 0, 0, 1}, Look::Outline);
    painter.DrawSprite(*Sprite::Load("characters/guard"), {}, Rect::Around({650, -200}, {640, 540}));
    painter.DrawSprite(*Sprite::Load("nothing"), {}, Rect::Around({650, 300}, {64, 64}));
    EXPECT_TRUE(painter.SavePicture("/tmp/draw-popup.png"));
}
