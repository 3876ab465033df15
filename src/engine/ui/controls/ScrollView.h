#pragma once
#include "engine/base/Delegate.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/touch/TouchListener.h"

namespace engine {

// A window on content that is larger than it. Give the viewport a RectMask.
class ScrollView : public Component, public DragListener {
public:
    FIELDS(ScrollView, content, viewport, horizontal, vertical, elastic, inertia, bar)
    Ref<RectTransform> content;
    Ref<RectTransform> viewport;  // the parent of the content unless authored
    bool horizontal = false, vertical = true;
    bool elastic = true;     // may be pulled a little beyond its ends
    bool inertia = true;     // goes on when the finger leaves
    Ref<RectTransform> bar;  // shows the visible part, stretched between its parent's ends

    // The place, each time it differs: 0 at the left and the bottom, 1 at the right and the top.
    Event<Vec2> moved;

    Vec2 Place() const;
    void SetPlace(Vec2 place);
    // The value of the scroll bar: 1 at the top, 0 at the bottom.
    float VerticalPlace() const { return Place().y; }
    void SetVerticalPlace(float place) { SetPlace({Place().x, place}); }
    void StopMotion() { mVelocity = {}; }

    void OnCreate() override;
    void OnStart() override;
    void OnDisable() override;
    void OnHold(const WidgetTouch& touch) override;
    void OnBeginDrag(const WidgetTouch& touch) override;
    void OnDrag(const WidgetTouch& touch) override;
    void OnEndDrag(const WidgetTouch& touch) override;
    void LateUpdate() override;

private:
    Vec2 Overshoot(Vec2 move) const;
    void Report();

    Vec2 mVelocity, mLast, mGrip, mGripContent;
    Vec2 mReported{-1, -1};
    bool mDragged = false;
};

}  // namespace engine
