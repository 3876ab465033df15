#include "units/overhead/texts/TextLostHp.h"

#include "engine/scene/RegisterComponent.h"
#include "model/design/TypeManager.h"

namespace {

// Into a text that is there already, whose room a pooled number keeps.
void WriteDigits(std::string& text, int hp, int tagUnit, bool crit, int raceAttack) {
    const char* set = raceAttack == TypeManager::ATTACK_RACE_REGEN_HEAL ? "3"
                      : tagUnit == TypeManager::TAG_INDEX_ALLY          ? "2"
                      : crit                                            ? "1"
                                                                        : "";
    text.clear();
    for (char digit : std::to_string(hp)) {
        if (digit == '-')
            text += digit;
        else
            text.append("<sprite index=").append(set).append({digit, '>'});
    }
}

}  // namespace

TextLostHp::TextLostHp() {
    timeMove = 0.35f;
    defauntScale = 0.2f;
    timeScaleOut = 0.1f;
    scaleIn = 0.15f;
    timeScaleIn = 0.25f;
    gradientNonCrit = gradientCrit = {{0.902f, 0, 0}, {0.902f, 0, 0}, {1, 0.369f, 0}, {1, 0.149f, 0}};
    gradientHeal = {{0.108f, 1, 0}, {0.107f, 1, 0}, {0, 1, 1}, {0, 1, 0.973f}};
}

void TextLostHp::SetInfo(int hp, int tagUnit, bool driftsRight, bool crit, int raceAttack) {
    isRight = driftsRight;
    mIsHeal = raceAttack == TypeManager::ATTACK_RACE_REGEN_HEAL;
    scaleOutAdd = crit && !mIsHeal ? scaleOutAddCrit : scaleOutAddNonCrit;
    if (isUseSpriteText) {
        WriteDigits(txt->text, hp, tagUnit, crit, raceAttack);
    } else {
        txt->text = std::to_string(hp);
        txt->shades = mIsHeal ? gradientHeal : crit ? gradientCrit : gradientNonCrit;
    }
    Begin();
}

std::string TextLostHp::GetTextUseSprite(int hp, int tagUnit, bool crit, int raceAttack) {
    std::string text;
    WriteDigits(text, hp, tagUnit, crit, raceAttack);
    return text;
}

engine::Vec2 TextLostHp::Drift(float progress) const {
    if (mIsHeal) return {0, kcYEndHeal * animCurveYHeal.At(progress)};
    return {(isRight ? kcXEnd : -kcXEnd) * animCurveMoveX.At(progress), -kcYEnd * animCurve.At(progress)};
}

REGISTER_COMPONENT(TextLostHp)
