/*
 * Holds the debug lines in one list: Add stamps them with frame and end time, LateUpdate drops
 * those that have run out, and Draw paints the rest as thin rectangles.
 */
#include "framework/debug/DebugLines.h"

#include <limits>

#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "engine/time/Time.h"

namespace Utilities::Common {

REGISTER_COMPONENT(DebugLines)

DebugLines& DebugLines::Instance() {
    if (auto* found = engine::World::FindComponent<DebugLines>()) return *found;
    auto* made = engine::Object::Create("DebugLines")->AddComponent<DebugLines>();
    // The highest order, to be painted over the others.
    made->order = std::numeric_limits<int>::max();
    engine::World::KeepAcrossScenes(made->GetObject());
    return *made;
}

void DebugLines::Add(engine::Vec3 start, engine::Vec3 end, engine::Color color, float duration) {
    mLines.push_back({start, end, color, engine::Time::FrameCount(), engine::Time::Scaled() + duration});
}

void DebugLines::LateUpdate() {
    std::erase_if(mLines, [](const Line& line) {
        // Both tests must hold. A line of duration 0 added in frame 7 has run out at once, yet
        // stays through that frame and goes in frame 8.
        return line.frame < engine::Time::FrameCount() && line.until <= engine::Time::Scaled();
    });
}

void DebugLines::Draw(engine::Painter& painter) {
    // Two pixels wide at any zoom.
    float half = 1 / std::sqrt(std::abs(painter.View().Determinant()));
    for (const Line& line : mLines) {
        engine::Vec2 way = line.end - line.start, along = way.Normalized();
        // Lays x along the line and y across it from its start, so the rectangle needs only length
        // and half width.
        engine::Affine place{along.x, along.y, -along.y, along.x, line.start.x, line.start.y};
        painter.DrawRect(place, {{0, -half}, {way.Length(), half}}, line.color);
    }
}

engine::Rect DebugLines::WorldBounds() const {
    engine::Rect bounds;
    for (const Line& line : mLines)
        bounds = bounds.Joined({line.start, line.start}).Joined({line.end, line.end});
    return bounds;
}

}  // namespace Utilities::Common
