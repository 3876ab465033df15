#include "framework/common/math/RMathUtils.h"

#include <algorithm>
#include <array>
#include <limits>
#include <numeric>

namespace Utilities::Common::Obsolate {

using engine::Rect;
using engine::Vec2;

namespace {

struct Side {
    Vec2 from, to;
};

// Top, left, bottom, right.
std::array<Side, 4> SidesOf(const Rect& rect) {
    Vec2 topLeft{rect.min.x, rect.max.y}, bottomRight{rect.max.x, rect.min.y};
    return {{{topLeft, rect.max}, {topLeft, rect.min}, {rect.min, bottomRight}, {bottomRight, rect.max}}};
}

bool IsShare(float t) { return t >= 0 && t <= 1; }

}  // namespace

int RMathUtils::intersectEllipseLine(Vec2 center, float rx, float ry, Vec2 a1, Vec2 a2) {
    if (!(rx > 0 && ry > 0)) return Intersection_OUT_SIDE;
    // In the plane where the ellipse is the unit circle, the points a1 + t (a2 - a1) with a distance of 1.
    Vec2 radii{1 / rx, 1 / ry};
    Vec2 direction = (a2 - a1) * radii, start = (a1 - center) * radii;
    float a = direction.Dot(direction), b = direction.Dot(start), c = start.Dot(start) - 1;
    if (a == 0) return c < 0 ? Intersection_IN_SIDE : c > 0 ? Intersection_OUT_SIDE : Intersection_CUT;
    float d = b * b - a * c;
    if (d < 0) return Intersection_OUT_SIDE;
    float first = (-b - std::sqrt(d)) / a, second = (-b + std::sqrt(d)) / a;
    if (IsShare(first) || IsShare(second)) return Intersection_CUT;
    return first < 0 && second > 1 ? Intersection_IN_SIDE : Intersection_OUT_SIDE;
}

bool RMathUtils::inAngle(Vec2 p, Vec2 q, float from, float to) {
    float angle = AngleDeg(p, q);
    return (from <= angle && angle <= to) || (from <= angle + 360 && angle + 360 <= to);
}

bool RMathUtils::IsPointInsideEllipse(Vec2 point, Vec2 center, float width, float height) {
    if (!(width > 0 && height > 0)) return false;
    Vec2 share{(point.x - center.x) / width, (point.y - center.y) / height};
    return share.SquaredLength() < 1;
}

std::vector<Vec2> RMathUtils::DrawEllipse(Vec2 center, float rx, float ry) {
    constexpr int kPoints = 36;
    std::vector<Vec2> outline;
    for (int i = 0; i < kPoints; ++i) {
        float angle = 360.f / kPoints * float(i);
        outline.push_back(center + Vec2{rx * CosDeg(angle), ry * SinDeg(angle)});
    }
    return outline;
}

bool RMathUtils::intersectEllipseRectangle(Vec2 center, float rx, float ry, const Rect& rect) {
    return std::ranges::any_of(SidesOf(rect), [&](const Side& side) {
        return intersectEllipseLine(center, rx, ry, side.from, side.to) == Intersection_CUT;
    });
}

bool RMathUtils::rectInsideEllipse(Vec2 center, float rx, float ry, const Rect& rect) {
    return std::ranges::all_of(SidesOf(rect), [&](const Side& side) {
        return intersectEllipseLine(center, rx, ry, side.from, side.to) == Intersection_IN_SIDE;
    });
}

bool RMathUtils::intersectOrOverlapEllipseRectangle(Vec2 center, float rx, float ry, Rect rect, float from,
                                                    float to, bool rightSide) {
    if (!rightSide) {
        from += 180;
        to += 180;
    }
    if (to - from != 360) {
        if (rightSide ? rect.max.x <= center.x : rect.min.x >= center.x) return false;
        Vec2 corners[] = {{rect.min.x, rect.max.y}, rect.max, rect.min, {rect.max.x, rect.min.y}};
        if (std::ranges::none_of(corners, [&](Vec2 corner) { return inAngle(center, corner, from, to); }))
            return false;
    }
    return std::ranges::any_of(SidesOf(rect), [&](const Side& side) {
        return intersectEllipseLine(center, rx, ry, side.from, side.to) != Intersection_OUT_SIDE;
    });
}

bool RMathUtils::lineLine(Vec2 a1, Vec2 a2, Vec2 b1, Vec2 b2) {
    Vec2 a = a2 - a1, b = b2 - b1, between = a1 - b1;
    float cross = b.y * a.x - b.x * a.y;
    return cross != 0 && IsShare((b.x * between.y - b.y * between.x) / cross) &&
           IsShare((a.x * between.y - a.y * between.x) / cross);
}

bool RMathUtils::CheckLineIntersect(Vec2 a1, Vec2 a2, const Rect& rect) {
    return std::ranges::any_of(SidesOf(rect),
                               [&](const Side& side) { return lineLine(a1, a2, side.from, side.to); });
}

bool RMathUtils::Approximately(engine::Vec3 a, engine::Vec3 b) {
    auto same = [](float one, float other) {
        float tolerance = std::max(1e-6f * std::max(std::abs(one), std::abs(other)),
                                   8 * std::numeric_limits<float>::denorm_min());
        return std::abs(one - other) < tolerance;
    };
    return same(a.x, b.x) && same(a.y, b.y) && same(a.z, b.z);
}

float RMathUtils::Sum(std::span<const float> values) {
    return std::accumulate(values.begin(), values.end(), 0.f);
}

}  // namespace Utilities::Common::Obsolate
