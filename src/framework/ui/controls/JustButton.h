#pragma once
#include <vector>

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"

namespace Utilities::Components {

// The button of all screens. It shrinks a little while it is pressed, and what stands beside it with it. An
// inactive one looks disabled, but can still tell why: give it an action for presses in that state.
class JustButton : public engine::Button {
public:
    enum class PivotForScale { Bot, Top, TopLeft, BotLeft, TopRight, BotRight, Center };

    FIELDS_WITH_BASE(JustButton, engine::Button, mPivotForFX, mEnabledFX, mRelatedObjects, mInitialScale,
                     mImgSwapEnabled, mImgActive, mImgInactive)
    PivotForScale mPivotForFX = PivotForScale::Center;  // what stands still while the button shrinks
    bool mEnabledFX = true;
    std::vector<engine::Ref<engine::RectTransform>> mRelatedObjects;
    engine::Vec2 mInitialScale{1, 1};  // at rest; replaces the object's own scale
    bool mImgSwapEnabled = false;      // a disabled one shows mImgInactive, else it turns grey
    engine::SpriteRef mImgActive, mImgInactive;

    engine::Image* img();
    engine::RectTransform* rectTransform() const;  // of what is seen of the button

    virtual void SetEnable(bool pValue);
    virtual void SetInactiveStateAction(engine::Delegate<void()> pAction);
    bool Enabled() const { return IsEnabled() && mActive; }
    void GreyOn() { Show(engine::Look::Grey); }
    void GreyOff() { Show(engine::Look::Normal); }
    void RefreshPivot();

    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnPress(const engine::WidgetTouch& touch) override;
    void OnRelease(const engine::WidgetTouch& touch) override;
    void OnClick(const engine::WidgetTouch& touch) override;
    void OnSelect() override;

private:
    void Show(engine::Look look);
    void Scale(float share);

    engine::Ref<engine::Image> mImg;
    PivotForScale mPrePivot = PivotForScale::Center;
    engine::Delegate<void()> mInactionStateAction;
    bool mActive = true;
};

constexpr auto EnumNames(JustButton::PivotForScale) {
    return std::array{"bot", "top", "topLeft", "botLeft", "topRight", "botRight", "center"};
}

}  // namespace Utilities::Components
