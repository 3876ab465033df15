#pragma once
#include "engine/ui/controls/ScrollView.h"

// The track of a list's scroll bar: a mouse that is held on it brings the bar there.
class ScrollTrack : public engine::Component, public engine::DragListener {
public:
    FIELDS(ScrollTrack, view)
    engine::Ref<engine::ScrollView> view;

    void OnHold(const engine::WidgetTouch& touch) override;
    void OnDrag(const engine::WidgetTouch& touch) override;

private:
    float mGrip = 0;  // from the middle of the bar, in the world
};
