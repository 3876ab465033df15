#pragma once
#include "units/effects/debris/BouncingPiece.h"

// A piece that is left of a fallen unit. It lies for seven seconds, fades in one and goes back to its pool.
class DropItemDie : public BouncingPiece {
public:
    FIELDS_WITH_BASE(DropItemDie, BouncingPiece)

    void SetInfo(const engine::SpriteRef& imgSprite, bool hasShadow, const Throw& flight);

private:
    float DepthInFlight(float depthAtStart) const override { return depthAtStart - 1; }
    // Over every shadow, under every unit.
    float DepthOnGround(float) const override { return 650; }
    void Settle() override;
    void fadeOutItem();
    void fadeOutUpdate(float rest);
};
