#pragma once
#include "engine/base/Delegate.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/touch/TouchListener.h"

namespace engine {

// Can be pressed. A disabled one (SetEnabled) still takes its touches, so that they don't reach what lies
// behind.
class Button : public Component, public PressListener {
public:
    FIELDS(Button, target, quiet)
    Ref<Graphic> target;  // the picture that shows its state; the one on its own object unless authored
    bool quiet = false;   // what it does is heard by itself, and often

    Event<> down, up, click, select;

    void OnCreate() override;
    void OnPress(const WidgetTouch& touch) override;
    void OnRelease(const WidgetTouch& touch) override;
    void OnClick(const WidgetTouch& touch) override;
    void OnSelect() override;
};

}  // namespace engine
