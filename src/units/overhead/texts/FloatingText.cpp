#include "units/overhead/texts/FloatingText.h"

#include <algorithm>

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
    // The frame is up to a step later than the timer, and the text must not halt until the next one.
    float late = 0;
    if (const MainGamePlay* battle = Pooled::Battle())
        late = std::min(battle->countTimeDeltaNeed, MainGamePlay::deltaTime) / timeMove;
    GetObject()->SetLocalPosition(posStart + engine::Vec3(Drift(std::min(1 - ectMove.Rest() + late, 1.f))));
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
