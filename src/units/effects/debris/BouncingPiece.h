#pragma once
#include "engine/draw/components/SpriteRenderer.h"
#include "engine/time/Tween.h"
#include "units/effects/KeyedTimer.h"

// Something small that is thrown over the ground, bounces at a half and a third of its first flight, and lies
// still. Its object is the point on the ground and carries the shadow; the picture is a child that flies
// above.
class BouncingPiece : public engine::Component {
public:
    FIELDS(BouncingPiece, img, shadow, animCurveX, animCurveY_1, animCurveY_2, animCurveAngle, maxJump)

    engine::Ref<engine::SpriteRenderer> img, shadow;
    // Each from 0 to 1: the way over the ground, the rise, the fall, the spin.
    engine::Curve animCurveX, animCurveY_1, animCurveY_2, animCurveAngle;
    int maxJump = 3;  // landings

    struct Throw {
        engine::Vec3 posStart;  // of the picture
        float yGround;          // below it
        engine::Vec2 posEnd;
        float kcYMax;  // the peak above the start (kc, khoang cach: distance)
        float time;
        float angleEnd;
    };

protected:
    void Launch(const Throw& first);
    virtual float DepthInFlight(float depthAtStart) const = 0;
    virtual float DepthOnGround(float depthOfGround) const = 0;
    virtual void Settle() = 0;  // after the last landing
    void GoBack();

    KeyedTimer mTimer;

private:
    void Fly(engine::Vec3 from, float share, float fall);
    void UpdateMove(float rest);
    void MoveComplete();

    Throw mFirst{};
    engine::Vec3 posStartImg;  // this and what follows is of the present flight
    float mYGround = 0, mShare = 1, mFall = 0;
    int countJump = 0;
};
