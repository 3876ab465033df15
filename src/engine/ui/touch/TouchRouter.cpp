/*
 * Turns the raw touches of a frame into calls on widgets and into gestures in the world. Route
 * first finds the topmost graphic under each finger, then passes each touch by its phase to Begin,
 * Move or End. These keep in sFingers which objects a finger presses and holds from one frame to
 * the next, and Tell calls their listeners. A touch that began off all widgets also raises the
 * gesture events. The selected object is shared by all fingers.
 */
#include "engine/ui/touch/TouchRouter.h"

#include <algorithm>
#include <map>

#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/graphics/RectMask.h"
#include "engine/ui/touch/Gestures.h"
#include "engine/ui/touch/TouchListener.h"

namespace engine {
namespace {

struct WidgetHit {
    Graphic* graphic = nullptr;
    Canvas* canvas = nullptr;
};

// What one finger has taken hold of.
struct Finger {
    Vec2 start;
    Ref<Canvas> canvas;
    Ref<Object> pressed, held;
    // startedOnWidget is fixed when the finger comes down and decides about gestures; isOnWidget
    // is renewed in each frame with a touch of the finger.
    bool startedOnWidget = false, isOnWidget = false, drags = false;
};

std::map<int, Finger> sFingers;
Ref<Object> sSelected;
Event<> sAnswered;

// ---- what lies under a finger

// A pressed widget keeps its finger this far beyond its edge, in canvas pixels: buttons shrink while they are
// pressed, and would lose a finger that came down near the edge.
constexpr float kHoldMargin = 16;

bool Catches(const Graphic& graphic, Vec2 world, float margin) {
    Affine plane = graphic.GetObject()->Place();
    // A plane scaled to nothing can't be inverted.
    if (!graphic.IsRunning() || !graphic.catchesTouches || plane.Determinant() == 0) return false;
    Vec2 place = plane.Inverse() * world;
    if (margin > 0 && graphic.GetRect()) {
        Vec2 center = graphic.GetRect()->Bounds().Center(), out = place - center;
        // Pulls the place towards the centre by the margin, never past it. With a margin of 16 a
        // finger 60 from the centre counts as 44, inside a widget that reaches 50.
        place = center + Vec2{std::copysign(std::max(std::abs(out.x) - margin, 0.f), out.x),
                              std::copysign(std::max(std::abs(out.y) - margin, 0.f), out.y)};
    }
    return graphic.Catches(place);
}

// Later children lie above earlier ones, and all of them above their parent.
Graphic* Topmost(const Object& object, Vec2 world, const Object* pressed, float margin = 0) {
    if (!object.ActiveSelf()) return nullptr;
    for (const auto& component : object.Components()) {
        if (!component->IsRunning()) continue;
        // Ends the search for this object and all below it, so the touch goes on to what lies
        // behind.
        if (auto* group = dynamic_cast<CanvasGroup*>(component.get()); group && !group->blocksTouches)
            return nullptr;
        // Outside the mask nothing below it can be hit, not even with the margin of a pressed
        // widget.
        if (dynamic_cast<RectMask*>(component.get()) &&
            !(object.Rect() && object.Rect()->Bounds().Contains(object.Place().Inverse() * world)))
            return nullptr;
    }
    // Handed down to the children too, as the graphic that catches the finger may be one of them.
    if (&object == pressed) margin = kHoldMargin;
    for (size_t i = object.Children().size(); i-- > 0;)
        if (Graphic* found = Topmost(*object.Children()[i], world, pressed, margin)) return found;
    for (size_t i = object.Components().size(); i-- > 0;) {
        auto* graphic = dynamic_cast<Graphic*>(object.Components()[i].get());
        if (graphic && Catches(*graphic, world, margin)) return graphic;
    }
    return nullptr;
}

WidgetHit FindHit(Vec2 pixels, const Object* pressed = nullptr) {
    const auto& canvases = Canvas::Running();
    // Backwards, so that a later canvas takes the touch before an earlier one. Each converts the
    // pixels to its own world place.
    for (size_t i = canvases.size(); i-- > 0;) {
        Canvas* canvas = canvases[i];
        if (!canvas->IsRoot()) continue;
        Graphic* found = Topmost(*canvas->GetObject(), canvas->ScreenToWorld(pixels), pressed);
        if (found) return {found, canvas};
    }
    return {};
}

// ---- who hears of it

bool IsInteractable(const Object* object) {
    // One locked group anywhere up the tree is enough; an open one further down doesn't undo it.
    for (; object; object = object->Parent()) {
        auto* group = object->GetComponent<CanvasGroup>();
        if (group && group->IsRunning() && !group->interactable) return false;
    }
    return true;
}

// A disabled button still keeps its presses from what lies above it in the tree.
Object* FindPressed(const Graphic* graphic) {
    Object* object = graphic ? graphic->GetObject() : nullptr;
    while (object && !object->GetComponent<PressListener>()) object = object->Parent();
    return object && IsInteractable(object) ? object : nullptr;
}

Object* FindDragged(const Graphic* graphic) {
    // Passes over listeners that don't run, unlike the search for presses. The first running one
    // settles it: if it is locked, nothing further up is tried.
    for (Object* object = graphic ? graphic->GetObject() : nullptr; object; object = object->Parent())
        for (const auto& component : object->Components())
            if (component->IsRunning() && dynamic_cast<DragListener*>(component.get()))
                return IsInteractable(object) ? object : nullptr;
    return nullptr;
}

// Calls the running listeners of the kind on the object.
template <class Listener, class... Args>
void Tell(const Ref<Object>& target, void (Listener::*what)(Args...),
          const std::type_identity_t<Args>&... args) {
    if (!target) return;
    // The references are collected first, since a listener may add or destroy components while it
    // is called. Whether each still exists and runs is checked just before its turn.
    std::vector<Ref<Component>> components;
    for (const auto& component : target->Components()) components.push_back(component.get());
    for (const auto& component : components) {
        auto* listener = dynamic_cast<Listener*>(component.Get());
        if (!listener || !component->IsRunning()) continue;
        try {
            (listener->*what)(args...);
        } catch (const std::exception& error) {
            // Caught for each listener, so that one failure keeps neither the others nor the rest
            // of the touch from being handled.
            Log::Exception("A touch of " + target->Name() + " failed: " + error.what());
        }
    }
}

void Tell(const Event<const Gesture&>& event, const Finger& finger, const Touch& touch) {
    try {
        event({touch.finger, touch.place, touch.delta, finger.start});
    } catch (const std::exception& error) {
        Log::Exception(std::string("A gesture failed: ") + error.what());
    }
}

WidgetTouch TouchOf(const Finger& finger, const Touch& touch) {
    return {touch.finger, touch.place, touch.delta,
            finger.canvas ? finger.canvas->ScreenToWorld(touch.place) : Vec2{},
            touch.phase == Touch::Phase::Cancelled};
}

// ---- the life of a touch

void Begin(Finger& finger, const Touch& touch, const WidgetHit& hit) {
    // Forgets all that the last touch of this finger left behind, except isOnWidget, which Route
    // has just set for this one.
    finger = {.start = touch.place,
              .canvas = hit.canvas,
              .startedOnWidget = finger.isOnWidget,
              .isOnWidget = finger.isOnWidget};
    finger.pressed = FindPressed(hit.graphic);
    finger.held = FindDragged(hit.graphic);
    // Before the press is told, so that the widget is already selected when it hears of it. A
    // touch on nothing that can be pressed clears the selection.
    TouchRouter::Select(finger.pressed);
    Tell(finger.held, &DragListener::OnHold, TouchOf(finger, touch));
    Tell(finger.pressed, &PressListener::OnPress, TouchOf(finger, touch));
}

void Move(Finger& finger, const Touch& touch) {
    WidgetTouch moved = TouchOf(finger, touch);
    // Measured from where the finger came down, so slow movement adds up over the frames. The
    // threshold is a share of the screen height.
    bool begins = !finger.drags &&
                  (touch.place - finger.start).Length() > TouchRouter::kDragThreshold * Screen::Size().y;
    if (begins) {
        finger.drags = true;
        // What is pulled along is not pressed any more, unless it is pressed and pulled itself.
        if (finger.held && finger.pressed && finger.held.Get() != finger.pressed.Get())
            Tell(std::exchange(finger.pressed, nullptr), &PressListener::OnRelease, moved);
        Tell(finger.held, &DragListener::OnBeginDrag, moved);
        if (!finger.startedOnWidget) Tell(Gestures::DragStarted(), finger, touch);
    }
    // The frame that begins a drag goes on to OnDrag as well, so its movement isn't lost.
    if (!finger.drags || touch.delta == Vec2{}) return;
    Tell(finger.held, &DragListener::OnDrag, moved);
    if (!finger.startedOnWidget) Tell(Gestures::Dragged(), finger, touch);
}

void End(Finger& finger, const Touch& touch, const WidgetHit& hit) {
    // The last movement may be what passes the threshold; then the drag begins here and is ended
    // below.
    Move(finger, touch);
    WidgetTouch ended = TouchOf(finger, touch);
    Ref<Object> pressed = std::exchange(finger.pressed, nullptr);
    Tell(pressed, &PressListener::OnRelease, ended);
    // Looked up once more, since the click of another finger may just have opened something over it.
    auto isOnIt = [&](const WidgetHit& found) { return FindPressed(found.graphic) == pressed.Get(); };
    // Pressed is tested only after OnRelease, which may have destroyed the object. Both the hit
    // from the start of the frame and a fresh one must lead to it.
    if (!ended.isCancelled && pressed && isOnIt(hit) && isOnIt(FindHit(touch.place, pressed)))
        Tell(pressed, &PressListener::OnClick, ended);
    // Told for a cancelled touch too, so that each drag that began also ends; a click or a tap is
    // dropped instead.
    if (finger.drags) Tell(finger.held, &DragListener::OnEndDrag, ended);
    if (finger.startedOnWidget) return;
    if (finger.drags)
        Tell(Gestures::DragEnded(), finger, touch);
    else if (!ended.isCancelled)
        Tell(Gestures::Tapped(), finger, touch);
}

}  // namespace

bool TouchRouter::IsOverWidget(int finger) {
    // Entries stay after the finger is lifted, so this answers from its last routed touch, and
    // false for a finger not seen since Clear.
    auto found = sFingers.find(finger);
    return found != sFingers.end() && found->second.isOnWidget;
}

Graphic* TouchRouter::Topmost(Vec2 pixels) { return FindHit(pixels).graphic; }

Event<>& TouchRouter::Answered() { return sAnswered; }

Object* TouchRouter::Selected() { return sSelected; }

void TouchRouter::Select(Object* object) {
    if (sSelected.Get() == object) return;
    // Stored before anyone is told, so a listener that asks for the selection in OnDeselect gets
    // the new one.
    Ref<Object> before = std::exchange(sSelected, object);
    Tell(before, &PressListener::OnDeselect);
    // OnDeselect may itself have selected something else, and then this object must not hear that
    // it is selected.
    if (sSelected.Get() == object) Tell(sSelected, &PressListener::OnSelect);
}

void TouchRouter::Route() {
    // All fingers are looked up before any widget hears of one and changes the screen.
    std::vector<std::pair<Touch, WidgetHit>> touches;
    for (const Touch& touch : Input::Touches()) {
        Finger& finger = sFingers[touch.finger];
        // Passing the pressed object gives it the wider margin, so a finger slightly beyond its
        // edge still counts as on it.
        touches.emplace_back(touch, FindHit(touch.place, finger.pressed));
        finger.isOnWidget = touches.back().second.graphic != nullptr;
    }
    for (const auto& [touch, hit] : touches) {
        Finger& finger = sFingers[touch.finger];
        switch (touch.phase) {
            case Touch::Phase::Began:
                Begin(finger, touch, hit);
                break;
            case Touch::Phase::Moved:
                Move(finger, touch);
                break;
            // Nothing to tell, but the lookup above has still renewed isOnWidget, as widgets may
            // move under a resting finger.
            case Touch::Phase::Stationary:
                break;
            case Touch::Phase::Ended:
            case Touch::Phase::Cancelled:
                End(finger, touch, hit);
                break;
        }
    }
}

// Drops touches and selection without telling the widgets: no OnRelease, OnEndDrag or OnDeselect
// follows. Handlers of Answered and of the gestures must be added again afterwards.
void TouchRouter::Clear() {
    sFingers.clear();
    sSelected = nullptr;
    sAnswered.Clear();
    Gestures::Clear();
}

// ---- gestures

namespace {
struct Events {
    Event<const Gesture&> tapped, dragStarted, dragged, dragEnded;
};
Events sEvents;
}  // namespace

Event<const Gesture&>& Gestures::Tapped() { return sEvents.tapped; }
Event<const Gesture&>& Gestures::DragStarted() { return sEvents.dragStarted; }
Event<const Gesture&>& Gestures::Dragged() { return sEvents.dragged; }
Event<const Gesture&>& Gestures::DragEnded() { return sEvents.dragEnded; }
// Replaces all four events at once, together with their handlers.
void Gestures::Clear() { sEvents = {}; }

}  // namespace engine
