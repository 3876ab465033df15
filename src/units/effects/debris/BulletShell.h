#pragma once
#include "units/effects/debris/BouncingPiece.h"

// A spent cartridge case. It lies for five seconds and goes back to its pool.
class BulletShell : public BouncingPiece {
public:
    FIELDS_WITH_BASE(BulletShell, BouncingPiece, arrImgShell)

    std::vector<engine::SpriteRef> arrImgShell;  // in turn, beginning with a random one

    void SetInfo(const Throw& flight);
    void OnCreate() override;

private:
    float DepthInFlight(float depthAtStart) const override { return depthAtStart; }
    float DepthOnGround(float depthOfGround) const override { return depthOfGround - 0.05f; }
    void Settle() override;

    size_t countShell = 0;
};
