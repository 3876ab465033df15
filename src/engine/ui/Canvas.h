#pragma once
#include "engine/scene/RectTransform.h"

namespace engine {

// The root of a screen's widgets: a rectangle as large as the window, measured in canvas pixels. `match`
// decides which side keeps the reference length: 0 the width, 1 the height. Its centre is the world's origin
// and 100 canvas pixels are one unit, so that widgets and things of a home screen share their places.
class Canvas : public Component {
public:
    FIELDS(Canvas, reference, match, order)
    Vec2 reference{1920, 1080};
    float match = 0;
    int order = 0;  // later ones draw over earlier ones

    static const std::vector<Ref<Canvas>>& Running();  // by order

    // One below another canvas is drawn with it, as any widget.
    bool IsRoot() const;

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    Vec2 Size() const;              // of the window, in canvas pixels
    float PixelsPerCanvas() const;  // window pixels of one canvas pixel
    Affine WorldToPixels() const;
    Vec2 ScreenToWorld(Vec2 pixels) const;
    void FitWindow();  // at once after the window has changed
};

}  // namespace engine
