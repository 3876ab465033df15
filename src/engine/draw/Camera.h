#pragma once
#include "engine/scene/Object.h"

namespace engine {

// Looks at the world around its object. `size` is half the height of what it sees, in units.
class Camera : public Component {
public:
    FIELDS(Camera, size, width, order, mask, background)
    float size = 5.4f;
    float width = 0;               // of what it sees; if set, it holds instead of the size
    int order = 0;                 // later ones draw over earlier ones
    unsigned mask = ~0u;           // layers that it sees
    Color background{0, 0, 0, 1};  // over the whole window; none when its opacity is 0
    Vec2 shake;                    // moves the picture alone: a finger means the ground as it lies at rest

    static Camera* Main();  // the first running one by order; none without a camera

    Rect View() const;                      // what it sees, in the world
    Vec2 ScreenToWorld(Vec2 pixels) const;  // pixels from the window's lower left
    Vec2 WorldToScreen(Vec2 place) const;
    Affine WorldToPixels() const;

    static const std::vector<Ref<Camera>>& Running();  // by order
    void OnEnable() override;
    void OnDisable() override;

private:
    Affine PixelsFrom(Vec2 middle) const;
    float PixelsPerUnit() const;
};

}  // namespace engine
