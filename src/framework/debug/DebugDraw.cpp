/*
 * Breaks shapes down into straight lines and hands them to DebugLines, which keeps and paints
 * them. Public methods work out corners, spokes or arcs, and Stroke passes each piece on with the
 * pen's colour and duration. The developer switch is tested in some of the public methods and not
 * in Stroke, so a shape built from ungated helpers shows whatever the switch says. Round shapes
 * rest on two helpers: Spokes finds vectors square to an axis, and StrokeArc sweeps from one
 * vector towards another.
 */
#include "framework/debug/DebugDraw.h"

#include <array>

#include "engine/physics/Collider.h"
#include "engine/scene/RegisterComponent.h"
#include "framework/debug/DebugLines.h"
#include "framework/debug/DevSetting.h"

namespace Utilities::Common {

REGISTER_COMPONENT(DrawDebug)

namespace {

using engine::Vec3;

// Read anew at each call, so a changed switch counts from the next shape on; lines already added
// stay until they run out.
bool IsDrawingOn() { return DevSetting::Instance().enableDraw(); }

void Stroke(Vec3 start, Vec3 end, DebugPen pen) {
    DebugLines::Instance().Add(start, end, pen.color, pen.duration);
}

DebugPen WhiteIfUnset(DebugPen pen) {
    // All zeros would be fully transparent, so the pen's default colour takes its place and the
    // duration is kept.
    return pen.color == engine::Color{0, 0, 0, 0} ? DebugPen{{}, pen.duration} : pen;
}

// A vector of almost no length gives zero instead of a division by zero; shapes with such an axis
// shrink to a point or a line.
Vec3 Unit(Vec3 v) { return v.Length() > 1e-5f ? v * (1 / v.Length()) : Vec3{}; }
Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }

// The vector so many degrees from one towards another, which is as long and square to it.
Vec3 Turned(Vec3 from, Vec3 towards, float degrees) {
    // Up turned 90 degrees towards right gives right. If the two vectors differ in length the path
    // is an ellipse, which DrawEllipse relies on.
    float angle = degrees * engine::kDegreesToRadians;
    return from * std::cos(angle) + towards * std::sin(angle);
}

// Four vectors square to the axis, each a quarter turn from the one before it.
std::array<Vec3, 4> Spokes(Vec3 axis, float length) {
    // The cross product with forward vanishes for an axis along z, so up stands in there. For the
    // axis (0, 1, 0) and length 2 the side is (2, 0, 0) and the front (0, 0, 2).
    bool pointsAway = std::abs(Unit(axis).z) > 0.99f;
    Vec3 side = Unit(Cross(axis, pointsAway ? DebugDraw::kUp : DebugDraw::kForward)) * length;
    Vec3 front = Unit(Cross(side, axis)) * length;
    return {side, front, side * -1, front * -1};
}

void StrokeArc(Vec3 center, Vec3 from, Vec3 towards, float degrees, int lines, DebugPen pen) {
    // Point i lies at its share of the angle: 360 degrees in 90 lines puts the points 4 degrees
    // apart, and the last one falls on the first, which closes the curve.
    auto point = [&](int i) { return center + Turned(from, towards, degrees * float(i) / float(lines)); };
    for (int i = 0; i < lines; ++i) Stroke(point(i), point(i + 1), pen);
}

// The lower face, the upper one, and the uprights.
void StrokeBox(const engine::Affine& space, float depth, Vec3 center, Vec3 size, DebugPen pen) {
    // The index wraps at 4, so that the edge from corner 3 to corner 4 ends at corner 0.
    auto corner = [&](int i, float y) {
        constexpr std::array kX{-0.5f, 0.5f, 0.5f, -0.5f}, kZ{-0.5f, -0.5f, 0.5f, 0.5f};
        Vec3 local = center + Vec3(size.x * kX[size_t(i % 4)], size.y * y, size.z * kZ[size_t(i % 4)]);
        // The affine space turns and scales x and y only; z is carried past it and added to the
        // depth.
        return Vec3(space * engine::Vec2(local), depth + local.z);
    };
    for (float y : {-0.5f, 0.5f})
        for (int i = 0; i < 4; ++i) Stroke(corner(i, y), corner(i + 1, y), pen);
    for (int i = 0; i < 4; ++i) Stroke(corner(i, -0.5f), corner(i, 0.5f), pen);
}

}  // namespace

void DebugDraw::DrawLine(Vec3 start, Vec3 end, Pen pen) {
    if (IsDrawingOn()) Stroke(start, end, pen);
}

void DebugDraw::DrawLine(Vec3 start, Vec3 dir, float length, Pen pen) {
    // Only the direction of dir counts, not its length; a zero dir leaves a line without extent.
    DrawLine(start, start + Unit(dir) * length, pen);
}

void DebugDraw::DrawRectangle(const engine::Rect& rect, Pen pen) {
    // The switch is tested here because the overload for a Rect draws without asking. The other
    // overloads of DrawColoredRectangle come through this method, and calling that one directly
    // would bypass the switch.
    if (IsDrawingOn()) DrawColoredRectangle(rect, pen);
}

void DebugDraw::DrawColoredRectangle(Vec2 center, float width, float height, Pen pen) {
    DrawRectangle(engine::Rect::Around(center, {width, height}), pen);
}

void DebugDraw::DrawColoredRectangle(const Bounds& bounds, Pen pen) {
    DrawRectangle(engine::Rect::Around(bounds.center, bounds.size), pen);
}

void DebugDraw::DrawColoredRectangle(const engine::Collider& collider, Pen pen) {
    DrawRectangle(collider.WorldBox(), pen);
}

void DebugDraw::DrawColoredRectangle(const engine::Rect& rect, Pen pen) {
    const std::array<Vec2, 4> corners{
        {{rect.min.x, rect.max.y}, rect.min, {rect.max.x, rect.min.y}, rect.max}};
    // The corners run round the edge from the upper left by way of the lower left, and the
    // remainder joins the last to the first.
    for (size_t i = 0; i < corners.size(); ++i) Stroke(corners[i], corners[(i + 1) % corners.size()], pen);
}

void DebugDraw::DrawEllipse(Vec2 center, Vec2 radii, Pen pen) {
    if (IsDrawingOn()) StrokeArc(center, kRight * radii.x, kUp * radii.y, 360, 90, pen);
}

void DebugDraw::DrawFOV(const FOVInfo& info) {
    if (!IsDrawingOn() || !info.root) return;
    constexpr int kDegreesApart = 5;
    // Whole steps only, so rays lie at least 5 degrees apart: a view of 12 degrees has 2 steps and
    // rays at -6, 0 and 6 from the middle. Below 5 degrees there are no steps, and the share of 0
    // leaves one ray in the middle.
    int steps = int(info.viewAngle) / kDegreesApart;
    // The object's angle is subtracted because the fan counts clockwise; with a direction of 90
    // and an unturned root the middle ray points right.
    float middle = info.directionAngle - info.root->Angle();
    Vec3 eye = info.root->Position();
    for (int i = 0; i <= steps; ++i) {
        float share = steps > 0 ? float(i) / float(steps) - 0.5f : 0;
        Vec3 direction = Turned(kUp, kRight, middle + info.viewAngle * share);
        auto hits = engine::Queries::RayCast(eye, direction, info.range, info.obstacleLayer);
        // A ray stops at the first hit in the mask, or runs the full range when nothing is hit.
        Stroke(eye, eye + direction * (hits.empty() ? info.range : hits.front().distance),
               {info.color, info.usingGizmos ? 0 : info.druration});
    }
}

void DebugDraw::DrawPoint(Vec3 position, float scale, Pen pen) {
    for (Vec3 axis : {kUp, kRight, kForward})
        Stroke(position + axis * (scale / 2), position - axis * (scale / 2), WhiteIfUnset(pen));
}

void DebugDraw::DrawBounds(const Bounds& bounds, Pen pen) {
    StrokeBox({}, 0, bounds.center, bounds.size, pen);
}

void DebugDraw::DrawLocalCube(const engine::Object& space, Vec3 size, Vec3 center, Pen pen) {
    // An Affine has no depth, so the object's z is passed beside it; the overload below has none
    // to give and uses 0.
    StrokeBox(space.Place(), space.Position().z, center, size, pen);
}

void DebugDraw::DrawLocalCube(const engine::Affine& space, Vec3 size, Vec3 center, Pen pen) {
    StrokeBox(space, 0, center, size, WhiteIfUnset(pen));
}

void DebugDraw::DrawCircle(Vec3 position, float radius, Pen pen, Vec3 up) {
    // The first two spokes are equally long and square to each other, as a true circle needs.
    auto spokes = Spokes(up, radius);
    StrokeArc(position, spokes[0], spokes[1], 360, 90, WhiteIfUnset(pen));
}

void DebugDraw::DrawWireSphere(Vec3 position, float radius, Pen pen) {
    // One circle in each plane of two axes, in steps of 10 degrees.
    for (auto [from, towards] : {std::pair(kForward, kUp), {kRight, kForward}, {kRight, kUp}})
        StrokeArc(position, from * radius, towards * radius, 360, 36, pen);
}

void DebugDraw::DrawCylinder(Vec3 start, Vec3 end, float radius, Pen pen) {
    for (Vec3 center : {start, end, Lerp(start, end, 0.5f)}) DrawCircle(center, radius, pen, end - start);
    // DrawCircle derives its spokes from the same axis, so the uprights meet the circles at their
    // points.
    auto spokes = Spokes(end - start, radius);
    for (Vec3 spoke : spokes) Stroke(start + spoke, end + spoke, pen);
    for (Vec3 center : {start, end})
        for (Vec3 spoke : {spokes[0], spokes[1]}) Stroke(center - spoke, center + spoke, pen);
}

void DebugDraw::DrawCone(Vec3 position, Vec3 direction, float angle, Pen pen) {
    // The radius belongs to the far end: a direction 2 long at 45 degrees gives 2. Halfway along
    // it is half as wide, so the second circle lies on the side.
    float radius = direction.Length() * std::tan(angle * engine::kDegreesToRadians);
    for (Vec3 spoke : Spokes(direction, radius)) Stroke(position, position + direction + spoke, pen);
    for (float share : {1.f, 0.5f}) DrawCircle(position + direction * share, radius * share, pen, direction);
}

void DebugDraw::DrawArrow(Vec3 position, Vec3 direction, Pen pen) {
    Stroke(position, position + direction, pen);
    // The head is a cone with its tip at the arrow's end, opening backwards over a third of the
    // length.
    DrawCone(position + direction, direction * -0.333f, 15, pen);
}

void DebugDraw::DrawCapsule(Vec3 start, Vec3 end, float radius, Pen pen) {
    Vec3 middle = Lerp(start, end, 0.5f), axis = Unit(end - start);
    // Start and end are the outermost tips, so the cap centres are drawn in by the radius: 10 long
    // with radius 2 puts them 3 from the middle. A capsule shorter than two radii becomes a sphere
    // round the middle.
    Vec3 toCap = axis * std::max(0.f, (end - start).Length() / 2 - radius);
    auto spokes = Spokes(axis, radius);
    for (Vec3 spoke : spokes) Stroke(middle - toCap + spoke, middle + toCap + spoke, pen);
    for (float side : {-1.f, 1.f}) {
        DrawCircle(middle + toCap * side, radius, pen, axis * side);
        // Each spoke bends a quarter turn to the pole; the side's sign sends the two caps opposite
        // ways.
        for (Vec3 spoke : spokes)
            StrokeArc(middle + toCap * side, spoke, axis * (radius * side), 90, 25, pen);
    }
}

void DebugDraw::DrawGridLines(Vec3 root, int width, int length, float tileSize, Pen pen) {
    auto corner = [&](int x, int z) { return root + Vec3(float(x), 0, float(z)) * tileSize; };
    for (int x = 0; x < width; ++x) Stroke(corner(x, 0), corner(x, length), pen);
    for (int z = 0; z < length; ++z) Stroke(corner(0, z), corner(width, z), pen);
}

void DebugDraw::DrawGridNodesGizmos(Vec3 root, int width, int length, float tileSize, float nodeSize) {
    for (Vec3 node : BuildGridNodes(root, width, length, tileSize))
        DrawGizmosBounds({node, {nodeSize, nodeSize, nodeSize}});
}

std::vector<Vec3> DebugDraw::BuildGridNodes(Vec3 root, int width, int length, float tileSize,
                                            bool pRootIsCenter) {
    // Moves the root from the middle to the corner that the loops count from: 4 by 2 tiles of size
    // 1 shift it by (-2, 0, -1), and the first centre lies at (-1.5, 0, -0.5) from the middle.
    if (pRootIsCenter) root += Vec3(float(width), 0, float(length)) * (-tileSize / 2);
    std::vector<Vec3> nodes;
    for (int x = 0; x < width; ++x)
        for (int z = 0; z < length; ++z)
            nodes.push_back(root + Vec3(float(x) + 0.5f, 0, float(z) + 0.5f) * tileSize);
    return nodes;
}

Vec3 DebugDraw::RoundVector(Vec3 vector, int decimals) {
    // Scales up, rounds and scales back in double: 1.25 to one decimal becomes 12.5, then 12, then
    // 1.2.
    auto round = [scale = std::pow(10.0, decimals)](float value) {
        return float(std::nearbyint(value * scale) / scale);
    };
    return {round(vector.x), round(vector.y), round(vector.z)};
}

void DrawDebug::Update() {
    constexpr float kLength = 6;
    Vec3 from = GetObject()->Position();
    // The pen has no duration, so the rays are added afresh at each update; Stroke does not ask
    // the switch.
    for (float degrees : {3.f, -3.f, 0.f})
        Stroke(from, from + Turned(DebugDraw::kRight, DebugDraw::kUp, degrees) * kLength, {{0, 1, 0}});
}

}  // namespace Utilities::Common
