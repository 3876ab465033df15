#pragma once
#include "engine/draw/Camera.h"

// On the battle's camera: sizes it for the shape of the screen, zooms to the range of a steered hero's gun,
// and shakes it. One shake runs at a time and fades evenly; one at least as strong takes its place.
class CameraShake : public engine::Component {
public:
    FIELDS(CameraShake, isSetScreenChuan, screenChuan, screenMax, decreaseFactor, timeChangeCamera)
    bool isSetScreenChuan = true;          // the screen's shape decides the size, and guns do not zoom
    engine::Vec2 screenChuan{1920, 1080};  // the standard screen, in pixels
    engine::Vec2 screenMax{2268, 1440};    // the most that is seen of the field, wide and high
    float decreaseFactor = 1;              // how fast a shake runs down
    float timeChangeCamera = 1;            // seconds of a zoom
    engine::Ref<engine::Camera> cam;

    // Also tells Config how much is seen.
    float SizeForScreen() const;  // half the height of what is seen
    void SetInfo();
    void UpdateMe(float deltaTime);
    void SetRangeCameraByRangeGun(float rangeFindX);

    // Without a direction it shakes every way.
    void SetShakeCamera(float duration, float amount, float directionX = 0, float directionY = 0);
    void ShakeCameraCustom(float duration, float amount, float directionX, float directionY) {
        SetShakeCamera(duration, amount, directionX, directionY);
    }
    void ShakeCameraLarge() { SetShakeCamera(0.5f, 0.3f); }
    void ShakeCameraNormal() { SetShakeCamera(0.4f, 0.2f); }
    void ShakeCameraSmall() { SetShakeCamera(0.3f, 0.1f); }
    void ShakeCameraMiniSmall() { SetShakeCamera(0.03f, 0.02f); }
    void ShakeCameraByType(int typeShake);  // 1 small, 2 normal, 3 large

    float shakeDuration = 0;  // seconds left
    float shakeAmount = 0;

    void OnCreate() override;
    void Update() override;  // follows the window when its shape changes

private:
    void Zoom(float deltaTime);
    void Shake(float deltaTime);

    float SHAKE_MaxDuration = 0, SHAKE_MaxAmount = 0;  // as the running shake began
    engine::Vec2 directionShake;
    engine::Vec2 mScreen;  // for which it is sized
    bool isChangeCamera = false;
    float countTimeChangeCamera = 0, sizeCameraOld = 0, sizeCameraNew = 0;
};
