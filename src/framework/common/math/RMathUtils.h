#pragma once
#include <cmath>
#include <span>
#include <vector>

#include "engine/base/Math.h"

namespace Utilities::Common::Obsolate {

// Hit tests of lines and rectangles against ellipses and the sectors of them. Angles are in degrees.
class RMathUtils {
public:
    static constexpr int Intersection_OUT_SIDE = 0, Intersection_IN_SIDE = 1, Intersection_CUT = 2;

    static float DegToRad(float degrees) { return degrees * engine::kDegreesToRadians; }
    static float TadToDeg(float radians) { return radians * engine::kRadiansToDegrees; }
    static float SinRad(float radians) { return std::sin(radians); }
    static float CosRad(float radians) { return std::cos(radians); }
    static float SinDeg(float degrees) { return std::sin(DegToRad(degrees)); }
    static float CosDeg(float degrees) { return std::cos(DegToRad(degrees)); }
    static float TanDeg(float degrees) { return std::tan(DegToRad(degrees)); }
    static float AtanRad(float dy, float dx) { return std::atan2(dy, dx); }
    static float AtanDeg(float dy, float dx) { return TadToDeg(AtanRad(dy, dx)); }
    static float AngleDeg(engine::Vec2 from, engine::Vec2 to) {
        return AtanDeg(to.y - from.y, to.x - from.x);
    }

    // Wholly outside, wholly inside, or across the boundary.
    static int intersectEllipseLine(engine::Vec2 center, float rx, float ry, engine::Vec2 a1,
                                    engine::Vec2 a2);
    // Whether the direction from p to q lies between the angles, the upper of which may go beyond 180.
    static bool inAngle(engine::Vec2 p, engine::Vec2 q, float from, float to);
    static bool IsPointInsideEllipse(engine::Vec2 point, engine::Vec2 center, float width, float height);
    static bool IsPointInsideEllipse(engine::Vec2 point, engine::Vec2 center, engine::Vec2 size) {
        return IsPointInsideEllipse(point, center, size.x, size.y);
    }
    static std::vector<engine::Vec2> DrawEllipse(engine::Vec2 center, float rx, float ry);  // its outline

    static bool intersectEllipseRectangle(engine::Vec2 center, float rx, float ry, const engine::Rect& rect);
    static bool rectInsideEllipse(engine::Vec2 center, float rx, float ry, const engine::Rect& rect);
    // Only the sector between the angles counts, unless they span the full circle. The angles are those of
    // the right side; on the left side they are turned round.
    static bool intersectOrOverlapEllipseRectangle(engine::Vec2 center, float rx, float ry, engine::Rect rect,
                                                   float from, float to, bool rightSide);

    // Whether two segments meet; parallel ones do not.
    static bool lineLine(engine::Vec2 a1, engine::Vec2 a2, engine::Vec2 b1, engine::Vec2 b2);
    // Whether a segment meets a side; one wholly inside does not.
    static bool CheckLineIntersect(engine::Vec2 a1, engine::Vec2 a2, const engine::Rect& rect);

    static bool Approximately(engine::Vec3 a, engine::Vec3 b);  // equal but for what floats lose
    static float Sum(std::span<const float> values);
};

}  // namespace Utilities::Common::Obsolate
