#pragma once
#include "engine/draw/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/layout/LayoutGrid.h"

// What a canvas carries so that one set of screens fits all devices.
namespace Utilities::Components {

// Decides which side of the screen keeps its length in canvas pixels: the width on every landscape screen,
// the height on upright ones.
class ResolutionFixer : public engine::Component {
public:
    FIELDS(ResolutionFixer, canvasScaler, screenWithStandard, screenHeightStandard)
    engine::Ref<engine::Canvas> canvasScaler;  // the one on its own object unless authored
    int screenWithStandard = 1920, screenHeightStandard = 1080;

    void Fix();
    void OnEnable() override { Fix(); }
    void LateUpdate() override;  // the player may turn the window

private:
    engine::Vec2 mFixedFor;
};

// Keeps the cells of a grid between two shares, in percent, of the width and height that the grid has.
class UIGridScaler : public engine::Component {
public:
    FIELDS(UIGridScaler, mGridLayoutGroup, autoScaleWidth, cellMinWidth, cellMaxWidth, autoScaleHeight,
           cellMinHeight, cellMaxHeight)
    engine::Ref<engine::LayoutGrid> mGridLayoutGroup;  // the one on its own object unless authored
    bool autoScaleWidth = false;
    float cellMinWidth = 0, cellMaxWidth = 100;
    bool autoScaleHeight = false;
    float cellMinHeight = 0, cellMaxHeight = 100;

    void Validate();
    void OnEnable() override { Validate(); }
};

// The camera whose view the widgets share.
class UICamera : public engine::Component {
public:
    FIELDS(UICamera)
    static UICamera* Instance();  // of the loaded scenes
    engine::Camera* Camera();     // on the same object

private:
    engine::Ref<engine::Camera> mCamera;
};

// Tell other components what belongs to them.
class ImageWithBackground : public engine::Component {
public:
    FIELDS(ImageWithBackground, mImgBackground)
    engine::Ref<engine::Image> mImgBackground;
};
class UIDragController : public engine::Component {
public:
    FIELDS(UIDragController, dragContainer)
    engine::Ref<engine::RectTransform> dragContainer;
};

}  // namespace Utilities::Components
