#include "units/overhead/texts/TextNodeUnit.h"

#include "engine/scene/RegisterComponent.h"

void TextNodeUnit::SetInfo(const std::string& pContent, engine::Color pColor, float pScale) {
    defauntScale = pScale;
    Begin();
    txt->text = pContent;
    txt->color = pColor;
}

engine::Vec2 TextNodeUnit::Drift(float progress) const { return {0, 0.8f * animCurveY.At(progress)}; }

REGISTER_COMPONENT(TextNodeUnit)
