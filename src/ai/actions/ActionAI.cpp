/*
 * Runs the life of an action and gives its subclasses their view of the unit. StartAction ties the
 * object to a record, clears what the last run left and calls the subclass's Start; EndAction
 * marks the end and carries out the record's end codes. The record is kept by pointer, so it must
 * outlive the run, and StartAction must come before anything that reads it.
 */
#include "ai/actions/ActionAI.h"

#include "ai/plans/ControlPlanAI.h"
#include "ai/targets/UnitFindTargetSystem.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/base/Random.h"
#include "units/damage/InfoMySelf.h"
#include "units/movement/MotionUnit.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

// Start comes last because it may end the action at once; a reset after it would wipe out that
// end.
void ActionAI::StartAction(InfoActionAI& record) {
    infoActionAI = &record;
    isEndAction = false;
    countTimeActive = countTimeReAction = 0;
    // The key is kept, not a pointer, so TargetAtStart looks the unit up afresh each time.
    mKeyTargetAtStart = Own().keyDicMainTarget;
    for (auto* groups : {&record.dkEndAction, &record.dkAction})
        for (ListConditionAction& group : *groups) ConditionAction::SetupRandomDKs(group.dkActions);
    Start();
}

void ActionAI::EndAction() {
    isEndAction = true;
    for (int code : infoActionAI->typeActionEnd) RunEndCode(code);
}

void ActionAI::RunEndCode(int code) {
    switch (code) {
        case TypeManager::TYPE_ACTIONEND_DELETE_MYSELF:
            if (unit.idUnit == Config::ID_CB_BASE_ALLY)
                unit.GetObject()->SetActive(false);
            else
                unit.actionUnit->DieBienMatLuon();
            break;
        case TypeManager::TYPE_ACTIONEND_ADD_IN_BATTLE:
            unit.UnHideInBattle();
            break;
        case TypeManager::TYPE_ACTIONEND_FINDTARGET:
            // Asks for a new search, and meanwhile turns to the target that the unit still has.
            unit.triggerMethodBaseUnitData.findTarget = true;
            if (const BaseUnit* target = Target()) Motion().DoiMatTarget(target->baseUnitData.position);
            break;
    }
}

BaseUnitData& ActionAI::Own() const { return unit.baseUnitData; }
MotionUnit& ActionAI::Motion() const { return *unit.motionUnit; }
TriggerCheckActionAI& ActionAI::Triggers() const { return unit.Triggers(); }
int ActionAI::TypeKH() const { return unit.Plans().khActive.typeKH; }
BaseUnit* ActionAI::Target() const { return UnitFindTargetSystem::TargetOf(unit); }

BaseUnit* ActionAI::TargetAtStart() const {
    return mKeyTargetAtStart > 0 ? MainGamePlay::Instance->GetUnitDic(mKeyTargetAtStart) : nullptr;
}

void ActionAI::AimAt(const BaseUnit& target) const {
    Own().SetPostionTarget(target.baseUnitData.position, target.Key(), target.baseUnitData.typeVatThe);
}

// Own facingRight is read after DoiMatTarget, so a turn made there already counts for the look.
void ActionAI::FaceAndLookAt(const BaseUnit& target) const {
    const engine::Vec3 there = target.baseUnitData.position;
    Motion().DoiMatTarget(there);
    unit.actionUnit->LookTargetPosition(Own().position, there, target.infoMyself->basedata.heightHalf,
                                        Own().facingRight);
}

void ActionAI::HoldStill(bool hold) const { unit.motitionData.isStopMoveByAction = hold; }

float ActionAI::DrawDuration() const {
    const float least = infoActionAI->minIndex, most = infoActionAI->maxIndex;
    return least == most ? least : engine::Random::Range(least, most);
}

// The check precedes the adding: for a duration of 0.5 and steps of 0.2 the count goes 0.2, 0.4,
// 0.6, and the fourth call returns true. A duration of 0 passes on the first call. Once the action
// is over it returns false.
bool ActionAI::HasRunFor(float duration, float deltaTime) {
    if (isEndAction) return false;
    const bool hasPassed = countTimeReAction >= duration;
    countTimeReAction = hasPassed ? 0 : countTimeReAction + deltaTime;
    return hasPassed;
}
