#include "engine/draw/pixels/Hull.h"

#include <algorithm>
#include <optional>

namespace engine {
namespace {

// One more triangle costs about as much as filling so many pixels.
constexpr float kPixelsPerCorner = 24;

float CrossOf(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

// The ends of each row's visible pixels, as far as smooth stretching spreads them.
std::vector<Vec2> RowEnds(const Picture& picture) {
    std::vector<Vec2> ends;
    for (int y = 0; y < picture.height; ++y) {
        int left = 0, right = picture.width - 1;
        while (left <= right && picture.At(left, y)[3] == 0) ++left;
        while (left <= right && picture.At(right, y)[3] == 0) --right;
        if (left > right) continue;
        for (float x : {float(left) - 0.5f, float(right) + 1.5f})
            for (float edge : {float(y) - 0.5f, float(y) + 1.5f})
                ends.push_back(
                    {std::clamp(x, 0.f, float(picture.width)), std::clamp(edge, 0.f, float(picture.height))});
    }
    return ends;
}

// Andrew's monotone chain.
std::vector<Vec2> ConvexHull(std::vector<Vec2> points) {
    std::ranges::sort(points, {}, [](Vec2 point) { return std::pair(point.x, point.y); });
    std::vector<Vec2> hull;
    for (int side = 0; side < 2; ++side, std::ranges::reverse(points)) {
        size_t begin = hull.size();
        for (Vec2 point : points) {
            while (hull.size() >= begin + 2 &&
                   CrossOf(hull.back() - hull.end()[-2], point - hull.back()) <= 0)
                hull.pop_back();
            hull.push_back(point);
        }
        hull.pop_back();
    }
    return hull;
}

// An edge goes when its two neighbours are drawn on until they meet.
struct Shortcut {
    size_t edge;
    Vec2 corner;
    float addedArea;
};
std::optional<Shortcut> CheapestShortcut(const std::vector<Vec2>& hull, const Rect& room) {
    std::optional<Shortcut> best;
    for (size_t i = 0, count = hull.size(); i < count; ++i) {
        Vec2 from = hull[i], to = hull[(i + 1) % count];
        Vec2 before = from - hull[(i + count - 1) % count], after = hull[(i + 2) % count] - to;
        float turn = CrossOf(before, after);
        if (turn <= 0) continue;
        Vec2 corner = from + before * (CrossOf(to - from, after) / turn);
        float added = std::abs(CrossOf(corner - from, to - from)) / 2;
        if (room.Contains(corner) && (!best || added < best->addedArea)) best = {i, corner, added};
    }
    return best;
}

}  // namespace

Hull Hull::Of(const Picture& picture) {
    std::vector<Vec2> points = RowEnds(picture);
    if (points.empty()) return {};
    Rect box{points[0], points[0]};
    for (Vec2 point : points) box = box.Joined({point, point});
    Hull plain{{box.min, Vec2{box.max.x, box.min.y}, box.max, Vec2{box.min.x, box.max.y}}, 4};

    points = ConvexHull(std::move(points));
    Rect room{{-0.01f, -0.01f}, {float(picture.width) + 0.01f, float(picture.height) + 0.01f}};
    while (points.size() > 3) {
        auto shortcut = CheapestShortcut(points, room);
        if (!shortcut || (points.size() <= kMostCorners && shortcut->addedArea > kPixelsPerCorner)) break;
        points[shortcut->edge] = shortcut->corner;
        points.erase(points.begin() + long((shortcut->edge + 1) % points.size()));
    }
    if (points.size() > kMostCorners) return plain;
    Hull hull{{}, int(points.size())};
    std::ranges::copy(points, hull.corners.begin());
    // Upright rectangles are drawn faster than anything else.
    return hull.Area() < plain.Area() * 0.9f ? hull : plain;
}

float Hull::Area() const {
    float twice = 0;
    for (size_t i = 0; i < size_t(count); ++i) twice += CrossOf(corners[i], corners[(i + 1) % size_t(count)]);
    return std::abs(twice) / 2;
}

}  // namespace engine
