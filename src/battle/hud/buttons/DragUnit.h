#pragma once
#include "engine/base/Delegate.h"
#include "engine/scene/Component.h"
#include "engine/ui/touch/TouchListener.h"

// Follows one finger from the moment at which it comes down on this widget until it is lifted, anywhere. The
// widget itself stays where it is.
class DragUnit : public engine::Component, public engine::PressListener, public engine::DragListener {
public:
    FIELDS(DragUnit)
    engine::Event<const engine::WidgetTouch&> onDragStart, onDrag, onDragEnd;
    bool isOnDrag = false;

    void StopDrag();

    void OnPress(const engine::WidgetTouch& touch) override;
    void OnDrag(const engine::WidgetTouch& touch) override;
    void OnRelease(const engine::WidgetTouch& touch) override;
    void OnDisable() override { isOnDrag = false; }

private:
    engine::WidgetTouch lastGesture;
};
