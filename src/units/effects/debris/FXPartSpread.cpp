/*
 * Plays a one-shot skeleton animation while its object slides sideways. OnEnable draws a new pace
 * and speed for each showing, the battle's list drives UpdateMe for the slide, and the separate
 * timer mLife sends it back to the pool. The slide may end before that, leaving the bits lying.
 */
#include "units/effects/debris/FXPartSpread.h"

#include "battle/loop/MainGamePlay.h"
#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "units/effects/Pooled.h"

void FXPartSpread::OnCreate() { Pooled::Join(&MainGamePlay::listFXPartSpread, this); }

void FXPartSpread::OnEnable() {
    float pace = engine::LooksRandom::Range(1.f, 1.3f);
    engine::SkeletonPlayer& player = GetComponent<engine::SkeletonRenderer>()->Player();
    // No blending in, or a reused skeleton would start from its last pose.
    player.Set(0, anim, false).mix = 0;
    player.timeScale = pace;
    // A faster animation needs a shorter slide to stay in step: at pace 1.25 a timeMove of 2
    // becomes 1.6 s.
    timeMoveThuc = timeMove / pace;
    countTimeMove = 0;
    isMove = true;
    speed = engine::LooksRandom::Range(0.5f, 3.5f);
    mLife.Start(timeDestroy, {this, &FXPartSpread::Hide});
}

void FXPartSpread::SetInfo(int indexSkin) {
    GetComponent<engine::SkeletonRenderer>()->Player().SetSkin(std::to_string(indexSkin));
}

void FXPartSpread::UpdateMe(float deltaTime) {
    if (!isMove) return;
    // The sign of the object's x scale gives the direction, so a mirrored object slides to the
    // left.
    float way = std::copysign(speed * deltaTime, GetObject()->LocalScale().x);
    GetObject()->SetPosition(GetObject()->Position() + engine::Vec3{way, 0});
    countTimeMove += deltaTime;
    if (countTimeMove >= timeMoveThuc) StopMove();
}

void FXPartSpread::Hide() { Pooled::GiveBack(*this); }

REGISTER_COMPONENT(FXPartSpread)
