#pragma once
#include <vector>

#include "engine/skeleton/SkeletonData.h"

namespace engine {

// The loose parts of a figure: a damped spring pulls the tip of each after the place at which it would rest.
class SkeletonSway {
public:
    void MoveBy(Vec2 way) { mWay += way; }
    void Advance(float seconds) { mSeconds += seconds; }
    void Rest() { mTips.clear(); }
    // Turns the loose bones of a pose that is placed without them.
    void Apply(const SkeletonData& data, const std::vector<Affine>& places, SkeletonPose& pose);

private:
    struct Tip {
        Vec2 place, speed, goal;
        float turn;
    };
    std::vector<Tip> mTips;
    Vec2 mWay;
    float mSeconds = 0;
};

}  // namespace engine
