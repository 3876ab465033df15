/*
 * Joins a unit to its own hub of events and does what follows when an attack or skill starts or
 * lands. JoinHub lets the hub's events set actionState or call back into the unit, so AI, motion
 * and figure need not know it. An attack may first pass CheckConvertAttack, which can swap it for
 * a skill's attack. When the animation reaches its moments, stamina is spent, and a unit that runs
 * dry is told to rest.
 */
#include "units/unit/BaseUnit.h"
#include "ai/plans/ControlPlanAI.h"
#include "engine/base/Log.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BrainUnit.h"

void BaseUnit::JoinHub() {
    ActionUnit& hub = *actionUnit;
    // Takes and drops whatever arguments an event carries, so one helper serves events of
    // different signatures.
    auto switchTo = [this](int state) {
        return [this, state](auto&&...) { baseUnitData.actionState = state; };
    };
    hub.IdleAction.Add(switchTo(TypeManager::UNIT_STATE_IDLE));
    hub.RunAction.Add(switchTo(TypeManager::UNIT_STATE_RUN));
    hub.TiredAction.Add(switchTo(TypeManager::UNIT_STATE_TIRED));
    hub.AppearAction.Add(switchTo(TypeManager::UNIT_STATE_APPEAR));
    hub.DisobeyAction.Add(switchTo(TypeManager::UNIT_STATE_DISOBEY));
    hub.TouchSkillUnit.Add(switchTo(TypeManager::UNIT_STATE_ACTIVE_SKILL));
    hub.SkillAction.Add(switchTo(TypeManager::UNIT_STATE_ACTIVE_SKILL));
    hub.AttackAction.Add({this, &BaseUnit::SwitchToAttack});

    hub.DieAction.Add({this, &BaseUnit::UnitDie});
    hub.FaceDieAction.Add(switchTo(TypeManager::UNIT_STATE_FACE_DIE));
    // Joined after the switch above, so the state is already FACE_DIE when the death is settled.
    hub.FaceDieAction.Add([this](float) { HelpDieActive(); });
    hub.DieBienMatLuon.Add({this, &BaseUnit::DieBienMatLuon});
    hub.ResetPool.Add({this, &BaseUnit::ResetPoolUnit});

    hub.SetStartPosSkill.Add([this](engine::Vec3 pos) { posStartSkill = pos; });
    hub.SetDirectLookPosition.Add({&awarenessUnitData, &AwarenessUnitData::SetDirectionLookAt});
    hub.EndActiveSkill.Add({&baseUnitData, &BaseUnitData::triggerEndSkillActive});
    hub.EndAttackActive.Add({&baseUnitData, &BaseUnitData::triggerEndAttackActive});
    hub.EndActiveCharge.Add({&baseUnitData, &BaseUnitData::triggerEndChargeActive});
    hub.EndActiveAppear.Add({&baseUnitData, &BaseUnitData::triggerEndActiveAppear});
    hub.ActiveEffect.Add({this, &BaseUnit::ActiveEffectOnUnit});
    hub.ActiveAttack.Add({this, &BaseUnit::ActiveAttackUnit});
    hub.ActiveSkill.Add({this, &BaseUnit::ActiveSkillUnit});
}

TriggerCheckActionAI& BaseUnit::Triggers() const { return Plans().triggerCheckActionAI; }

void BaseUnit::SwitchToAttack(int idAttack, bool isOutDataMy, bool isUseSkillOnAttack, engine::Object*) {
    // Without a skill the key is -1, whatever keySkillUse still holds.
    baseUnitData.SetIdAttackNow(idAttack, isOutDataMy, isUseSkillOnAttack ? baseUnitData.keySkillUse : -1);
    baseUnitData.actionState = TypeManager::UNIT_STATE_ATTACK;
}

// Changes its arguments in place, and leaves them alone when no skill is due. The attack is
// counted before the skills are asked, so this one is included.
void BaseUnit::CheckConvertAttack(int& idAttack, bool& isOutDataMy, bool& isUseSkillOnAttack) {
    ++baseUnitData.countAttackUnit;
    const InfoSkillUnitData* skill =
        controlSkillUnit ? controlSkillUnit->GetSkillCountAttackActive() : nullptr;
    if (!skill) return;
    baseUnitData.countAttackUnit = 0;
    const InfoSkillUnit& design = skill->basedata;
    if (design.idSkill == TypeManager::IDSKILL_CONVERT_ATTACK) {
        // The design counts attacks from 1, the unit from 0: attack 3 becomes place 2.
        idAttack = design.idAttack - 1;
        isOutDataMy = design.isDataOutMy;
        isUseSkillOnAttack = true;
    } else {
        engine::Log::Error("ERORRRRR : ko co id skill: " + std::to_string(design.idSkill));
    }
    baseUnitData.SetIdSkillNow(skill->keySkillInList, 0, 0, 0, 0);
}

void BaseUnit::ActiveAttackUnit(int countEventAttack) {
    if (IsDead()) return;
    otherHelp->AttackActive(countEventAttack);
    // Stamina is paid at moment 0 alone, so an attack with three moments costs as much as one with
    // a single moment.
    if (countEventAttack == 0 && infoUnit.infoStaminaUnit.canStopRegen)
        SpendStamina(infoUnit.infoStaminaUnit.staminaUseAttack);
}

void BaseUnit::ActiveSkillUnit(int countEventAttack) {
    if (countEventAttack == 0 && infoUnit.infoStaminaUnit.canStopRegen)
        SpendStamina(infoUnit.infoStaminaUnit.staminaUseSkill);
}

void BaseUnit::SpendStamina(int cost) {
    if (!infoUnit.infoStaminaUnit.isUseStamina || cost == 0) return;
    // The cost must come off first, as the check below reads the state that this leaves.
    infoUnit.infoStaminaUnit.AddStamina(-cost);
    CheckActiveRegenStamina();
}

// An exhausted unit finishes its blow before it rests.
void BaseUnit::CheckActiveRegenStamina() {
    bool isExhausted = infoUnit.infoStaminaUnit.isRegenStamina;
    // Written both ways, so a tired trigger left from before is cleared once the unit is no longer
    // exhausted.
    Triggers().tiredStaminaTrigger = isExhausted;
    if (!isExhausted) return;
    infoUnit.ActiveRegenStamina();
    const ControlPlanAI& plans = Plans();
    if (plans.TypeActionNow() != TypeManager::ACTION_NONE && !plans.IsAttackOrSkillRunning()) EndPlan();
}
