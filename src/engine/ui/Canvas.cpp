#include "engine/ui/Canvas.h"

#include "engine/draw/Screen.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/RegisterComponent.h"

namespace engine {
namespace {
std::vector<Ref<Canvas>>& Canvases() {
    static std::vector<Ref<Canvas>> canvases;
    return canvases;
}
}  // namespace

const std::vector<Ref<Canvas>>& Canvas::Running() {
    auto& canvases = Canvases();
    std::erase_if(canvases, [](const Ref<Canvas>& canvas) { return !canvas; });
    std::stable_sort(canvases.begin(), canvases.end(),
                     [](const Ref<Canvas>& a, const Ref<Canvas>& b) { return a->order < b->order; });
    return canvases;
}

void Canvas::OnCreate() {
    if (!GetObject()->Rect()) GetObject()->AddComponent<RectTransform>();
    FitWindow();
}
void Canvas::OnEnable() {
    Canvases().push_back(this);
    FitWindow();
}
void Canvas::OnDisable() { std::erase(Canvases(), Ref<Canvas>(this)); }

float Canvas::PixelsPerCanvas() const {
    Vec2 window = Screen::Size();
    return std::pow(window.x / reference.x, 1 - match) * std::pow(window.y / reference.y, match);
}
Vec2 Canvas::Size() const { return Screen::Size() / PixelsPerCanvas(); }

Affine Canvas::WorldToPixels() const {
    float scale = kPixelsPerUnit * PixelsPerCanvas();
    Vec2 center = Screen::Size() * 0.5f;
    return {scale, 0, 0, scale, center.x, center.y};
}
Vec2 Canvas::ScreenToWorld(Vec2 pixels) const { return WorldToPixels().Inverse() * pixels; }

bool Canvas::IsRoot() const {
    const Object* parent = GetObject()->Parent();
    return !parent || !parent->GetComponentInParent<Canvas>();
}

void Canvas::FitWindow() {
    if (!IsRoot()) return;
    GetObject()->SetLocalScale(Vec2{1, 1} / kPixelsPerUnit);
    GetObject()->Rect()->SetSize(Size());
}

REGISTER_COMPONENT(Canvas)

}  // namespace engine
