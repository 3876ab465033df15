#include "units/overhead/texts/TextHelpUnit.h"

#include "engine/scene/RegisterComponent.h"

void TextHelpUnit::SetInfo(bool toTheRight) {
    constexpr float kTilt = 16.5f;
    isRight = toTheRight;
    GetObject()->SetLocalAngle(isRight ? -kTilt : kTilt);
    Begin();
}

engine::Vec2 TextHelpUnit::Drift(float progress) const {
    return {(isRight ? 1.2f : -1.2f) * animCurveX.At(progress), 0.8f * animCurveY.At(progress)};
}

REGISTER_COMPONENT(TextHelpUnit)
