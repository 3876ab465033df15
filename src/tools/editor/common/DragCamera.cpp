/*
 * Turns touches and the mouse into dragged items, camera moves, zoom and right clicks. Items add
 * themselves to the camera in OnStart. Each frame Update reads the first touch, then either
 * applies the drag under way or, without one, looks at the mouse. The start and current points of
 * a drag are measured from the camera's parent.
 */
#include "tools/editor/common/DragCamera.h"

#include "engine/draw/components/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"
#include "engine/ui/touch/TouchRouter.h"

using engine::Vec2;

// ---- an item

void ItemDrag::OnCreate() {
    if (auto* sprite = GetComponent<engine::SpriteRenderer>(); sprite && isSizeSprite)
        sizeItem = sprite->WorldBounds().Size();
}

void ItemDrag::OnStart() {
    if (DragCamera* camera = DragCamera::instance()) camera->Add(*this);
}

bool ItemDrag::CheckStartTouchMe(Vec2 place) const {
    return GetObject()->ActiveInHierarchy() &&
           engine::Rect::Around(GetObject()->Position(), sizeItem).Contains(place);
}

// ---- the camera

DragCamera* DragCamera::instance() { return engine::World::FindComponent<DragCamera>(); }

void DragCamera::Add(ItemDrag& item) {
    // Items may have been destroyed since the last one was added, so their dead entries are
    // dropped here; until then ItemAt skips them.
    std::erase_if(listItemDrag, [](const auto& other) { return !other; });
    listItemDrag.push_back(&item);
}

// An item can be hit by its own area or by its picture. A hit on an area wins over a hit on a
// picture, even one in front of it, and null means neither was hit.
ItemDrag* DragCamera::ItemAt(Vec2 place) const {
    ItemDrag *handle = nullptr, *picture = nullptr;
    // At one depth the later one is drawn over the earlier.
    auto isInFront = [](const engine::Component& item, const engine::Component* other) {
        return !other || item.GetObject()->Position().z <= other->GetObject()->Position().z;
    };
    for (ItemDrag* item : listItemDrag) {
        if (!item) continue;
        if (item->CheckStartTouchMe(place) && isInFront(*item, handle)) handle = item;
        if (item->picture && item->picture->IsRunning() && item->picture->WorldBounds().Contains(place) &&
            isInFront(*item->picture, picture ? picture->picture.Get() : nullptr))
            picture = item;
    }
    return handle ? handle : picture;
}

void DragCamera::LookAt(Vec2 place) {
    // Keeps the camera within reach on both sides of zero: with a reach of 5, a place at 7 becomes
    // 5. The reach must not be negative, as clamp needs its low bound below the high one.
    parentCamera->SetPosition({std::clamp(place.x, -reach.x, reach.x), std::clamp(place.y, -reach.y, reach.y),
                               parentCamera->Position().z});
}

void DragCamera::ResetInput() {
    OnSwipeStarted.Clear();
    OnSwipeEnded.Clear();
}

void DragCamera::Update() {
    if (isLockInput) return EndTouchCuongChe();
    // Comes first, because it sets the touchStart and pointB that the choice below and Apply
    // depend on.
    ReadTouch();
    if (touchStart)
        Apply();
    else
        ReadMouse();
}

void DragCamera::ReadTouch() {
    using Phase = engine::Touch::Phase;
    if (engine::Input::Touches().empty()) return EndTouchCuongChe();
    const engine::Touch& touch = engine::Input::Touches().front();
    Vec2 place = mCamera->ScreenToWorld(touch.place);
    pointB = place - Vec2(parentCamera->Position());
    // A touch that begins on a widget does not set touchStart, so its later phases are ignored
    // here as well.
    if (touch.phase == Phase::Began && !engine::TouchRouter::IsOverWidget(touch.finger)) {
        touchStart = true;
        pointA = pointB;
        itemDrag = ItemAt(place);
        if (itemDrag) mItemStart = itemDrag->GetObject()->Position();
        OnSwipeStarted(pointA);
    } else if (touchStart && (touch.phase == Phase::Ended || touch.phase == Phase::Cancelled)) {
        // touchStart is cleared next and Update will then not apply the drag, so the last stretch
        // is applied here. A cancelled touch leaves the item where the previous frame put it.
        if (itemDrag && touch.phase == Phase::Ended) Apply();
        touchStart = false;
        OnSwipeEnded(pointB);
    }
}

// An item keeps its distance from the pointer, so that a mere click moves nothing.
void DragCamera::Apply() {
    Vec2 way = pointB - pointA;
    if (!itemDrag) {
        if (pans) LookAt(Vec2(parentCamera->Position()) - way);
        return;
    }
    engine::Object& item = *itemDrag->GetObject();
    // Without a change of place moved is not called, so holding still reports nothing.
    if (Vec2(item.Position()) == mItemStart + way) return;
    item.SetPosition({mItemStart + way, item.Position().z});
    itemDrag->moved();
}

void DragCamera::ReadMouse() {
    using engine::Input;
    if (Input::Wheel() == 0 && !Input::WasRightPressed()) return;
    if (engine::TouchRouter::Topmost(Input::MousePlace())) return;
    Vec2 place = mCamera->ScreenToWorld(Input::MousePlace());
    if (Input::Wheel() != 0) {
        mCamera->size = std::clamp(mCamera->size - Input::Wheel() * sensitivity, minFov, maxFov);
        // Zooms about the pointer: if it was over x 10 and the new size puts x 8 there, the camera
        // shifts by 2 and 10 is under it again, unless LookAt stops at its limit. For this, place
        // has to be taken before the size changes.
        LookAt(Vec2(parentCamera->Position()) + place - mCamera->ScreenToWorld(Input::MousePlace()));
    }
    if (!Input::WasRightPressed()) return;
    if (ItemDrag* item = ItemAt(place)) item->rightActive();
}

REGISTER_COMPONENT(ItemDrag)
REGISTER_COMPONENT(DragCamera)
