#pragma once
#include <string>

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

// The box in which the cook speaks to the player. It takes every touch, and any of them closes it.
class TalkTutorialGP : public engine::Component {
public:
    FIELDS(TalkTutorialGP, icon, txtTitle, txtContent, btnClose)
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Text> txtTitle, txtContent;
    engine::Ref<engine::Button> btnClose;
    engine::Delegate<void()> ActionComp;  // runs once, when it closes

    void SetInfo(const std::string& title, const std::string& content, engine::SpriteRef picture);
    void Hide();
    void OnCreate() override;
};

// An arrow that bobs, with a label that pulses twice and rests. It moves in a pause too.
class BobbingArrow : public engine::Component {
public:
    FIELDS(BobbingArrow, trArrow, kcMove, timeMove, timeActiveScale, timeScale, scaleAddMore, maxCountNhay)
    engine::Ref<engine::Object> trArrow;
    float kcMove = 20, timeMove = 1;  // how high it bobs, and in what time
    float timeActiveScale = 1.5f;     // the rest between two bursts
    float timeScale = 0.1f;           // half a pulse
    float scaleAddMore = 0.5f;
    int maxCountNhay = 2;  // pulses of a burst

    void Update() override;

protected:
    void StartLabel(engine::Object& label, bool shown);

private:
    engine::Ref<engine::Object> mLabel;
    float countTimeMove = 0, countTimeScale = 0;
};

// The arrow among the widgets.
class ArrowTutorialGP : public BobbingArrow {
public:
    FIELDS_WITH_BASE(ArrowTutorialGP, BobbingArrow, trIconArrow, txtContent)
    engine::Ref<engine::Object> trIconArrow;  // shown when the label stands above
    engine::Ref<engine::Text> txtContent;

    void SetInfo(const std::string& content);
    void SetAtTop();
    void SetAtLeft();
};

namespace engine {
class TextRenderer;
}

// The arrow on the field.
class ArrowTutorialGPGame : public BobbingArrow {
public:
    FIELDS_WITH_BASE(ArrowTutorialGPGame, BobbingArrow, txtContent)
    engine::Ref<engine::TextRenderer> txtContent;

    ArrowTutorialGPGame() { kcMove = 0.2f; }
    void SetInfo(const std::string& content);
};
