#include "battle/steering/Joystick.h"

#include "engine/input/Input.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/touch/TouchRouter.h"

using engine::Vec2;
using engine::Vec3;

static Vec2 NoLongerThan(Vec2 way, float length) {
    return way.Length() > length ? way.Normalized() * length : way;
}

void JoystickBase::ResetInput() {
    OnSwipeStarted.Clear();
    OnSwipeDirection.Clear();
    OnSwipeEnded.Clear();
}

Vec2 JoystickBase::Direction() const {
    constexpr float kFullSteer = 0.1f;  // so far from the centre, the hero walks at full speed
    return NoLongerThan((pointB - pointA) / kFullSteer, 1);
}

void JoystickBase::UpdateMe(float) {
    if (touchStart) OnSwipeDirection(Direction());
}

// ---- on the field

void Joystick::SetInfo() {
    JoystickBase::SetInfo();
    Show(false);
}

void Joystick::Show(bool shown) {
    circle->SetActive(shown);
    outerCircle->SetActive(shown);
}

void Joystick::Update() {
    using Phase = engine::Touch::Phase;
    for (const engine::Touch& touch : engine::Input::Touches()) {
        Vec2 point = mCamera->ScreenToWorld(touch.place) - mCamera->GetObject()->SeenPosition();
        if (!touchStart) {
            if (isLockInput || touch.phase != Phase::Began || engine::TouchRouter::IsOverWidget(touch.finger))
                continue;
            mFinger = touch.finger;
            OnStartTouch(point);
        } else if (touch.finger == mFinger) {
            if (touch.phase == Phase::Moved && !isLockInput) OnSwipeTouch(point);
            if (touch.phase == Phase::Ended || touch.phase == Phase::Cancelled) OnEndTouch(point);
        }
    }
}

void Joystick::OnStartTouch(Vec3 point) {
    pointA = pointB = point;
    touchStart = true;
    OnSwipeStarted(point);
}

void Joystick::OnEndTouch(Vec3 point) {
    touchStart = false;
    Show(false);
    OnSwipeEnded(point);
}

void Joystick::UpdateMe(float deltaTime) {
    // A finger that drags the map steers nobody, and sees no stick.
    Show(touchStart && OnSwipeDirection.HasListeners());
    if (!touchStart) return;
    JoystickBase::UpdateMe(deltaTime);
    outerCircle->SetLocalPosition(pointA);
    circle->SetLocalPosition(pointA + Direction());
}

// ---- among the widgets; both points count from its own centre

void JoystickCanvas::OnBeginDrag(const engine::WidgetTouch&) {
    touchStart = true;
    pointB = pointA;
    OnSwipeStarted(pointA);
}

void JoystickCanvas::OnDrag(const engine::WidgetTouch& touch) {
    pointB = NoLongerThan(GetObject()->Place().Inverse() * touch.place, radius);
    position = pointB / radius;
    thumb->SetLocalPosition(pointB);
}

void JoystickCanvas::OnEndDrag(const engine::WidgetTouch& touch) {
    position = {};
    thumb->SetLocalPosition({});
    touchStart = false;
    OnSwipeEnded(touch.pixels);
}

REGISTER_COMPONENT(Joystick)
REGISTER_COMPONENT(JoystickCanvas)
