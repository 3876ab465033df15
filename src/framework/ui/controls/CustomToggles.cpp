/*
 * Shows the state of toggles in three forms: a highlight shared by a group, a tab that recolours
 * its label and fades its off look, and a switch with a knob. Tabs and switches listen to their
 * own changed event while enabled and bring their looks up to date on enabling. A tab that goes on
 * also sends the highlight of its group to itself, so the two animations run side by side with the
 * same duration.
 */
#include "framework/ui/controls/CustomToggles.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/time/Tween.h"
#include "engine/ui/layout/Layout.h"
#include "framework/ui/layout/Placement.h"

using engine::Color;
using engine::Object;
using engine::Rect;
using engine::RectTransform;
using engine::Ref;
using engine::Tween;

namespace Utilities::Components {

// ---- the group

void CustomToggleGroup::SetTarget(RectTransform* pTarget, float pTweenTime) {
    // Stops the running glide even if there is no new target; otherwise two tweens would pull at
    // the same background.
    Tween::Cancel(mTween);
    if (!dynamicBackground || !pTarget) return;
    // Start and goal are both measured in the parent of the background, so they can be blended
    // although the target may have another parent.
    Rect from = AreaIn(dynamicBackground->GetObject()->Parent(), dynamicBackground);
    auto move = [from, background = dynamicBackground, target = Ref(pTarget)](float way) {
        if (!background || !target) return;
        // Measured anew at each step. Halfway from 0 to a target at 100 gives 50; if the target
        // has moved to 120 by then, it gives 60.
        Rect to = AreaIn(background->GetObject()->Parent(), target);
        Cover(background, {engine::Lerp(from.min, to.min, way), engine::Lerp(from.max, to.max, way)});
    };
    if (pTweenTime > 0)
        mTween = Tween::Start(
            {.seconds = pTweenTime, .ease = engine::ease::CubicOut, .update = move, .owner = this});
    else
        move(1);
}

// ---- a tab

void CustomToggleTab::OnEnable() {
    Toggle::OnEnable();
    // OnDisable removes the handler by the same pair of object and method, so both lines must
    // change together.
    changed.Add({this, &CustomToggleTab::Change});
    Show(IsOn(), 0);
}
void CustomToggleTab::OnDisable() {
    changed.Remove({this, &CustomToggleTab::Change});
    Toggle::OnDisable();
}
void CustomToggleTab::OnStart() {
    // The highlight must not be seen anywhere else first.
    const Object* row = GetObject()->Parent();
    // The row is laid out first, since SetTarget measures this tab's rectangle and would otherwise
    // place the highlight by an outdated one.
    if (auto* layout = row ? row->GetComponent<engine::Layout>() : nullptr) layout->Arrange();
    Show(IsOn(), 0);
}

void CustomToggleTab::Show(bool on, float seconds) {
    auto* tabs = dynamic_cast<CustomToggleGroup*>(group.Get());
    // Just the tab that goes on moves the highlight; the one that goes off only changes its own
    // looks.
    if (on && tabs) tabs->SetTarget(GetObject()->Rect(), seconds);
    Tween::Cancel(mTween);
    // Starts from what is seen now, so a change in the middle of a fade does not jump: switched
    // off at an alpha of 0.3, offLook goes from 0.3 to 1.
    Color color = txtLabel ? txtLabel->color : Color{};
    float alpha = offLook ? offLook->color.a : 0;
    auto shade = [=, this](float way) {
        if (txtLabel) txtLabel->color = engine::Lerp(color, on ? onColor : offColor, way);
        if (offLook) offLook->color.a = engine::Lerp(alpha, on ? 0 : 1, way);
    };
    if (seconds > 0)
        mTween = Tween::Start({.seconds = seconds, .update = shade, .owner = this});
    else
        shade(1);
}

// ---- a switch

void CustomToggleSlider::OnEnable() {
    Toggle::OnEnable();
    changed.Add({this, &CustomToggleSlider::Change});
    Refresh();
}
void CustomToggleSlider::OnDisable() {
    changed.Remove({this, &CustomToggleSlider::Change});
    Toggle::OnDisable();
}

void CustomToggleSlider::Refresh() {
    if (enableOnOffContent) {
        if (onObject) onObject->SetActive(IsOn());
        if (offObject) offObject->SetActive(!IsOn());
    }
    if (!toggleTransform) return;
    toggleTransform->anchoredPosition = IsOn() ? onPosition : offPosition;
    // The knob is coloured only if its object has an Image; its position is set in either case.
    if (auto* knob = toggleTransform->GetComponent<engine::Image>(); knob && enableOnOffColor)
        knob->color = IsOn() ? onColor : offColor;
}

REGISTER_COMPONENT(CustomToggleGroup)
REGISTER_COMPONENT(CustomToggleTab)
REGISTER_COMPONENT(CustomToggleSlider)

}  // namespace Utilities::Components
