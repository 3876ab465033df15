#pragma once
#include <array>

#include "engine/draw/pixels/Picture.h"

namespace engine {

// A convex shape of a few corners round all that is visible of a picture. Most of the rectangle round an arm
// or a sword is empty, and filling pixels is what a frame costs on a weak machine.
struct Hull {
    static constexpr int kMostCorners = 8, kMostOfHole = 6;

    // In the picture's pixels, and never outside it. No corners where nothing is visible. Of a picture
    // that is not usually drawn turned it is the rectangle, unless another shape saves much.
    static Hull Of(const Picture& picture, bool isTurned);
    float Area() const;

    // A convex shape in which the picture is opaque, even when smoothly stretched. None where it would be too
    // small to be worth its triangles.
    static std::vector<Vec2> OpaqueCore(const Picture& picture);
    // Such a shape, which lies inside the hull, may be left out by drawing the ring round it.
    void CutHole(const std::vector<Vec2>& hole);

    std::array<Vec2, kMostCorners + kMostOfHole> corners;  // its own, then those of the hole
    int count = 0, holeCount = 0;
    std::array<uint8_t, 3 * (kMostCorners + kMostOfHole)> ring{};  // a triangle for each corner
};

}  // namespace engine
