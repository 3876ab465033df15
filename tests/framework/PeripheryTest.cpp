/*
 * Checks saved preferences, an inventory with ids, ellipse geometry, culling by the camera, and
 * components that end or preserve their objects. The data and geometry tests compare results
 * directly. The scene tests change something, run a few frames and then look at the objects, so
 * the number of frames between the steps matters. Small components defined here stand in for real
 * drawables and effects.
 */
#include <gtest/gtest.h>

#include "engine/TestRun.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "framework/common/math/RMathUtils.h"
#include "framework/data/InventoryData.h"
#include "framework/data/savers/DataSaverContainer.h"
#include "framework/data/savers/PreferenceSaver.h"
#include "framework/scene/Lifetime.h"
#include "framework/scene/OcclusionCuller.h"
#include "framework/scene/Rotation.h"

using namespace Utilities::Common;
using namespace Utilities::Pattern::Data;
using engine::Object;
using Obsolate::RMathUtils;

TEST(PreferenceSaver, KeepsValuesBesideTheSaves) {
    TestRun run;
    PreferenceSaver saver;
    saver.Set("number", 5);
    saver.Set("word", "phở");
    saver.Set("place", engine::Vec2{1.5f, 2});
    saver.Set("gone", true);
    saver.DeleteKey("gone");
    saver.Set(saver.FindIndex("number"), 6.5f);
    saver.SaveAll();
    // A second saver, made after SaveAll, has to get its values from what was saved and not from
    // the memory of the first.
    PreferenceSaver again;
    EXPECT_EQ(again.GetNumber("number"), 6.5f);
    EXPECT_EQ(again.GetString("word"), "phở");
    EXPECT_EQ(again.GetVector2("place"), (engine::Vec2{1.5f, 2}));
    // The key exists, but its text is no vector, so the fallback is returned.
    EXPECT_EQ(again.GetVector2("word", {7, 7}), (engine::Vec2{7, 7}));
    EXPECT_TRUE(again.GetBoolean("gone", true));
}

namespace {
struct Tool {
    int Id = 0, Quantity = 0;
    FIELDS(Tool, Id, Quantity)
    bool operator==(const Tool&) const = default;
};
}  // namespace

TEST(InventoryData, GivesEachItemAnIdOfItsOwn) {
    TestRun run;
    InventoryData<Tool> tools(1);
    // An Id of 0 asks for a new one, counted from the 1 given above: the two tools become 1 and 2.
    EXPECT_TRUE(tools.Insert(std::vector<Tool>{{0, 3}, {0, 4}}));
    EXPECT_EQ(tools.GetItem(1).Id, 2);
    EXPECT_TRUE(tools.Insert({10, 1}));
    EXPECT_FALSE(tools.Insert({10, 1}));
    // Id 2 is taken, so the whole batch is refused. The first tool is not kept either, and the
    // count stays at three.
    EXPECT_FALSE(tools.Insert(std::vector<Tool>{{0, 1}, {2, 1}}));
    EXPECT_EQ(tools.Count(), 3);
    EXPECT_EQ(tools.GetNewItemId(), 11);
    EXPECT_TRUE(tools.UpdateItem({2, 9}));
    EXPECT_EQ(tools.GetItem(1).Quantity, 9);
    EXPECT_TRUE(tools.Delete({1}));
    EXPECT_FALSE(tools.Delete({1}));
    // One error for each refusal: the second 10, the batch, and the second deletion of 1.
    EXPECT_EQ(run.errors.size(), 3u);
}

TEST(RMathUtils, TellsWhatMeetsAnEllipse) {
    struct Case {
        engine::Vec2 from, to;
        int result;
    };
    // The result is a kind and not a number of crossings: 2 where the line meets the edge, even
    // for the tangent at y = 1 with its single point, 1 where it lies wholly inside, and 0 where
    // it stays outside.
    for (const Case& c : {Case{{-2, 0}, {2, 0}, 2},
                          {{-0.5f, 0}, {0.5f, 0}, 1},
                          {{2, 0}, {3, 0}, 0},
                          {{-1, 1}, {1, 1}, 2},
                          {{0, 2}, {1, 2}, 0},
                          {{0, 0}, {0, 0}, 1}})
        EXPECT_EQ(RMathUtils::intersectEllipseLine({}, 1, 1, c.from, c.to), c.result);
    // The point lies at about 180.06 degrees, which is also -179.94, so the angle has to be
    // compared with the full turn in mind.
    EXPECT_TRUE(RMathUtils::inAngle({}, {-1, -0.001f}, 170, 190));
    for (engine::Vec2 point : RMathUtils::DrawEllipse({5, 5}, 3, 2)) {
        // Points on the edge carry rounding errors, so they are held between an ellipse 0.01
        // larger and one 0.01 smaller.
        EXPECT_TRUE(RMathUtils::IsPointInsideEllipse(point, {5, 5}, engine::Vec2{3.01f, 2.01f}));
        EXPECT_FALSE(RMathUtils::IsPointInsideEllipse(point, {5, 5}, engine::Vec2{2.99f, 1.99f}));
    }
    EXPECT_TRUE(RMathUtils::Approximately({1, 0, 1e6f}, {1 + 1e-7f, 0, 1e6f}));
    // The tolerance follows the size of the numbers: a difference of 1e-7 passes beside 1 but not
    // beside 0.
    EXPECT_FALSE(RMathUtils::Approximately({1, 0, 0}, {1, 1e-7f, 0}));

    engine::Rect right{{0.5f, -0.25f}, {2, 0.25f}};
    EXPECT_TRUE(RMathUtils::intersectOrOverlapEllipseRectangle({}, 1, 1, right, -45, 45, true));
    EXPECT_FALSE(RMathUtils::intersectOrOverlapEllipseRectangle({}, 1, 1, right, -45, 45, false));
    EXPECT_FALSE(RMathUtils::intersectOrOverlapEllipseRectangle({}, 1, 1, right, 60, 90, true));
    // From 0 to 360 must mean the full turn, not an empty range because both ends point the same
    // way.
    EXPECT_TRUE(RMathUtils::intersectOrOverlapEllipseRectangle({}, 1, 1, right, 0, 360, true));
    EXPECT_TRUE(RMathUtils::CheckLineIntersect({0, 0}, {1, 0}, right));
    // Both ends are inside, so the line crosses no side of the rectangle and does not count.
    EXPECT_FALSE(RMathUtils::CheckLineIntersect({1, 0}, {1.5f, 0}, right));
}

namespace {
class Box : public engine::Drawable {
public:
    FIELDS_WITH_BASE(Box, Drawable)
    void Draw(engine::Painter&) override {}
    engine::Rect WorldBounds() const override {
        // The bounds follow the object, so moving either it or the camera decides whether it is
        // seen.
        return engine::Rect::Around(GetObject()->Position(), {1, 1});
    }
};
REGISTER_COMPONENT(Box)

class Puff : public CFX_Component {
public:
    FIELDS(Puff)
    std::string calls;
    // Short enough to run out between the second and the fourth frame of the test.
    void Validate() override { lifeTime = 0.05f; }
    void Stop() override { calls += "stop "; }
    void Clear() override { calls += "clear "; }
};
REGISTER_COMPONENT(Puff)
}  // namespace

TEST(OcclusionCuller, HidesWhatTheCameraDoesNotSee) {
    TestRun run;
    auto* camera = Object::Create("camera")->AddComponent<engine::Camera>();
    auto* culler = Object::Create("culler")->AddComponent<OcclusionCuller>();
    Object* far = Object::Create("far");
    far->SetPosition({1000, 0});
    auto* box = far->AddComponent<Box>();
    far->AddComponent<OcclusionCulledRenderer>();
    run.Frames(2);
    EXPECT_FALSE(box->IsEnabled());
    camera->GetObject()->SetPosition({1000, 0});
    run.Frames(1);
    EXPECT_TRUE(box->IsEnabled());
    EXPECT_EQ(culler->VisibleCount(), 1);
    camera->GetObject()->SetPosition({});
    run.Frames(1);
    EXPECT_FALSE(box->IsEnabled());
    culler->SetEnabled(false);
    // No frame runs in between: a culler that is switched off must show what it had hidden at
    // once.
    EXPECT_TRUE(box->IsEnabled());

    // What is only looked at once must not be hidden by a culler that sees nothing yet.
    auto still = Object::CreateTemplate("still");
    still->SetLocalPosition({5, 5});
    still->AddComponent<Box>();
    still->AddComponent<OcclusionCulledRenderer>()->isStatic = true;
    EXPECT_TRUE(still->Copy(nullptr, "copy")->GetComponent<Box>()->IsEnabled());
}

TEST(Lifetime, EndsEffectsAndEmptyObjects) {
    TestRun run;
    auto* puff = Object::Create("puff")->AddComponent<Puff>();
    puff->Play(true);
    run.Frames(2);
    EXPECT_TRUE(puff->GetObject()->ActiveSelf());
    run.Frames(2);
    EXPECT_FALSE(puff->GetObject()->ActiveSelf());
    // The clear comes from Play(true), the stop from the end of the lifetime.
    EXPECT_EQ(puff->calls, "clear stop ");

    engine::World::CreateScene("scene");
    engine::Ref<Object> empty = Object::Create("empty"), full = Object::Create("full");
    Object::Create("child", full);
    // Without children the object is removed within two frames. The one with a child stays and
    // outlives its scene.
    for (Object* object : {empty.Get(), full.Get()}) object->AddComponent<DontDestroyObject>();
    full->AddComponent<RotationObj>()->speed = 50;
    run.Frames(2);
    EXPECT_FALSE(empty);
    engine::World::UnloadScene("scene");
    run.Frames(1);
    // Stops the test here on failure, because the next line reaches through the reference.
    ASSERT_TRUE(full);
    // Three degrees at a speed of 50 fit three frames of 0.02 seconds, so the object went on
    // turning after its scene was unloaded.
    EXPECT_FLOAT_EQ(full->LocalAngle(), 3);
}
