/*
 * Runs an emitter without a battle and checks when its shots leave and at which angles. FireAll
 * spreads a short list of turns over the parallel arrays of the design, then advances the emitter
 * in fixed steps until it is spent, noting step and angle of each shot.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "model/design/TypeManager.h"
#include "model/design/unit/InfoSkillUnit.h"
#include "units/skills/BoPhatSkillUpdateSystem.h"

namespace {

struct EmitterTurn {
    float delay;
    int shots;
    float betweenShots = 0;
    int pattern = TypeManager::TYPE_ANGLE_BP_FIRE_NONE;
    float minAngle = 0, maxAngle = 0;
};

struct Burst {
    std::vector<int> steps;
    std::vector<float> angles;
};

// All that an emitter at the origin fires, in steps of an eighth of a second.
Burst FireAll(const std::vector<EmitterTurn>& turns, engine::Vec3 target = {}) {
    BoPhatSkillData design;
    design.isFocusTarget = true;
    for (const EmitterTurn& turn : turns) {
        design.delayTimeFire.push_back(turn.delay);
        design.amountItem.push_back(turn.shots);
        design.delayFireItemInTurn.push_back(turn.betweenShots);
        design.typeAngleFire.push_back(turn.pattern);
        design.minAngle.push_back(turn.minAngle);
        design.maxAngle.push_back(turn.maxAngle);
    }
    // These arrays are read by turn as well, so they get one zero for each turn.
    design.minMainAngleFire = design.maxMainAngleFire = design.speedItem = std::vector<float>(turns.size());
    design.offsetFire.resize(turns.size());

    BoPhatSkill emitter(design, {InfoSkillItemDrop{}}, false);
    emitter.ActiveFire();
    BoPhatSkillUpdateSystem system;
    Burst burst;
    // The limit of 99 steps makes an emitter that never ends fail the check below instead of
    // hanging the test.
    for (int step = 1; step < 100 && !emitter.IsSpent(); ++step)
        for (const auto& shot : system.Advance(emitter, {}, target, 0.125f)) {
            burst.steps.push_back(step);
            burst.angles.push_back(shot.angle);
        }
    EXPECT_TRUE(emitter.IsSpent());
    return burst;
}

}  // namespace

TEST(Emitter, FiresTurnAfterTurn) {
    // Step 3 ends at 0.375 and step 4 at 0.5, so a delay of 0.45 is over on step 4.
    EXPECT_EQ(FireAll({{0.45f, 3}}).steps, (std::vector{4, 4, 4}));
    // The second turn's delay counts from the last shot of the first: step 3 plus four steps is 7.
    EXPECT_EQ(FireAll({{0.25f, 2, 0.125f}, {0.5f, 2}}).steps, (std::vector{2, 3, 7, 7}));
    EXPECT_EQ(FireAll({{0.25f, 1, 0.125f}, {0.25f, 2}}).steps, (std::vector{2, 4, 4}))
        << "a single shot ends only its turn";
}

TEST(Emitter, SpreadsItsShotsByPattern) {
    using T = TypeManager;
    using Angles = std::vector<float>;
    EXPECT_EQ(FireAll({{0, 3, 0, T::TYPE_ANGLE_BP_FIRE_NONE, 15, 15}}).angles, (Angles{0, 15, 30}));
    EXPECT_EQ(FireAll({{0, 5, 0, T::TYPE_ANGLE_BP_FIRE_SYMMETRIC, 10, 10}}).angles,
              (Angles{0, 10, -10, 20, -20}));
    // Without a pattern or a spread, the angle is the direction to the target, here down to the
    // right.
    EXPECT_FLOAT_EQ(FireAll({{0, 1}}, {2, -2}).angles[0], -45);

    const Angles pairs = FireAll({{0, 5, 0, T::TYPE_ANGLE_BP_FIRE_RANDOM_SYMMETRIC, 5, 12}}).angles;
    // One draw serves both shots of a pair, the second being its mirror image.
    EXPECT_EQ(pairs, (Angles{0, pairs[1], -pairs[1], pairs[3], -pairs[3]}));
    // The outer pair has a draw of its own and is not the inner one doubled.
    EXPECT_NE(pairs[3], 2 * pairs[1]);

    const EmitterTurn burst{0, 40, 0, T::TYPE_ANGLE_BP_FIRE_RANDOM_AREA, -20, 20};
    const Angles scattered = FireAll({burst}).angles;
    // The tolerance does two jobs: no shot may leave the range of 20, and some must come within 6
    // of its edge.
    EXPECT_NEAR(std::ranges::min(scattered), -17, 3);
    EXPECT_NEAR(std::ranges::max(scattered), 17, 3);
    EXPECT_EQ(FireAll({burst}).angles, scattered) << "every battle begins the same sequence";

    const Angles sides = FireAll({{0, 3, 0, T::TYPE_ANGLE_BP_FIRE_RANDOM_LEFT_RIGHT, 5, 10}}).angles;
    EXPECT_TRUE(sides[0] == 0 && sides[1] >= 5 && sides[2] <= -5 && sides[1] != -sides[2]);
}
