#pragma once
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace Utilities::Components {

// A group whose highlight glides to the toggle that is on.
class CustomToggleGroup : public engine::ToggleGroup {
public:
    FIELDS_WITH_BASE(CustomToggleGroup, engine::ToggleGroup, dynamicBackground)
    engine::Ref<engine::RectTransform> dynamicBackground;

    // Follows a target that moves meanwhile. No seconds: at once.
    void SetTarget(engine::RectTransform* pTarget, float pTweenTime);

private:
    int mTween = 0;
};

// A tab of such a group, or a toggle by itself. Its text has a colour for both states; the look that it has
// while it is off fades as the highlight comes.
class CustomToggleTab : public engine::Toggle {
public:
    FIELDS_WITH_BASE(CustomToggleTab, engine::Toggle, txtLabel, onColor, offColor, offLook, tweenTime)
    engine::Ref<engine::Text> txtLabel;
    engine::Color onColor, offColor;
    engine::Ref<engine::Graphic> offLook;
    float tweenTime = 0.2f;

    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Change(bool on) { Show(on, tweenTime); }
    void Show(bool on, float seconds);

    int mTween = 0;
};

// A switch, whose knob lies on the side of its state.
class CustomToggleSlider : public engine::Toggle {
public:
    FIELDS_WITH_BASE(CustomToggleSlider, engine::Toggle, txtLabel, toggleTransform, onPosition, offPosition,
                     enableOnOffContent, onObject, offObject, enableOnOffColor, onColor, offColor)
    engine::Ref<engine::Text> txtLabel;
    engine::Ref<engine::RectTransform> toggleTransform;  // the knob
    engine::Vec2 onPosition, offPosition;
    bool enableOnOffContent = false;  // each state shows its object
    engine::Ref<engine::Object> onObject, offObject;
    bool enableOnOffColor = false;  // of the knob
    engine::Color onColor, offColor;

    void Refresh();

    void OnEnable() override;
    void OnDisable() override;

private:
    void Change(bool) { Refresh(); }
};

}  // namespace Utilities::Components
