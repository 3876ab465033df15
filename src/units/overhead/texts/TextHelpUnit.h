#pragma once
#include "engine/time/Tween.h"
#include "units/overhead/texts/FloatingText.h"

// The cry of a unit that wants help, tilted and flung to one side. The words are its template's.
class TextHelpUnit : public FloatingText {
public:
    FIELDS_WITH_BASE(TextHelpUnit, FloatingText, animCurveX, animCurveY)

    engine::Curve animCurveX, animCurveY;

    void SetInfo(bool isRight);

private:
    engine::Vec2 Drift(float progress) const override;

    bool isRight = false;
};
