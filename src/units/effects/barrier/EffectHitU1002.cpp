/*
 * Drives how the barrier reacts to hits, to the fan and to its own end. SetUp finds the look below
 * the unit, frees its scenery and then subscribes to the unit's and the battle's events. From
 * there flashes alternate between SetColorFill and ResetColor on the timer ectNhay, while mFalling
 * times the collapse and holds back other flag animations as long as it runs.
 */
#include "units/effects/barrier/EffectHitU1002.h"

#include "battle/loop/MainGamePlay.h"
#include "battle/stage/ControlStageBase.h"
#include "engine/frames/FrameAnimator.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "engine/time/Routine.h"
#include "units/effects/barrier/SpriteBase1002.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"

void EffectHitU1002::OnStart() {
    // SetUp uses the battle without a null check, so it must not start outside one.
    if (MainGamePlay::Instance) StartRoutine(SetUp());
}

engine::Routine EffectHitU1002::SetUp() {
    mLook = GetObject()->GetComponentInChildren<SpriteBase1002>();
    if (mLook) {
        mLook->ShowDecorationOf(MainGamePlay::Instance->controlStage->infoStage.id);
        // The barrier has found its place by then.
        co_await engine::NextFrame();
        LeaveScenery(MainGamePlay::posBarrierAlly.y);
    }
    // With a look these are added a frame later than without, so hits before that cause no flash.
    GetObject()->GetComponentInParent<ActionUnit>()->HitAction.Add({this, &EffectHitU1002::SetActiveNhay});
    GetComponent<ActionUnit>()->DieAction.Add({this, &EffectHitU1002::Fall});
    MainGamePlay::Instance->actionFanActive.Add({this, &EffectHitU1002::ActiveFlagToFan});
}

void EffectHitU1002::LeaveScenery(float yVehicle) {
    for (const auto& node : mLook->trSwitchParent) {
        auto* picture = node->GetComponent<engine::SpriteRenderer>();
        // Only visible pictures near the lane are handed over: at kcCheck 1.5 and a lane at y 2,
        // one at 3.4 is, one at 3.6 is not.
        if (picture && node->ActiveSelf() && std::abs(node->Position().y - yVehicle) <= kcCheck)
            MainGamePlay::Instance->AddObjExplosionVehicleFinish(picture);
        // Every node is detached, near the lane or not, and keeps standing without the barrier.
        node->SetParent(nullptr);
    }
}

void EffectHitU1002::SetActiveNhay(float shareOfHp) {
    if (isActive && shareOfHp != 0) return;
    // The flinch would replace the looping fan animation or the collapse, so the flag skips it
    // during either; the colour still flashes.
    if (mLook && mLook->flag && !MainGamePlay::Instance->isFanActive && !mFalling.IsRunning())
        mLook->flag->BeHit();
    // A hit with share 0 can arrive in mid-flash, so the count begins again.
    countNhay = 0;
    SetIsHit(true);
    SetColorFill();
}

// It caves in under its explosions, and fades at the last as a corpse does.
void EffectHitU1002::Fall(float timeDie) {
    if (!mLook || !mLook->flag) return;
    mLook->flag->Collapse();
    // Nothing is called at the end; the running timer itself tells the other methods that the
    // barrier is falling.
    mFalling.Start(timeDie, {}, {this, [this, timeDie](float rest) {
                                     constexpr float kFadeSeconds = 0.75f;
                                     // With a timeDie of 3, half the time left is 1.5 s and stays
                                     // opaque; an eighth is 0.375 s and gives 0.5.
                                     float opacity = std::min(rest * timeDie / kFadeSeconds, 1.f);
                                     mLook->flag->Figure().opacity = opacity;
                                     GetComponent<BaseUnit>()->FadeShadow(opacity);
                                 }});
}

void EffectHitU1002::SetColorFill() {
    Paint(colorNhay);
    ectNhay.Start(timeNhayColor, {this, &EffectHitU1002::ResetColor});
}

void EffectHitU1002::ResetColor() {
    Paint({});
    // Counts finished flashes: at maxCount 1 the first ends the hit, at 2 one more follows after
    // timeNhay.
    if (++countNhay < maxCount)
        ectNhay.Start(timeNhay, {this, &EffectHitU1002::SetColorFill});
    else
        SetIsHit(false);
}

void EffectHitU1002::Paint(engine::Color color) {
    if (!mLook) return;
    for (const auto& sprite : mLook->arrSprite) sprite->color = color;
    if (mLook->flag) mLook->flag->Figure().color = color;
}

void EffectHitU1002::SetIsHit(bool isHit) {
    // While this is true, SetActiveNhay ignores hits whose share is not 0.
    isActive = isHit;
    if (auto* animator = GetComponent<engine::FrameAnimator>()) animator->SetBool("isHit", isHit);
}

void EffectHitU1002::ActiveFlagToFan(bool on) {
    if (!mLook || !mLook->flag || mFalling.IsRunning()) return;
    if (on)
        mLook->flag->BeHitSkillFan();
    else
        mLook->flag->Idle();
}

REGISTER_COMPONENT(EffectHitU1002)
