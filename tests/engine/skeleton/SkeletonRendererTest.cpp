#include "engine/skeleton/SkeletonRenderer.h"

#include <gtest/gtest.h>

#include "engine/TestRun.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/SkeletonGraphic.h"

using namespace engine;

namespace {

const std::filesystem::path kFigureFolder = "tests/engine/skeleton/figures";

class SkeletonRendererTest : public testing::Test {
protected:
    SkeletonRenderer* Add(const char* figure) {
        auto* renderer = Object::Create(figure)->AddComponent<SkeletonRenderer>();
        renderer->skeleton = SkeletonData::Load(std::string("characters/") + figure);
        renderer->heightScale = 0.01f;
        renderer->Initialize();
        return renderer;
    }
    float TurnOf(SkeletonFigure& figure, const char* bone) {
        const auto& bones = figure.skeleton->bones;
        for (size_t i = 0; i < bones.size(); ++i)
            if (bones[i].name == bone) {
                const Affine& place = figure.Player().BonePlaces()[i];
                return std::atan2(place.b, place.a) * kRadiansToDegrees;
            }
        return NAN;
    }
    TestRun run{{}, kFigureFolder};
};

}  // namespace

TEST_F(SkeletonRendererTest, StandsOnItsObjectAndFacesAsItIsScaled) {
    SkeletonRenderer* gunner = Add("gunner");
    Object* object = gunner->GetObject();
    object->SetLocalPosition({10, 5, 3});
    Vec2 muzzle = gunner->WorldPoint("muzzle");
    EXPECT_NEAR(muzzle.x, 10 + (506 - 260) * 0.01f, 0.001f);
    EXPECT_NEAR(muzzle.y, 5 + (500 - 372) * 0.01f, 0.001f);
    object->SetLocalScale({-2, 2});
    muzzle = gunner->WorldPoint("muzzle");
    EXPECT_NEAR(muzzle.x, 10 - 2 * (506 - 260) * 0.01f, 0.001f);
    EXPECT_TRUE(gunner->WorldBounds().Contains(muzzle));

    // The barrel follows a target on either side.
    Object* target = Object::Create("target");
    target->SetPosition({2, 12, 0});
    gunner->aimTarget = target;
    run.Frames(1);
    EXPECT_GT(gunner->WorldPoint("muzzle").y, muzzle.y + 0.5f);
    target->Destroy();
    run.Frames(2);
    EXPECT_TRUE(run.errors.empty());
}

TEST_F(SkeletonRendererTest, LooseHairLagsBehindTheOwnWay) {
    SkeletonRenderer* gunner = Add("gunner");
    run.Frames(3);
    EXPECT_NEAR(TurnOf(*gunner, "ponytail"), 0, 0.01f);
    for (float x : {0.1f, 0.2f, 0.3f, 0.4f}) {
        gunner->GetObject()->SetPosition({x, 0, 0});
        run.Frames(1);
    }
    float lag = TurnOf(*gunner, "ponytail");
    EXPECT_GT(std::abs(lag), 3);
    gunner->GetObject()->SetPosition({50, 0, 0});  // put somewhere else: nothing flies
    run.Frames(1);
    EXPECT_NEAR(TurnOf(*gunner, "ponytail"), 0, 0.01f);
}

TEST_F(SkeletonRendererTest, RunsOnTheTimeThatItIsGiven) {
    SkeletonRenderer *scaled = Add("guard"), *unscaled = Add("guard"), *led = Add("guard");
    unscaled->unscaledTime = true;
    led->advancesItself = false;
    for (auto* figure : {scaled, unscaled, led}) figure->Player().Set(0, "idle", true);
    Time::SetScale(0);
    run.Frames(10);
    Time::SetScale(1);
    run.Frames(10);
    EXPECT_NEAR(scaled->Player().Current(0)->TrackTime(), 0.2f, 1e-4f);
    EXPECT_NEAR(unscaled->Player().Current(0)->TrackTime(), 0.4f, 1e-4f);
    EXPECT_EQ(led->Player().Current(0)->TrackTime(), 0);
    led->Advance(0.5f);
    EXPECT_NEAR(led->Player().Current(0)->TrackTime(), 0.5f, 1e-4f);
}

TEST_F(SkeletonRendererTest, IsReadFromATemplateAndFoundByEither) {
    for (const char* type : {"SkeletonRenderer", "SkeletonGraphic"}) {
        Json json = {{"name", "unit"},
                     {"components", Json::array({{{"type", type},
                                                  {"skeleton", "characters/devil"},
                                                  {"skin", "skin3"},
                                                  {"animation", "run"}}})}};
        auto unit = Template::Read(json, {"unit"});
        auto* figure = unit->Copy(nullptr, "copy")->GetComponent<SkeletonFigure>();
        ASSERT_TRUE(figure);
        EXPECT_EQ(figure->Player().Skin(), "skin3");
        EXPECT_EQ(figure->Player().Current(0)->Name(), "run");
    }
    // Without a figure there is nothing to see, and nothing breaks.
    auto* empty = Object::Create("empty")->AddComponent<SkeletonRenderer>();
    empty->Player().Set(0, "idle", true);
    empty->WorldPoint("muzzle");
    run.Frames(1);
    EXPECT_TRUE(run.errors.empty());
}

TEST_F(SkeletonRendererTest, ColoursReachTheScreen) {
    Screen::SetUp({64, 64}, false);
    auto* camera = Object::Create("camera")->AddComponent<Camera>();
    camera->size = 0.1f;
    camera->background = {0, 0, 0, 1};
    SkeletonRenderer* guard = Add("guard");
    const Sprite* hand = guard->skeleton->PartSprite(guard->Player().ShownParts().back(), 0);
    ASSERT_TRUE(hand);
    // The camera looks at the middle of the foremost part.
    Vec2 middle = hand->origin + hand->size * 0.5f - guard->skeleton->ground;
    camera->GetObject()->SetPosition({middle.x * 0.01f, -middle.y * 0.01f, 0});
    auto seen = [&] {
        Screen::DrawFrame();
        return Screen::GetPainter().PixelAt({32, 32});
    };
    Color plain = seen();
    EXPECT_GT(plain.r + plain.g + plain.b, 0.2f);
    guard->color = {0.5f, 0.5f, 0.5f, 1};
    EXPECT_NEAR(seen().g, plain.g / 2, 0.02f);
    guard->darkTint = {0, 0, 0.5f, 1};
    EXPECT_NEAR(seen().b, 0.5f, 0.02f);
    guard->flash = 1;
    EXPECT_NEAR(seen().r, 1, 0.02f);
    guard->opacity = 0;
    EXPECT_EQ(seen().r, 0);
}

TEST_F(SkeletonRendererTest, NothingOfAFigureShowsThroughItAsItFades) {
    constexpr int kSide = 256, kStep = 16;
    Screen::SetUp({kSide, kSide}, false);
    auto* camera = Object::Create("camera")->AddComponent<Camera>();
    camera->size = 2.5f;
    camera->background = {0, 0, 0, 1};
    camera->GetObject()->SetPosition({0, 2, 0});
    SkeletonRenderer* guard = Add("guard");
    auto seen = [&](float opacity) {
        guard->opacity = opacity;
        Screen::DrawFrame();
        std::vector<float> greens;
        for (int x = 0; x < kSide; x += kStep)
            for (int y = 0; y < kSide; y += kStep)
                greens.push_back(Screen::GetPainter().PixelAt({float(x), float(y)}).g);
        return greens;
    };
    const std::vector<float> solid = seen(1), faded = seen(0.5f);
    EXPECT_GT(std::ranges::max(solid), 0.5f);
    for (size_t i = 0; i < solid.size(); ++i) EXPECT_NEAR(faded[i], solid[i] / 2, 0.02f) << i;
}
