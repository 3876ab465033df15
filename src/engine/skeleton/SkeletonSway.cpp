/*
 * Lets loose parts swing by simulating a damped spring at each tip. Movement and time gather until
 * Apply spends them. It adds to the turns of the pose, which must therefore be freshly mixed each
 * time.
 */
#include "engine/skeleton/SkeletonSway.h"

namespace engine {
namespace {
constexpr float kDamping = 0.35f, kMostTurn = 45;
constexpr float kStep = 1 / 60.0f;
constexpr int kMostSteps = 30;

float AngleBetween(Vec2 from, Vec2 to) {
    return std::atan2(from.x * to.y - from.y * to.x, from.x * to.x + from.y * to.y) * kRadiansToDegrees;
}
}  // namespace

void SkeletonSway::Apply(const SkeletonData& data, const std::vector<Affine>& places, SkeletonPose& pose) {
    // Just the count is compared, so a change of figure needs Rest first.
    bool fresh = mTips.size() != data.sways.size();
    mTips.resize(data.sways.size());
    // 0.05 s makes 3 steps, 0.004 s a single short one, and 2 s are cut to 30 steps, half a
    // second.
    int steps = mSeconds > 0 ? std::clamp(int(std::lround(mSeconds / kStep)), 1, kMostSteps) : 0;
    float step = std::min(mSeconds, kMostSteps * kStep) / float(std::max(steps, 1));
    for (size_t i = 0; i < mTips.size(); ++i) {
        const SkeletonData::Sway& sway = data.sways[i];
        Tip& tip = mTips[i];
        const Affine& place = places[size_t(sway.bone)];
        Vec2 goal = place * sway.tip;
        if (fresh) tip = {goal, {}, goal, 0};
        // The figure's own way takes the goal along, but not the tip.
        tip.place -= mWay;
        Vec2 from = tip.goal - mWay;
        float pull = 2 * 3.14159265f / sway.seconds;
        for (int n = 1; n <= steps; ++n) {
            Vec2 now = Lerp(from, goal, float(n) / float(steps));
            // The new speed moves the tip in the same step, which keeps the swing from growing.
            tip.speed += ((now - tip.place) * (pull * pull) - tip.speed * (2 * kDamping * pull)) * step;
            tip.place += tip.speed * step;
        }
        tip.goal = goal;
        if (steps > 0) {
            Vec2 joint = place * data.bones[size_t(sway.bone)].joint;
            tip.turn = std::clamp(AngleBetween(goal - joint, tip.place - joint), -kMostTurn, kMostTurn);
        }
        pose.bones[size_t(sway.bone)][SkeletonPose::kTurn] += tip.turn;
    }
    mWay = {};
    mSeconds = 0;
}

}  // namespace engine
