/*
 * Keeps a mesh in the object's own coordinates, checks its indices once when it is set, and places
 * and tints a copy for each drawing.
 */
#include "engine/draw/components/MeshRenderer.h"

#include "engine/base/Log.h"
#include "engine/scene/RegisterComponent.h"

namespace engine {

void MeshRenderer::SetMesh(std::vector<Painter::Vertex> vertices, std::vector<int> triangles) {
    int count = int(vertices.size());
    if (triangles.size() % 3 != 0 || std::any_of(triangles.begin(), triangles.end(),
                                                 [&](int index) { return index < 0 || index >= count; })) {
        // With 3 vertices, an index of 3 is already too large. One bad index drops all triangles,
        // and Draw then shows nothing.
        Log::Error("The mesh of " + GetObject()->Name() + " names vertices that it does not have");
        triangles.clear();
    }
    mVertices = std::move(vertices);
    mTriangles = std::move(triangles);
    // Begins at a vertex, as an empty Rect would pull the origin into the bounds.
    mBounds = mVertices.empty() ? Rect{} : Rect{mVertices[0].place, mVertices[0].place};
    for (const auto& vertex : mVertices) mBounds = mBounds.Joined({vertex.place, vertex.place});
}

void MeshRenderer::Draw(Painter& painter) {
    if (mTriangles.empty()) return;
    Affine place = GetObject()->Place();
    // The originals stay untouched, or place and colour would be applied again with each frame.
    // The copy is a member so that its memory is reused.
    mPlaced = mVertices;
    for (auto& vertex : mPlaced) {
        vertex.place = place * vertex.place;
        vertex.color = vertex.color * color;
    }
    painter.DrawMesh(sprite ? *sprite : *Sprite::White(), mPlaced, mTriangles);
}

REGISTER_COMPONENT(MeshRenderer)

}  // namespace engine
