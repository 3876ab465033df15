#include "engine/frames/FrameAnimator.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/TestFolder.h"
#include "engine/TestRun.h"
#include "engine/draw/components/SpriteRenderer.h"

using namespace engine;

namespace {

constexpr const char* kStates = R"({
    "start": "idle",
    "states": {
        "idle": {"loop": true, "keys": {"body": {"t": [0, 0.4, 0.8], "position": [[0, 0], [0, 2], [0, 0]]}},
                 "calls": [{"t": 0.4, "name": "Step", "value": 7}]},
        "attack": {"length": 0.4, "next": "idle", "calls": [{"t": 0, "name": "Begin"}, {"t": 0.4, "name": "End"}],
                   "keys": {"body": {"t": [0, 0.2], "angle": [0, 90]}, "flash": {"active": [1]}}},
        "cold": {"layer": 1, "keys": {"body": {"color": ["#0000ff"]}}},
        "warm": {"layer": 1},
        "open": {"length": 1}
    },
    "changes": [{"to": "cold", "trigger": "fxCold"}, {"from": "cold", "to": "warm", "trigger": "fxColdEnd"},
                {"from": "idle", "to": "open", "when": {"isTouch": 1, "DropIndex": 2}}]
})";

class FrameAnimatorTest : public testing::Test {
protected:
    FrameAnimatorTest() {
        std::ofstream(folder.path / "states.json") << kStates;
        unit = Object::Create("unit");
        unit->SetActive(false);
        body = Object::Create("body", unit);
        body->AddComponent<SpriteRenderer>();
        flash = Object::Create("flash", unit);
        flash->SetActive(false);
        animator = unit->AddComponent<FrameAnimator>();
        animator->states = "states";
        animator->called.Add(
            [this](const std::string& name, int value) { calls += name + std::to_string(value) + ' '; });
        unit->SetActive(true);
    }
    std::string Calls() { return std::exchange(calls, ""); }

    TestFolder folder;
    TestRun run{{}, folder.path};
    Object *unit, *body, *flash;
    FrameAnimator* animator;
    std::string calls;
};

}  // namespace

TEST_F(FrameAnimatorTest, KeysMoveObjectsAndCallOperations) {
    run.Frames(1, 0.1f);
    EXPECT_NEAR(body->LocalPosition().y, 0.5f, 1e-4f);
    run.Frames(7, 0.1f);
    EXPECT_EQ(Calls(), "Step7 ");
    run.Frames(5, 0.1f);
    EXPECT_EQ(Calls(), "Step7 ");

    animator->Play("attack");
    EXPECT_EQ(animator->CurrentState(), "attack");
    EXPECT_EQ(body->LocalPosition().y, 0);  // as authored, since this state does not move it
    EXPECT_TRUE(flash->ActiveSelf());
    run.Frames(1, 0.1f);
    EXPECT_NEAR(body->LocalAngle(), 45, 0.01f);
    animator->Play(FrameAnimator::Hash("attack"));  // from its start again
    EXPECT_EQ(body->LocalAngle(), 0);
    run.Frames(5, 0.1f);
    EXPECT_EQ(Calls(), "Begin0 Begin0 End0 ");
    EXPECT_EQ(animator->CurrentState(), "idle");
    EXPECT_FALSE(flash->ActiveSelf());

    animator->Play("");
    animator->Play("fly");
    animator->Play("fly");
    EXPECT_EQ(animator->CurrentState(), "idle");
    EXPECT_EQ(run.log.size(), 1u);
}

TEST_F(FrameAnimatorTest, ParametersChangeStates) {
    animator->SetTrigger("fxColdEnd");  // nobody waits for it
    run.Frames(1);
    animator->SetTrigger("fxCold");
    run.Frames(2);
    EXPECT_EQ(animator->CurrentState(0), "idle");
    EXPECT_EQ(animator->CurrentState(1), "cold");
    EXPECT_EQ(body->GetComponent<SpriteRenderer>()->color, (Color{0, 0, 1, 1}));
    animator->SetTrigger("fxColdEnd");
    run.Frames(1);
    EXPECT_EQ(body->GetComponent<SpriteRenderer>()->color, Color{});

    animator->SetBool("isTouch", true);
    run.Frames(1);
    EXPECT_EQ(animator->CurrentState(), "idle");
    animator->SetInt("DropIndex", 2);
    run.Frames(1);
    EXPECT_EQ(animator->CurrentState(), "open");
}

TEST_F(FrameAnimatorTest, ACalledOperationMayPlayAnotherState) {
    animator->called.Add([this](const std::string& name, int) {
        if (name == "Step") animator->Play("open");
    });
    run.Frames(10, 0.1f);
    EXPECT_EQ(animator->CurrentState(), "open");
    EXPECT_EQ(Calls(), "Step7 ");
}
