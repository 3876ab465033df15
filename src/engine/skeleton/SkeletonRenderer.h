#pragma once
#include "engine/skeleton/SkeletonFigure.h"

namespace engine {

// A figure in the world. It stands on its object's place and looks to the right; a negative x scale turns it
// round. An ordinary hero is 1.1 units tall.
class SkeletonRenderer : public Drawable, public SkeletonFigure {
public:
    FIELDS_WITH_BASE(SkeletonRenderer, Drawable, skeleton, skin, animation, heightScale, color, outline,
                     darkTint, flash, opacity, unscaledTime, advancesItself, aimTarget)
    Color color;  // multiplies the whole figure

    SkeletonRenderer() : SkeletonFigure(1.1f / 360) {}
    void OnCreate() override { Player(); }
    void OnEnable() override { ForgetPlace(); }
    void Update() override { AdvanceFrame(); }
    void DrawAside(Painter& painter) override { DrawFigureAside(painter, color); }
    void Draw(Painter& painter) override { DrawFigure(painter, color, Look::Normal); }
    void Prepare(Painter& painter, float pixelsPerUnit) override {
        PrepareFigure(painter, pixelsPerUnit, true);
    }
    Rect WorldBounds() const override { return FigureBounds(); }

private:
    Object& FigureObject() const override { return *GetObject(); }
};

}  // namespace engine
