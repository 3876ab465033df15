#pragma once
#include "engine/draw/Drawable.h"

namespace engine {

// A ribbon where the object has been, which thins out and fades towards its end.
class TrailRenderer : public Drawable {
public:
    FIELDS_WITH_BASE(TrailRenderer, Drawable, color, width, seconds)
    Color color;
    float width = 0.2f;    // at the object, in units
    float seconds = 0.3f;  // until a place is forgotten

    void Clear() { mPoints.clear(); }
    void OnDisable() override { Clear(); }
    void LateUpdate() override;
    void Draw(Painter& painter) override;
    Rect WorldBounds() const override;

private:
    struct Point {
        Vec2 place;
        float age;
    };
    std::vector<Point> mPoints;  // the newest last
    std::vector<Painter::Vertex> mVertices;
    std::vector<int> mTriangles;
};

}  // namespace engine
