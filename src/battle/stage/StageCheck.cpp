#include "battle/stage/StageCheck.h"

#include "model/Config.h"
#include "model/ConfigGP.h"
#include "model/design/Rows.h"
#include "model/design/TypeManager.h"
#include "model/design/unit/ManagerInfoUnit.h"

namespace {

std::string AtIndex(const std::string& list, size_t index) {
    return list + "[" + std::to_string(index) + "]";
}

bool IsKnownUnit(int id) {
    return engine::Resources::Find("Unit/U" + std::to_string(id), {".json"}) &&
           engine::Resources::Find(ManagerInfoUnit::strSrc + std::to_string(id), {".json"});
}

bool IsKnownBarrier(int idSkin) {
    return bool(engine::Resources::Find("BaseZombie/ImgZBase" + std::to_string(idSkin) + "_1", {".json"}));
}

}  // namespace

void StageCheck::CheckAll() {
    CheckMode();
    CheckEntries(mStage.listEnemysStart, "listEnemysStart");
    CheckWaves(mStage.waves, "waves");
    CheckWaves(mStage.listEventWaves, "listEventWaves");
    CheckWaves(mStage.listTriggerWaves, "listTriggerWaves");
    CheckSurfaces();
}

void StageCheck::NeedPoint(int id, const std::string& place) {
    if (mStage.GetIndexPosSpawn(id) >= 0) return;
    Note(place, "spawn point", id);
    engine::Vec3 middle{0, (ConfigGP::yMinMap + ConfigGP::yMaxMap) / 2};
    mStage.arrInfoPosSpawn.push_back({.id = id, .type = TypeManager::TYPE_SPAWN_POS_SINGLE, .pos = middle});
}

void StageCheck::CheckMode() {
    int mode = mStage.typeModeGame;
    if (Config::IsMissionMode(mode) || Config::IsWorldMode(mode) || mode == Config::TYPE_MODE_BOSS ||
        mode == Config::TYPE_MODE_DESTROY_BARRIER_PVP || mode == Config::TYPE_MODE_DAY_LANE)
        return;
    Note("typeModeGame", "mode", mode);
    mStage.typeModeGame = Config::TYPE_MODE_DESTROY_BARRIER;
}

void StageCheck::CheckWaves(std::vector<InfoWave>& waves, const std::string& name) {
    for (size_t i = 0; i < waves.size(); ++i)
        CheckEntries(waves[i].listEnemys, AtIndex(name, i) + ".listEnemys");
}

void StageCheck::CheckEntries(std::vector<InfoEnemyWave>& entries, const std::string& name) {
    for (size_t i = 0; i < entries.size(); ++i)
        if (entries[i].amount > 0) CheckEntry(entries[i], AtIndex(name, i));
}

void StageCheck::CheckEntry(InfoEnemyWave& entry, const std::string& place) {
    bool isKnown = IsKnownUnit(entry.id);
    if (!isKnown || entry.typeTag < TypeManager::TAG_INDEX_ALLY ||
        entry.typeTag > TypeManager::TAG_INDEX_SOUL) {
        Note(place, isKnown ? "side" : "unit", isKnown ? entry.typeTag : entry.id);
        entry.amount = 0;
        return;
    }
    if (entry.id == Config::ID_CB_BASE_ZOMBIE && !IsKnownBarrier(entry.idSkin))
        Note(place, "barrier look", std::exchange(entry.idSkin, 1));
    if (entry.infoPosSpawnCustom.type <= 0) NeedPoint(entry.indexPosition, place);
    if (!entry.isTriggerWave) return;
    std::erase_if(entry.dkTriggerWave, [&](const DKTriggerWave& trigger) {
        if (FindRow(mStage.listTriggerWaves, &InfoWave::id, trigger.indexWaveTrigger)) return false;
        Note(place, "trigger wave", trigger.indexWaveTrigger);
        return true;
    });
}

void StageCheck::CheckSurfaces() {
    size_t index = 0;
    std::erase_if(mStage.infoArrSurfaceStart, [&](const InfoSurfaceStart& area) {
        bool isKnown =
            area.id >= TypeManager::ID_AREA_SURFACE_OIL && area.id <= TypeManager::ID_AREA_SURFACE_MEDKIT;
        if (!isKnown) Note(AtIndex("infoArrSurfaceStart", index), "ground area", area.id);
        ++index;
        return !isKnown;
    });
}

void StageCheck::Note(const std::string& place, const std::string& missing, int id) {
    faults.push_back(mFile + ": " + place + ": no " + missing + " " + std::to_string(id));
}
