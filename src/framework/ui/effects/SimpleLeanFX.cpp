/*
 * Runs short tweens on a widget's scale, place, angle or alpha, in unscaled time. Pops and shakes
 * first end the widget's running move through EndMove, then measure its rest and hand StartMove
 * two functions, one for the steps and one that restores the rest. StartMove keeps the latter in
 * mMoves, where the next EndMove finds it. Colour effects keep no rest and leave the alpha where
 * they end.
 */
#include "framework/ui/effects/SimpleLeanFX.h"

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"

using engine::Curve;
using engine::Image;
using engine::Object;
using engine::Ref;
using engine::Tween;

namespace Utilities::Components {
namespace {

Ref<SimpleLeanFX> mInstance;

// What moves a widget and what colours it go on side by side. Negative, so that the numbers meet no others.
int MoveId(const Object* target) { return -2 * target->Id(); }
// An object with Id 7 gets -14 for moves and -15 for colours, so a fade and a pop can run on it
// together.
int ColorId(const Image* target) { return -2 * target->GetObject()->Id() - 1; }

}  // namespace

SimpleLeanFX* SimpleLeanFX::instance() { return mInstance; }

void SimpleLeanFX::OnStart() {
    if (!mInstance)
        mInstance = this;
    else if (mInstance != this)
        GetObject()->Destroy();
}

void SimpleLeanFX::CreateAnimationCurves() {
    mBubbleAnim = mShakeAnim = {{{0, 1}, {0.25f, 1.1f}, {0.5f, 1}, {0.75f, 0.9f}, {1, 1}}};
    mFadeInAndOutAnim = {{{0, 0}, {0.5f, 1}, {1, 0}}};
}

const SimpleLeanFX& SimpleLeanFX::Shown() const { return mInstance ? *mInstance : *this; }

// ---- moves

void SimpleLeanFX::EndMove(const Object* target) {
    int id = MoveId(target);
    // Must come before the cancel, as it asks whether the tween still runs. A finished move stays
    // listed until now, and the check keeps its old rest from undoing what was set since.
    for (const Move& move : mMoves)
        if (move.target == target && Tween::IsRunning(id)) move.backToRest();
    Tween::Cancel(id);
    std::erase_if(mMoves, [&](const Move& move) { return !move.target || move.target == target; });
}

int SimpleLeanFX::StartMove(Object* target, float time, std::function<void(float)> update,
                            std::function<void()> backToRest, OnFinished onFinished) {
    mMoves.push_back({target, backToRest});
    return Tween::Start({.seconds = time,
                         .unscaled = true,
                         .update = std::move(update),
                         .complete =
                             [backToRest, onFinished] {
                                 // Rest comes first, so that a callback which starts the next
                                 // effect measures the true scale and place.
                                 backToRest();
                                 onFinished();
                             },
                         .owner = target,
                         .id = MoveId(target)});
}

int SimpleLeanFX::Bubble(Object* target, float time, OnFinished pOnFinished) {
    return SimulateBubble(target, 0, 1, Shown().mBubbleAnim, time, std::move(pOnFinished));
}

int SimpleLeanFX::SimulateBubble(Object* target, float, float, const Curve& pAnim, float time,
                                 OnFinished pOnFinished) {
    if (!target) return 0;
    EndMove(target);
    // The curve is copied, since the tween outlives this call. The scale is read after EndMove; in
    // the middle of an older pop a passing size would be taken for the rest.
    auto grow = [target, pAnim, scale = target->LocalScale()](float t) {
        target->SetLocalScale(scale * pAnim.At(t));
    };
    auto rest = [target, scale = target->LocalScale()] { target->SetLocalScale(scale); };
    grow(0);
    return StartMove(target, time, grow, rest, std::move(pOnFinished));
}

void SimpleLeanFX::Shake(Object* target, float pTime, float pIntensity, OnFinished pOnFinished) {
    if (!target) return;
    EndMove(target);
    engine::Vec3 place = target->Position();
    float angle = target->Angle(), half = angle / 2 * engine::kDegreesToRadians;
    auto shake = [=, curve = Shown().mShakeAnim](float t) {
        float size = curve.At(t) * pIntensity;
        engine::Vec2 way = engine::LooksRandom::InUnitSphere();
        target->SetPosition(place + engine::Vec3(way * size));
        // Both parts of the turn, as a half angle, go astray.
        float sine = std::sin(half) + engine::LooksRandom::Range(-size, size);
        float cosine = std::cos(half) + engine::LooksRandom::Range(-size, size);
        // The pair needs no normalising for atan2. From an angle of 0 with size 0.1, the sine
        // strays by 0.1 around 0 and the cosine by 0.1 around 1, so the widget turns by at most
        // about 12.7 degrees.
        target->SetAngle(2 * std::atan2(sine, cosine) * engine::kRadiansToDegrees);
    };
    auto rest = [=, scale = target->LocalScale()] {
        target->SetPosition(place);
        target->SetAngle(angle);
        target->SetLocalScale(scale);
    };
    StartMove(target, pTime, shake, rest, std::move(pOnFinished));
}

// ---- colours

int SimpleLeanFX::SingleHightLight(Image* pTarget, float time, OnFinished pOnFinished) {
    if (!pTarget) return 0;
    int id = ColorId(pTarget);
    Tween::Cancel(id);
    // The usual curve takes the alpha from 0 to 1 at half time and back to 0, so the image ends
    // unseen.
    return Tween::Start(
        {.seconds = time,
         .unscaled = true,
         .update = [pTarget, curve = Shown().mFadeInAndOutAnim](float t) { pTarget->color.a = curve.At(t); },
         .complete = pOnFinished,
         .owner = pTarget,
         .id = id});
}

void SimpleLeanFX::Fade(Image* image, float from, float to, float time, OnFinished onFinished) {
    if (!image) return;
    // Set at once, without waiting for the tween's first step.
    image->color.a = from;
    Tween::Start({.from = from,
                  .to = to,
                  .seconds = time,
                  .unscaled = true,
                  .update = [image](float alpha) { image->color.a = alpha; },
                  .complete = onFinished,
                  .owner = image,
                  .id = ColorId(image)});
}

void SimpleLeanFX::FadeIn(Image* pImage, float pTime, OnFinished pOnFinished) {
    Fade(pImage, 0, 1, pTime, std::move(pOnFinished));
}
void SimpleLeanFX::FadeOut(Image* pImage, float pTime, OnFinished pOnFinished) {
    Fade(pImage, 1, 0, pTime, std::move(pOnFinished));
}

REGISTER_COMPONENT(SimpleLeanFX)

}  // namespace Utilities::Components
