/*
 * Turns touches into one drag with a start, moves and a single end, ignoring other fingers while
 * it lasts.
 */
#include "battle/hud/buttons/DragUnit.h"

#include "engine/scene/RegisterComponent.h"

void DragUnit::OnPress(const engine::WidgetTouch& touch) {
    if (isOnDrag) return;
    isOnDrag = true;
    lastGesture = touch;
    onDragStart(touch);
}

void DragUnit::OnDrag(const engine::WidgetTouch& touch) {
    if (!isOnDrag || touch.finger != lastGesture.finger) return;
    lastGesture = touch;
    onDrag(touch);
}

void DragUnit::OnRelease(const engine::WidgetTouch& touch) {
    if (touch.finger != lastGesture.finger) return;
    // Only the cancelled flag is taken over; the end otherwise repeats the last gesture noted.
    lastGesture.isCancelled = touch.isCancelled;
    StopDrag();
}

void DragUnit::StopDrag() {
    if (std::exchange(isOnDrag, false)) onDragEnd(lastGesture);
}

REGISTER_COMPONENT(DragUnit)
