#pragma once
#include "engine/time/Tween.h"
#include "units/overhead/texts/FloatingText.h"

// The number of a hit, which drifts to the side, or of healing, which rises.
class TextLostHp : public FloatingText {
public:
    FIELDS_WITH_BASE(TextLostHp, FloatingText, animCurve, animCurveMoveX, animCurveYHeal, kcXEnd, kcYEnd,
                     kcYEndHeal, scaleOutAddNonCrit, scaleOutAddCrit, isUseSpriteText, gradientNonCrit,
                     gradientCrit, gradientHeal)
    TextLostHp();

    engine::Curve animCurve, animCurveMoveX, animCurveYHeal;  // shares of the three ways below
    float kcXEnd = 0.5f, kcYEnd = 0.3f, kcYEndHeal = 0.25f;   // aside, down, and up for healing
    float scaleOutAddNonCrit = 0.05f, scaleOutAddCrit = 0.15f;
    bool isUseSpriteText = false;  // drawn digits, in place of letters with a gradient
    engine::CornerColors gradientNonCrit, gradientCrit, gradientHeal;

    void SetInfo(int hp, int tagUnit, bool isRight, bool crit, int raceAttack);
    // The digits are the pictures 0-9, 10-19 for a critical hit, 20-29 on the player's side, 30-39 for
    // healing.
    static std::string GetTextUseSprite(int hp, int tagUnit, bool crit, int raceAttack);

private:
    engine::Vec2 Drift(float progress) const override;

    bool isRight = false, mIsHeal = false;
};
