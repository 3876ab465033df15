#include "units/movement/ControlArcUnit.h"

#include "battle/loop/MainGamePlay.h"
#include "units/unit/BaseUnit.h"

void ControlArcUnit::Init(BaseUnit* unit, engine::Object* node) {
    baseUnit = unit;
    mNode = node;
}

void ControlArcUnit::ResetPool() {
    keyCountTime.Stop();
    Show(0);
}

void ControlArcUnit::Start(float start, float end, float peak, float seconds, float rateFall) {
    heightStart = start;
    mKcYEnd = end;
    kcYMax = peak;
    mTimeActive = seconds;
    rateY1 = rateFall;
    countJump = 0;
    Show(start);
    StartArc();
}

void ControlArcUnit::StartArc() {
    keyCountTime.Start(mTimeActive / float(countJump + 1), {this, &ControlArcUnit::MoveComplete},
                       {this, &ControlArcUnit::UpdateMove});
}

void ControlArcUnit::UpdateMove(float rate) {
    const MainGamePlay& battle = *MainGamePlay::Instance;
    float t = 1 - rate, peak = heightStart + kcYMax / float(countJump + 1);
    if (rateY1 == 1)
        Show(engine::Lerp(peak, mKcYEnd, battle.curveY_Down.At(t)));
    else if (rate >= rateY1)
        Show(engine::Lerp(heightStart, peak, battle.curveY_Up.At(2 * t)));
    else
        Show(engine::Lerp(peak, mKcYEnd, battle.curveY_Down.At(2 * (t - rateY1))));
}

void ControlArcUnit::MoveComplete() {
    Show(AtRest(mKcYEnd));
    if (++countJump < maxJump) StartArc();
}

void ControlHeightUnit::ChangeHeightUnit(float value, bool changePosNow) {
    baseUnit->baseUnitData.heightGravity = value;
    if (!changePosNow || !mNode) return;
    engine::Vec3 place = mNode->LocalPosition();
    mNode->SetLocalPosition({place.x, value, place.z});
}

void ControlAngleUnit::ChangeAngletUnit(float value, bool changePosNow) {
    baseUnit->baseUnitData.angleUnitRender = value;
    if (changePosNow && mNode) mNode->SetLocalAngle(value);
}
