#include "battle/camera/CameraShake.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/draw/Screen.h"
#include "engine/scene/RegisterComponent.h"
#include "model/Config.h"
#include "model/ConfigGP.h"

void CameraShake::OnCreate() { cam = GetComponent<engine::Camera>(); }

float CameraShake::SizeForScreen() const {
    float aspect = engine::Screen::Size().x / engine::Screen::Size().y;
    float pixelsHigh = aspect >= 2 ? screenMax.x / aspect : aspect <= 1.5f ? screenMax.y : screenChuan.y;
    return pixelsHigh / engine::kPixelsPerUnit / 2;
}

void CameraShake::SetInfo() {
    mScreen = engine::Screen::Size();
    if (!isSetScreenChuan) return;
    cam->size = SizeForScreen();
    Config::cameraViewHalf = {cam->size * (mScreen.x / mScreen.y), cam->size};
    Config::cameraView = Config::cameraViewHalf * 2;
}

void CameraShake::Update() {
    if (mScreen != engine::Screen::Size()) SetInfo();
}

void CameraShake::UpdateMe(float deltaTime) {
    if (isChangeCamera) Zoom(deltaTime);
    Shake(deltaTime);
}

void CameraShake::SetRangeCameraByRangeGun(float rangeFindX) {
    constexpr float kRangeInView = 3.6f, kStandardAspect = 16.f / 9;
    if (isSetScreenChuan) return;
    engine::Vec2 screen = engine::Screen::Size();
    float base = screen.y / screen.x * ConfigGP::sizeMinCamera / kStandardAspect;
    isChangeCamera = rangeFindX > kRangeInView;
    if (!isChangeCamera) {
        cam->size = base;
        return;
    }
    sizeCameraOld = cam->size;
    sizeCameraNew = rangeFindX / kRangeInView * base;
    countTimeChangeCamera = 0;
}

void CameraShake::Zoom(float deltaTime) {
    isChangeCamera = countTimeChangeCamera < timeChangeCamera;
    cam->size = engine::Lerp(sizeCameraOld, sizeCameraNew,
                             isChangeCamera ? countTimeChangeCamera / timeChangeCamera : 1);
    countTimeChangeCamera += deltaTime;
}

void CameraShake::SetShakeCamera(float duration, float amount, float directionX, float directionY) {
    if (shakeDuration > 0 && amount < SHAKE_MaxAmount) return;
    directionShake = {directionX, directionY};
    SHAKE_MaxDuration = shakeDuration = duration;
    SHAKE_MaxAmount = shakeAmount = amount;
}

void CameraShake::ShakeCameraByType(int typeShake) {
    if (typeShake == 1) ShakeCameraSmall();
    if (typeShake == 2) ShakeCameraNormal();
    if (typeShake == 3) ShakeCameraLarge();
}

void CameraShake::Shake(float deltaTime) {
    if (shakeDuration <= 0) {
        shakeDuration = 0;
        cam->shake = {};
        return;
    }
    bool isDirected = directionShake.SquaredLength() >= 1e-10f;
    engine::Vec2 offset = isDirected ? directionShake * engine::LooksRandom::Range(0.f, 1.f)
                                     : engine::LooksRandom::InUnitCircle();
    cam->shake = offset * shakeAmount;
    // On a high screen, which sees all of the land, it must not show what is above and below.
    const float room = std::max(screenMax.y / engine::kPixelsPerUnit / 2 - cam->size, 0.f);
    cam->shake.y = std::clamp(cam->shake.y, -room, room);
    shakeDuration -= decreaseFactor * deltaTime;
    shakeAmount = SHAKE_MaxAmount * shakeDuration / SHAKE_MaxDuration;
}

REGISTER_COMPONENT(CameraShake)
