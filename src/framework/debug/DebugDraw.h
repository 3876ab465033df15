#pragma once
#include <vector>

#include "engine/scene/Object.h"

namespace engine {
class Collider;
}

namespace Utilities::Common {

// The colour of debug lines, and the seconds for which they stay; none shows them for one frame.
struct DebugPen {
    engine::Color color;
    float duration = 0;
};

// Geometry made visible while one is looking for a fault, from anywhere in the code:
//
//     DebugDraw::DrawArrow(unit->Position(), velocity);
//     DebugDraw::DrawCircle(blast, radius, {red, 2}, DebugDraw::kForward);
//
// The camera looks along z, so what lies in the plane of x and z is seen from its edge.
class DebugDraw {
public:
    using Vec2 = engine::Vec2;
    using Vec3 = engine::Vec3;
    using Color = engine::Color;
    using Pen = DebugPen;
    static constexpr Vec3 kUp{0, 1, 0}, kRight{1, 0, 0}, kForward{0, 0, 1};

    struct Bounds {
        Vec3 center, size;
    };
    // A fan of rays over the ground, each as far as it can see. Angles run clockwise from up.
    struct FOVInfo {
        engine::Ref<engine::Object> root;  // the eye, which turns the fan with it
        float viewAngle = 0, range = 0;
        Color color{0, 0, 0, 0};
        unsigned obstacleLayer = 0;  // a mask
        float directionAngle = 0;
        bool usingGizmos = false;  // for this frame only
        float druration = 0;
    };

    // ---- These draw only while DevSetting::enableDraw is on.

    static void DrawLine(Vec3 start, Vec3 end, Pen pen = {});
    static void DrawLine(Vec3 start, Vec3 dir, float length, Pen pen = {});
    static void DrawRectangle(const engine::Rect& rect, Pen pen = {});
    static void DrawColoredRectangle(Vec2 center, float width, float height, Pen pen = {});
    static void DrawColoredRectangle(const Bounds& bounds, Pen pen = {});
    static void DrawColoredRectangle(const engine::Collider& collider, Pen pen = {});
    static void DrawEllipse(Vec2 center, Vec2 radii, Pen pen = {});
    static void DrawFOV(const FOVInfo& info);

    // ---- These always draw. For points, circles and cubes in a given space, a colour of all zeros is white.

    static void DrawColoredRectangle(const engine::Rect& rect, Pen pen = {});
    static void DrawPoint(Vec3 position, float scale = 1, Pen pen = {});
    static void DrawBounds(const Bounds& bounds, Pen pen = {});
    static void DrawLocalCube(const engine::Object& space, Vec3 size, Vec3 center = {}, Pen pen = {});
    static void DrawLocalCube(const engine::Affine& space, Vec3 size, Vec3 center = {}, Pen pen = {});
    static void DrawCircle(Vec3 position, float radius = 1, Pen pen = {}, Vec3 up = kUp);
    static void DrawWireSphere(Vec3 position, float radius = 1, Pen pen = {});
    static void DrawCylinder(Vec3 start, Vec3 end, float radius = 1, Pen pen = {});
    // From its tip; the angle lies between its axis and its side.
    static void DrawCone(Vec3 position, Vec3 direction = kUp, float angle = 45, Pen pen = {});
    static void DrawArrow(Vec3 position, Vec3 direction, Pen pen = {});
    static void DrawCapsule(Vec3 start, Vec3 end, float radius = 1, Pen pen = {});
    // Tiles along x and z from the root, without the two far edges.
    static void DrawGridLines(Vec3 root, int width, int length, float tileSize, Pen pen = {});

    // ---- Gizmos are the same shapes for the present frame.

    static void DrawGizmosPoint(Vec3 position, float scale = 1, Color color = {}) {
        DrawPoint(position, scale, {color});
    }
    static void DrawGizmosBounds(const Bounds& bounds, Color color = {}) { DrawBounds(bounds, {color}); }
    template <class Space>
    static void DrawGizmosLocalCube(const Space& space, Vec3 size, Vec3 center = {}, Color color = {}) {
        DrawLocalCube(space, size, center, {color});
    }
    static void DrawGizmosCircle(Vec3 position, float radius = 1, Color color = {}, Vec3 up = kUp) {
        DrawCircle(position, radius, {color}, up);
    }
    static void DrawGizmosCylinder(Vec3 start, Vec3 end, float radius = 1, Color color = {}) {
        DrawCylinder(start, end, radius, {color});
    }
    static void DrawGizmosCone(Vec3 position, Vec3 direction = kUp, float angle = 45, Color color = {}) {
        DrawCone(position, direction, angle, {color});
    }
    static void DrawGizmosArrow(Vec3 position, Vec3 direction, Color color = {}) {
        DrawArrow(position, direction, {color});
    }
    static void DrawGizmosCapsule(Vec3 start, Vec3 end, float radius = 1, Color color = {}) {
        DrawCapsule(start, end, radius, {color});
    }
    static void DrawGridLinesGizmos(Vec3 root, int width, int length, float tileSize) {
        DrawGridLines(root, width, length, tileSize);
    }
    static void DrawGridNodesGizmos(Vec3 root, int width, int length, float tileSize, float nodeSize);

    // The centres of the tiles, column by column. The root is a corner of the grid, or its middle.
    static std::vector<Vec3> BuildGridNodes(Vec3 root, int width, int length, float tileSize,
                                            bool pRootIsCenter = false);
    static Vec3 RoundVector(Vec3 vector, int decimals);  // halves to even
};

// Shows where its object aims: three rays to the right, three degrees apart.
class DrawDebug : public engine::Component {
public:
    FIELDS(DrawDebug)
    void Update() override;
};

}  // namespace Utilities::Common
