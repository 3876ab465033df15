#include "menus/tutorials/Spotlight.h"

#include "engine/scene/RegisterComponent.h"

REGISTER_COMPONENT(Spotlight)

// Rings with round corners, each wider and darker than the one before; the last lies beyond any screen.
void Spotlight::Draw(engine::Painter& painter) {
    using engine::Vec2;
    constexpr int kSoftRings = 8, kPerCorner = 9, kPerRing = 4 * kPerCorner;
    constexpr float kBeyond = 4000;
    constexpr Vec2 kCorners[]{{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};

    engine::Rect lit = GetRect()->Bounds();
    engine::Affine place = GetObject()->Place();
    float round = std::min(lit.Size().x, lit.Size().y) / 2;
    Vec2 straight = lit.Size() / 2 - Vec2{round, round};
    std::vector<engine::Painter::Vertex> vertices;
    std::vector<int> triangles;
    for (int ring = 0; ring <= kSoftRings + 1; ++ring) {
        float way = std::min(float(ring) / kSoftRings, 1.f);
        float radius = ring > kSoftRings ? kBeyond : round + reach * lit.Size().y + softness * way;
        engine::Color dusk = color.WithAlpha(color.a * way * way * (3 - 2 * way));
        for (int i = 0; i < kPerRing; ++i) {
            int corner = i / kPerCorner;
            float quarters = float(corner) + float(i % kPerCorner) / (kPerCorner - 1);
            float angle = quarters * 90 * engine::kDegreesToRadians;
            Vec2 point = straight * kCorners[corner] + Vec2{std::cos(angle), std::sin(angle)} * radius;
            vertices.push_back({place * (lit.Center() + point), {0.5f, 0.5f}, dusk});
            int here = ring * kPerRing + i, next = ring * kPerRing + (i + 1) % kPerRing;
            if (ring > 0)
                triangles.insert(triangles.end(),
                                 {here, next, next - kPerRing, here, next - kPerRing, here - kPerRing});
        }
    }
    painter.DrawMesh(*engine::Sprite::White(), vertices, triangles);
}
