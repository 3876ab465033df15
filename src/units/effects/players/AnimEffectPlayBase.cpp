/*
 * Runs pooled effects from their start to their return, with a timer that calls Hide whatever the
 * animation is doing. Skeleton effects are moved by UpdateMe while isActive holds; frame effects
 * only have their state started here.
 */
#include "battle/loop/MainGamePlay.h"
#include "engine/frames/FrameAnimator.h"
#include "engine/scene/RegisterComponent.h"
#include "model/sound/SoundManager.h"
#include "units/effects/Pooled.h"
#include "units/effects/players/AnimFrameEffectPlay.h"
#include "units/effects/players/AnimSpineEffectPlay.h"

void AnimEffectPlayBase::SetActiveEffect() {
    SoundManager::PlayInBattle(sound);
    isActive = true;
    Play();
    eCd.Start(timeDestroy, {this, &AnimEffectPlayBase::Hide});
}

void AnimEffectPlayBase::SetScale(engine::Vec2 localScale) {
    if (GetObject()->LocalScale().x < 0) localScale.x = -localScale.x;
    GetObject()->SetLocalScale(localScale);
}

void AnimEffectPlayBase::SetParent(engine::Object* parent, float heightUnit) {
    engine::Object& object = *GetObject();
    engine::Vec3 position = object.Position();
    float angle = object.Angle();
    // The place in the world is read before the change of parent, which keeps the local values and
    // so would move the effect.
    engine::Affine above = parent->Place();
    engine::Vec2 size = object.LocalScale();
    // A unit that faces left is mirrored in x, so x is what must be mirrored back.
    float mirror = above.Determinant() < 0 ? -1.f : 1.f;
    object.SetParent(parent, false);
    // Divides the parent's scale out again. Under a parent scaled by (-2, 2), a size of (1, 1)
    // becomes (-0.5, 0.5) locally and so looks like (1, 1).
    object.SetLocalScale({mirror * size.x / engine::Vec2{above.a, above.b}.Length(),
                          size.y / engine::Vec2{above.c, above.d}.Length()});
    object.SetAngle(angle);
    object.SetPosition(position);
    // Added in the parent's own space, so the height grows with the parent's scale.
    object.SetLocalPosition(object.LocalPosition() + engine::Vec3{0, heightUnit});
}

void AnimEffectPlayBase::Hide() {
    isActive = false;
    eCd.Stop();
    // Takes back the scale and mirroring of this use before the next one.
    GetObject()->SetLocalScale({1, 1});
    Pooled::GiveBack(*this);
}

void AnimSpineEffectPlay::OnCreate() {
    mFigures.Collect(*GetObject());
    Pooled::Join(&MainGamePlay::listAnimSpineEffectPlay, this);
}

void AnimSpineEffectPlay::Play() { mFigures.Play(anim, false); }

void AnimSpineEffectPlay::UpdateMe(float deltaTime) {
    if (isActive) mFigures.Advance(deltaTime);
}

void AnimFrameEffectPlay::Play() { GetComponent<engine::FrameAnimator>()->Play(anim); }

REGISTER_COMPONENT(AnimSpineEffectPlay)
REGISTER_COMPONENT(AnimFrameEffectPlay)
