#pragma once
#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "model/design/stage/InfoEnemyWave.h"
#include "model/design/stage/InfoPosSpawn.h"

// Weather over a part of the field.
struct WeatherInfo {
    int id = 0;  // an ID_WEATHER_ of TypeManager
    int level = 0;
    float minTime = 0, maxTime = 0;  // between two strikes
    engine::Vec3 pos;
    engine::Vec2 size, halfSize;
    FIELDS(WeatherInfo, id, level, minTime, maxTime, pos, size, halfSize)
};

struct WeatherStageInfo {
    std::vector<WeatherInfo> weatherInfo;
    FIELDS(WeatherStageInfo, weatherInfo)

    const WeatherInfo* GetWeather(int idWeather) const;
};

// A ground area that lies there from the start.
struct InfoSurfaceStart {
    int id = 0;  // an ID_AREA_SURFACE_ of TypeManager
    int level = 0;
    InfoPosSpawn infoPosSpawnCustom;
    float timeHideAdd = 0;  // its whole life in seconds
    FIELDS(InfoSurfaceStart, id, level, infoPosSpawnCustom, timeHideAdd)
};

struct InfoDoor {
    int type = 0;  // a TYPE_DOOR_ of TypeManager
    bool isOpen = false;
    engine::Vec3 position;
    engine::Vec2 size;
    std::vector<int> listRdMoveStage;  // where it leads
    std::vector<DKTriggerWave> dkOpen, dkClose;
    engine::Vec2 sizeHalf;
    FIELDS(InfoDoor, type, isOpen, position, size, listRdMoveStage, dkOpen, dkClose, sizeHalf)
};

// What fallen enemies leave: for each thing a chance in percent, the seconds until the next one, and the most
// there can be.
struct InfoDropItem {
    int rateDropGold = 0;
    float timeRespawnGold = 0;
    int maxIndexDropGold = 0;
    int rateDropFood = 0;
    float timeRespawnFood = 0;
    int maxIndexDropFood = 0;
    int rateDropBonus = 0;
    float timeRespawnBonus = 0;
    int maxIndexDropBonus = 0;
    FIELDS(InfoDropItem, rateDropGold, timeRespawnGold, maxIndexDropGold, rateDropFood, timeRespawnFood,
           maxIndexDropFood, rateDropBonus, timeRespawnBonus, maxIndexDropBonus)
};

// A battle as it is written down: the field, who stands on it, and who comes when. The editor writes these
// files, the battle reads them.
struct InfoStage {
    int id = 0;
    int idBG = 0;  // the background, from 1, and its path map
    int idRoad = 0;
    std::string name;
    int typeEffect = 0;    // weather over everything: 0 none, 1 to 3
    int typeModeGame = 0;  // a TYPE_MODE_ of Config
    int hpBase = 0;
    float statsBonusAtkEnemy = 0, statsBonusHpEnemy = 0;  // kept by the editor; a world has its own
    float minSizeCamera = 0;                              // 0: as usual
    std::vector<int> listKeyUnitStart;                    // all fixed keys of its units
    std::vector<InfoPosSpawn> arrInfoPosSpawn;
    WeatherStageInfo weatherStage;
    std::vector<InfoSurfaceStart> infoArrSurfaceStart;
    std::vector<InfoDoor> listDoor;
    InfoDropItem infoDropItem;
    std::vector<InfoEnemyWave> listEnemysStart;
    std::vector<InfoWave> waves;             // one after the other
    std::vector<InfoWave> listEventWaves;    // at fixed times, announced
    std::vector<InfoWave> listTriggerWaves;  // when something happens
    FIELDS(InfoStage, id, idBG, idRoad, name, typeEffect, typeModeGame, hpBase, statsBonusAtkEnemy,
           statsBonusHpEnemy, minSizeCamera, listKeyUnitStart, arrInfoPosSpawn, weatherStage,
           infoArrSurfaceStart, listDoor, infoDropItem, listEnemysStart, waves, listEventWaves,
           listTriggerWaves)

    // None when there is no such resource, which the log then says.
    static std::optional<InfoStage> CreateFromJSON(const std::string& path);
    // Calls the visitor with each entry that it places or sends.
    template <class Visit>
    void ForEachEntry(Visit visit) const {
        std::ranges::for_each(listEnemysStart, visit);
        for (const auto* list : {&waves, &listEventWaves, &listTriggerWaves})
            for (const InfoWave& wave : *list) std::ranges::for_each(wave.listEnemys, visit);
    }
    int GetIndexPosSpawn(int idCheck) const;  // -1 for none
    // The origin when there is no such point.
    engine::Vec3 GetPosSpawnByIdPosSpawn(int idPosSpawn) const;
};

// A stage kept as a resource of its own, with a name for authors.
struct SetInfoStageScriptable {
    std::string idStage;
    InfoStage infoStage;
    FIELDS(SetInfoStageScriptable, idStage, infoStage)
};

// The spawn points of a new stage: the resource "Datas/HelpData/listPosDefaunt".
struct HelpMapDefaunt {
    std::vector<InfoPosSpawn> arrInfoPosSpawn;
    FIELDS(HelpMapDefaunt, arrInfoPosSpawn)
};

// How a battle begins: the resource "Datas/HelpData/InfoFirstGame".
struct InfoFirstSetupGame {
    float timeRegenEnergy = 0;  // seconds for a point of energy, before the food cart helps
    int startEnergy = 0;        // the truck's level decides instead
    int startRage = 0;
    FIELDS(InfoFirstSetupGame, timeRegenEnergy, startEnergy, startRage)

    static std::optional<InfoFirstSetupGame> CreateFromJSON(const std::string& path);
};
