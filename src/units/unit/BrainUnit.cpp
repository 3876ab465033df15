#include "units/unit/BrainUnit.h"
#include "ai/plans/ControlPlanAI.h"
#include "ai/targets/UnitFindTargetSystem.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/damage/ManagerCollision.h"
#include "units/movement/MotionUnit.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"

REGISTER_COMPONENT(BrainUnit)

void BrainUnit::SetupInfo() {
    baseUnit = GetComponent<BaseUnit>();
    actionUnit = GetComponent<ActionUnit>();
    motionUnit = GetComponent<MotionUnit>();
    controlPlanAI = GetComponent<ControlPlanAI>();
    controlPlanAI->SetupStart({this, &BrainUnit::EndActionActive}, {this, &BrainUnit::StartActionActive});
    controlPlanAI->FistSetup();
    actionUnit->SetTimeScale.Add({this, &BrainUnit::SetTimeScale});
    controlPlanAI->Setup();
}

void BrainUnit::EndActionActive() {
    stateBrain = 0;
    baseUnit->otherHelp->attackColl->GetObject()->SetActive(false);
}

// Only the heroes of a mission press forwards so; others turn round for their target.
void BrainUnit::UpdateBrainUnit(float) {
    if (timeScale <= 0 || !baseUnit->IsAlly() || !MainGamePlay::IsMission()) return;
    if (controlPlanAI->TypeActionNow() != TypeManager::ACTION_NONE &&
        !controlPlanAI->IsAttackOrSkillRunning())
        CheckTargetVuotQua();
}

void BrainUnit::CheckTargetVuotQua() {
    MainGamePlay& battle = *MainGamePlay::Instance;
    const BaseUnitData& unit = baseUnit->baseUnitData;
    const BaseUnit* target = unit.isLockTarget ? nullptr : battle.GetUnitDic(unit.keyDicMainTarget);
    // Who looks both ways would pick the same one again at once, and never get to move.
    if (!target || unit.isFindAllMap) return;
    float ahead = target->baseUnitData.position.x - unit.position.x;
    if (!(baseUnit->IsAlly() && ahead < 0) && !(baseUnit->IsFoe() && ahead > 0)) return;
    battle.unitFindTargetSystem->SetTarget(*baseUnit, -1);
    baseUnit->triggerMethodBaseUnitData.findTarget = true;
}

void BrainUnit::ResetPool() {
    managerCollision->ResetPool();
    controlPlanAI->ResetPool();
    stateBrain = 0;
    timeScale = 1;
}
