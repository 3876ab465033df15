#pragma once
#include "engine/base/Random.h"
#include "engine/scene/Object.h"

// Small steps that the pools' operations share.
namespace Placing {

// An effect is drawn just before the thing at whose place it stands.
constexpr engine::Vec3 InFront(engine::Vec3 pos, float up = 0, float nearer = 0.05f) {
    return {pos.x, pos.y + up, pos.z - nearer};
}

// The way along x that something faces.
constexpr float Forward(bool isRight) { return isRight ? 1.f : -1.f; }

// No more than `most` of the way.
inline engine::Vec2 Towards(engine::Vec2 from, engine::Vec2 to, float most) {
    const float length = (to - from).Length();
    return length > most ? engine::Lerp(from, to, most / length) : to;
}

// Somewhere within the box between the two corners; x is drawn first.
inline engine::Vec3 Scatter(engine::Vec2 from, engine::Vec2 to) {
    float x = engine::LooksRandom::Range(from.x, to.x);
    return {x, engine::LooksRandom::Range(from.y, to.y)};
}

inline void Mirror(engine::Object* object, bool mirrored) {
    if (!object) return;
    engine::Vec2 scale = object->LocalScale();
    object->SetLocalScale({std::abs(scale.x) * Forward(!mirrored), scale.y});
}

}  // namespace Placing
