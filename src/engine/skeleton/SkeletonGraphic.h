#pragma once
#include "engine/skeleton/SkeletonFigure.h"
#include "engine/ui/graphics/Graphic.h"

namespace engine {

// A figure on a screen. It stands on the pivot of its rectangle, in the pixels of its drawing.
class SkeletonGraphic : public Graphic, public SkeletonFigure {
public:
    FIELDS_WITH_BASE(SkeletonGraphic, Graphic, skeleton, skin, animation, heightScale, outline, darkTint,
                     flash, opacity, unscaledTime, advancesItself, aimTarget)

    SkeletonGraphic() : SkeletonFigure(1) {}
    void OnCreate() override {
        Graphic::OnCreate();
        Player();
    }
    void OnEnable() override { ForgetPlace(); }
    void Update() override { AdvanceFrame(); }
    void Draw(Painter& painter) override { DrawFigure(painter, color, look); }
    void Prepare(Painter& painter, float pixelsPerUnit) override {
        PrepareFigure(painter, pixelsPerUnit, false);
    }

private:
    Object& FigureObject() const override { return *GetObject(); }
};

}  // namespace engine
