#include "battle/stage/InfoDoorData.h"

#include <algorithm>

#include "battle/loop/MainGamePlay.h"
#include "battle/world/WorldControlStage.h"
#include "engine/base/Log.h"

namespace {

void OpenArmory() {
    if (!WorldControlStage::IsRunning())
        return engine::Log::Warning("The armory stays closed: it opens only in a run through a world");
    const DataPlayerInWorldSave& run = WorldControlStage::dataPlayerInWorldSave();
    if (run.indexStageInWorld == run.stageVuaNhanSkillArmory) return;
    if (!run.isActivePickAbilitiesSkillArmory) WorldControlStage::ActivePickAbilitySkillArmory();
    MainGamePlay::Instance->OpenShowPickAbilitiesSkillArmory();
}

void LeaveStage() {
    if (!Config::IsWorldMode(Config::typeModeInGame)) return;
    if (Config::typeModeInGame != Config::TYPE_MODE_REST)
        WorldControlStage::dataPlayerInWorldSave().SetupMountNextStage(-1);
    MainGamePlay& game = *MainGamePlay::Instance;
    if (game.isSaveCompleteMap) return;
    game.ActiveSaveCompleteMap();
    game.ActiveCompleteStageInWorld();
}

}  // namespace

bool InfoDoorData::CheckJoinDoor(int keyUnit, engine::Vec3 position) {
    if (!basedata.isOpen) return false;
    if (!engine::Rect::Around(basedata.position, basedata.size).Contains(position)) {
        std::erase(listKeyUnitJoined, keyUnit);
        return false;
    }
    if (std::ranges::find(listKeyUnitJoined, keyUnit) == listKeyUnitJoined.end()) {
        listKeyUnitJoined.push_back(keyUnit);
        ActiveDoor();
    }
    return true;
}

void InfoDoorData::ActiveDoor() const {
    if (basedata.type == TypeManager::TYPE_DOOR_OPEN_ARMORY)
        OpenArmory();
    else if (basedata.type == TypeManager::TYPE_DOOR_COMPLETE_STAGE)
        LeaveStage();
    else if (basedata.type != TypeManager::TYPE_DOOR_OPEN_SHOP)
        engine::Log::Error("Chua co active door nay : type : " + std::to_string(basedata.type));
}
