#include "engine/scene/Glide.h"

namespace engine {

Vec2 Glide::LagOf(Vec2 way) const {
    // Faster than anything thrown: what goes so far in one step was put there.
    constexpr float kLongestStep = 2.5f;
    const float left = 1 - float((Time::Scaled() - mDue) / Time::kFixedStep);
    return left > 0 && way.Length() < kLongestStep ? way * left : Vec2{};
}

}  // namespace engine
