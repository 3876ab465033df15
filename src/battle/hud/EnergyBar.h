#pragma once
#include "engine/ui/graphics/Image.h"
#include "units/effects/KeyedTimer.h"

class ValueAddIcon;

// Lets a picture blink (nhay) three times.
class EfectAddValue : public engine::Component {
public:
    FIELDS(EfectAddValue, bg, timeNhay, maxCount)
    engine::Ref<engine::Image> bg;
    float timeNhay = 0.1f;  // dark, and as long light
    int maxCount = 3;

    // Begins anew, unless it has only just begun.
    void SetActiveNhay();

private:
    void SetColorFill();
    void ResetColor();

    int countNhay = 0;
    KeyedTimer ectNhay;
    bool isActiveNhay = true;  // ready to begin
};

// The bar of energy or of rage. It blinks and tells how much when it gains more than its usual point.
class EnergyBar : public engine::Component {
public:
    FIELDS(EnergyBar, imgFill, WStart, WMax, hBar, efectAdd, trPosAddvalue, idIcon, objNearlyFull)
    engine::Ref<engine::RectTransform> imgFill;
    float WStart = 0, WMax = 100, hBar = 32;  // widths when empty and when full, and the height
    engine::Ref<EfectAddValue> efectAdd;
    engine::Ref<engine::Object> trPosAddvalue;
    int idIcon = 0;
    engine::Ref<engine::Object> objNearlyFull;  // tells of what the last fifth leads to

    void SetFirstInfo() { imgFill->SetSize({WStart, hBar}); }
    void SetFill(int indexNow, int indexMax);

private:
    void TellGain(int gain);

    int oldValue = 0;
    int mTold = 0;  // by the last notice
    engine::Ref<ValueAddIcon> mNotice;
    KeyedTimer mJustTold;
};
