#include "units/effects/debris/BouncingPiece.h"

#include "units/effects/Pooled.h"

namespace {

constexpr float kDepthOfShadows = 700;  // added to y

}  // namespace

void BouncingPiece::Launch(const Throw& first) {
    mFirst = first;
    countJump = 0;
    mYGround = first.yGround;
    GetObject()->SetPosition({first.posStart.x, first.yGround, first.yGround + kDepthOfShadows});
    img->GetObject()->SetPosition(first.posStart);
    for (const auto& part : {img, shadow}) part->GetObject()->SetLocalAngle(0);
    Fly(first.posStart, 1, first.posEnd.y - (first.posStart.y + first.kcYMax));
}

// A bounce is the first flight again, in the given share of its way, height, spin and time.
void BouncingPiece::Fly(engine::Vec3 from, float share, float fall) {
    posStartImg = from;
    mShare = share;
    mFall = fall;
    mTimer.Start(mFirst.time * share, {this, &BouncingPiece::MoveComplete},
                 {this, &BouncingPiece::UpdateMove});
}

void BouncingPiece::UpdateMove(float rest) {
    float t = 1 - rest, peak = mFirst.kcYMax * mShare;
    float height = t <= 0.5f ? peak * animCurveY_1.At(2 * t) : peak + mFall * animCurveY_2.At(2 * t - 1);
    float way = animCurveX.At(t) * mShare;
    float x = posStartImg.x + (mFirst.posEnd.x - mFirst.posStart.x) * way;
    float y = mYGround + (mFirst.posEnd.y - mFirst.yGround) * way;
    GetObject()->SetPosition({x, y, y + kDepthOfShadows});
    img->GetObject()->SetPosition({x, posStartImg.y + height, DepthInFlight(posStartImg.z)});
    // The shadow stays level: it is a flat oval, which would stand on end if it turned along.
    img->GetObject()->SetLocalAngle(mFirst.angleEnd * mShare * animCurveAngle.At(t));
}

void BouncingPiece::MoveComplete() {
    engine::Vec3 ground = GetObject()->Position();
    img->GetObject()->SetPosition({ground.x, ground.y, DepthOnGround(ground.z)});
    if (++countJump >= maxJump) return Settle();
    float share = 1 / float(countJump + 1);
    mYGround = ground.y;
    Fly({ground.x, ground.y, posStartImg.z}, share,
        (mFirst.posEnd.y - mFirst.yGround - mFirst.kcYMax) * share);
}

void BouncingPiece::GoBack() { Pooled::GiveBack(*this); }
