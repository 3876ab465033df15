/*
 * Checks two ways of picking a unit by place: a foe by its distance along the lane and in depth,
 * and a hero by the point that a finger touches. Both tests give the units fixed sizes, so that
 * the limits can be tried closely.
 */
#include "ai/AiBattle.h"
#include "units/damage/InfoMySelf.h"
#include "units/movement/CheckSelectControlUnitSystem.h"

using Picking = AiBattle;

TEST_F(Picking, TheFirstFoeAlongTheLaneWhoseDepthFits) {
    BaseUnit& guard = Hero(kGuard, {0, -2});
    guard.brainUnit->SetTimeScale(0);
    BaseUnit &behind = Dummy({-1, -2}), &aside = Dummy({2, -3}), &ahead = Dummy({4, -2});
    for (BaseUnit* devil : {&behind, &aside, &ahead})
        devil->infoMyself->basedata.SetChangeSize(1, 1, 0.4f, 1);
    battle.Step();
    auto first = [&](float minX, float maxX, float depth, bool toItsEdge) {
        return battle.Game().unitFindTargetSystem->GetTargetWithX_PhuHopY(guard, minX, maxX, -depth, depth,
                                                                          toItsEdge, false);
    };
    // The nearer foe is 1 away in depth, so a depth of 0.5 passes over it and a depth of 1 takes
    // it.
    EXPECT_EQ(first(0, -1, 0.5f, false), ahead.Key()) << "a range below 0 is no limit";
    EXPECT_EQ(first(0, -1, 1, false), aside.Key());
    // The foe stands 4 away: 3.75 reaches its edge but not its middle.
    EXPECT_EQ(first(0, 3.75f, 0.5f, true), ahead.Key());
    EXPECT_EQ(first(0, 3.75f, 0.5f, false), -1);
    EXPECT_EQ(first(0, 0, 1, false), -1);
    guard.baseUnitData.isLockTarget = true;
    EXPECT_EQ(first(0, -1, 1, false), -1);
}

TEST_F(Picking, AFingerMeansTheForemostHeroWhoCanBeSteered) {
    // The front hero has the lower y. The two overlap, so one point can touch both.
    BaseUnit &back = Hero(kGuard, {0, -2}), &front = Hero(kGuard, {0.25f, -2.25f});
    for (BaseUnit* hero : {&back, &front}) hero->infoMyself->basedata.SetChangeSize(1, 1, 1, 1);
    auto under = [&](engine::Vec2 finger) {
        return CheckSelectControlUnitSystem().UpdateCheckMoveColl(finger, {back.Key(), front.Key()});
    };
    EXPECT_EQ(under({0, -1.5f}), front.Key());
    // The front hero begins 0.25 further right, so this corner belongs to the back one alone.
    EXPECT_EQ(under({-0.7f, -1}), back.Key()) << "the very corner";
    EXPECT_EQ(under({-0.71f, -1}), -1);
    front.infoUnit.isCanControl = false;
    EXPECT_EQ(under({0, -1.5f}), back.Key());
    back.trangThaiBeHitData.isDie = true;
    EXPECT_EQ(under({0, -1.5f}), -1);
}
