/*
 * Checks that an object moved in fixed steps is seen to glide between them, yet to leap when it is
 * put somewhere. Watch hands a function to the Stepper, whose FixedUpdate calls it, and notes how
 * far SeenPosition goes in each frame. An empty function would throw there, so Watch must set one
 * before frames run.
 */
#include <gtest/gtest.h>

#include "engine/TestRun.h"
#include "engine/scene/RegisterComponent.h"

using namespace engine;

namespace {

class Stepper : public Component {
public:
    FIELDS(Stepper)
    std::function<void(Object&)> step;
    void FixedUpdate() override { step(*GetObject()); }
};
REGISTER_COMPONENT(Stepper)

// 60 frames a second show 50 steps.
class Gliding : public testing::Test {
protected:
    // How far its picture goes in each frame.
    std::vector<float> Watch(int frames, std::function<void(Object&)> step) {
        thing.GetComponent<Stepper>()->step = std::move(step);
        std::vector<float> ways;
        for (; frames > 0; --frames) {
            const float before = thing.SeenPosition().x;
            run.Frames(1, 1.f / 60);
            ways.push_back(thing.SeenPosition().x - before);
        }
        return ways;
    }
    static void Walk(Object& object) { object.SetPosition(object.Position() + Vec3{0.1f, 0}); }

    TestRun run;
    Object& thing = *Object::Create("thing");
    Stepper* stepper = thing.AddComponent<Stepper>();
};

TEST_F(Gliding, WhatMovesInStepsIsSeenToMoveInEveryFrame) {
    // These first three frames go unchecked, as the glide is only starting. After them 50 steps of
    // 0.1 spread over 60 frames give about 0.083 a frame.
    Watch(3, Walk);
    for (float way : Watch(60, Walk)) EXPECT_NEAR(way, 0.1f * 50 / 60, 1e-3f);
    for (float way : Watch(9, [](Object&) {})) EXPECT_GE(way, 0) << "it halts without going back";
    EXPECT_EQ(thing.SeenPosition(), thing.Position());
}

TEST_F(Gliding, WhatIsPutSomewhereIsSeenThereAtOnce) {
    auto expectLeap = [&](float to, std::function<void(Object&)> put) {
        Watch(9, Walk);
        // Two frames last 33 ms and a step 20 ms, so at least one step comes; the flag keeps a
        // second from calling `put` again.
        bool isPut = false;
        Watch(2, [&](Object& object) {
            if (!std::exchange(isPut, true)) put(object);
        });
        EXPECT_EQ(thing.SeenPosition().x, to);
    };
    expectLeap(20, [](Object& object) { object.SetPosition({20, 0}); });
    // From a pool.
    expectLeap(20.5f, [](Object& object) {
        object.SetActive(false);
        object.SetPosition({20.5f, 0});
        object.SetActive(true);
    });
}

}  // namespace
