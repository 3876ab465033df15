#pragma once
#include "engine/draw/Camera.h"
#include "engine/ui/touch/Gestures.h"

// Lets the player drag the battlefield sideways, a little beyond the comfortable range, and pulls the camera
// back into it when the finger lifts. While a hero is steered the camera follows the hero instead.
class TouchMap : public engine::Component {
public:
    FIELDS(TouchMap, cam, trParentCam, startXCamera, endXCamera, leftXCamera, rightXCamera, timeBack)
    engine::Ref<engine::Camera> cam;
    engine::Ref<engine::Object> trParentCam;
    float startXCamera = -12.45f, endXCamera = 12.45f;   // the edges of the view never pass these
    float leftXCamera = -10.45f, rightXCamera = 10.45f;  // and come to rest between these
    float timeBack = 0.5f;

    bool isLockTouch = false;
    bool isBack = false;  // the camera is being pulled back

    // After the camera has its size. Puts it in the middle.
    void SetInfo();
    void CheckBackCamera();
    void LookAt(float x);  // from as near as the map allows
    void LockTouchMap() { isLockTouch = true; }
    void UnLockTouchMap() { isLockTouch = false; }

    void OnEnable() override;
    void OnDisable() override;
    void Update() override;

private:
    void On_DragStart(const engine::Gesture& gesture);
    void On_Drag(const engine::Gesture& gesture);
    void On_DragEnd(const engine::Gesture& gesture);
    float ClampView(float x, float left, float right) const;
    void MoveTo(float x);
    void GlideTo(float x);

    bool mIsDragged = false;
    float mPosXFrom = 0, posXBack = 0, countTimeBack = 0;
};
