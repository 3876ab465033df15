#include "framework/ui/screen/CanvasComponents.h"

#include "engine/draw/Screen.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"

namespace Utilities::Components {

void ResolutionFixer::Fix() {
    if (!canvasScaler) canvasScaler = GetComponent<engine::Canvas>();
    if (!canvasScaler || screenHeightStandard == 0) return;
    engine::Vec2 screen = engine::Screen::Size();
    // Whole numbers on purpose: the screens are made for a canvas that is always 1920 wide, also at 4:3.
    int reference = screenWithStandard / screenHeightStandard;
    canvasScaler->match = screen.x / screen.y < float(reference) ? 1 : 0;
    canvasScaler->FitWindow();
    mFixedFor = screen;
}

void ResolutionFixer::LateUpdate() {
    if (mFixedFor != engine::Screen::Size()) Fix();
}

void UIGridScaler::Validate() {
    if (!mGridLayoutGroup) mGridLayoutGroup = GetComponent<engine::LayoutGrid>();
    if (!mGridLayoutGroup || !GetObject()->Rect()) return;
    engine::Vec2 own = GetObject()->Rect()->Size();
    // The lower bound wins when they cross.
    auto fit = [](float& cell, float room, float min, float max) {
        cell = std::max(std::min(cell, room * max / 100), room * min / 100);
    };
    engine::Vec2& cell = mGridLayoutGroup->cellSize;
    if (autoScaleWidth) fit(cell.x, own.x, cellMinWidth, cellMaxWidth);
    if (autoScaleHeight) fit(cell.y, own.y, cellMinHeight, cellMaxHeight);
}

UICamera* UICamera::Instance() {
    static engine::Ref<UICamera> instance;
    if (!instance) instance = engine::World::FindComponent<UICamera>();
    return instance;
}

engine::Camera* UICamera::Camera() {
    if (!mCamera) mCamera = GetComponent<engine::Camera>();
    return mCamera;
}

REGISTER_COMPONENT(ResolutionFixer)
REGISTER_COMPONENT(UIGridScaler)
REGISTER_COMPONENT(UICamera)
REGISTER_COMPONENT(ImageWithBackground)
REGISTER_COMPONENT(UIDragController)

}  // namespace Utilities::Components
