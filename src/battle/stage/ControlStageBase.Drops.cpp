#include "battle/stage/ControlStageBase.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/base/Random.h"

void ControlStageBase::CheckDropItem(engine::Vec3 pos) {
    constexpr int kMostBonusTokens = 100;
    auto rolls = [](int percent) { return engine::Random::Range(0, 100) < percent; };
    if (isSpawnDropGold && rolls(infoStage.infoDropItem.rateDropGold))
        SpawnDropGold(pos);
    else if (Config::typeModeInGame == Config::TYPE_MODE_DESTROY_BARRIER_BONUS &&
             MainGamePlay::Instance->indexBonusCount < kMostBonusTokens)
        SpawnDropBonus(pos);
    else if (isSpawnDropFood && rolls(infoStage.infoDropItem.rateDropFood))
        SpawnDropFood(pos);
}

void ControlStageBase::SpawnDropGold(engine::Vec3 pos) {
    MainGamePlay::Instance->controlPoolsGP->DropGold(pos);
    isSpawnDropGold = false;
    if (++indexSpawnGold < infoStage.infoDropItem.maxIndexDropGold)
        itemCt.Start(infoStage.infoDropItem.timeRespawnGold, {this, [this] { isSpawnDropGold = true; }});
}

void ControlStageBase::SpawnDropBonus(engine::Vec3 pos) {
    MainGamePlay::Instance->controlPoolsGP->DropBonus(pos);
    ++indexSpawnBonus;
}

void ControlStageBase::SpawnDropFood(engine::Vec3 pos) {
    MainGamePlay::Instance->controlPoolsGP->DropFood(pos);
    isSpawnDropFood = false;
    if (++indexSpawnFood < infoStage.infoDropItem.maxIndexDropFood)
        itemCt2.Start(infoStage.infoDropItem.timeRespawnFood, {this, [this] { isSpawnDropFood = true; }});
}
