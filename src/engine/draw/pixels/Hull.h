#pragma once
#include <array>

#include "engine/draw/pixels/Picture.h"

namespace engine {

// A convex shape of a few corners round all that is visible of a picture. Most of the rectangle round an arm
// or a sword is empty, and filling pixels is what a frame costs on a weak machine.
struct Hull {
    static constexpr int kMostCorners = 8;

    // In the picture's pixels, and never outside it. No corners where nothing is visible.
    static Hull Of(const Picture& picture);
    float Area() const;

    std::array<Vec2, kMostCorners> corners;
    int count = 0;
};

}  // namespace engine
