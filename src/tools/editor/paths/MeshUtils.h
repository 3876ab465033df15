#pragma once
#include <vector>

#include "engine/base/Math.h"

// Meshes made of quads.
class MeshUtils {
public:
    struct Arrays {
        std::vector<engine::Vec2> vertices;  // of each quad: top left, bottom left, bottom right, top right
        std::vector<engine::Vec2> uvs;       // shares of the picture, from its lower left
        std::vector<int> triangles;
    };

    static Arrays CreateEmptyMeshArrays(int quadCount);
    // Writes one quad around `pos`, which shows the picture between its corners uv00 and uv11.
    static void AddToMeshArrays(Arrays& arrays, int index, engine::Vec2 pos, float rot, engine::Vec2 baseSize,
                                engine::Vec2 uv00, engine::Vec2 uv11);
    // The turn by the nearest whole number of degrees.
    static engine::Affine GetQuaternionEuler(float rotFloat);
};
