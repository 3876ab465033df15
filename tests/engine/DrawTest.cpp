#include <SDL.h>
#include <gtest/gtest.h>

#include <fstream>

#include "engine/TestFolder.h"
#include "engine/TestRun.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Preload.h"
#include "engine/draw/Screen.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/components/Cover.h"
#include "engine/draw/components/MeshRenderer.h"
#include "engine/draw/components/ParticleSystem.h"
#include "engine/draw/components/SpriteRenderer.h"
#include "engine/draw/components/TextRenderer.h"
#include "engine/draw/components/TrailRenderer.h"
#include "engine/draw/pixels/PainterBackend.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/graphics/Image.h"

using namespace engine;

namespace {

constexpr Color kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kBlue{0, 0, 1, 1};

// A run that draws, in a folder of pictures that the test writes.
class Draw : public testing::Test {
protected:
    Draw() {
        Screen::DrawFrame();
        painter().SetView({1, 0, 0, 1, 0, 0});  // a unit is a pixel
    }
    void Write(const std::string& name, std::string_view text) {
        std::filesystem::create_directories((folder.path / name).parent_path());
        std::ofstream(folder.path / name) << text;
    }
    static Painter& painter() { return Screen::GetPainter(); }

    // The colour of a pixel in hexadecimal: what a failed test prints can be read.
    static std::string At(Vec2 pixel) {
        Color color = painter().PixelAt(pixel);
        char text[8];
        std::snprintf(text, sizeof text, "#%02x%02x%02x", int(color.r * 255 + 0.5f),
                      int(color.g * 255 + 0.5f), int(color.b * 255 + 0.5f));
        return text;
    }

    TestFolder folder;
    TestRun run{{}, folder.path};
};

SpriteRenderer* AddSquare(const char* name, Vec3 place, Color color, Object* parent = nullptr) {
    Object* object = Object::Create(name, parent);
    object->SetLocalPosition(place);
    auto* renderer = object->AddComponent<SpriteRenderer>();
    renderer->sprite = Sprite::White();
    renderer->size = {1, 1};
    renderer->color = color;
    return renderer;
}

class RedFromStart : public Component {
public:
    FIELDS(RedFromStart)
    void OnStart() override { GetComponent<Camera>()->background = kRed; }
};
REGISTER_COMPONENT(RedFromStart)

}  // namespace

TEST_F(Draw, ShowsAPlaceholderForWhatCannotBeRead) {
    Write("torn.svg", "<svg width=\"20\" height=");
    Write("flat.svg", "<svg width=\"20\" height=\"0\"></svg>");
    Write("half.svg", "<svg width=\"20\" height=\"20\"><path d=\"M 0 0 L 20 0 L 20");
    Write("noise.png", "PNG?");
    Write("sprites.json", R"({"half": {"borders": 5, "pivot": "left"}, "torn": [)");
    Write("half.json", R"({"portrait": ["a", null], "tiny": [0, 0, 0]})");
    for (const char* path : {"nothing", "torn", "flat", "noise", "half#portrait", "half#tiny", "half#none"}) {
        run.errors.clear();
        SpriteRef sprite = Sprite::Load(path);
        EXPECT_FALSE(run.errors.empty()) << path;
        EXPECT_EQ(sprite, Sprite::Load(path)) << "one error, one sprite";
        painter().DrawSprite(*sprite, {}, {{0, 0}, {64, 64}});
        EXPECT_EQ(At({4, 60}), "#ff00ff") << path;
    }
    painter().DrawSprite(*Sprite::Load("half"), {}, {{0, 0}, {64, 64}});
    EXPECT_EQ(Sprite::FromSvg("<svg width=\"9\" height=\"9\"/>"), nullptr) << "nothing to be seen";
}

TEST_F(Draw, ReadsPiecesAndCuts) {
    const char* drawing =
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="200" height="100" viewBox="0 0 200 100">
        <rect x="120" y="20" width="40" height="40" fill="#0000ff"/>
        <rect x="0" y="0" width="40" height="40" fill="#ff0000" display="none"/></svg>)";
    Write("things/toy.svg", drawing);
    Write("things/toy.json", R"({"portrait": [120, 20, 40]})");
    Write("things/sprites.json", R"({"toy": {"pivot": [0, 1], "pieces": {"wide": [100, 20, 100, 40]}},
        "toy#wide": {"borders": {"left": 3}}})");
    EXPECT_EQ(Sprite::Load("things/toy")->pivot, (Vec2{0, 1}));
    SpriteRef portrait = Sprite::Load("things/toy#portrait"), wide = Sprite::Load("things/toy#wide");
    EXPECT_EQ(portrait->size, (Vec2{40, 40}));
    EXPECT_EQ(wide->size, (Vec2{100, 40}));
    EXPECT_EQ(wide->borders.left, 3);
    painter().DrawSprite(*portrait, {}, {{0, 0}, {40, 40}});
    EXPECT_EQ(At({1, 1}), "#0000ff");
    EXPECT_EQ(At({39, 39}), "#0000ff");
    EXPECT_EQ(At({41, 20}), "#000000");

    SpriteRef cut = Sprite::FromSvg(drawing);
    ASSERT_TRUE(cut);
    EXPECT_LT(cut->size.x, 64);
    painter().DrawSprite(*cut, {}, {{100, 100}, Vec2{100, 100} + cut->size});
    Vec2 blue = Vec2{100, 100 + cut->size.y} + Vec2{140 - cut->origin.x, cut->origin.y - 40};
    EXPECT_EQ(At(blue), "#0000ff");
    EXPECT_EQ(At(blue + Vec2{18, 18}), "#0000ff");
    EXPECT_EQ(At(blue + Vec2{22, 0}), "#000000");
}

// A light disc, and beside it one with a thin line of ink: each pixel has either colour, or one between them.
TEST(SvgDrawing, SoftEdgesKeepTheirColors) {
    SvgDrawing discs(R"(<svg xmlns="http://www.w3.org/2000/svg" width="100" height="50">
        <circle cx="25" cy="25" r="20" fill="#ffe9a8"/>
        <circle cx="75" cy="25" r="20" fill="#ffe9a8" stroke="#2b1d3a" stroke-width="1.5"/></svg>)");
    for (float scale : {0.7f, 1.f, 2.3f}) {
        Picture picture = discs.Draw(discs.View(), scale);
        int wrong = 0;
        for (size_t i = 0; i < picture.rgba.size(); i += 4) {
            const uint8_t* pixel = &picture.rgba[i];
            float light = float(pixel[0] - 0x2b) / (0xff - 0x2b);
            wrong += pixel[3] > 0 && (std::abs(pixel[1] - std::lerp(0x1d, 0xe9, light)) > 16 ||
                                      std::abs(pixel[2] - std::lerp(0x3a, 0xa8, light)) > 16);
        }
        EXPECT_EQ(wrong, 0) << "of the size " << scale;
    }
}

TEST_F(Draw, KeepsTheCornersOfSlicedPictures) {
    Write("frame.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="30" height="30">
        <rect width="30" height="30" fill="#ff0000"/><rect x="8" y="8" width="14" height="14" fill="#00ff00"/></svg>)");
    Write("sprites.json", R"({"frame": {"borders": {"left": 10, "right": 10, "top": 10, "bottom": 10}}})");
    painter().DrawSliced(*Sprite::Load("frame"), {}, {{0, 0}, {300, 200}}, 1);
    for (Vec2 corner : {Vec2{6, 100}, {293, 100}, {150, 6}, {150, 193}, {1, 1}})
        EXPECT_EQ(At(corner), "#ff0000");
    for (Vec2 inside : {Vec2{9, 9}, {290, 190}, {150, 100}}) EXPECT_EQ(At(inside), "#00ff00");
    EXPECT_EQ(At({301, 100}), "#000000");
}

// Large ones have textures of their own, whose ends are places that rounding may miss.
TEST_F(Draw, DrawsLargePicturesInAnyWindow) {
    Write("sign.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="1458" height="350">
        <rect width="1458" height="350" fill="#ff0000"/></svg>)");
    Object::Create("Canvas")->AddComponent<Canvas>();  // pictures are drawn at its scale
    for (int width = 1436; width < 1446; ++width) {
        Screen::Resize({float(width), 1080});
        Screen::DrawFrame();
        painter().SetView({1, 0, 0, 1, 0, 0});
        painter().DrawSprite(*Sprite::Load("sign"), {}, {{0, 0}, Vec2{1458, 350} * (float(width) / 1920)});
        EXPECT_EQ(At({50, 50}), "#ff0000") << width;
    }
}

TEST_F(Draw, MultipliesOpacityAndNestsClips) {
    painter().PushOpacity(0.5f);
    painter().PushOpacity(0.5f);
    painter().DrawRect({}, {{0, 0}, {10, 10}}, {1, 1, 1, 0.8f});
    painter().PopOpacity();
    painter().PopOpacity();
    EXPECT_NEAR(painter().PixelAt({5, 5}).r, 0.2f, 0.01f);

    painter().PushClip({}, {{20, 0}, {60, 40}});
    painter().PushClip({}, {{40, 20}, {100, 100}});
    painter().DrawRect({}, {{0, 0}, {200, 200}}, kRed);
    painter().PopClip();
    painter().DrawRect({}, {{0, 0}, {30, 30}}, kBlue);
    painter().PopClip();
    EXPECT_EQ(At({50, 30}), "#ff0000");
    EXPECT_EQ(At({70, 50}), "#000000");
    EXPECT_EQ(At({25, 5}), "#0000ff");
    EXPECT_EQ(At({15, 15}), "#000000");
}

TEST_F(Draw, OrdersTheWorldByDepthAndWidgetsByTree) {
    World::CreateScene("Field");
    auto* camera = Object::Create("Camera")->AddComponent<Camera>();
    camera->background = {0, 0, 0.2f, 1};
    AddSquare("near", {0, 0, 1.001f}, kRed);
    AddSquare("far", {0, 0, 1.002f}, kGreen);
    SpriteRenderer* lifted = AddSquare("lifted", {3, 0, 50}, kBlue);
    lifted->order = 1;
    AddSquare("front", {3, 0, 0}, kRed);
    AddSquare("first", {-3, 0, 0}, kRed);
    AddSquare("second", {-3, 0, 0}, kGreen);
    AddSquare("unseen", {0, 3, 0}, kGreen)->GetObject()->layer = 5;
    camera->mask = ~(1u << 5);

    Object* canvas = Object::Create("Canvas");
    canvas->AddComponent<Canvas>();
    Object* below = AddSquare("below", {300, 300, -9}, kRed, canvas)->GetObject();
    AddSquare("above", {300, 300, 9}, kBlue, canvas)->size = {100, 100};
    below->GetComponent<SpriteRenderer>()->size = {200, 200};
    run.Frames(1);
    Screen::DrawFrame();
    Vec2 center = Screen::Size() * 0.5f;
    EXPECT_EQ(At(center), "#ff0000") << "the nearer one";
    EXPECT_EQ(At(center + Vec2{300, 0}), "#0000ff") << "order before depth";
    EXPECT_EQ(At(center + Vec2{-300, 0}), "#00ff00") << "equal depth: the later one";
    EXPECT_EQ(At(center + Vec2{0, 300}), "#000033") << "a layer that the camera leaves out";
    EXPECT_EQ(At(center + Vec2{300, 300}), "#0000ff");
    EXPECT_EQ(At(center + Vec2{380, 300}), "#ff0000");

    camera->GetObject()->SetPosition({2, 0, 0});
    camera->size = 2.7f;
    EXPECT_EQ(camera->WorldToScreen({2, 0}), center);
    EXPECT_NEAR(camera->ScreenToWorld(center + Vec2{200, 0}).x, 3, 1e-5f);
}

TEST_F(Draw, FitsCanvasesToTheWindow) {
    World::CreateScene("Home");
    auto* canvas = Object::Create("Canvas")->AddComponent<Canvas>();
    RectTransform* rect = canvas->GetObject()->Rect();
    EXPECT_EQ(rect->Size(), (Vec2{1920, 1080}));
    Screen::Resize({2340, 1080});
    EXPECT_FLOAT_EQ(rect->Size().x, 1920);
    EXPECT_NEAR(rect->Size().y, 886.15f, 0.01f);
    canvas->match = 1;
    canvas->FitWindow();
    EXPECT_FLOAT_EQ(rect->Size().x, 2340);
    EXPECT_EQ(canvas->ScreenToWorld({1170, 540}), (Vec2{0, 0}));
    EXPECT_EQ(rect->WorldBounds().max, (Vec2{11.7f, 5.4f}));
}

TEST(NarrowWindow, ShowsTheWidePictureBetweenBars) {
    Engine engine({.window = {600, 1000}, .narrowest = 4.f / 3});
    EXPECT_EQ(Screen::Size(), (Vec2{600, 450}));
    EXPECT_EQ(Screen::ToPixels({300, 500}), (Vec2{300, 225}));
    EXPECT_EQ(Screen::ShareToPixels({0, 0}), (Vec2{0, 725}));
    World::CreateScene("Home");
    auto* canvas = Object::Create("Canvas")->AddComponent<Canvas>();
    auto* image = Object::Create("image", canvas->GetObject())->AddComponent<Image>();
    image->color = {1, 0, 0, 1};
    image->GetRect()->SetSize({1920, 1440});
    Screen::DrawFrame();
    for (Vec2 corner : {Vec2{2, 2}, {597, 447}})
        EXPECT_EQ(Screen::GetPainter().PixelAt(corner), image->color);
    Screen::Resize({1600, 900});
    EXPECT_EQ(Screen::Size(), (Vec2{1600, 900}));
}

TEST(TextLayout, MeasuresWithoutAWindow) {
    TestRun run;
    auto size = [](std::string_view text, float box = 0, float fontSize = 40) {
        return TextLayout(text, {.size = fontSize, .wrap = box > 0}, {box, 0}).Size();
    };
    Vec2 word = size("Hello");
    EXPECT_GT(word.x, 80);
    EXPECT_LT(word.x, 130);
    EXPECT_FLOAT_EQ(word.y, 50);
    EXPECT_NEAR(size("Hello", 0, 80).x, word.x * 2, 0.01f);
    EXPECT_LT(size("AV").x, size("A").x + size("V").x) << "kerning";
    EXPECT_FLOAT_EQ(size("Hello\nHello").y, 100);
    EXPECT_EQ(size("Hello Hello Hello", word.x + 2), (Vec2{word.x, 150}));
    EXPECT_EQ(size("Hello", 10), word) << "a word is never torn";

    // Marks have no width, and what is no mark stays.
    for (const char* marked :
         {"<color=#ff8800>Hello</color>", "<color=\"red\">He</color>llo", "<b>Hello</b>"})
        EXPECT_NEAR(size(marked).x, word.x, 0.01f) << marked;
    EXPECT_NEAR(size("<size=50%>Hello</size>").x, word.x / 2, 0.01f);
    for (const char* text : {"<colour=red>", "a < b > c", "<color=#12>", "<size=x%>", "<sprite=>", "<"})
        EXPECT_GT(size(text).x, size(std::string(text).substr(0, 1)).x - 0.01f) << text;
    EXPECT_GT(size("<colour=red>").x, size("<colour").x);
    EXPECT_GT(size("\xff\xc3").x, 0) << "broken UTF-8";
    EXPECT_NEAR(size("ế").x, size("e").x, 1) << "Vietnamese letters are in the font";
    EXPECT_TRUE(run.errors.empty());
}

TEST_F(Draw, DrawsTextsMeshesAndParticles) {
    World::CreateScene("Field");
    Object::Create("Camera")->AddComponent<Camera>();
    auto* text = Object::Create("Text")->AddComponent<TextRenderer>();
    text->text = "I";
    text->style.size = 600;
    text->shades = {kRed, kRed, kGreen, kGreen};

    Object* mesh = Object::Create("Mesh");
    mesh->SetPosition({5, 0, 0});
    auto* triangle = mesh->AddComponent<MeshRenderer>();
    triangle->color = {1, 1, 1, 0.5f};
    triangle->SetMesh({{{0, 0}, {}, {}}, {{2, 0}, {}, {}}, {{0, 2}, {}, {}}}, {0, 1, 2});

    Object* smoke = Object::Create("Smoke");
    smoke->SetPosition({-5, 0, 0});
    auto* particles = smoke->AddComponent<ParticleSystem>();
    particles->sprite = Sprite::White();
    particles->bursts = {{0, 20}};
    particles->speed = {0, 0};
    particles->size = {1, 1};
    particles->colors = {kBlue, kBlue};
    run.Frames(2);
    Screen::DrawFrame();
    Vec2 center = Screen::Size() * 0.5f;
    Color top = painter().PixelAt(center + Vec2{0, 180}), bottom = painter().PixelAt(center - Vec2{0, 180});
    EXPECT_GT(top.r, 0.6f);
    EXPECT_GT(bottom.g, 0.6f);
    EXPECT_NEAR(painter().PixelAt(center + Vec2{550, 50}).r, 0.5f, 0.01f);
    EXPECT_EQ(At(center + Vec2{690, 190}), "#000000");
    EXPECT_EQ(At(center - Vec2{500, 0}), "#0000ff");
    run.Frames(60);
    EXPECT_FALSE(particles->IsPlaying());
    triangle->SetMesh({{{0, 0}, {}, {}}}, {0, 1, 2});
    EXPECT_EQ(run.errors.size(), 1u);
}

TEST_F(Draw, ATrailFadesBehindItsObjectAndIsForgotten) {
    World::CreateScene("Field");
    Object::Create("Camera")->AddComponent<Camera>();
    auto* trail = Object::Create("Comet")->AddComponent<TrailRenderer>();
    trail->color = kRed;
    trail->width = 1;
    for (int i = 0; i <= 10; ++i) {
        trail->GetObject()->SetPosition({0.5f * float(i), 0, 0});
        run.Frames(1);
    }
    auto redAt = [](float x) { return painter().PixelAt(Screen::Size() * 0.5f + Vec2{x, 0}).r; };
    Screen::DrawFrame();
    EXPECT_GT(redAt(100), 0.1f);
    EXPECT_GT(redAt(450), redAt(100) + 0.2f);
    EXPECT_EQ(redAt(600), 0);
    run.Frames(30);
    Screen::DrawFrame();
    EXPECT_EQ(redAt(450), 0);
}

// What a screen looks like. With PICTURES=FOLDER set, its pictures are kept there for people.
TEST(DrawDemo, PaintsAPopup) {
    TestRun run;
    for (Vec2 window : {Vec2{1920, 1080}, {2340, 1080}}) {
        Screen::Resize(window);
        Screen::DrawFrame();
        Painter& painter = Screen::GetPainter();
        float scale = window.x / 1920;
        painter.SetView({scale, 0, 0, scale, window.x / 2, window.y / 2});
        auto sliced = [&](const char* path, Vec2 center, Vec2 size) {
            painter.DrawSliced(*Sprite::Load(path), {}, Rect::Around(center, size), 1);
        };
        auto text = [&](const char* words, Vec2 center, const TextStyle& style) {
            TextLayout(words, style, {400, 100}).Draw(painter, Affine::Place(center, 0, {1, 1}));
        };
        painter.DrawRect({}, Rect::Around({}, {1920, 1080}), {0.5f, 0.6f, 0.5f, 1});
        sliced("screens/panel", {0, -12}, {960, 800});
        sliced("screens/inset", {0, -4}, {896, 466});
        sliced("screens/ribbon", {0, 394}, {624, 128});
        text("CÀI ĐẶT", {0, 410}, {.size = 60, .outline = 6});
        sliced("screens/button-yellow", {-336, -324}, {208, 112});
        text("Done", {-336, -320}, {.size = 40, .outline = 4});
        sliced("screens/button-blue", {-112, -324}, {208, 112});
        text("Restore", {-112, -320}, {.size = 40, .outline = 4});
        Color brown{0x4a / 255.f, 0x2f / 255.f, 0x3f / 255.f, 1};
        text("Tap a <color=#e2574c>hero</color> to see her <size=70%>skills</size>", {0, 100},
             {.color = brown, .align = TextStyle::Align::Left, .wrap = true});
        painter.DrawSprite(*Sprite::Load("characters/guard"), {}, Rect::Around({700, -200}, {640, 540}), kRed,
                           Look::Outline);
        painter.DrawSprite(*Sprite::Load("characters/guard"), {}, Rect::Around({700, -200}, {640, 540}));
        painter.DrawSprite(*Sprite::Load("characters/guard"), {}, Rect::Around({-700, -200}, {640, 540}), {},
                           Look::Grey);
        if (const char* folder = std::getenv("PICTURES"))
            painter.SavePicture(std::filesystem::path(folder) /
                                ("popup" + std::to_string(int(window.x)) + ".png"));
    }
    EXPECT_TRUE(run.errors.empty());
}

TEST_F(Draw, OpensNoWindowWhereTheShellNamesADriver) {
    setenv("SDL_VIDEODRIVER", "x11", 1);
    Screen::SetUp({64, 64}, false);
    Screen::DrawFrame();
    EXPECT_STREQ(SDL_GetCurrentVideoDriver(), "offscreen");
    unsetenv("SDL_VIDEODRIVER");
}

TEST_F(Draw, ABackdropShowsTheSameWithoutWhatIsHiddenOrEmpty) {
    auto layer = [this](const std::string& name, float depth, const std::string& shapes) {
        Write(name + ".svg",
              R"(<svg xmlns="http://www.w3.org/2000/svg" width="1600" height="1080">)" + shapes + "</svg>");
        Object* object = Object::Create(name);
        object->SetLocalPosition({0, 0, depth});
        object->AddComponent<SpriteRenderer>()->sprite = Sprite::Load(name);
    };
    Object::Create("camera")->AddComponent<Camera>()->background = kGreen;
    layer("sky", 2, R"(<rect width="1600" height="1080" fill="#0000ff"/>)");
    layer(
        "road", 1,
        R"(<rect y="545" width="1600" height="535" fill="#ff0000"/><rect width="100" height="100" fill="#fff" opacity="0.2"/>)");
    float filled = 0;
    painter().GetBackend().onBatch = [&](SDL_Texture*, std::span<const SDL_Vertex> corners,
                                         std::span<const int>) {
        for (size_t i = 0; i < corners.size(); i += 4)
            filled += (corners[i + 2].position.x - corners[i].position.x) *
                      (corners[i + 2].position.y - corners[i].position.y);
    };
    Screen::DrawFrame();
    EXPECT_LT(filled / (1920 * 1080), 1.1f);
    for (auto [pixel, color] : {std::pair{Vec2{100, 500}, "#00ff00"},
                                {{159, 500}, "#00ff00"},
                                {{161, 500}, "#ff0000"},
                                {{900, 533}, "#ff0000"},
                                {{900, 537}, "#0000ff"},
                                {{200, 1050}, "#3232ff"}})
        EXPECT_EQ(At(pixel), color) << pixel.x << ", " << pixel.y;
}

TEST_F(Draw, APictureIsPreloadedOnceInEachSize) {
    Write("dot.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"><circle r="8"/></svg>)");
    Object* dot = Object::Create("dot");
    SpriteRef sprite = dot->AddComponent<SpriteRenderer>()->sprite = Sprite::Load("dot");
    Screen::Open();
    for (float pixelsPerUnit : {100.f, 400.f, 100.f, 390.f}) Preload::Pictures(dot, pixelsPerUnit);
    while (!Preload::IsDone()) Screen::DrawFrame();
    EXPECT_EQ(sprite->pixels->copies[size_t(Look::Normal)].size(), 2u);
}

TEST_F(Draw, PicturesFollowADraggedWindowOnceItRests) {
    auto& backend = Screen::GetPainter().GetBackend();
    const int atlas = backend.atlasNumber;
    Vec2 size = backend.size;
    float scale = backend.canvasScale;
    for (int i = 0; i < 30; ++i) backend.BeginFrame(size = size * 1.01f, scale *= 1.01f);
    EXPECT_EQ(backend.atlasNumber, atlas) << "drawn anew for a size that nobody stays at";
    for (int i = 0; i < 30; ++i) backend.BeginFrame(size, scale);
    EXPECT_EQ(backend.atlasNumber, atlas + 1);
}

TEST_F(Draw, WhatIsPreloadedIsNotDrawnAgainAndLargePicturesGoWithTheirScene) {
    Write(
        "land.svg",
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="1600" height="40"><rect width="1600" height="40" fill="#f00"/></svg>)");
    Object::Create("camera")->AddComponent<Camera>();
    Object* land = Object::Create("land");
    SpriteRef sprite = land->AddComponent<SpriteRenderer>()->sprite = Sprite::Load("land");
    land->SetActive(false);
    for (Preload::Pictures(land, 100); !Preload::IsDone();) Screen::DrawFrame();
    const auto& copies = sprite->pixels->copies[size_t(Look::Normal)];
    ASSERT_EQ(copies.size(), 1u);
    auto picture = copies[0].large;
    Screen::GetPainter().GetBackend().frame += 100'000;
    Screen::DrawFrame();
    EXPECT_FALSE(picture.expired()) << "it waits for its turn, however late that comes";

    land->SetActive(true);
    Screen::DrawFrame();
    Preload::MakeRoom(1);
    EXPECT_EQ(At({960, 540}), "#ff0000");
    EXPECT_EQ(copies.size(), 1u);
    EXPECT_FALSE(picture.expired());

    land->SetActive(false);
    Screen::DrawFrame();
    Preload::MakeRoom(1);
    Preload::Pictures(land, 100);
    Screen::DrawFrame();
    EXPECT_FALSE(picture.expired()) << "the next scene has the same land";
    Preload::MakeRoom(1);
    Screen::DrawFrame();
    EXPECT_TRUE(picture.expired());
    land->SetActive(true);
    Screen::DrawFrame();
    EXPECT_EQ(At({960, 540}), "#ff0000");
}

// The cover of this test shows nothing, so that what is left out behind it can be seen.
TEST_F(Draw, NothingIsDrawnBehindACoverThatFillsTheWindow) {
    Object::Create("Camera")->AddComponent<Camera>()->background = kBlue;
    AddSquare("field", {}, kRed);
    Object* canvas = Object::Create("Canvas");
    canvas->AddComponent<Canvas>();
    AddSquare("below", {300, 0, 0}, kRed, canvas)->size = {100, 100};
    Object* cover = Object::Create("cover", canvas);
    cover->AddComponent<RectTransform>();
    cover->AddComponent<Cover>();
    AddSquare("above", {-300, 0, 0}, kGreen, canvas)->size = {100, 100};
    auto seenWith = [&](Vec2 size, bool isShown) {
        cover->Rect()->sizeDelta = size;
        cover->SetActive(isShown);
        for (int i = 0; i < 2; ++i) run.Frames(1), Screen::DrawFrame();
        return At({960, 540}) + At({1260, 540}) + At({660, 540});
    };
    EXPECT_EQ(seenWith({1920, 1080}, true), "#0000ff#0000ff#00ff00");
    EXPECT_EQ(seenWith({1920, 1080}, false), "#ff0000#ff0000#00ff00");
    EXPECT_EQ(seenWith({1900, 1080}, true), "#ff0000#ff0000#00ff00");
}

TEST_F(Draw, ASceneIsNotSeenBeforeItHasStarted) {
    Write("scenes/Land.json",
          R"({"children": [{"name": "Camera", "components": [{"type": "Camera", "background": "#00ff00"},
                                                             {"type": "RedFromStart"}]}]})");
    World::LoadScene("Land");
    std::string seen;
    for (int i = 0; i < 5; ++i) {
        run.Frames(1);
        run.engine.Draw();
        if (std::string color = At({960, 540}); !seen.ends_with(color)) seen += color;
    }
    EXPECT_EQ(seen, "#000000#ff0000");
}
