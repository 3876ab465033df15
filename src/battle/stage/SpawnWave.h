#pragma once
#include "engine/base/Math.h"

struct InfoEnemyWave;
struct InfoStage;
struct InfoWave;

// One run of an event or trigger wave, beside the stage's normal waves and beside other such runs.
class SpawnWave {
public:
    SpawnWave(InfoWave& infoWave, const InfoStage& infoStage) : infoWave(&infoWave), infoStage(&infoStage) {}

    // At its spawn point, or at a place of its own where the stage has no point of that id.
    static engine::Vec3 PlaceOf(const InfoStage& stage, const InfoEnemyWave& group);
    // Orders one unit of a wave's group to its spawn point.
    static void SendUnit(const InfoStage& stage, const InfoEnemyWave& group, int indexInAmount);
    static bool MayStart(const InfoWave& wave);  // it has not used up its runs

    void StartSpawn(float delay);
    void StartSpawn();
    void UpdateDelaySpawnWave(float deltaTime);

    bool isActive = true;

private:
    void StartLoopSpawn();
    void StartGroup(int index);
    void SpawmEnemy();

    InfoWave* infoWave;
    const InfoStage* infoStage;
    bool isActiveWaitActive = false;  // the run itself is still to start
    float countTimeWaitActive = 0;
    bool mIsSending = false;  // else waiting before the first group
    float countTime = 0, timeActive = 0;
    int indexListEnemy = 0, indexAmountEnemyInList = 0;
};
