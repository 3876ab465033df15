#include "tools/editor/stage/ToolCreateStageMap.h"

#include "engine/data/Resources.h"
#include "engine/scene/RegisterComponent.h"
#include "model/Config.h"
#include "model/design/TypeManager.h"
#include "tools/editor/stage/ToolCreateStageMapPanel.h"
#include "tools/editor/waves/UnitKeys.h"

Lens<InfoStage> ToolCreateStageMap::Stage() {
    return Lens<InfoStage>(
        [map = engine::Ref(this)] { return map && map->infoStage ? &*map->infoStage : nullptr; });
}

void ToolCreateStageMap::OnStart() {
    work = GetObject()->AddComponent<UnsavedWork>();
    work->Watch(*panel, ToolFolder::Stages(),
                [this] { return infoStage ? engine::WriteJson(*infoStage) : engine::Json(); });
}

void ToolCreateStageMap::ActiveLoadStage(InfoStage stage) {
    infoStage = std::move(stage);
    if (infoStage->arrInfoPosSpawn.empty())
        if (auto* defaults = engine::Resources::Load<HelpMapDefaunt>("Datas/HelpData/listPosDefaunt"))
            infoStage->arrInfoPosSpawn = defaults->arrInfoPosSpawn;
    for (InfoEnemyWave& entry : infoStage->listEnemysStart) GiveOwnPosition(entry);
    ActiveChangeBG(std::max(infoStage->idBG, 1));
    RefreshMarkers();
}

// So that it can be dragged by itself. As in the battle, a position that it has already comes first.
void ToolCreateStageMap::GiveOwnPosition(InfoEnemyWave& entry) const {
    InfoPosSpawn& own = entry.infoPosSpawnCustom;
    int named = infoStage->GetIndexPosSpawn(entry.indexPosition);
    if (own.type <= 0 && named >= 0) {
        const InfoPosSpawn& point = infoStage->arrInfoPosSpawn[size_t(named)];
        own = {0, point.type, point.pos, point.sizeRd, point.sizeRd / 2};
    }
    if (own.type <= 0) own.type = TypeManager::TYPE_SPAWN_POS_SINGLE;
    entry.indexPosition = -1;
}

void ToolCreateStageMap::ActiveChangeBG(int idBg) {
    infoStage->idBG = idBg;
    land->LoadBG(idBg);
    land->LoadPath(idBg);
}

bool ToolCreateStageMap::SaveStageMap() {
    if (!infoStage) return false;
    infoStage->listKeyUnitStart = UnitKeys::InUse(*infoStage);
    return work->Save();
}

void ToolCreateStageMap::LateUpdate() {
    if (!std::exchange(mMarkersAreStale, false) || !infoStage) return;
    for (const auto& marker : parentMarkers->Children()) {
        marker->SetActive(false);
        marker->Destroy();
    }
    int mode = infoStage->typeModeGame;
    truck->SetActive(Config::IsMissionMode(mode) || Config::IsWorldMode(mode));
    if (isShowPosSpawn) MarkPosSpawns();
    if (isShowUnitStart) MarkStartUnits();
    MarkSurfaces();
    MarkWeather();
    MarkDoors();
}

REGISTER_COMPONENT(ToolCreateStageMap)
