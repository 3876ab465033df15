/*
 * Remembers where the object was and draws a band through those points. LateUpdate ages them,
 * drops the expired and adds the present place; Draw builds two vertices for each point anew, and
 * WorldBounds joins squares round the same points.
 */
#include "engine/draw/components/TrailRenderer.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"

namespace engine {

void TrailRenderer::LateUpdate() {
    for (Point& point : mPoints) point.age += Time::Delta();
    std::erase_if(mPoints, [&](const Point& point) { return point.age >= seconds; });
    Vec2 place = GetObject()->Position();
    // Only a move of more than a quarter of the width adds a point, which keeps a slow object from
    // piling them up.
    if (mPoints.empty() || (place - mPoints.back().place).Length() > width / 4) mPoints.push_back({place, 0});
}

void TrailRenderer::Draw(Painter& painter) {
    if (mPoints.size() < 2) return;
    mVertices.clear();
    mTriangles.clear();
    for (size_t i = 0; i < mPoints.size(); ++i) {
        Vec2 before = mPoints[i ? i - 1 : 0].place,
             after = mPoints[std::min(i + 1, mPoints.size() - 1)].place;
        Vec2 along = (after - before).Normalized();
        float left = 1 - mPoints[i].age / seconds;
        Vec2 side = Vec2{-along.y, along.x} * (width / 2 * left);
        Color faded = color.WithAlpha(color.a * left);
        mVertices.push_back({mPoints[i].place + side, {0.5f, 0.5f}, faded});
        mVertices.push_back({mPoints[i].place - side, {0.5f, 0.5f}, faded});
        // From the second point on, two triangles tie its pair to the one before: at i = 2, first
        // is 2 and they are 2, 3, 4 and 3, 4, 5.
        if (int first = int(i) * 2 - 2; first >= 0)
            for (int corner : {0, 1, 2, 1, 2, 3}) mTriangles.push_back(first + corner);
    }
    painter.DrawMesh(*Sprite::White(), mVertices, mTriangles);
}

Rect TrailRenderer::WorldBounds() const {
    Rect bounds = Rect::Around(GetObject()->Position(), {width, width});
    for (const Point& point : mPoints) bounds = bounds.Joined(Rect::Around(point.place, {width, width}));
    return bounds;
}

REGISTER_COMPONENT(TrailRenderer)

}  // namespace engine
