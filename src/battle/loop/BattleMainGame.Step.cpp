/*
 * Runs one step of a battle as a fixed chain of phases over the shared list of units. One phase
 * leaves requests as flags in a unit's records and a later one takes them, so moving a phase can
 * shift an effect into the next step. The hit phase gathers the path requests that the path phase
 * solves right after it. The motion phase fills an array of directions that the main phase reads
 * with the same index as the unit list, so that list must not shrink between the two.
 */
#include "battle/loop/BattleMainGame.h"
#include "ai/paths/SystemUpdatePathfindingUnit.h"
#include "ai/plans/ControlPlanAI.h"
#include "ai/plans/CoreMainGameHelper.h"
#include "ai/targets/UnitFindTargetSystem.h"
#include "battle/camera/CameraShake.h"
#include "battle/stage/ControlStageBase.h"
#include "battle/steering/JoystickBase.h"
#include "engine/base/Prefetch.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/damage/CheckBeHitSystem.h"
#include "units/damage/InfoMySelf.h"
#include "units/damage/StaminaUnitSystem.h"
#include "units/effects/EffectOnUnit.h"
#include "units/ground/BaseArea.h"
#include "units/ground/UnitAreaJoinSystem.h"
#include "units/movement/AwarenessUnitSystem.h"
#include "units/movement/CheckMoveCollSystem.h"
#include "units/movement/MotionUnit.h"
#include "units/movement/MotionUpdateSystem.h"
#include "units/movement/SystemKoTrungUnit.h"
#include "units/overhead/HpBarUnit.h"
#include "units/overhead/SpeechUnit.h"
#include "units/overhead/UnitTalkSystem.h"
#include "units/projectiles/BulletController.h"
#include "units/projectiles/BulletMoveSystem.h"
#include "units/skills/BoPhatSkillUpdateSystem.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/skills/SkillUpdateUnitSystem.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

namespace {

// A crowd does not fit into the cache. In three stages, since each finds its addresses in the one before.
void PrefetchUnitsBefore(const std::vector<BrainUnit*>& brains, size_t place) {
    using engine::Prefetch;
    // place is unsigned, so place - 4 would wrap round for 0 to 3. The last four units of a walk
    // get no hints, which costs only time.
    if (place < 4) return;
    Prefetch(brains[place - 4]);

    // This entry is really read, not just hinted at. In a walk from the back at place 10, entry 6
    // is requested and entry 8 is read, which was requested at place 12.
    const BrainUnit& soon = *brains[place - 2];
    const BaseUnit& unit = *soon.baseUnit;
    Prefetch(&unit, 3);
    Prefetch(&unit.baseUnitData, 3);
    Prefetch(&unit.triggerMethodBaseUnitData);
    Prefetch(soon.controlPlanAI);

    // At place 10 this is entry 9, whose unit was requested at place 11, so its pointers should be
    // at hand by now.
    const BaseUnit& next = *brains[place - 1]->baseUnit;
    Prefetch(next.controlSkillUnit);
    Prefetch(next.infoMyself);
    Prefetch(next.hpbar);
    Prefetch(next.motionUnit);
}

}  // namespace

// One step. Each phase is over before the next begins, so this order is also the order of all effects.
void BattleMainGame::UpdateInBattle(float deltaTime) {
    // A paused step leaves everything as it is, the battle clock and the camera shake included.
    if (Config::stageGamePlay == Config::STAGE_GAMEPLAY_PAUSE) return;
    timePlayBattle += deltaTime;
    cameraShake->UpdateMe(deltaTime);
    unitTalkSystem->UpdateMe(deltaTime);

    // What was set off before arrives.
    UpdateSkillsBetweenPlans();
    UpdateBullets(deltaTime);
    UpdateHits(deltaTime);
    if (joystickInput) joystickInput->UpdateMe(deltaTime);
    // Needs the list that UpdateHits has just filled, and must come before UpdateBaseUnit, which
    // follows the paths found.
    UpdatePaths();
    UpdateAreaSurface(deltaTime);

    // The units take stock, decide and act.
    UpdateBaseUnit(deltaTime);
    StaminaUnitSystem::UpdateSystem(listBrainUnit, deltaTime);
    UpdateTriggerAddRage();
    // The planner gets the fixed AI tick, not the deltaTime of this step.
    coreMainGameHelper->UpdatePlanUnit(listBrainUnit, BattleClock::kAiTickSeconds);
    UpdateSkillsAndGround(deltaTime);

    // They move, and what they asked for is done.
    UpdateMotion(deltaTime);
    UpdateMainUnit();
    if (isTriggerControlUnit) TriggerActiveControlUnit();
    LateUpdateUnits();
    UpdateCheckLinkMount();

    // The field ages, and newcomers arrive for the next step.
    UpdateActive(listBaseArea, deltaTime);
    UpdateActive(listEffectOnUnit, deltaTime);
    UpdateActive(listSpeechUnit, deltaTime);
    controlStage->UpdateMe(deltaTime);
    UpdateListElementInfoSpawnUnit();
}

// Calls act for each running unit, from the end of the list to its start. The index only falls, so
// units appended by act are not visited. act must not remove entries, since the size is read once;
// that is left to LateUpdateUnits.
template <class Act>
void BattleMainGame::ForUnitsNewestFirst(Act act) {
    for (size_t i = listBrainUnit.size(); i-- > 0;) {
        PrefetchUnitsBefore(listBrainUnit, i);
        if (listBrainUnit[i]->IsRunning()) act(*listBrainUnit[i]->baseUnit);
    }
}

void BattleMainGame::UpdateSkillsBetweenPlans() {
    for (BrainUnit* brain : listBrainUnit) {
        if (!brain->IsRunning()) continue;
        BaseUnit& unit = *brain->baseUnit;
        // The flag is read and cleared before the call, so a request raised again during the call
        // is not wiped here.
        if (std::exchange(unit.triggerMethodBaseUnitData.isTriggerCuongCheSkillDestroy, false))
            unit.otherHelp->ActiveDmgUnitSkillCuongChe();
        if (!unit.controlPlanAIData.triggerJustEndKh) continue;
        const TriggerCheckActionAI& triggers = brain->controlPlanAI->triggerCheckActionAI;
        bool hasSkillWaiting = triggers.activeSkillTuTat || triggers.touchSkillTuTat;
        // Needs a main target, whose key is above 0, and no skill already waiting in the plan's
        // triggers. The flag below is cleared even if this check fails, so a missed chance is not
        // made up later.
        if (unit.baseUnitData.keyDicMainTarget > 0 && unit.controlSkillUnit && !hasSkillWaiting)
            unit.controlSkillUnit->CheckSKillActive(TypeManager::SKILL_TYPE_PASS_ATTACK);
        unit.controlPlanAIData.triggerJustEndKh = false;
    }
}

// The emitters run before the loop, so bullets they add to the list are placed in this step too.
// UpdatePosition must not add or remove bullets, as that would break the iterators of the loop.
void BattleMainGame::UpdateBullets(float deltaTime) {
    bulletMoveSystem->UpdateBulletMoseSystem(listBulletController, deltaTime);
    boPhatSkillUpdateSystem->UpdateBoPhat(listBrainUnit, deltaTime);
    for (BulletController* bullet : listBulletController) bullet->UpdatePosition(deltaTime);
}

// Those who are still on their feet afterwards also hand in their requests for a path.
void BattleMainGame::UpdateHits(float deltaTime) {
    // These are bare pointers into units of the step before, some of which may have left since.
    infoPathfindingUnits.clear();
    ForUnitsNewestFirst([&](BaseUnit& unit) {
        int state = unit.baseUnitData.actionState;
        if (state == TypeManager::UNIT_STATE_DIE || state == TypeManager::UNIT_STATE_FACE_DIE) return;
        unit.UpdateMeSystemDPS(deltaTime);
        for (const DamageIntoUnit& hit : checkBeHitSystem->CheckVaChamAll(unit)) unit.BeHitActive(hit);

        InfoPathfindingUnit& request = unit.infoPathfindingUnit;
        if (!unit.baseUnitData.isActiveMovePathfinding || !request.isActiveFindPath) return;
        // The search starts from the cell where the unit is now. The list holds a pointer to the
        // unit's own record, where UpdateBaseUnit later looks for the path.
        request.pathfindingParams.startPosition = unit.baseUnitData.girdPosNow;
        infoPathfindingUnits.push_back(&request);
    });
}

void BattleMainGame::UpdatePaths() {
    if (isMapPathfinding && !infoPathfindingUnits.empty()) pathfinding->UpdateSystem(infoPathfindingUnits);
}

void BattleMainGame::UpdateAreaSurface(float deltaTime) {
    for (BaseArea* area : listBaseArea) area->UpdateCollArea(deltaTime);
}

void BattleMainGame::UpdateBaseUnit(float deltaTime) {
    // The candidates are built anew in each step, so a unit that has stopped running drops out by
    // not being added below.
    unitFindTargetSystem->ClearCandidates();
    ForUnitsNewestFirst([&](BaseUnit& unit) {
        unit.UpdateMe(deltaTime);
        motionUpdateSystem->UpdateMotion(*unit.motionUnit, deltaTime);
        unit.brainUnit->UpdateBrainUnit(deltaTime);
        InfoPathfindingUnit& path = unit.infoPathfindingUnit;
        // Below 0 there is no cell to head for yet, and the request stays active so that
        // UpdateHits can hand it in again. Once followed, it is reset and not taken twice.
        if (path.isActiveFindPath && path.pathFollow.pathIndex >= 0) {
            HeadForPathCell(unit);
            path.ResetValue();
        }
        unitFindTargetSystem->AddCandidate(unit);
    });
}

void BattleMainGame::UpdateSkillsAndGround(float deltaTime) {
    ForUnitsNewestFirst([&](BaseUnit& unit) {
        skillUpdateUnitSystem->UpdateSkillUnit(unit, deltaTime);
        unitAreaJoinSystem->UpdateCheckJoinArea(unit.Key());
        unitAreaJoinSystem->UpdateAllSurFace(&unit, unit.infoAreaJoinData, deltaTime);

        TriggerMethodBaseUnitData& asked = unit.triggerMethodBaseUnitData;
        // Unlike the flags below, this one is cleared after the call: a request raised inside it
        // is dropped, and so is one on a unit without a skill controller.
        if (asked.activeSkill && unit.controlSkillUnit) unit.controlSkillUnit->ActiveSkillTrigger();
        asked.activeSkill = false;
        if (std::exchange(asked.areaFireWaitHide, false)) unit.AreaFireWaitHideTrigger();
        if (std::exchange(asked.touchEventSkill, false)) unit.TouchEventSkillTrigger();
        if (std::exchange(asked.dieBienMatLuon, false)) unit.DieBienMatLuonActive();
        // Deletion comes last, so the other requests of the same step are served first.
        if (std::exchange(asked.deleteUnit, false)) unit.DeleteUnitTrigger();
    });
}

void BattleMainGame::UpdateMotion(float deltaTime) {
    awarenessUnitSystem->UpdateDataUnit(listBrainUnit, deltaTime);
    motionUpdateSystem->UpdateMoveUnit(listBrainUnit, deltaTime);
    // Each side is handed over as a list of its own. GetListUnit leaves out the bases.
    for (int side :
         {TypeManager::TAG_INDEX_ALLY, TypeManager::TAG_INDEX_ZOMBIE, TypeManager::TAG_INDEX_ENEMY})
        systemKoTrung->UpdateCheckKoTrung(GetListUnit(side));
    checkMoveCollSystem->UpdateCheckMoveColl(listBrainUnit, resultDirectionMove, resultOffsetMove);
}

void BattleMainGame::UpdateMainUnit() {
    CheckActiveBtnControlDongBo();
    // Counts the directions, not the units: one who joined after UpdateMotion has no direction yet
    // and waits for the next step.
    for (size_t i = resultDirectionMove.size(); i-- > 0;) {
        PrefetchUnitsBefore(listBrainUnit, i);
        if (!listBrainUnit[i]->IsRunning()) continue;
        BaseUnit& unit = *listBrainUnit[i]->baseUnit;
        UnitUpdateRequests(unit);
        UnitUpdateMoveInMain(unit, resultDirectionMove[i]);
        if (unit.baseUnitData.IsRidden()) UnitUpdateLinkMount(unit);
        UnitUpdateJoinDoor(unit);
        // Reset last, so that the calls above can still read the flags. What is set on the unit
        // after this is there for the next step.
        unit.triggerMethodBaseUnitData.ResetValue();
    }
}

void BattleMainGame::UnitUpdateRequests(BaseUnit& unit) {
    TriggerMethodBaseUnitData& asked = unit.triggerMethodBaseUnitData;
    // Comes first, so the IsDead checks below judge the unit as this call leaves it.
    if (asked.isHsUnit) unit.ActiveHsUnit();

    ControlPlanAI& plans = unit.Plans();
    if (unit.controlPlanAIData.isCuongCheEndKH && !unit.IsDead()) plans.CuongCheEndKH();
    if (unit.controlPlanAIData.isEndKHHienTai && !unit.IsDead()) plans.EndKHHienTai();
    // Starts after both endings. If one step asks to end a plan and to start another, the new one
    // is not ended at once.
    if (asked.triggerStartKh) plans.StartKHActive(asked.isTriggerPlan, asked.indexPlan);
    unit.controlPlanAIData.ResetValue();
}

// The only place where units leave the list: each may take itself out.
void BattleMainGame::LateUpdateUnits() {
    // Walking from the back lets a unit take itself out: if entry 3 of 0 to 4 goes, only entry 4
    // moves, which has had its turn, and 2 is next. Units that are not running are visited as
    // well.
    for (size_t i = listBrainUnit.size(); i-- > 0;) {
        BaseUnit& unit = *listBrainUnit[i]->baseUnit;
        // One who blows itself up or is taken by a skill never falls, and may be the last of its side.
        if (unit.isDieAc) CheckDieUnitToCheckFinishGame(&unit);
        unit.LateUpdateBase();
        unit.LateUpdateUnitDelay();
    }
}

// The ceasefire is set before the plans end, so whatever EndPlan sets off already finds it in
// force. Keys are above 0, so a target of -1 means none.
void BattleMainGame::ActiveCeasefire() {
    Config::stageGamePlay.SetCeasefire(true);
    ForUnitsNewestFirst([&](BaseUnit& unit) {
        unit.EndPlan();
        unitFindTargetSystem->SetTarget(unit, -1);
    });
}
