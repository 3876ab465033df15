#pragma once
#include "engine/scene/Object.h"
#include "units/effects/KeyedTimer.h"

class BaseUnit;

// A value of a unit's picture that rises to a peak and falls to its end over some time, along the battle's
// two jump curves. The unit's place and its shadow stay on the ground meanwhile.
class ControlArcUnit : public engine::Referable {
public:
    int maxJump = 1;  // arcs in a row, each lower and shorter: a bounce

    void Init(BaseUnit* unit, engine::Object* node);
    void ResetPool();

protected:
    // `peak` counts from the start; `rateFall` is the share of the time in which it falls.
    void Start(float start, float end, float peak, float seconds, float rateFall);
    virtual void Show(float value) = 0;
    virtual float AtRest(float end) const { return end; }

    BaseUnit* baseUnit = nullptr;
    engine::Ref<engine::Object> mNode;

private:
    void StartArc();
    void UpdateMove(float rate);
    void MoveComplete();

    float heightStart = 0, kcYMax = 0, mKcYEnd = 0, mTimeActive = 0, rateY1 = 0.5f;
    int countJump = 0;
    KeyedTimer keyCountTime;
};

// Lifts the picture: throws, hops and the flight of thrown things.
class ControlHeightUnit final : public ControlArcUnit {
public:
    // With rateYXuong 1 (xuong: down) it only falls.
    void SetInfo(float start, float end, float peak, float seconds, float rateYXuong) {
        Start(start, end, peak, seconds, rateYXuong);
    }
    void ChangeHeightUnit(float value, bool changePosNow);

private:
    void Show(float value) override { ChangeHeightUnit(value, true); }
};

// Turns the picture, in degrees.
class ControlAngleUnit final : public ControlArcUnit {
public:
    void SetInfo(float start, float end, float peak, float seconds) {
        Start(start, end, peak, seconds, 0.5f);
    }
    void ChangeAngletUnit(float value, bool changePosNow);

private:
    void Show(float value) override { ChangeAngletUnit(value, true); }
    float AtRest(float end) const override { return std::fmod(end, 360.f); }
};
