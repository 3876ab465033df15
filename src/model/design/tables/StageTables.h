/*
 * Describes a stage as rows that point to each other. An InfoStageDefinition leads by ids to its
 * waves, these to their entries, and the entries to their triggers; weather, surfaces and drops
 * hang on the stage in the same way. The trigger and drop rows derive from their records and
 * follow them, while the others list their fields by hand, so a field added to such a record must
 * be added here too.
 */
#pragma once
#include "model/design/stage/InfoStage.h"

// The flat tables of stages. Lists of numbers hold the ids of rows of the other tables.

struct DKTriggerWaveDefinition : DKTriggerWave {
    int id = 0;
    FIELDS_WITH_BASE(DKTriggerWaveDefinition, DKTriggerWave, id)
};
// Has no following wave, although InfoEnemyWave keeps its dkTriggerHelp as DKTriggerWave.
struct DKTriggerHelpDefinition : DKTriggerHelp {
    int id = 0;
    FIELDS_WITH_BASE(DKTriggerHelpDefinition, DKTriggerHelp, id)
};
struct InfoDropItemDefinition : InfoDropItem {
    int id = 0;
    FIELDS_WITH_BASE(InfoDropItemDefinition, InfoDropItem, id)
};

struct InfoSurfaceStartDefinition {
    int id = 0;
    // Separate from id, which numbers the row: the same kind of surface can lie in several rows.
    int idSurface = 0;
    int level = 0;
    int indexPosition = 0;
    float timeHideAdd = 0;
    FIELDS(InfoSurfaceStartDefinition, id, idSurface, level, indexPosition, timeHideAdd)
};

struct WeatherInfoDefinetion {
    int id = 0;
    int idWeather = 0;
    int level = 0;
    float minTime = 0, maxTime = 0;
    FIELDS(WeatherInfoDefinetion, id, idWeather, level, minTime, maxTime)
};
// One step between stage and weather: the stage names one such row, and that row names any number
// of WeatherInfoDefinetion rows.
struct WeatherStageInfoDefinition {
    int id = 0;
    std::vector<int> weatherInfo;
    FIELDS(WeatherStageInfoDefinition, id, weatherInfo)
};

struct InfoEnemyWaveDefinition {
    int id = 0;
    int idUnit = 0;
    int amount = 0;
    float delaySpawm = 0;
    // There is no infoPosSpawnCustom among these columns, so a place of the entry's own cannot be
    // written here.
    int indexPosition = 0;
    int rank = 0, level = 0;
    int typeTag = 0;
    bool isBoss = false;
    bool isFirstTalk = false;
    std::string contentTalk;
    float timeShowTalk = 0;
    int atkAdd = 0, hpAdd = 0;
    float speedAdd = 0, atkSpeedAdd = 0;
    int luckAdd = 0;
    bool isTriggerWave = false;
    std::vector<int> dkTriggerWave;
    bool isTriggerHelp = false;
    std::vector<int> dkTriggerHelp;
    FIELDS(InfoEnemyWaveDefinition, id, idUnit, amount, delaySpawm, indexPosition, rank, level, typeTag,
           isBoss, isFirstTalk, contentTalk, timeShowTalk, atkAdd, hpAdd, speedAdd, atkSpeedAdd, luckAdd,
           isTriggerWave, dkTriggerWave, isTriggerHelp, dkTriggerHelp)
};

// Without columns for amountActive and isLoop; the defaults of InfoWave mean no limit and no loop.
struct InfoWaveDefinition {
    int id = 0;
    int typeWave = 0;
    float delayWave = 0, delaySpawm = 0;
    std::vector<int> listEnemys;
    FIELDS(InfoWaveDefinition, id, typeWave, delayWave, delaySpawm, listEnemys)
};

struct InfoStageDefinition {
    int id = 0;
    int idStage = 0;
    int idRoad = 0;
    int typeEffect = 0;
    int typeModeGame = 0;
    int hpBase = 0;
    // A single id and not a list, since a stage holds just one weather record; the same goes for
    // infoDropItem.
    int weatherStage = 0;
    std::vector<int> infoArrSurfaceStart;
    std::string name;
    int infoDropItem = 0;
    std::vector<int> listEnemysStart, waves, listEventWaves, listTriggerWaves;
    FIELDS(InfoStageDefinition, id, idStage, idRoad, typeEffect, typeModeGame, hpBase, weatherStage,
           infoArrSurfaceStart, name, infoDropItem, listEnemysStart, waves, listEventWaves, listTriggerWaves)
};
