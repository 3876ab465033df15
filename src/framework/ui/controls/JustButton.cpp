/*
 * Adds a press effect and an inactive state to the engine's button. Touches reach the base class
 * while mActive holds; otherwise a press runs the inactive action, if one was given. The effect
 * scales the button and its related objects around a chosen pivot, and release, enabling and
 * disabling bring them back to rest.
 */
#include "framework/ui/controls/JustButton.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/touch/TouchRouter.h"

using engine::RectTransform;
using engine::Vec2;
using engine::WidgetTouch;

namespace Utilities::Components {
namespace {

constexpr float kPressedScale = 0.95f;
// Indexed by PivotForScale, so the order must match that enum: Bot is {0.5, 0}, Center comes last.
constexpr Vec2 kPivots[]{{0.5f, 0}, {0.5f, 1}, {0, 1}, {0, 0}, {1, 1}, {1, 0}, {0.5f, 0.5f}};

// The rectangle stays where it is seen.
void SetPivot(RectTransform* rect, Vec2 pivot) {
    if (!rect) return;
    engine::Object* object = rect->GetObject();
    engine::Vec3 place = object->LocalPosition();
    // Moving the pivot alone would shift the rectangle, so the object moves along by the same way.
    // For a size of 200 by 80, going from the centre to {0.5, 0} gives (0, -40) before Direction
    // applies the object's own placement.
    Vec2 move = object->LocalPlace().Direction((pivot - rect->pivot) * rect->Size());
    rect->pivot = pivot;
    object->SetLocalPosition(place + move);
}

}  // namespace

engine::Image* JustButton::img() {
    // A target that is not an Image gives null, so callers have to check the result.
    if (!mImg) mImg = dynamic_cast<engine::Image*>(target.Get());
    return mImg;
}

RectTransform* JustButton::rectTransform() const { return target ? target->GetRect() : nullptr; }

// ---- looks

void JustButton::Show(engine::Look look) {
    if (img()) img()->look = look;
}

void JustButton::Scale(float share) {
    // Related objects get the button's mInitialScale too, so a scale of their own is overwritten.
    GetObject()->SetLocalScale(mInitialScale * share);
    for (RectTransform* related : mRelatedObjects)
        if (related) related->GetObject()->SetLocalScale(mInitialScale * share);
}

void JustButton::RefreshPivot() {
    Vec2 pivot = kPivots[size_t(mPivotForFX)];
    SetPivot(rectTransform(), pivot);
    for (RectTransform* related : mRelatedObjects) SetPivot(related, pivot);
}

void JustButton::SetEnable(bool pValue) {
    mActive = pValue;
    // With an inactive action the control stays enabled, so that presses still arrive to run it.
    SetEnabled(pValue || mInactionStateAction);
    if (mImgSwapEnabled) {
        if (img()) img()->sprite = pValue ? mImgActive : mImgInactive;
    } else {
        if (!pValue) Scale(1);
        Show(pValue ? engine::Look::Normal : engine::Look::Grey);
    }
}

void JustButton::SetInactiveStateAction(engine::Delegate<void()> pAction) {
    mInactionStateAction = std::move(pAction);
    SetEnabled(mActive || mInactionStateAction);
}

// ---- touches

void JustButton::OnStart() {
    mPrePivot = mPivotForFX;
    if (mEnabledFX) RefreshPivot();
}
void JustButton::OnEnable() {
    if (mEnabledFX) Scale(1);
}
void JustButton::OnDisable() {
    // A button disabled while it is held would otherwise stay at 0.95 of its size.
    if (mEnabledFX) Scale(1);
}

void JustButton::OnPress(const WidgetTouch& touch) {
    if (!mActive) mInactionStateAction();
    if (mActive) Button::OnPress(touch);  // which the action may have made it
    if (!mEnabledFX) return;
    // A pivot changed after the start takes effect here, at the next press.
    if (mPrePivot != mPivotForFX) {
        mPrePivot = mPivotForFX;
        RefreshPivot();
    }
    Scale(kPressedScale);
}

void JustButton::OnRelease(const WidgetTouch& touch) {
    if (mActive) Button::OnRelease(touch);
    if (mEnabledFX) Scale(1);
}
void JustButton::OnClick(const WidgetTouch& touch) {
    if (mActive)
        Button::OnClick(touch);
    else if (mInactionStateAction)
        engine::TouchRouter::Answered()();
}
void JustButton::OnSelect() {
    if (mActive) Button::OnSelect();
}

REGISTER_COMPONENT(JustButton)

}  // namespace Utilities::Components
