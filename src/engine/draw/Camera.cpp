/*
 * Keeps a shared list of enabled cameras and converts between world places and window pixels.
 * Running() tidies and sorts that list on each call, and Main() takes its first, the one with the
 * lowest order. View() and WorldToPixels() follow the shake, while ScreenToWorld() and
 * WorldToScreen() leave it out.
 */
#include "engine/draw/Camera.h"

#include "engine/draw/Screen.h"
#include "engine/scene/RegisterComponent.h"

namespace engine {
namespace {
std::vector<Ref<Camera>>& Cameras() {
    static std::vector<Ref<Camera>> cameras;
    return cameras;
}
}  // namespace

const std::vector<Ref<Camera>>& Camera::Running() {
    auto& cameras = Cameras();
    // Must come before the sort, whose comparison uses each camera and would throw on one that is
    // none.
    std::erase_if(cameras, [](const Ref<Camera>& camera) { return !camera; });
    std::stable_sort(cameras.begin(), cameras.end(),
                     [](const Ref<Camera>& a, const Ref<Camera>& b) { return a->order < b->order; });
    return cameras;
}
Camera* Camera::Main() { return Running().empty() ? nullptr : Running().front().Get(); }

void Camera::OnEnable() { Cameras().push_back(this); }
void Camera::OnDisable() { std::erase(Cameras(), Ref<Camera>(this)); }

float Camera::PixelsPerUnit() const {
    Vec2 window = Screen::Size();
    // A positive width wins; otherwise size is half the visible height, so 720 pixels with size 5
    // give 72 per unit.
    return width > 0 ? window.x / width : window.y / (2 * size);
}

Rect Camera::View() const {
    return Rect::Around(GetObject()->SeenPosition() + shake, Screen::Size() / PixelsPerUnit());
}

Affine Camera::PixelsFrom(Vec2 middle) const {
    Vec2 window = Screen::Size();
    float scale = PixelsPerUnit();
    // The shift puts the middle at the window's centre: with scale 72, a width of 1280 and x = 10
    // it is 640 - 720 = -80, and 10 * 72 - 80 is 640.
    return {scale, 0, 0, scale, window.x / 2 - middle.x * scale, window.y / 2 - middle.y * scale};
}
Affine Camera::WorldToPixels() const { return PixelsFrom(GetObject()->SeenPosition() + shake); }
Vec2 Camera::ScreenToWorld(Vec2 pixels) const {
    return PixelsFrom(GetObject()->SeenPosition()).Inverse() * pixels;
}
Vec2 Camera::WorldToScreen(Vec2 place) const { return PixelsFrom(GetObject()->SeenPosition()) * place; }

REGISTER_COMPONENT(Camera)

}  // namespace engine
