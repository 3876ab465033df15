/*
 * Scrolls a view by its track: OnHold notes where the bar was gripped, and OnDrag turns the
 * pointer's height into a share of the bar's way.
 */
#include "tools/editor/form/ScrollTrack.h"

#include "engine/scene/RegisterComponent.h"

void ScrollTrack::OnHold(const engine::WidgetTouch& touch) {
    engine::Rect bar = view->bar->WorldBounds();
    // Gripped off its middle, the bar doesn't jump; held beside it, its middle comes to the
    // pointer.
    mGrip = bar.Contains(touch.place) ? touch.place.y - bar.Center().y : 0;
    OnDrag(touch);
}

void ScrollTrack::OnDrag(const engine::WidgetTouch& touch) {
    engine::Rect track = GetObject()->Rect()->WorldBounds();
    // With a track of 100 and a bar of 20 the way is 80, so a pointer at 50 gives (50 - 10) / 80 =
    // 0.5. A bar that fills the track has no way to go, and nothing is divided.
    float bar = view->bar->WorldBounds().Size().y, way = track.Size().y - bar;
    if (way > 0)
        view->SetVerticalPlace(std::clamp((touch.place.y - mGrip - track.min.y - bar / 2) / way, 0.f, 1.f));
}

REGISTER_COMPONENT(ScrollTrack)
