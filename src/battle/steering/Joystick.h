#pragma once
#include "battle/steering/JoystickBase.h"
#include "engine/draw/Camera.h"
#include "engine/ui/touch/TouchListener.h"

// The stick of the battle: it appears on the field where a finger comes down beside the widgets, and that
// finger holds it until it is lifted, wherever that is.
class Joystick : public JoystickBase {
public:
    FIELDS(Joystick, circle, outerCircle, mCamera, isLockInput)
    engine::Ref<engine::Object> circle, outerCircle;  // the knob and its ring
    engine::Ref<engine::Camera> mCamera;  // places count from it, so that the stick goes with the view
    bool isLockInput = false;

    void OnStartTouch(engine::Vec3 point);
    void OnSwipeTouch(engine::Vec3 point) { pointB = point; }
    void OnEndTouch(engine::Vec3 point);

    void SetInfo() override;
    void UpdateMe(float deltaTime) override;
    void Update() override;

private:
    void Show(bool shown);

    int mFinger = 0;
};

// A stick with a fixed place among the widgets.
class JoystickCanvas : public JoystickBase, public engine::DragListener {
public:
    FIELDS(JoystickCanvas, thumb, radius)
    engine::Ref<engine::Object> thumb;
    float radius = 50;
    engine::Vec2 position;  // of the thumb, in shares of the radius

    void OnBeginDrag(const engine::WidgetTouch& touch) override;
    void OnDrag(const engine::WidgetTouch& touch) override;
    void OnEndDrag(const engine::WidgetTouch& touch) override;
};
