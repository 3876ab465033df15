#include "engine/draw/pixels/Hull.h"

#include <algorithm>
#include <span>

namespace engine {
namespace {

// One more triangle costs about as much as filling so many pixels.
constexpr float kPixelsPerCorner = 18;

float CrossOf(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

float AreaOf(std::span<const Vec2> shape) {
    float twice = 0;
    for (size_t i = 0; i < shape.size(); ++i) twice += CrossOf(shape[i], shape[(i + 1) % shape.size()]);
    return std::abs(twice) / 2;
}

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

// The cheapest shape round a convex one, of some of its edges drawn on until they meet inside the room. That
// is a shortest way from edge to edge, beginning with the longest, which hardly a good shape is without.
std::vector<Vec2> CheapestAround(std::vector<Vec2> hull, const Rect& room, float pixelsPerCorner) {
    const size_t count = hull.size();
    auto edge = [&](size_t i) { return hull[(i + 1) % count] - hull[i % count]; };
    size_t longest = 0;
    for (size_t i = 1; i < count; ++i)
        if (edge(i).SquaredLength() > edge(longest).SquaredLength()) longest = i;
    std::rotate(hull.begin(), hull.begin() + long(longest), hull.end());

    struct Way {
        float cost = INFINITY;
        size_t before = 0;
        Vec2 corner;  // in which that edge meets this one
    };
    std::vector<Way> ways(count + 1);
    ways[0].cost = 0;
    for (size_t from = 0; from < count; ++from)
        for (size_t to = from + 1; to <= count; ++to) {
            Vec2 left = hull[(from + 1) % count], joined = hull[to % count];
            float turn = CrossOf(edge(from), edge(to));
            if (turn <= 0) break;
            Vec2 corner = left + edge(from) * (CrossOf(joined - left, edge(to)) / turn);
            if (to > from + 1 && !room.Contains(corner)) break;
            float area = (CrossOf(hull[from], corner) + CrossOf(corner, joined)) / 2;
            if (float cost = ways[from].cost + area + pixelsPerCorner; cost < ways[to].cost)
                ways[to] = {cost, from, corner};
        }
    std::vector<Vec2> shape;
    for (size_t at = count; at > 0; at = ways[at].before) shape.push_back(ways[at].corner);
    std::ranges::reverse(shape);
    return shape;
}

bool IsSolid(const Picture& picture, int x, int y) {
    constexpr int kSolid = 253;  // where shapes overlap, rounding leaves a little less than full
    return x >= 0 && y >= 0 && x < picture.width && y < picture.height && picture.At(x, y)[3] >= kSolid;
}

// The middles of the pixels that let something through and lie next to one that does not.
std::vector<Vec2> RimOf(const Picture& picture) {
    std::vector<Vec2> rim;
    for (int y = -1; y <= picture.height; ++y)
        for (int x = -1; x <= picture.width; ++x)
            if (!IsSolid(picture, x, y) && (IsSolid(picture, x - 1, y) || IsSolid(picture, x + 1, y) ||
                                            IsSolid(picture, x, y - 1) || IsSolid(picture, x, y + 1)))
                rim.push_back({float(x) + 0.5f, float(y) + 0.5f});
    return rim;
}

// All places that reach no further than `limit` along `way`.
struct HalfPlane {
    Vec2 way;
    float limit;
    float Beyond(Vec2 place) const { return way.Dot(place) - limit; }
    // How far a pixel is spread towards it by smooth stretching.
    float Spread() const { return std::abs(way.x) + std::abs(way.y); }
};
std::vector<Vec2> Clipped(const std::vector<Vec2>& shape, const HalfPlane& plane) {
    std::vector<Vec2> rest;
    rest.reserve(shape.size() + 1);
    for (size_t i = 0; i < shape.size(); ++i) {
        Vec2 from = shape[i], to = shape[(i + 1) % shape.size()];
        float a = plane.Beyond(from), b = plane.Beyond(to);
        if (a <= 0) rest.push_back(from);
        if (a * b < 0) rest.push_back(from + (to - from) * (a / (a - b)));
    }
    return rest;
}

// Of a convex shape, while it has too many or one of them adds too little.
void DropCorners(std::vector<Vec2>& shape, size_t most) {
    while (shape.size() > 3) {
        std::vector<float> added;
        for (size_t i = 0, count = shape.size(); i < count; ++i)
            added.push_back(
                AreaOf(std::array{shape[(i + count - 1) % count], shape[i], shape[(i + 1) % count]}));
        auto least = std::ranges::min_element(added);
        if (shape.size() <= most && *least > kPixelsPerCorner) return;
        shape.erase(shape.begin() + (least - added.begin()));
    }
}

}  // namespace

// Grows from the middle of the picture's solid pixels, and is cut off wherever it meets their rim.
std::vector<Vec2> Hull::OpaqueCore(const Picture& picture) {
    std::vector<Vec2> rim = RimOf(picture);
    if (rim.empty()) return {};
    Vec2 middle;
    for (Vec2 point : rim) middle += point / float(rim.size());
    if (!IsSolid(picture, int(middle.x), int(middle.y))) return {};
    // It grows as an ellipse of the rim's own proportions, or the cuts would take the ends off a long shape.
    float xx = 0, xy = 0, yy = 0;
    for (Vec2 point : rim) {
        Vec2 way = point - middle;
        xx += way.x * way.x, xy += way.x * way.y, yy += way.y * way.y;
    }
    const Affine outwards{yy / (xx + yy), -xy / (xx + yy), -xy / (xx + yy), xx / (xx + yy)};
    std::ranges::sort(rim, {}, [&](Vec2 point) { return (point - middle).Dot(outwards * (point - middle)); });

    Vec2 size{float(picture.width), float(picture.height)};
    std::vector<Vec2> core{{0, 0}, {size.x, 0}, size, {0, size.y}};
    std::vector<HalfPlane> cuts;
    for (Vec2 point : rim) {
        auto keepsOut = [&](const HalfPlane& cut) { return cut.Beyond(point) >= cut.Spread(); };
        if (std::ranges::any_of(cuts, keepsOut)) continue;
        Vec2 way = outwards * (point - middle);
        HalfPlane cut{way, way.Dot(point)};
        cut.limit -= cut.Spread();
        if (cut.Beyond(middle) >= 0) return {};
        core = Clipped(core, cuts.emplace_back(cut));
    }
    DropCorners(core, kMostOfHole);
    // A ring has two triangles more than the hole has corners, and should save twice what they cost.
    return AreaOf(core) > 2 * kPixelsPerCorner * float(core.size() + 2) ? core : std::vector<Vec2>();
}

// Goes round both shapes at once, always along the edge that turns less. Each edge makes a triangle with the
// corner at which the other shape stands.
void Hull::CutHole(const std::vector<Vec2>& hole) {
    if (hole.empty() || count == 0) return;
    holeCount = int(hole.size());
    std::ranges::copy(hole, corners.begin() + count);
    Vec2 firstEdge = corners[1] - corners[0];
    auto start = std::ranges::min_element(hole, {}, [&](Vec2 point) { return CrossOf(firstEdge, point); }) -
                 hole.begin();
    auto outer = [&](int step) { return uint8_t(step % count); };
    auto inner = [&](int step) { return uint8_t(count + (start + step) % holeCount); };
    uint8_t* index = ring.data();
    for (int o = 0, i = 0; o < count || i < holeCount;) {
        Vec2 outerEdge = corners[outer(o + 1)] - corners[outer(o)];
        Vec2 innerEdge = corners[inner(i + 1)] - corners[inner(i)];
        bool goesOutside = o == 0 || i == holeCount || (o < count && CrossOf(outerEdge, innerEdge) >= 0);
        *index++ = outer(o), *index++ = inner(i);
        *index++ = goesOutside ? outer(++o) : inner(++i);
    }
}

Hull Hull::Of(const Picture& picture, bool isTurned) {
    std::vector<Vec2> points = RowEnds(picture);
    if (points.empty()) return {};
    Rect box{points[0], points[0]};
    for (Vec2 point : points) box = box.Joined({point, point});
    const std::vector<Vec2> plain{box.min, {box.max.x, box.min.y}, box.max, {box.min.x, box.max.y}};

    points = ConvexHull(std::move(points));
    // Any nearer to the edge, smooth stretching would reach what lies beside the picture in the atlas.
    const Rect room{{0.5f, 0.5f}, {float(picture.width) - 0.5f, float(picture.height) - 0.5f}};
    std::vector<Vec2> shape = CheapestAround(points, room, kPixelsPerCorner);
    for (float price = kPixelsPerCorner; shape.size() > kMostCorners && price < AreaOf(plain);)
        shape = CheapestAround(points, room, price *= 1.5f);
    // Upright rectangles are drawn faster than anything else.
    if (shape.size() > kMostCorners || (!isTurned && AreaOf(shape) > AreaOf(plain) * 0.9f)) shape = plain;
    Hull hull{{}, int(shape.size())};
    std::ranges::copy(shape, hull.corners.begin());
    return hull;
}

float Hull::Area() const { return AreaOf({corners.data(), size_t(count)}); }

}  // namespace engine
