#include "battle/stage/ControlStageBase.h"

#include <algorithm>

#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/CountTimeFinish.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/spawning/ElementInfoSpawnUnit.h"
#include "battle/spawning/UnitFactory.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "model/ConfigGP.h"
#include "model/art/GPAssetsCollection.h"
#include "units/unit/BaseUnit.h"

namespace {

constexpr engine::Vec3 kPlaceOfBackground{0, 0, 950};
constexpr engine::Vec3 kPlacesOfWeather[] = {{0, 7, 700}, {0, 7, 0}, {-15, 0, 0}};

engine::Object* SetOut(const engine::Object* original, engine::Vec3 place) {
    if (!original) return nullptr;
    engine::Object* copy = original->Copy(nullptr, original->Name());
    copy->SetPosition(place);
    copy->SetActive(true);
    return copy;
}

}  // namespace

bool ControlStageBase::SetupInfo() {
    MainGamePlay::Instance->SetupCountDicCountUnit();
    SetupInfoStage();
    Config::typeModeInGame = infoStage.typeModeGame;
    ConfigGP::sizeMinCamera =
        infoStage.minSizeCamera != 0 ? infoStage.minSizeCamera : ConfigGP::defauntSizeMinCamera;
    SetupWeatherEffect();
    return true;
}

void ControlStageBase::SetupInfoStage() {
    objBg = SetOut(GPAssetsCollection::instance().GetPrefabBG(infoStage.idBG), kPlaceOfBackground);
    MainGamePlay::Instance->LoadPath(infoStage.idBG);
    for (const InfoDoor& door : infoStage.listDoor) {
        if (door.type == TypeManager::TYPE_DOOR_PLAYER_SPAWN)
            listDoorPlayerSpawn.push_back(door);
        else if (door.type == TypeManager::TYPE_DOOR_MOVE_TO_STAGE)
            listDoorCheck.push_back(door);
        else if (door.type >= TypeManager::TYPE_DOOR_COMPLETE_STAGE &&
                 door.type <= TypeManager::TYPE_DOOR_OPEN_SHOP)
            MainGamePlay::Instance->AddInfoDoor(door);
        else
            engine::Log::Error("Fall load stage : type door nay chua co': " + std::to_string(door.type));
    }
}

void ControlStageBase::SetupWeatherEffect() {
    size_t index = size_t(infoStage.typeEffect - 1);
    if (index < std::min(arrEffectMap.size(), std::size(kPlacesOfWeather)))
        effectWeather = SetOut(arrEffectMap[index], kPlacesOfWeather[index]);
}

engine::Vec3 ControlStageBase::GetPositionSpawnPlayer() const {
    return listDoorPlayerSpawn.empty() ? engine::Vec3() : listDoorPlayerSpawn.front().position;
}

void ControlStageBase::SetUpDicCountUnit(std::map<int, int>& dicCount, std::vector<int>& listIdUnitMap) {
    auto count = [&](const InfoEnemyWave& entry, int amount) {
        if (entry.amount <= 0) return;
        dicCount[entry.id] += amount;
        if (std::ranges::count(listIdUnitMap, entry.id) == 0) listIdUnitMap.push_back(entry.id);
        if (entry.isBoss) MainGamePlay::Instance->AcativeIsBossMission();
    };
    for (const InfoEnemyWave& entry : infoStage.listEnemysStart) count(entry, 1);
    for (const auto* waves : {&infoStage.waves, &infoStage.listEventWaves, &infoStage.listTriggerWaves})
        for (const InfoWave& wave : *waves)
            for (const InfoEnemyWave& entry : wave.listEnemys) count(entry, entry.amount);
}

void ControlStageBase::StartSetupStage() {
    if (Config::typeModeInGame == Config::TYPE_MODE_DESTROY_BARRIER_PVP) return SetupPVP();
    if (Config::typeModeInGame == Config::TYPE_MODE_BOSS) SetupPlayerForBoss();
    SetupStartSurfaces();
    SetupLightning();
    SetupStartUnit();
    SetupEventWave();
    indexWave = 0;
    StartSpawmWave();
}

void ControlStageBase::SetupStartSurfaces() {
    for (const InfoSurfaceStart& area : infoStage.infoArrSurfaceStart) {
        engine::Vec2 place = area.infoPosSpawnCustom.pos;
        MainGamePlay::Instance->controlPoolsGP->CreateSurface({.idSurface = area.id,
                                                               .posSurface = {place, place.y + Config::tamZ},
                                                               .levelSurface = area.level,
                                                               .timeHideAdd = area.timeHideAdd});
    }
}

// Of several zones the last one counts.
void ControlStageBase::SetupLightning() {
    for (const WeatherInfo& weather : infoStage.weatherStage.weatherInfo)
        if (weather.id == TypeManager::ID_WEATHER_LIGHTING) mLightning = weather;
    if (mLightning.id != TypeManager::ID_WEATHER_LIGHTING) return;
    CountTimeFinish::mInstance->SetInfo(engine::Random::Range(mLightning.minTime, mLightning.maxTime),
                                        {this, &ControlStageBase::StrikeLightning}, nullptr, true,
                                        mLightning.minTime, mLightning.maxTime);
}

void ControlStageBase::StrikeLightning(int /*key*/) {
    auto zone = engine::Rect::Around(mLightning.pos, mLightning.size);
    float x = engine::Random::Range(zone.min.x, zone.max.x);
    float y = engine::Random::Range(zone.min.y, zone.max.y);
    MainGamePlay::Instance->AddElementInfoSpawnSurfaceArea(
        {.idSurface = TypeManager::ID_AREA_SURFACE_LIGHTING,
         .posSurface = {x, y, y + Config::tamZ},
         .levelSurface = mLightning.level});
}

void ControlStageBase::SetupStartUnit() {
    for (InfoEnemyWave& entry : infoStage.listEnemysStart) {
        SetTalkUnit(entry);
        for (int index = 0; index < entry.amount; ++index) {
            engine::Vec3 place = entry.infoPosSpawnCustom.type > 0
                                     ? entry.infoPosSpawnCustom.GetPosSpawn()
                                     : infoStage.GetPosSpawnByIdPosSpawn(entry.indexPosition);
            BaseUnit* unit = UnitFactory::SpawmUnit(entry.id, place);
            if (!unit) continue;
            unit->SetInfoUnit(entry, index, true, false, false);
            if (entry.typeTag == TypeManager::TAG_INDEX_ALLY) MainGamePlay::Instance->FirstSpawmUnitPlayer();
        }
    }
}
