#include <algorithm>

#include "battle/hud/ControlUIGamePlay.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/spawning/UnitFactory.h"
#include "battle/stage/InfoDoorData.h"
#include "battle/world/HeroAbilities.h"
#include "battle/world/WorldControlStage.h"
#include "units/overhead/HpBarUnit.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

// The road of a run: the first pick; then for each stage the fight, the door, the picks that the stage grants
// and the next stage; and after the last one its end. A stage of a world that is tried alone ends like the
// last.

namespace {

constexpr float kSecondsToLeave =
    3600;  // in which no fire on the ground may strand a run that has won its fight

DataPlayerInWorldSave& Run() { return WorldControlStage::dataPlayerInWorldSave(); }

// Also who rides, and stands in no army's list.
std::vector<BaseUnit*> Party() {
    std::vector<BaseUnit*> party;
    for (const BrainUnit* brain : MainGamePlay::Instance->listBrainUnit) {
        const BaseUnitData& data = brain->baseUnit->baseUnitData;
        if (data.myRace == TypeManager::TAG_INDEX_ALLY && data.typeVatThe == TypeManager::VATTHE_UNIT &&
            !brain->baseUnit->infoUnit.basedata.isMount && !brain->baseUnit->IsDead())
            party.push_back(brain->baseUnit);
    }
    return party;
}

}  // namespace

// The first of the party is in the player's hands, as the stage before has left him. His fellows look after
// themselves.
void MainGamePlay::SetupWorldStage() {
    if (!WorldControlStage::IsRunning()) Run() = {};
    mKillsCount = Run().kills;
    std::vector<BaseUnit*> party = Party();
    auto first =
        std::ranges::find_if(party, [](const BaseUnit* unit) { return unit->infoUnit.isCanControl; });
    if (first == party.end()) return;
    BaseUnit& hero = **first;
    ActiveAutoSpawnUnit();
    SetActiveControlUnit(hero.Key());
    TriggerActiveControlUnit();
    RefeshBonusByAbilitiesSkill();
    if (Run().hpPlayer > 0) hero.unitHpData.hp = std::min(Run().hpPlayer, hero.unitHpData.maxHp);
    hero.hpbar->StayShown(hero.unitHpData);  // the run hangs on it
    if (Run().idMountUse > 0) BringMount(hero, Run().idMountUse);

    // Where nobody has to fall, the way out is open from the start.
    bool isQuiet =
        Config::typeModeInGame == Config::TYPE_MODE_REST || (isFinalWave() && isClearAllEnemyUnit());
    auto isWayOut = [](const InfoDoorData& door) {
        return door.basedata.isOpen && door.basedata.type == TypeManager::TYPE_DOOR_COMPLETE_STAGE;
    };
    if (isQuiet && std::ranges::none_of(listDoorCompleteStage, isWayOut))
        ActiveCompleteClearStageModeAutoAttack();
    if (!WorldControlStage::IsRunning() || !Run().isActiveFirstPick) return;
    if (std::ranges::none_of(party, [](const BaseUnit* unit) { return HeroAbilities::Shoots(*unit); }))
        WorldControlStage::DropAbilitiesForShots();
    Run().SetIndexShowPickSkill(1);
    OfferAbilities();
}

void MainGamePlay::BringMount(const BaseUnit& hero, int idMount) {
    BaseUnit* mount = UnitFactory::SpawmUnit(idMount, hero.baseUnitData.position);
    if (!mount) return;
    mount->SetInfoUnit({.id = idMount, .amount = 1, .typeTag = TypeManager::TAG_INDEX_ALLY, .rank = 1}, 0,
                       true, false, false);
    ActiveLinkMount(mount->Key(), hero.Key());
}

void MainGamePlay::RefeshBonusByAbilitiesSkill() {
    for (BaseUnit* hero : Party()) HeroAbilities::Give(*hero, Run().listIdAbilitiesSkillPick);
}

// ---- the end of a stage

void MainGamePlay::CompleteNextStageInWorld() {
    if (!WorldControlStage::IsRunning()) return;
    BaseUnit* hero = GetUnitDic(keyUnitControl);
    if (!hero || hero->IsDead() || hero->isHpZero) {  // he has fallen together with the last of his foes
        WorldControlStage::ResetWorld();
        return SetupLose();
    }
    hero->ActiveImmbonus(kSecondsToLeave);
    ActiveCompleteClearStageModeAutoAttack();
}

// With its last foe the run is won, and paid: whatever happens before the popup shows, nothing is lost.
void MainGamePlay::ActiveEndWorld() {
    ShowRewardCompleteStage();
    SetupWin();
}

void MainGamePlay::ActiveCompleteStageInWorld() {
    if (WorldControlStage::GetStageInWorldNow() != 0) return OfferAbilities();
    WorldControlStage::ResetWorld();
    SetupWin();
}

void MainGamePlay::GoToNextStage() {
    Run().secondsPlayed += timePlayBattle;
    Run().kills = KillsWithFalling();
    if (const BaseUnit* hero = GetUnitDic(keyUnitControl)) Run().SetupHpNextStage(hero->unitHpData.hp);
    controlUI->LoadNextStage();
}

// ---- picks

void MainGamePlay::OfferAbilities() {
    if (Run().indexShowPick > 0) WorldControlStage::ActivePickAbilitySkill();
    if (!Run().listIdAbilitiesRdPick.empty()) {
        PauseGame();
        return controlUI->ShowPickAbility(Run().listIdAbilitiesRdPick, {this, &MainGamePlay::TakeAbility});
    }
    if (!Run().isActiveFirstPick) return GoToNextStage();
    Run().SetIsActiveFirstPick(false);
    RefeshBonusByAbilitiesSkill();
    ResumeGame();
}

void MainGamePlay::TakeAbility(int idAbility) {
    WorldControlStage::PickedAbilitySkill(idAbility);
    OfferAbilities();
}

void MainGamePlay::OpenShowPickAbilitiesSkillArmory() {
    if (Run().listIdAbilitiesRdPickArmory.empty()) return WorldControlStage::PickedAbilitySkillArmory({});
    controlUI->ShowPickAbility(Run().listIdAbilitiesRdPickArmory,
                               {this, [this](int idAbility) {
                                    WorldControlStage::PickedAbilitySkillArmory({idAbility});
                                    RefeshBonusByAbilitiesSkill();
                                }});
}
