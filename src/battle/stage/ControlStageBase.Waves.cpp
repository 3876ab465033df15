#include <algorithm>

#include "battle/loop/MainGamePlay.h"
#include "battle/stage/ControlStageBase.h"
#include "engine/base/Log.h"
#include "engine/data/Resources.h"

void ControlStageBase::UpdateMe(float deltaTime) {
    if (!isUpdate || Config::stageGamePlay == Config::STAGE_GAMEPLAY_FINISH ||
        Config::stageGamePlay == Config::STAGE_GAMEPLAY_CEASEFIRE)
        return;
    if (stateSpawmWave != WaveState::Idle) UpdateNormalWave(deltaTime);
    UpdateEventWaves(deltaTime);
    if (isHasEventWave) CheckWaveWarning();
}

// ---- Normal waves, one after the other

void ControlStageBase::StartSpawmWave() {
    indexListEnemy = 0;
    stateSpawmWave = CheckEndNormalWave() ? WaveState::Idle : WaveState::Waiting;
    if (!CheckEndNormalWave()) timeActive = infoStage.waves[size_t(indexWave)].delayWave;
}

void ControlStageBase::UpdateNormalWave(float deltaTime) {
    if (countTime >= timeActive) {
        bool isWaiting = stateSpawmWave == WaveState::Waiting;
        if (isWaiting && infoStage.waves[size_t(indexWave)].typeWave == TypeManager::TYPE_SPAWN_WAVE_CLEAR &&
            !MainGamePlay::Instance->isClearAllEnemyUnit())
            return;
        countTime = 0;
        if (isWaiting)
            StartSpawmListE();
        else
            SpawmEnemy();
    }
    countTime += deltaTime;
}

// Begins the group at indexListEnemy, or after the last one the next wave.
void ControlStageBase::StartSpawmListE() {
    const InfoWave& wave = infoStage.waves[size_t(indexWave)];
    if (indexListEnemy >= int(wave.listEnemys.size())) {
        ++indexWave;
        return StartSpawmWave();
    }
    stateSpawmWave = WaveState::Sending;
    indexAmountEnemyInList = 0;
    timeActive = wave.delaySpawm + wave.listEnemys[size_t(indexListEnemy)].delaySpawm;
}

void ControlStageBase::SpawmEnemy() {
    const InfoEnemyWave& group = infoStage.waves[size_t(indexWave)].listEnemys[size_t(indexListEnemy)];
    if (group.amount > 0) SpawnWave::SendUnit(infoStage, group, indexAmountEnemyInList);
    if (++indexAmountEnemyInList < group.amount) return;
    ++indexListEnemy;
    StartSpawmListE();
}

// ---- Event and trigger waves, side by side

const InfoWave* ControlStageBase::LastWaveOf(const InfoStage& stage) {
    return Config::IsMissionMode(stage.typeModeGame)
               ? engine::Resources::Load<InfoWave>("Datas/HelpData/LastWave")
               : nullptr;
}

void ControlStageBase::SetupEventWave() {
    if (const InfoWave* last = LastWaveOf(infoStage)) {
        // Nobody would live to see a later one.
        std::erase_if(infoStage.listEventWaves,
                      [&](const InfoWave& wave) { return wave.delayWave >= last->delayWave; });
        infoStage.listEventWaves.push_back(*last);
    }
    std::ranges::stable_sort(infoStage.listEventWaves, {}, &InfoWave::delayWave);
    countTimeEventWave = 0;
    AwaitEventWave(0);
}

void ControlStageBase::AwaitEventWave(int index) {
    indexEventWave = index;
    isHasEventWave = index < int(infoStage.listEventWaves.size());
    timeWarningNow = -1;
    if (isHasEventWave) timeSpawmEventWave = infoStage.listEventWaves[size_t(index)].delayWave;
}

void ControlStageBase::UpdateEventWaves(float deltaTime) {
    countTimeEventWave += deltaTime;
    if (isHasEventWave && timeSpawmEventWave <= countTimeEventWave) {
        listSpawnWaveEvent.emplace_back(infoStage.listEventWaves[size_t(indexEventWave)], infoStage)
            .StartSpawn();
        if (objWarning) objWarning->SetActive(false);
        MainGamePlay::Instance->ActiveSpecialWave();
        AwaitEventWave(indexEventWave + 1);
    }
    std::erase_if(listSpawnWaveEvent, [](const SpawnWave& wave) { return !wave.isActive; });
    for (size_t i = listSpawnWaveEvent.size(); i-- > 0;)
        listSpawnWaveEvent[i].UpdateDelaySpawnWave(deltaTime);
}

void ControlStageBase::ActiveTriggerWave(int idTrigger, float delay) {
    auto wave = std::ranges::find(infoStage.listTriggerWaves, idTrigger, &InfoWave::id);
    if (wave == infoStage.listTriggerWaves.end())
        engine::Log::Error("Ko co trigger wave : " + std::to_string(idTrigger));
    else if (SpawnWave::MayStart(*wave))
        listSpawnWaveEvent.emplace_back(*wave, infoStage).StartSpawn(delay);
}
