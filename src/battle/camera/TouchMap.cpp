#include "battle/camera/TouchMap.h"

#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Time.h"

using engine::Gesture;
using engine::Gestures;

static bool IsMapFree() { return MainGamePlay::Instance && MainGamePlay::Instance->isCanSelectUnitControl; }

void TouchMap::OnEnable() {
    Gestures::DragStarted().Add({this, &TouchMap::On_DragStart});
    Gestures::Dragged().Add({this, &TouchMap::On_Drag});
    Gestures::DragEnded().Add({this, &TouchMap::On_DragEnd});
}

void TouchMap::OnDisable() {
    Gestures::DragStarted().Remove({this, &TouchMap::On_DragStart});
    Gestures::Dragged().Remove({this, &TouchMap::On_Drag});
    Gestures::DragEnded().Remove({this, &TouchMap::On_DragEnd});
}

void TouchMap::SetInfo() { MoveTo(0); }

void TouchMap::MoveTo(float x) {
    engine::Vec3 place = trParentCam->Position();
    trParentCam->SetPosition({x, place.y, place.z});
}

// A view that is wider than the range stands in its middle.
float TouchMap::ClampView(float x, float left, float right) const {
    float half = cam->View().Size().x / 2;
    return right - left < 2 * half ? (left + right) / 2 : std::min(std::max(x, left + half), right - half);
}

// Only the first finger drags the map, and no other one ends that.
void TouchMap::On_DragStart(const Gesture& gesture) {
    if (gesture.finger != 0) return;
    // One that steers a hero who is let go meanwhile does not drag the map.
    mIsDragged = IsMapFree();
    if (mIsDragged) isBack = false;
}

void TouchMap::On_Drag(const Gesture& gesture) {
    if (!mIsDragged || !IsMapFree() || isLockTouch || gesture.finger != 0) return;
    if (Config::stageGamePlay == Config::STAGE_GAMEPLAY_PAUSE) return;
    float x = trParentCam->Position().x - gesture.delta.x * engine::Time::Delta();
    MoveTo(ClampView(x, startXCamera, endXCamera));
}

void TouchMap::On_DragEnd(const Gesture& gesture) {
    if (gesture.finger == 0 && std::exchange(mIsDragged, false) && IsMapFree()) CheckBackCamera();
}

void TouchMap::CheckBackCamera() { GlideTo(ClampView(trParentCam->Position().x, leftXCamera, rightXCamera)); }

void TouchMap::LookAt(float x) { GlideTo(ClampView(x, startXCamera, endXCamera)); }

void TouchMap::GlideTo(float x) {
    mPosXFrom = trParentCam->Position().x;
    posXBack = x;
    isBack = posXBack != mPosXFrom;
    countTimeBack = 0;
}

void TouchMap::Update() {
    if (!isBack || !IsMapFree()) return;
    countTimeBack += engine::Time::Delta();
    isBack = countTimeBack < timeBack;
    MoveTo(isBack ? engine::Lerp(mPosXFrom, posXBack, countTimeBack / timeBack) : posXBack);
}

REGISTER_COMPONENT(TouchMap)
