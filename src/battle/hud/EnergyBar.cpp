/*
 * Draws a bar and answers a jump in its value with a blink and a rising notice. SetFill remembers
 * the last value and passes larger gains on; the blink then alternates between SetColorFill and
 * ResetColor by timer.
 */
#include "battle/hud/EnergyBar.h"

#include "battle/effects/ControlPoolsGP.h"
#include "battle/hud/ControlUIGamePlay.h"
#include "battle/hud/Notices.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"

void EfectAddValue::SetActiveNhay() {
    // False only during a dark phase. A gain in a light phase starts the count again.
    if (!isActiveNhay) return;
    isActiveNhay = false;
    countNhay = 0;
    SetColorFill();
}

void EfectAddValue::SetColorFill() {
    bg->color = {0, 0, 0, 1};
    ectNhay.Start(timeNhay, {this, &EfectAddValue::ResetColor});
}

void EfectAddValue::ResetColor() {
    isActiveNhay = true;
    bg->color = {};
    if (++countNhay < maxCount) ectNhay.Start(timeNhay, {this, &EfectAddValue::SetColorFill});
}

void EnergyBar::SetFill(int indexNow, int indexMax) {
    imgFill->SetSize({engine::Lerp(WStart, WMax, float(indexNow) / float(indexMax)), hBar});
    // Whole numbers avoid rounding: 80 of 100 gives 400 >= 400.
    if (objNearlyFull) objNearlyFull->SetActive(5 * indexNow >= 4 * indexMax);
    // Stored before the return below, so gains of a hidden bar are not told later.
    int gain = indexNow - std::exchange(oldValue, indexNow);
    if (gain <= 1 || !GetObject()->ActiveInHierarchy()) return;
    efectAdd->SetActiveNhay();
    TellGain(gain);
}

// Two notices that rise together would lie on each other, so the first one tells of both gains.
void EnergyBar::TellGain(int gain) {
    constexpr float kTogether = 0.2f;
    // Gains of 5 and then 3 within 0.2 s show as +8.
    if (mNotice && mJustTold.IsRunning()) return mNotice->SetInfo(idIcon, mTold += gain);
    MainGamePlay& battle = *MainGamePlay::Instance;
    mNotice = battle.controlPoolsGP->ActiveValueAdd(battle.controlUI->ParentAddValue,
                                                    trPosAddvalue->Position(), idIcon, mTold = gain);
    mJustTold.Start(kTogether, {});
}

REGISTER_COMPONENT(EfectAddValue)
REGISTER_COMPONENT(EnergyBar)
