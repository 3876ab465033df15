#include "battle/field/GoldKill.h"

#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"

void GoldKill::SetInfo() {
    constexpr float kSeconds = 0.7f, kHeight = 0.8f;
    posStart = GetObject()->Position();
    ectMove.Start(kSeconds, {this, [this] { MainGamePlay::Instance->controlPoolsGP->Release(this); }},
                  {this, [this](float rest) {
                       GetObject()->SetPosition(posStart + engine::Vec3{0, kHeight * animCurve.At(1 - rest)});
                   }});
}

REGISTER_COMPONENT(GoldKill)
