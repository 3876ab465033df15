/*
 * Keeps the player's energy and rage during a battle and runs the timed power-ups. SetupEnergy
 * fixes the regeneration interval and the starting amounts; after that UpdateEnergy gathers time
 * and hands over single points through AddEnergy, which caps, shows and announces them. Rage takes
 * a similar path, but its announcement waits for UpdateTriggerAddRage. The regen and quicken
 * power-ups set a rate factor and start a timer whose callback puts the factor back to 1.
 */
#include <algorithm>

#include "battle/effects/ControlPoolsGP.h"
#include "battle/hud/ControlUIGamePlay.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/base/Random.h"
#include "model/ConfigGP.h"
#include "model/GameData.h"
#include "model/design/stage/InfoStage.h"
#include "model/gifts/ItemsGroup.h"
#include "model/truck/FoodGuyData.h"
#include "model/truck/VehicleData.h"

namespace {

constexpr float timePWDMG = 20, timePWQuicken = 20, timePWFastRegen = 20;
constexpr float timeSpawnFoodPW = 5;  // between two drops of food

float FactorOfPowerUp(int idPowerUp, int idAttribute) {
    const PowerUpItemData* item = GameData::Instance()->ItemsGroup()->GetPowerUpItem(idPowerUp);
    // The attribute is a percentage on top of 1: a value of 100 gives a factor of 2, and a missing
    // item gives 1.
    return 1 + (item ? item->baseData().GetAttValue(idAttribute, 0) : 0) / 100;
}

}  // namespace

void MainGamePlay::SetupEnergy() {
    auto start = InfoFirstSetupGame::CreateFromJSON("Datas/HelpData/InfoFirstGame");
    if (start) timeUpEnergy = start->timeRegenEnergy;
    // Food speed is a percentage that shortens the interval: with 50, an interval of 3 becomes 3 /
    // 1.5 = 2.
    timeUpEnergy /= float(GameData::Instance()->FoodGuyData()->GetFoodSpeed()) / 100 + 1;
    AddEnergy(GameData::Instance()->VehicleData()->GetStartFood());
    AddRage(start ? start->startRage : 0);
}

void MainGamePlay::AddEnergy(int value) {
    if (IsArmyBattle()) return;
    // What goes over the maximum is lost: at 9 of 10, adding 3 gives 10.
    countEnergy = std::min(countEnergy + value, Config::maxEnergy);
    controlUI->SetCountEnergy(countEnergy);
    controlUI->ReCheckEnergyBtns();
    ActionAddEnergy(countEnergy);
}

void MainGamePlay::AddRage(int value) {
    if (IsArmyBattle()) return;
    countRage = std::min(countRage + value, Config::maxRage);
    controlUI->SetCountRage(countRage);
    controlUI->ReCheckEnergyBtns();
    // Only a flag, so several gains within one step lead to a single announcement with the final
    // total.
    triggerActiveAddRage = true;
}

// Rage sets off skills, which must not begin in the middle of somebody's death: they hear of it once a step.
void MainGamePlay::UpdateTriggerAddRage() {
    // The flag is cleared before the call, so rage gained by a listener during it is announced at
    // the next step and not lost.
    if (std::exchange(triggerActiveAddRage, false)) ActionAddRage(countRage);
}

void MainGamePlay::UpdateEnergy(float deltaTime) {
    // Under a ceasefire or with full energy the clock stands still and keeps the time gathered so
    // far.
    if (Config::stageGamePlay == Config::STAGE_GAMEPLAY_CEASEFIRE || countEnergy >= Config::maxEnergy) return;
    countTimeUpEnergy += ratePWRegen * deltaTime;
    if (countTimeUpEnergy < timeUpEnergy) return;
    // The surplus is carried over: with an interval of 2, a count of 2.1 leaves 0.1. One call
    // gives at most one point, and the rest of a long step waits for later calls.
    countTimeUpEnergy -= timeUpEnergy;
    AddEnergy(1);
}

// The other power-ups are the units' own: each reads listPowerupActive when it comes.
void MainGamePlay::UsePowerUp(int id) {
    if (id == Config::PW_REGEN) ActivePWRegen();
    if (id == Config::PW_QUICKEN) ActivePWQuicken();
    if (id == Config::PW_POWER) {
        timeActivePowerUp = timePWDMG;
        ActivePWDMG();
    }
}

void MainGamePlay::ActivePWQuicken() {
    timeActivePowerUp = timePWQuicken;
    ratePWCdSpawn = FactorOfPowerUp(Config::PW_QUICKEN, IDs::ATT_BUFF_PERCENT_PREPARE_TIME);
    controlUI->SetActivePWCd();
    mQuickenTimer.Start(timePWQuicken, {this, &MainGamePlay::CompPWQuicken});
}

void MainGamePlay::CompPWQuicken() {
    ratePWCdSpawn = 1;
    controlUI->SetUnActivePWCd();
    controlUI->EndPowerUpUI(Config::PW_QUICKEN);
}

void MainGamePlay::ActivePWRegen() {
    timeActivePowerUp = timePWFastRegen;
    ratePWRegen = FactorOfPowerUp(Config::PW_REGEN, IDs::ATT_BUFF_PERCENT_COURAGE_REGEN);
    // The loop is not given an end here; CompPWRegen stops it when the regen timer runs out.
    mFoodTimer.StartLoop(timeSpawnFoodPW, timeSpawnFoodPW, {this, &MainGamePlay::SpawnFoodOnMap});
    mRegenTimer.Start(timePWFastRegen, {this, &MainGamePlay::CompPWRegen});
}

void MainGamePlay::CompPWRegen() {
    ratePWRegen = 1;
    mFoodTimer.Stop();
    controlUI->EndPowerUpUI(Config::PW_REGEN);
}

void MainGamePlay::SpawnFoodOnMap() {
    float x = engine::Random::Range(Config::xMinFindTarget, Config::xMaxFindTarget);
    float y = engine::Random::Range(ConfigGP::yMinMap, ConfigGP::yMaxMap);
    // The depth is derived from y, as it is for the doors of a stage.
    controlPoolsGP->DropFood({x, y, y + Config::tamZ});
}
