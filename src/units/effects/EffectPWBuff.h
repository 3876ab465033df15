#pragma once
#include "engine/draw/components/SpriteRenderer.h"

// The icon of a power-up over a unit.
class EffectPWBuff : public engine::Component {
public:
    FIELDS(EffectPWBuff, sprite, iconFear)
    static constexpr int kIdFear = 100001;

    engine::Ref<engine::SpriteRenderer> sprite;
    engine::SpriteRef iconFear;
    int idPW = 0;

    void SetInfo(int idPW);
    void Hide();

    void OnCreate() override { mIcon = sprite->sprite; }

private:
    engine::SpriteRef mIcon;  // as authored
};
