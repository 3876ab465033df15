#include "units/overhead/texts/FloatingText.h"

#include "units/effects/Pooled.h"

void FloatingText::Begin() {
    ectMove.Stop();
    ectScale.Stop();
    posStart = GetObject()->LocalPosition();
    SetScale(defauntScale);
    txt->color.a = 1;
}

void FloatingText::StartMove() {
    ectMove.Start(timeMove, {this, &FloatingText::CompleteMove}, {this, &FloatingText::UpdateMove});
    ectScale.Start(timeScaleOut, {this, &FloatingText::ScaleOutComp}, {this, &FloatingText::ScaleOutUpdate});
}

void FloatingText::UpdateMove(float rest) {
    GetObject()->SetLocalPosition(posStart + engine::Vec3(Drift(1 - rest)));
}

void FloatingText::CompleteMove() {
    ectScale.Stop();
    Pooled::GiveBack(*this);
}

void FloatingText::ScaleOutUpdate(float rest) { SetScale(defauntScale + (1 - rest) * scaleOutAdd); }

void FloatingText::ScaleOutComp() { ectScale.Start(timeScaleIn, {}, {this, &FloatingText::ScaleInUpdate}); }

void FloatingText::ScaleInUpdate(float rest) {
    SetScale(defauntScale + scaleOutAdd - (1 - rest) * scaleIn);
    txt->color.a = rest;
}

void FloatingText::SetScale(float scale) { GetObject()->SetLocalScale({scale, scale}); }
