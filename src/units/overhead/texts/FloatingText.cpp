#include "units/overhead/texts/FloatingText.h"

#include "battle/loop/MainGamePlay.h"
#include "units/effects/Pooled.h"

void FloatingText::Begin() {
    ectMove.Stop();
    ectScale.Stop();
    posStart = GetObject()->LocalPosition();
    SetScale(defauntScale);
    txt->color.a = 1;
}

void FloatingText::StartMove() {
    mHasPopped = false;
    ectMove.Start(timeMove, {this, &FloatingText::CompleteMove});
    ectScale.Start(timeScaleOut, {this, &FloatingText::ScaleOutComp});
}

void FloatingText::LateUpdate() {
    if (!ectMove.IsRunning()) return;
    engine::Glide::Step step(MainGamePlay::Instance->countTimeDeltaNeed);  // in which its timers move
    GetObject()->SetLocalPosition(posStart + engine::Vec3(Drift(1 - ectMove.Rest())));
    const float rest = ectScale.Rest();
    if (!mHasPopped) return SetScale(defauntScale + (1 - rest) * scaleOutAdd);
    SetScale(defauntScale + scaleOutAdd - (1 - rest) * scaleIn);
    txt->color.a = rest;
}

void FloatingText::CompleteMove() {
    ectScale.Stop();
    Pooled::GiveBack(*this);
}

void FloatingText::ScaleOutComp() {
    mHasPopped = true;
    ectScale.Start(timeScaleIn, {});
}

void FloatingText::SetScale(float scale) { GetObject()->SetLocalScale({scale, scale}); }
