/*
 * Sets a stance when the action starts and turns the unit in each update, to its target or, when
 * steered without auto-targeting, to the side the stick is pushed. Most of these actions leave
 * their end to the record's conditions; the exceptions end by a timer, by recovered stamina or for
 * want of a target to attack.
 */
#include "ai/actions/StanceActions.h"

#include "units/movement/MotionUnit.h"
#include "units/records/TriggerCheckActionAI.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"

void ActionDungNhin::Show() { Motion().IdleActive(); }

void ActionDungNhin::UpdateAction(float deltaTime) {
    TimedAction::UpdateAction(deltaTime);
    if (const BaseUnit* target = Target()) FaceAndLookAt(*target);
}

void ActionTired::Start() { Motion().TiredStaminaActive(); }

void ActionTired::UpdateAction(float) {
    if (const BaseUnit* target = Target()) FaceAndLookAt(*target);
    const InfoStaminaUnit& stamina = unit.infoUnit.infoStaminaUnit;
    // A unit that does not use stamina never passes this check, so for it only the conditions end
    // the rest.
    if (stamina.isUseStamina && !stamina.isRegenStamina) EndAction();
}

void ActionActive::Start() {
    if (TypeKH() == TypeManager::KEHOACH_SIT || TypeKH() == TypeManager::KEHOACH_DROP_OIL)
        Motion().ActiveStopToActiveAction();
}

// The trigger is lowered before the end codes run, while the plan that TypeKH asks about is still
// the running one.
void ActionActive::EndAction() {
    if (TypeKH() == TypeManager::KEHOACH_SIT) Triggers().sitTrigger = false;
    if (TypeKH() == TypeManager::KEHOACH_DROP_OIL) Triggers().dropOilTrigger = false;
    ActionAI::EndAction();
}

void ActionIdleAutoAtk::Start() { unit.actionUnit->IdleAction(); }

void ActionIdleAutoAtk::UpdateAction(float) {
    if (!Own().isAutoTarget) return;
    if (const BaseUnit* target = Target())
        FaceAndLookAt(*target);
    else  // The aim comes to rest.
        unit.actionUnit->LookTargetPosition(Own().position, Own().position, 0, Own().facingRight);
}

void ActionRunAutoAtk::Start() { unit.actionUnit->RunAction(); }

void ActionRunAutoAtk::UpdateAction(float deltaTime) {
    if (Own().isAutoTarget) return ActionIdleAutoAtk::UpdateAction(deltaTime);
    // A stick at rest, or pushed straight up or down, leaves the facing as it was.
    const float push = unit.motitionData.directionJoystick.x;
    if (unit.motitionData.activeJoystick && push != 0)
        Motion().DoiMatTarget(Own().position + engine::Vec3(push > 0 ? 1.f : -1.f, 0));
}

void ActionStandAtkAutoAtk::Attack() {
    const BaseUnit* target = Target();
    if (!target) return EndAction();
    // The aim is stored before the attack starts. Attack runs once per action; later updates only
    // turn the unit.
    AimAt(*target);
    FaceAndLookAt(*target);
    Motion().AutoAttackActive(target->trMySelf, target->baseUnitData.position);
}

void ActionStandAtkAutoAtk::Start() {
    Attack();
    unit.actionUnit->IdleAction();
}

void ActionStandAtkAutoAtk::UpdateAction(float) {
    if (const BaseUnit* target = Target()) FaceAndLookAt(*target);
}

void ActionRunAtkAutoAtk::Start() {
    Attack();
    // Attack may have ended the action for lack of a target, and then no run may start.
    if (!isEndAction) unit.actionUnit->RunAction();
}
