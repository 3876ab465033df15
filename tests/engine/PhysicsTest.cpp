#include <gtest/gtest.h>

#include <random>
#include <set>

#include "engine/TestRun.h"
#include "engine/physics/BoxIndex.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"

using namespace engine;

namespace {

Collider* Box(const char* name, Vec2 place, int layer = 9, Object* parent = nullptr) {
    Object* object = Object::Create(name, parent);
    object->layer = layer;
    object->SetLocalPosition(place);
    return object->AddComponent<Collider>();
}

std::string Names(const std::vector<Hit>& hits) {
    std::string names;
    for (const Hit& hit : hits) names += hit.collider->GetObject()->Name();
    return names;
}

constexpr unsigned kNine = 1 << 9;

// Throws its object each time that it is enabled.
class Thrown : public Component {
public:
    FIELDS(Thrown)
    void OnEnable() override { GetComponent<RigidBody>()->Push({100, 0}); }
};
REGISTER_COMPONENT(Thrown)

}  // namespace

TEST(Queries, NearestFirstThenOldestByLayer) {
    TestRun run;
    Box("c", {5, 0});
    Box("a", {2, 0});
    Box("b", {2, 0.4f});
    Box("x", {1, 0}, 10);
    auto hits = Queries::RayCast({0, 0}, {3, 0}, 10, kNine);
    EXPECT_EQ(Names(hits), "abc");
    EXPECT_FLOAT_EQ(hits[0].distance, 1.5f);
    EXPECT_EQ(hits[2].point, (Vec2{4.5f, 0}));
    EXPECT_EQ(Names(Queries::RayCast({0, 0}, {1, 0}, 1.4f, kNine)), "");
    EXPECT_EQ(Names(Queries::RayCast({2, 0.2f}, {-1, 0}, 1, kNine)), "ab");
    EXPECT_EQ(Queries::RayCast({2, 0.2f}, {-1, 0}, 1, kNine)[0].distance, 0);
    EXPECT_EQ(Names(Queries::BoxCast({0, 1.5f}, {1, 1.4f}, {1, 0}, 10, kNine)), "b");
    EXPECT_EQ(Names(Queries::Overlap({3.5f, 0}, {2.1f, 1}, kNine)), "cab");
}

TEST(Queries, SeeEveryChangeAtOnce) {
    TestRun run;
    Object* unit = Object::Create("unit");
    Collider* body = Box("body", {1, 0}, 9, unit);
    auto found = [](Vec2 place) { return !Queries::Overlap(place, {0.1f, 0.1f}, kNine).empty(); };
    EXPECT_TRUE(found({1, 0}));
    unit->SetLocalPosition({10, 0});
    EXPECT_TRUE(found({11, 0}) && !found({1, 0}));
    unit->SetLocalScale({-1, 1});
    EXPECT_TRUE(found({9, 0}) && !found({11, 0}));
    body->SetBox({}, {6, 1});
    EXPECT_TRUE(found({6.5f, 0}));
    body->SetEnabled(false);
    EXPECT_FALSE(found({9, 0}));
    body->SetEnabled(true);
    Object* mount = Object::Create("mount");
    unit->SetParent(mount);
    mount->SetLocalPosition({0, 50});
    EXPECT_TRUE(found({9, 50}));
    unit->Destroy();
    run.Frames(1);
    EXPECT_FALSE(found({9, 50}));
}

TEST(RigidBody, IsPushedByWhatIsEnabledBeforeIt) {
    TestRun run;
    Object* object = Object::Create("part");
    object->SetActive(false);
    object->AddComponent<Thrown>();
    auto* body = object->AddComponent<RigidBody>();
    for (int i = 0; i < 2; ++i) {
        object->SetActive(true);
        run.Frames(2);
        EXPECT_NEAR(body->Velocity().x, 2, 1e-4);
        object->SetActive(false);
    }
}

TEST(RigidBody, FliesAndStandsStillWithTime) {
    TestRun run;
    Object* object = Object::Create("part");
    auto* body = object->AddComponent<RigidBody>();
    body->SetVelocity({1, 5});
    run.Frames(26);
    EXPECT_NEAR(object->Position().x, 0.5f, 0.03f);
    EXPECT_NEAR(object->Position().y, 5 * 0.5f - 9.81f * 0.125f, 0.15f);
    Time::SetScale(0);
    run.Frames(5);
    Vec3 stopped = object->Position();
    run.Frames(5);
    EXPECT_EQ(object->Position(), stopped);
}

TEST(BoxIndex, FindsWhatAScanFindsWhileBoxesMoveComeAndGo) {
    std::mt19937 chance(1);
    // On a coarse grid, so that many boxes only just touch; one in ten is long.
    auto anyBox = [&] {
        Vec2 corner{float(chance() % 40), float(chance() % 4)};
        return Rect{corner, corner + Vec2{float(chance() % (chance() % 10 ? 3 : 30)), float(chance() % 2)}};
    };
    std::vector<Rect> boxes;
    BoxIndex index;
    for (int round = 0; round < 300; ++round) {
        boxes.resize(chance() % 50);
        for (Rect& box : boxes)
            if (chance() % 3 == 0) box = anyBox();
        if (!boxes.empty() && round % 7 == 0) boxes[0].min.x = boxes[0].max.x = NAN;
        index.Update(boxes.size(), [&](size_t i) { return boxes[i]; });

        Rect area = anyBox();
        std::multiset<size_t> found, scanned;
        index.ForEachTouching(area, [&](size_t i, const Rect&) { found.insert(i); });
        for (size_t i = 0; i < boxes.size(); ++i)
            if (boxes[i].Overlaps(area)) scanned.insert(i);
        ASSERT_EQ(found, scanned) << "round " << round;
    }
}
