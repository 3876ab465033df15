/*
 * Fills arrays for a mesh of quads, sized once by CreateEmptyMeshArrays and then written quad by
 * quad at any index below that count.
 */
#include "tools/editor/paths/MeshUtils.h"

#include <array>

using engine::Vec2;

MeshUtils::Arrays MeshUtils::CreateEmptyMeshArrays(int quadCount) {
    size_t quads = size_t(quadCount);
    return {std::vector<Vec2>(4 * quads), std::vector<Vec2>(4 * quads), std::vector<int>(6 * quads)};
}

void MeshUtils::AddToMeshArrays(Arrays& arrays, int index, Vec2 pos, float rot, Vec2 baseSize, Vec2 uv00,
                                Vec2 uv11) {
    constexpr std::array<Vec2, 4> kCorners{{{0, 1}, {0, 0}, {1, 0}, {1, 1}}};
    // Both triangles share the edge from bottom left to top right and run the same way round.
    constexpr std::array kTriangles{0, 3, 1, 1, 3, 2};
    engine::Affine turn = GetQuaternionEuler(rot);
    for (size_t i = 0; i < kCorners.size(); ++i) {
        // Quad 2 has vertices 8 to 11 and triangle entries 12 to 17.
        size_t vertex = 4 * size_t(index) + i;
        // Taking off a half puts the middle of the quad at 0, so it turns about pos.
        arrays.vertices[vertex] = pos + turn * ((kCorners[i] - Vec2{0.5f, 0.5f}) * baseSize);
        arrays.uvs[vertex] = uv00 + (uv11 - uv00) * kCorners[i];
    }
    for (size_t i = 0; i < kTriangles.size(); ++i)
        arrays.triangles[6 * size_t(index) + i] = 4 * index + kTriangles[i];
}

engine::Affine MeshUtils::GetQuaternionEuler(float rotFloat) {
    // 449.7 becomes 450 and then 90; a negative turn keeps its sign.
    return engine::Affine::Place({}, std::fmod(std::nearbyint(rotFloat), 360.f), {1, 1});
}
