#pragma once
#include <map>
#include <vector>

#include "battle/stage/SpawnWave.h"
#include "engine/scene/Object.h"
#include "model/design/stage/InfoStage.h"
#include "units/effects/KeyedTimer.h"

namespace engine {
class Text;
}

// Plays a stage: sets out its scenery, doors, ground and first units, sends its waves, and rolls what the
// fallen leave. ControlStage adds what depends on the player: which stage, and whose army.
class ControlStageBase : public engine::Component {
public:
    std::vector<engine::Ref<engine::Object>> arrEffectMap;  // templates of the three weathers
    engine::Ref<engine::Object> parentUnit;
    engine::Ref<engine::Object> objWarning;  // counts down to an event wave
    engine::Ref<engine::Text> txtWarning, txtTimeWarning;
    FIELDS(ControlStageBase, arrEffectMap, parentUnit, objWarning, txtWarning, txtTimeWarning)

    InfoStage infoStage;
    engine::Ref<engine::Object> objBg, effectWeather;

    // ---- ControlStageBase.cpp

    // False, with a line in the log, when the stage can't be played.
    virtual bool SetupInfo();
    void StartSetupStage();
    engine::Vec3 GetPositionSpawnPlayer() const;

    std::vector<InfoDoor> listDoorPlayerSpawn, listDoorCheck;

    // ---- ControlStageBase.Waves.cpp

    void UpdateMe(float deltaTime);
    bool CheckEndNormalWave() const { return indexWave >= int(infoStage.waves.size()); }
    void ActiveTriggerWave(int idTrigger, float delay);
    // The event wave that ends a mission which would drag on for ever; none for other battles.
    static const InfoWave* LastWaveOf(const InfoStage& stage);

    bool isUpdate = true;  // the waves run

    // ---- ControlStageBase.Drops.cpp

    void CheckDropItem(engine::Vec3 pos);
    void SpawnDropGold(engine::Vec3 pos);
    void SpawnDropBonus(engine::Vec3 pos);
    void SpawnDropFood(engine::Vec3 pos);

    bool isSpawnDropGold = true, isSpawnDropFood = true;              // one may drop now
    int indexSpawnGold = 0, indexSpawnFood = 0, indexSpawnBonus = 0;  // so many did
    KeyedTimer itemCt, itemCt2;                                       // until gold, and food, may drop again

protected:
    virtual void SetUpDicCountUnit(std::map<int, int>& dicCount, std::vector<int>& listIdUnitMap);
    virtual void SetupPlayerForBoss() {}
    virtual void SetupPVP() {}
    virtual void SetupUnitAllyModeBoss() {}
    virtual void SetupStartUnit();
    virtual void SetTalkUnit(InfoEnemyWave& /*entry*/) {}
    virtual void CheckWaveWarning() {}

    bool isHasEventWave = false;  // one is still to come
    float timeSpawmEventWave = 0, countTimeEventWave = 0;
    int indexEventWave = 0;  // the next one
    int timeWarningNow = 0;  // the seconds on the banner

private:
    void SetupInfoStage();
    void SetupWeatherEffect();
    void SetupStartSurfaces();
    void SetupLightning();
    void StrikeLightning(int key);

    void SetupEventWave();
    void AwaitEventWave(int index);
    void UpdateEventWaves(float deltaTime);
    void UpdateNormalWave(float deltaTime);
    void StartSpawmWave();
    void StartSpawmListE();
    void SpawmEnemy();

    WeatherInfo mLightning;

    enum class WaveState { Idle, Waiting, Sending };
    WaveState stateSpawmWave = WaveState::Idle;
    int indexWave = 0, indexListEnemy = 0, indexAmountEnemyInList = 0;
    float countTime = 0, timeActive = 0;
    std::vector<SpawnWave> listSpawnWaveEvent;  // the event and trigger waves that are running
};
