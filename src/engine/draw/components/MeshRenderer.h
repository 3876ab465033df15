#pragma once
#include "engine/draw/Drawable.h"

namespace engine {

// Triangles in the plane of the object, in units. Without a sprite they are filled with their colours.
class MeshRenderer : public Drawable {
public:
    FIELDS_WITH_BASE(MeshRenderer, Drawable, sprite, color)
    SpriteRef sprite;
    Color color;  // times those of the vertices

    // Three indices for each triangle; ones that name no vertex are an error.
    void SetMesh(std::vector<Painter::Vertex> vertices, std::vector<int> triangles);
    void Draw(Painter& painter) override;
    Rect WorldBounds() const override { return BoundsOf(GetObject()->Place(), mBounds); }

private:
    std::vector<Painter::Vertex> mVertices, mPlaced;
    std::vector<int> mTriangles;
    Rect mBounds;
};

}  // namespace engine
