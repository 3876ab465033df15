/*
 * Runs a spawn button's wait and draws it as a draining cover with a number. StartCountDown sets
 * the wait, UpdateMe lowers it on each call, and once nothing is left FinishCD tells the listeners
 * of actionDoneCountDown. What is left is counted in unscaled time, which the battle's two rates
 * make pass faster or slower.
 */
#include "battle/hud/buttons/CounDownSpawmUnit.h"

#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"

static float CoolingSpeed() {
    return MainGamePlay::Instance->ratePWCdSpawn * MainGamePlay::Instance->bonusCountdown;
}

void CounDownSpawmUnit::StartCountDown(float time) {
    // A bonus mission is a rush: nobody has to get ready.
    bool isRush = Config::typeModeInGame == Config::TYPE_MODE_DESTROY_BARRIER_BONUS && countIndexSpawn == 0;
    timeCountDown = countTime = isRush ? 0.1f : time;
    isCouwnDown = true;
    Show();
}

void CounDownSpawmUnit::UpdateMe(float deltaTime) {
    if (!isCouwnDown) return;
    if (countTime <= 0) return FinishCD();
    countTime -= CoolingSpeed() * deltaTime;
    Show();
}

void CounDownSpawmUnit::Show() {
    bool waits = isCouwnDown && countTime > 0;
    imgMask->amount = waits ? countTime / timeCountDown : 0;
    // Divides by the speed to show real seconds: 10 left at speed 2 reads "5".
    txtTime->text = waits ? std::to_string(int(std::ceil(countTime / CoolingSpeed()))) : "";
}

void CounDownSpawmUnit::FinishCD() {
    DoneCownDown();
    Show();
}

void CounDownSpawmUnit::DoneCownDown() {
    // Cleared before the event, so listeners already find the button free.
    isCouwnDown = false;
    ++countIndexSpawn;
    actionDoneCountDown();
}

void CounDownSpawmUnit::NotCd() {
    isCouwnDown = false;
    Show();
}

void CounDownSpawmUnit::ActivePWCd() { imgMask->color = {1, 0.68f, 0, 0.5f}; }
void CounDownSpawmUnit::ResetPwCd() { imgMask->color = {0, 0, 0, 0.5f}; }

void CounDownSpawmUnit::ResetPool() {
    actionDoneCountDown.Clear();
    countIndexSpawn = 0;
    NotCd();
    ResetPwCd();
}

REGISTER_COMPONENT(CounDownSpawmUnit)
