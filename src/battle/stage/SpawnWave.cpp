#include "battle/stage/SpawnWave.h"

#include <algorithm>

#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/spawning/ElementInfoSpawnUnit.h"
#include "model/ConfigGP.h"
#include "model/design/stage/InfoStage.h"
#include "model/design/unit/ManagerInfoUnit.h"

engine::Vec3 SpawnWave::PlaceOf(const InfoStage& stage, const InfoEnemyWave& group) {
    bool isOwn = group.infoPosSpawnCustom.type > 0 && stage.GetIndexPosSpawn(group.indexPosition) < 0;
    return isOwn ? group.infoPosSpawnCustom.GetPosSpawn()
                 : stage.GetPosSpawnByIdPosSpawn(group.indexPosition);
}

void SpawnWave::SendUnit(const InfoStage& stage, const InfoEnemyWave& group, int indexInAmount) {
    engine::Vec3 place = PlaceOf(stage, group);
    SummonOrder order{
        .infoUnit = group, .indexInAmount = indexInAmount, .posFinal = place, .idUnit = group.id};
    MainGamePlay& game = *MainGamePlay::Instance;
    // On the open field nobody may stand there from one moment to the next, but for a barrier: it can't leap,
    // and nobody could hit it before its landing.
    const InfoUnit& design = ManagerInfoUnit::Instance->GetDesign(group.id).infoUnit;
    if (place.x < Config::xMaxFindTarget && !design.isBaseNormal) {
        game.controlPoolsGP->ShowEffectXH({place.x, place.y, place.y + Config::tamZ},
                                          design.heightObject * (1 + group.sizeAdd));
        order.typeAppearSummon = TypeManager::TYPE_APPEAR_SUMMON_UNIT_DIG;
    }
    game.AddElementInfoSpawnUnit(std::move(order), ConfigGP::timeDelayXhEnemy);
}

bool SpawnWave::MayStart(const InfoWave& wave) {
    return wave.amountActive == 0 || wave.countActive < wave.amountActive;
}

void SpawnWave::StartSpawn(float delay) {
    if (delay <= 0) return StartSpawn();
    countTimeWaitActive = isActiveWaitActive ? std::min(delay, countTimeWaitActive) : delay;
    isActive = isActiveWaitActive = true;
}

void SpawnWave::StartSpawn() {
    StartLoopSpawn();
    if (infoWave->delaySpawm <= 0) return;
    mIsSending = false;
    timeActive = infoWave->delaySpawm;
}

void SpawnWave::StartLoopSpawn() {
    isActiveWaitActive = false;
    infoWave->ActiveWave();
    isActive = !infoWave->listEnemys.empty();
    if (isActive) StartGroup(0);
}

void SpawnWave::StartGroup(int index) {
    mIsSending = true;
    indexListEnemy = index;
    indexAmountEnemyInList = 0;
    countTime = 0;
    timeActive = infoWave->listEnemys[size_t(index)].delaySpawm;
}

void SpawnWave::UpdateDelaySpawnWave(float deltaTime) {
    if (isActiveWaitActive) {
        countTimeWaitActive -= deltaTime;
        if (countTimeWaitActive > 0) return;
        isActive = isActiveWaitActive = false;
        if (MayStart(*infoWave)) StartSpawn();
    }
    if (!isActive) return;
    countTime += deltaTime;
    if (countTime < timeActive) return;
    if (mIsSending)
        SpawmEnemy();
    else
        StartGroup(0);
}

void SpawnWave::SpawmEnemy() {
    const InfoEnemyWave& group = infoWave->listEnemys[size_t(indexListEnemy)];
    if (indexAmountEnemyInList < group.amount) SendUnit(*infoStage, group, indexAmountEnemyInList);
    if (++indexAmountEnemyInList < group.amount)
        countTime = 0;
    else if (indexListEnemy + 1 < int(infoWave->listEnemys.size()))
        StartGroup(indexListEnemy + 1);
    else if (infoWave->isLoop && MayStart(*infoWave))
        StartLoopSpawn();
    else
        isActive = false;
}
