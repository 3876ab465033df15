/*
 * Drives the movement rules directly on bare records, without a battle, in steps of 0.02 s. Walker
 * holds the records of one unit and carries direction from Steer into Walk, then writes the
 * resulting place and facing back. The later tests call the pushing of forces and the check for
 * blocked cells by themselves. Speeds and distances are chosen so that the number of steps or the
 * end position can be worked out by hand.
 */
#include <gtest/gtest.h>

#include "units/movement/AwarenessUnitSystem.h"
#include "units/movement/MotionUpdateSystem.h"
#include "units/records/CheckMoveColl.h"

namespace {

constexpr float kStep = 0.02f;

// The records of one unit, moved as the battle moves them.
struct Walker {
    BaseUnitData unit{.facingRight = true};
    MotitionData motion{.moveSpeed = 2};
    AwarenessUnitData awareness;
    bool isOnPath = false;

    void GoTo(engine::Vec2 place, bool aimsOnce = false) {
        motion.SetActiveMoveTo(true);
        motion.ChangePosMoveTo(unit, place, true, aimsOnce);
    }
    // Steer comes first because it writes the direction that Walk reads. Walk reports the new
    // place and whether to turn, and these must be stored here or the next step would start from
    // the old ones. The exclusive or turns the unit only when activeFlip is set.
    MotionUpdateSystem::ResulfMoveUnit Step() {
        AwarenessUnitSystem::Steer(unit, motion, awareness, kStep);
        auto step =
            MotionUpdateSystem::Walk(unit, motion, awareness.directionMove, unit.position, isOnPath, kStep);
        unit.position = step.posMove;
        unit.facingRight ^= step.activeFlip;
        return step;
    }
    // The arriving step is counted too, so the first step gives 1. After 499 steps without arrival
    // the answer is -1.
    int StepsToArrive() {
        for (int steps = 1; steps < 500; ++steps)
            if (Step().doneMove) return steps;
        return -1;
    }
};

}  // namespace

TEST(Motion, AWalkTurnsTheUnitAndEndsExactlyAtItsDestination) {
    Walker walker;
    // The speed is (2 + 3) * 0.5 = 2.5, or 0.05 a step. The way to {-3.01, 4} is about 5.006 long,
    // so 100 steps leave a small rest and the 101st must end on the spot without overshooting.
    walker.motion.pWSpeed = 3;
    walker.motion.tileSpeedChange = 0.5f;
    walker.GoTo({-3.01f, 4});
    EXPECT_EQ(walker.StepsToArrive(), 101);
    EXPECT_EQ(walker.unit.position, engine::Vec3(-3.01f, 4));
    EXPECT_FALSE(walker.unit.facingRight);

    walker.isOnPath = true;
    walker.GoTo({-2, 4});
    EXPECT_EQ(walker.StepsToArrive(), -1) << "a cell of a path is no destination";
}

TEST(Motion, AJumpIsThereAtOnceAndAHeldUnitStays) {
    Walker walker;
    // One step could cover 20, while the place is about 7.1 away, so the step has to be cut short.
    // The unit stands there at once, but that same step does not yet report doneMove.
    walker.motion.moveSpeed = 1000;
    walker.GoTo({7, 1});
    walker.motion.SetIsStopMoveByAction(true);
    EXPECT_EQ(walker.Step().posMove, engine::Vec3());
    walker.motion.SetIsStopMoveByAction(false);
    EXPECT_FALSE(walker.Step().doneMove);
    EXPECT_EQ(walker.unit.position, engine::Vec3(7, 1));
}

TEST(Motion, WhoAimsOnceKeepsItsDirectionWhenPushedAside) {
    Walker walker;
    walker.GoTo({5, 0}, true);
    walker.Step();
    // A fresh aim from here would point downwards to {5, 0}. The direction taken in the first step
    // has to remain.
    walker.unit.position.y = 3;
    walker.Step();
    EXPECT_EQ(walker.awareness.directionMove, (engine::Vec2{1, 0}));
}

TEST(Motion, ASteeredUnitKeepsFacingItsTarget) {
    Walker walker;
    walker.motion.ActiveJoystick();
    walker.motion.StartMoveJoystick();
    walker.motion.SwipeMoveJoystick({-1, 0});
    walker.unit.keyDicMainTarget = 5;
    EXPECT_FALSE(walker.Step().activeFlip);
    // The unit moves left by 2 * 0.02 = 0.04 while still facing right.
    EXPECT_FLOAT_EQ(walker.unit.position.x, -0.04f);
    // Losing the target is not enough to turn the unit. It turns only once the time without one
    // has grown, here to 0.6.
    walker.unit.keyDicMainTarget = -1;
    EXPECT_FALSE(walker.Step().activeFlip);
    walker.unit.countTimeNotHasTarget = 0.6f;
    EXPECT_TRUE(walker.Step().activeFlip);
}

TEST(Motion, ARocketStartsBackwardsAndSwingsOverTheTop) {
    for (float way : {1.f, -1.f}) {
        Walker rocket;
        rocket.motion.SetActiveMoveRocket();
        // The goal is so far away that the rocket cannot arrive within the 51 steps and its final
        // direction is practically level.
        rocket.GoTo({9999 * way, 0});
        rocket.Step();
        EXPECT_LT(rocket.unit.position.x * way, 0);
        for (int i = 0; i < 50; ++i) rocket.Step();
        EXPECT_TRUE(rocket.motion.isNotCheck);
        EXPECT_GT(rocket.unit.position.y, 0.1f);
        EXPECT_NEAR(rocket.awareness.directionMove.x, way, 1e-3f);
    }
}

TEST(Motion, ForcesAddUpAndLeaveAStepAfterTheirTime) {
    // A force pushes for a whole step even if less time is left. The second, with 0.01 s, gives
    // its full 0.2 once and is dropped in the next push. The first, with 0.03 s, pushes twice and
    // goes in the third.
    std::vector<ForeActiveData> forces{{0, {1, 0}, 5, 0.03f}, {0, {0, 1}, 10, 0.01f}};
    EXPECT_EQ(MotionUpdateSystem::Push(forces, kStep), (engine::Vec2{5 * kStep, 10 * kStep}));
    EXPECT_EQ(MotionUpdateSystem::Push(forces, kStep), (engine::Vec2{5 * kStep, 0}));
    EXPECT_EQ(forces.size(), 1u);
    EXPECT_EQ(MotionUpdateSystem::Push(forces, kStep), engine::Vec2());
    EXPECT_TRUE(forces.empty());
}

TEST(Motion, WallsWaterAndTheEdgeBlockAStep) {
    constexpr int kWall = TypeManager::NODE_FINDPATH_WALL, kWater = TypeManager::NODE_FINDPATH_WATER;
    constexpr int kWalks = TypeManager::TYPE_UNIT_MOVE_GROUND, kFlies = TypeManager::TYPE_UNIT_MOVE_FLY;
    struct Case {
        const char* what;
        Grid::Cell from, to, closed;
        int node, typeMove;
        std::string blocks;
    };
    // A closed diagonal cell blocks both directions, whereas a closed cell beside a diagonal step
    // blocks only its own side. Flying ignores water but not walls. The stops 0.71 and 0.29 lie
    // 0.21 to either side of 0.5.
    for (const Case& c : std::initializer_list<Case>{
             {"into a wall", {1, 1}, {2, 1}, {2, 1}, kWall, kFlies, "right 0.71"},
             {"into water", {1, 1}, {1, 0}, {1, 0}, kWater, kWalks, "bottom 0.29"},
             {"over water", {1, 1}, {1, 0}, {1, 0}, kWater, kFlies, ""},
             {"into a corner", {1, 1}, {2, 2}, {2, 2}, kWall, kWalks, "right 0.71top 0.71"},
             {"along a wall", {1, 1}, {0, 2}, {0, 1}, kWall, kWalks, "left 0.29"},
         }) {
        Grid grid(3, 3, 0.5f, {});
        grid.GetGridObject(c.closed.x, c.closed.y)->SetInfo(c.node);
        // The flag starts out set so that cases without a block above show that ActiveCheck clears
        // old results.
        CheckMoveColl check{.topBlock = true};
        check.SetInfo(c.typeMove, 1, 1);
        check.ActiveCheck(grid, c.to, c.from);
        // The sides are always written in this order and without a separator, which gives "right
        // 0.71top 0.71" for the corner.
        std::ostringstream blocks;
        if (check.rightBlock) blocks << "right " << check.rightBlockPos;
        if (check.leftBlock) blocks << "left " << check.leftBlockPos;
        if (check.topBlock) blocks << "top " << check.topBlockPos;
        if (check.botBlock) blocks << "bottom " << check.botBlockPos;
        EXPECT_EQ(blocks.str(), c.blocks) << c.what;

        // Columns run from 0 to 2, so column 3 lies outside the grid and the stop must be its
        // edge.
        check.ActiveCheck(grid, {3, 0}, {2, 0});
        EXPECT_TRUE(check.rightBlock && check.rightBlockPos == grid.xEndMap);
    }
}
