/*
 * Decides what a unit's death means for the battle and, in world mode, carries a cleared stage
 * through to its exit door. CheckDieUnitToCheckFinishGame sorts each death by mode: army battle,
 * world stage, or a battle over bases. A cleared world stage is ended first and then passes
 * through two chained delayed calls before CompleteNextStageInWorld runs. What the next stage
 * needs is written to the run's save, with isSaveCompleteMap and isShowPosrtNext marking what is
 * already done.
 */
#include <algorithm>

#include "battle/loop/MainGamePlay.h"
#include "battle/stage/ControlStageBase.h"
#include "battle/stage/InfoDoorData.h"
#include "battle/world/WorldControlStage.h"
#include "engine/time/Routine.h"
#include "model/ConfigGP.h"
#include "model/art/GPAssetsCollection.h"
#include "units/unit/BaseUnit.h"

namespace {

constexpr int kCellsToExitDoor = 6;

}  // namespace

bool BattleMainGame::CheckDieUnitToCheckFinishGame(BaseUnit* unit) {
    MainGamePlay& game = *MainGamePlay::Instance;
    if (Config::stageGamePlay.IsOver()) {
        bool isLoser = unit->IsAlly() && (unit->IsBase() || unit->Key() == keyUnitControl);
        // The loss is booked before its popup is due. SetupLose waits for the death call in which
        // the fallen base or hero has isDieAc set.
        if (isLoser && unit->isDieAc && Config::stageGamePlay.outcome() == BattleState::Outcome::Lost)
            game.SetupLose();
        return false;
    }
    if (MainGamePlay::IsArmyBattle()) {
        // CheckWinGame judges both armies, so it serves for a fallen ally too. While allies are
        // still spawning, an ally's death is not judged at all.
        if (unit->IsFoe() || (unit->IsAlly() && !Config::isAllySpawning)) game.CheckWinGame(unit);
        return false;
    }
    if (Config::IsWorldMode(Config::typeModeInGame)) return CheckFinishWorldStage(*unit);

    if (!unit->IsBase() || !game.CheckFinishGame(unit)) return false;
    if (unit->IsAlly()) game.CheckLoseGame(unit);
    if (unit->IsFoe()) game.CheckWinGame(unit);
    return true;
}

bool BattleMainGame::HasBase(int idGroup, const BaseUnit* dead) const {
    return std::ranges::any_of(GetListBase(idGroup), [&](int key) {
        // The dead base is left out by pointer, so the answer holds even while its key is still
        // listed.
        const BaseUnit* base = GetUnitDic(key);
        return base && base != dead && base->unitHpData.hp > 0;
    });
}

bool BattleMainGame::isFinalWave() const { return controlStage->CheckEndNormalWave(); }

bool BattleMainGame::CheckFinishWorldStage(const BaseUnit& dead) {
    // Nobody else could walk on to the next stage.
    if (dead.Key() == keyUnitControl) return ActiveWorldLose(), true;
    // Returns true even if another allied base still stands, so true does not by itself mean that
    // the stage is over.
    if (dead.IsAlly() && dead.IsBase()) {
        if (!HasBase(TypeManager::TAG_INDEX_ALLY, &dead)) ActiveWorldLose();
        return true;
    }
    // isShowPosrtNext is set once the exit door is placed, so a foe that dies later cannot clear
    // the stage again.
    if (!dead.IsFoe() || isShowPosrtNext || !isFinalWave()) return false;
    // Must come before the check below, which wants the enemy list empty and would still find this
    // foe in it.
    RemoveListEnemyInBattle(&dead);
    if (!isClearAllEnemyUnit()) return false;

    Config::stageGamePlay.End(BattleState::Outcome::Cleared);
    if (WorldControlStage::IsFinishWorld()) {
        ActiveEndWorld();
        WorldControlStage::ResetWorld();
    }
    engine::Time::SetScale(ConfigGP::timeScaleSlowEndWorld);
    engine::Routines::CallLater(ConfigGP::timeEndWorldSlow, {this, &BattleMainGame::ActiveSlowWorldComplete});
    return true;
}

void BattleMainGame::ActiveWorldLose() {
    // Passing the truck as the dead one keeps it from counting as a standing base. Otherwise the
    // hero's death beside a healthy truck would book no loss.
    MainGamePlay::Instance->CheckLoseGame(MainGamePlay::Instance->baseUnitA);
    WorldControlStage::ResetWorld();
}

void BattleMainGame::ActiveSlowWorldComplete() {
    engine::Time::SetScale(1);
    engine::Routines::CallLater(ConfigGP::timeEndWorldSauSlow,
                                {this, &BattleMainGame::CompleteNextStageInWorld});
}

void BattleMainGame::ActiveSaveCompleteMap() {
    isSaveCompleteMap = true;
    int mode = controlStage->infoStage.typeModeGame;
    DataPlayerInWorldSave& run = WorldControlStage::dataPlayerInWorldSave();
    run.SetIndexShowPickSkill(WorldControlStage::GetAmountSkillCompStageInWorldNow());
    WorldControlStage::CompleteStage(mode);
    // A rest stage leaves the mount entry of the run as it was; other modes set it to -1.
    if (mode != Config::TYPE_MODE_REST) run.SetupMountNextStage(-1);
    if (const BaseUnit* hero = GetUnitDic(keyUnitControl)) run.SetupHpNextStage(hero->unitHpData.hp);
}

void BattleMainGame::ShowRewardCompleteStage() {
    // The flag is set inside ActiveSaveCompleteMap, so repeated calls complete the stage in the
    // save only once.
    if (!isSaveCompleteMap) ActiveSaveCompleteMap();
}

void BattleMainGame::CreateDoorCompleteStage() {
    infoDoorCompleStage =
        std::make_unique<InfoDoor>(InfoDoor{.type = TypeManager::TYPE_DOOR_COMPLETE_STAGE, .size = {1, 1}});
}

void BattleMainGame::AddInfoDoor(const InfoDoor& door) {
    listDoorCompleteStage.emplace_back(door);
    const GPAssetsCollection& assets = GPAssetsCollection::instance();
    // Looks count from 1: TYPE_DOOR_COMPLETE_STAGE itself gives 1, the type after it 2.
    int look = door.type - TypeManager::TYPE_DOOR_COMPLETE_STAGE + 1;
    engine::Object* picture = door.isOpen ? assets.GetPrefabDoor(look) : nullptr;
    engine::Vec2 place = door.position;
    if (picture) picture->Copy(nullptr, "Door")->SetPosition({place, place.y + Config::tamZ});
}

// The hero gets back what its abilities give it after a stage, and the door to the next one opens near it.
void BattleMainGame::ActiveCompleteClearStageModeAutoAttack() {
    BaseUnit* hero = GetUnitDic(keyUnitControl);
    if (!hero) return;
    RefeshBonusByAbilitiesSkill();
    if (int healed = hero->infoUnit.GetHpRegenEndStage(); healed > 0) hero->RegenhpByValue(healed);
    // Stored after the healing, so that the next stage starts with the health gained here.
    WorldControlStage::dataPlayerInWorldSave().SetupHpNextStage(hero->unitHpData.hp);

    if (!infoDoorCompleStage) CreateDoorCompleteStage();
    engine::Vec2 place = GetPosInRange(hero, kCellsToExitDoor, kCellsToExitDoor);
    // Has to be set before AddInfoDoor, which gives a picture only to an open door.
    infoDoorCompleStage->isOpen = true;
    infoDoorCompleStage->position = {place, place.y + Config::tamZ};
    AddInfoDoor(*infoDoorCompleStage);
    isShowPosrtNext = true;
}
