#pragma once
#include "engine/time/Tween.h"
#include "units/overhead/texts/FloatingText.h"

// A word that rises from a unit, such as "MISS".
class TextNodeUnit : public FloatingText {
public:
    FIELDS_WITH_BASE(TextNodeUnit, FloatingText, animCurveY)

    engine::Curve animCurveY;

    void SetInfo(const std::string& pContent, engine::Color pColor, float pScale);

private:
    engine::Vec2 Drift(float progress) const override;
};
