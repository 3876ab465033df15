/*
 * Decides which of a unit's skills answers an event and how its use begins. CheckSKillActive and
 * its sisters pick a skill and pass it to CheckSKillActiveResulf, which sends it by kind to one of
 * the Answer methods. Those either raise a trigger for the AI after ending the running plan, or
 * carry out the effect on the spot. The skill then becomes the current one through
 * SetCurrentSkill, unless a blow is still under way. Timers and the rage listener are switched on
 * and off together, and ResetPool clears what a battle has left behind.
 */
#include "units/skills/ControlSkillUnit.h"

#include "ai/plans/ControlPlanAI.h"
#include "battle/camera/CameraShake.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

REGISTER_COMPONENT(ControlSkillUnit)

namespace {
bool IsOneOfSkills(const InfoSkillUnitData& skill, std::initializer_list<int> ids) {
    return std::ranges::count(ids, skill.basedata.idSkill) > 0;
}
}  // namespace

// ---- Setting up

void ControlSkillUnit::SetInfo(BaseUnit& unit) {
    baseUnit = &unit;
    // This subscription belongs to the unit's making and not to FirstSetup, which runs again for
    // each battle and would subscribe again.
    unit.actionUnit->ActiveSkill.Add({this, &ControlSkillUnit::ActiveSkill});
}

void ControlSkillUnit::FirstSetup(const std::vector<InfoSkillUnit>& designs) {
    allSkillUnitData.PhanLoaiSkill(*baseUnit, designs);
}

void ControlSkillUnit::RefreshCheckSkill() {
    // The flags are only ever raised here, so a kind that has lost its last skill keeps its flag
    // until ResetPool.
    isHasRangeSkill |= !allSkillUnitData.KeysOf(TypeManager::SKILL_TYPE_IN_RANGE).empty();
    isHasTouchSkill |= !allSkillUnitData.KeysOf(TypeManager::SKILL_TYPE_TOUCH_SKILL).empty();
    baseUnit->SetupTouchSkill();
}

void ControlSkillUnit::ResetPool() {
    // The unit leaves the rage event before its skills are cleared, so no change of rage can reach
    // a pooled unit.
    ListenToRage(false);
    allSkillUnitData.ResetPool();
    mCountEventSkill = 0;
    isHasRangeSkill = isHasTouchSkill = false;
}

void ControlSkillUnit::SetActiveUpdateAllSkill() {
    allSkillUnitData.SetAllSkillUpdateActive();
    // Asked after the skills are switched on. A unit without a skill of the trigger kind stays off
    // the rage event altogether.
    ListenToRage(!allSkillUnitData.KeysOf(TypeManager::SKILL_TYPE_TRIGGER).empty());
}

void ControlSkillUnit::UnSetActiveUpdateAllSkill() {
    allSkillUnitData.UnSetAllSkillUpdateActive();
    ListenToRage(false);
}

// ---- Which skill answers

// The fallen use no skill but that of their death.
bool ControlSkillUnit::CanAct() const { return !baseUnit->isHpZero && !baseUnit->IsDead(); }

bool ControlSkillUnit::CheckSKillActive(int typeSkill, int typeAttack, int raceAttack) {
    // Death is let through because the unit already fails CanAct by the time its death skill is
    // asked for.
    if (typeSkill != TypeManager::SKILL_TYPE_DIE_SKILL && !CanAct()) return false;
    // A timed skill asks again in every step, and can wait for the one that the player has asked for.
    bool obeysPlayer = baseUnit->Triggers().touchSkillTuTat ||
                       baseUnit->Plans().khActive.typeKH == TypeManager::KEHOACH_ACTIVE_SKILL_TU_TAT_TOUCH;
    if (typeSkill == TypeManager::SKILL_TYPE_TIME_ACTIVE && obeysPlayer) return false;
    // The later kinds have roads of their own.
    bool isPicked = typeSkill <= TypeManager::SKILL_TYPE_TIME_ACTIVE &&
                    typeSkill != TypeManager::SKILL_TYPE_ACTIVE_ATTACK;
    // The choice of kinds rests on the order of the SKILL_TYPE_ numbers. A kind numbered above
    // SKILL_TYPE_TIME_ACTIVE goes on with a null skill, which gives the answer false and leaves
    // the current skill alone, though a handed-over skill is still served.
    return CheckSKillActiveResulf(typeSkill, isPicked ? GetSkill(typeSkill) : nullptr, false, typeAttack,
                                  raceAttack);
}

bool ControlSkillUnit::CheckEvadeHit(int typeAttack, int raceAttack) {
    InfoSkillUnitData* skill = CanAct() ? GetSkill(TypeManager::SKILL_TYPE_PASS_BE_ATTACK) : nullptr;
    // With no skill the first call returns false, so the null pointer is not read after the &&. A
    // summoning skill does answer the hit, yet the hit still counts, and so it is excluded here.
    return CheckSKillActiveResulf(TypeManager::SKILL_TYPE_PASS_BE_ATTACK, skill, false, typeAttack,
                                  raceAttack) &&
           skill->basedata.idSkill != TypeManager::IDSKILL_SUMMON_NEAR;
}

bool ControlSkillUnit::CheckSkillControlUnitActive(int keySkill) {
    InfoSkillUnitData* skill = allSkillUnitData.ByKey(keySkill);
    // A skill with isDangControl set takes the manual path, which raises the touch trigger
    // whatever its idSkill. Otherwise it answers by its own kind, as if the event had happened.
    // CheckUse is not asked on this road.
    return skill && CanAct() && CheckSKillActiveResulf(skill->typeSkillCurr, skill, skill->isDangControl);
}

// The result speaks for Answer alone: the manual and the link path return false even when they
// have interrupted the unit. The skill can also become current after an answer of false, so
// callers must not read false as "nothing changed".
bool ControlSkillUnit::CheckSKillActiveResulf(int typeSkill, InfoSkillUnitData* skill, bool isManual,
                                              int typeAttack, int raceAttack) {
    allSkillUnitData.UpdateInfoForSkill(typeAttack, raceAttack);
    bool answered = false;
    if (isManual)
        Interrupt(baseUnit->Triggers().touchSkillTuTat);
    else if (typeSkill == TypeManager::SKILL_TYPE_INTO_UNIT_LINK)
        AnswerLink();
    else if (skill)
        answered = Answer(typeSkill, *skill);
    // A blow that is under way and goes on must not turn into the skill's.
    bool isStriking =
        baseUnit->Plans().IsAttackOrSkillRunning() && !baseUnit->controlPlanAIData.isCuongCheEndKH;
    if (skill && !isStriking) SetCurrentSkill(*skill);
    return answered;
}

// One without an animation goes off beside whatever the unit does, which stays what it is.
void ControlSkillUnit::SetCurrentSkill(const InfoSkillUnitData& skill) {
    if (skill.indexAnimLink < 0) return;
    const InfoSkillUnit& design = skill.basedata;
    const InfoAttackUnit& attack = skill.Attack();
    BaseUnitData& data = baseUnit->baseUnitData;
    // Attack ids count from 1 and the unit's attack index from 0, so idAttack 3 selects index 2.
    // An id of 0 or less leaves the unit's present attack as it is.
    if (design.idAttack >= 1)
        data.SetIdAttackNow(design.idAttack - 1, design.isDataOutMy, skill.keySkillInList);
    data.SetIdSkillNow(skill.keySkillInList, attack.minRangeAttackX, attack.maxRangeAttackX,
                       attack.minRangeAttackY, attack.maxRangeAttackY);
    // The animation events of the new skill are counted from its own start, not on from the last
    // skill's.
    mCountEventSkill = 0;
}

// The trigger is raised after EndPlan, so nothing that ending a plan does to the triggers can undo
// it. The constant true lets an answer interrupt and report success in one statement.
bool ControlSkillUnit::Interrupt(bool& trigger) {
    baseUnit->EndPlan();
    trigger = true;
    return true;
}

// Stores the place where the main target stands now, so a target that moves or disappears later
// does not shift the aim. If the key finds no unit, the caller's point is used.
void ControlSkillUnit::AimAtTarget(engine::Vec3 withoutTarget) {
    const BaseUnit* target = MainGamePlay::Instance->GetUnitDic(baseUnit->baseUnitData.keyDicMainTarget);
    baseUnit->otherHelp->firstPosTargetOfSkill = target ? target->baseUnitData.position : withoutTarget;
}

// The aim is taken first, while the target data is still that of the plan about to be ended.
bool ControlSkillUnit::StartAimedSkill() {
    AimAtTarget(baseUnit->baseUnitData.positionTargetAttack);
    return Interrupt(baseUnit->Triggers().activeSkillTuTat);
}

bool ControlSkillUnit::Answer(int typeSkill, InfoSkillUnitData& skill) {
    switch (typeSkill) {
        case TypeManager::SKILL_TYPE_PASS_ATTACK:
            return AnswerPlanEnd(skill);
        case TypeManager::SKILL_TYPE_PASS_BE_ATTACK:
            return AnswerHit(skill);
        case TypeManager::SKILL_TYPE_TOUCH_SKILL:
            return AnswerTouch(skill);
        case TypeManager::SKILL_TYPE_DIE_SKILL:
            return AnswerDeath(skill);
        case TypeManager::SKILL_TYPE_IN_RANGE:
            return RangeSkillActive(skill);
        case TypeManager::SKILL_TYPE_TIME_ACTIVE:
            return AnswerTime(skill);
        case TypeManager::SKILL_TYPE_LINK_BUTTON:
            // Only the skill's effect is set off here. The answer stays false, since the unit's
            // plan goes on undisturbed.
            if (skill.basedata.idSkill == TypeManager::IDSKILL_ACTIVE_NOW) ActiveSkillTrigger(skill);
            return false;
        default:
            return false;
    }
}

bool ControlSkillUnit::AnswerPlanEnd(const InfoSkillUnitData& skill) {
    if (skill.basedata.idSkill == TypeManager::IDSKILL_ATTACK_SKILL_TU_TAT) return StartAimedSkill();
    if (skill.basedata.idSkill != TypeManager::IDSKILL_ATTACK) return false;
    const BaseUnitData& data = baseUnit->baseUnitData;
    // Without a target the skill aims 6 units ahead: at x = 10 and facing left, that is x = 4.
    AimAtTarget(data.position + engine::Vec3{data.facingRight ? 6.f : -6.f, 0});
    return Interrupt(baseUnit->Triggers().attackSkillTrigger);
}

bool ControlSkillUnit::AnswerHit(InfoSkillUnitData& skill) {
    switch (skill.basedata.idSkill) {
        case TypeManager::IDSKILL_DONT_BE_HIT:
            return true;
        case TypeManager::IDSKILL_IMM_EXPLOSION:
            return Interrupt(baseUnit->Triggers().immExplosionTrigger);
        case TypeManager::IDSKILL_EVADE_MELEE:
            return Interrupt(baseUnit->Triggers().evadeTrigger);
        case TypeManager::IDSKILL_SUMMON_NEAR:
            return Interrupt(baseUnit->Triggers().activeSkillTuTat);
        case TypeManager::IDSKILL_BLINK_TARGET_BACK:
            Interrupt(baseUnit->Triggers().blinkTargetBackTrigger);
            // Hidden after the interrupt, so that ending the old plan cannot come after the hiding
            // and disturb it.
            baseUnit->HideInBattle();
            return true;
        case TypeManager::IDSKILL_IMMUTE_DMG:
        case TypeManager::IDSKILL_IMMUTE_DMG_MELEE:
        case TypeManager::IDSKILL_IMMUTE_DMG_RANGE:
        case TypeManager::IDSKILL_IMMUTE_DMG_EXPLOSION:
            // Booked directly, since no plan is raised that would do it. A skill with timeActive
            // above 0 sets the unit's immunity flag from here until that time is over, which
            // covers the hits that follow.
            skill.ActiveSkill();  // too late for this hit
            return false;
        default:
            return false;
    }
}

bool ControlSkillUnit::AnswerTouch(const InfoSkillUnitData& skill) {
    // The trigger is raised for whichever touch skill was picked. The list below decides only
    // whether the caller hears that the touch is taken care of.
    Interrupt(baseUnit->Triggers().touchSkillTuTat);
    return IsOneOfSkills(skill,
                         {TypeManager::IDSKILL_TOUCH_REGEN_HP, TypeManager::IDSKILL_TAUNT,
                          TypeManager::IDSKILL_DROP_BOOM, TypeManager::IDSKILL_BUFF,
                          TypeManager::IDSKILL_MULTI_ARROW_TARGET, TypeManager::IDSKILL_ACTIVE_ATTACK_TU_TAT,
                          TypeManager::IDSKILL_ACTIVE_DROP_ITEM, TypeManager::IDSKILL_ATTACK_SKILL_TU_TAT});
}

bool ControlSkillUnit::AnswerDeath(InfoSkillUnitData& skill) {
    switch (skill.basedata.idSkill) {
        case TypeManager::IDSKILL_HS:
            return Interrupt(baseUnit->Triggers().hsTrigger);
        case TypeManager::IDSKILL_DIE_EXPLOSION:
            // With an animation the explosion waits for the plan and its event, so the skill takes
            // over from the death. Without one it goes off at once, and false lets the death run
            // on.
            if (skill.indexAnimLink >= 0) return Interrupt(baseUnit->Triggers().activeSkillTuTat);
            ActiveSkillTrigger(skill);
            return false;
        case TypeManager::IDSKILL_SUMMON_NEAR:
            baseUnit->HideInBattle();
            return Interrupt(baseUnit->Triggers().activeSkillTuTat);
        default:
            return false;
    }
}

// A timed skill asks in every step until its use is booked. Were it to interrupt each time, it would break
// off the very plan that is to book it.
bool ControlSkillUnit::AnswerTime(InfoSkillUnitData& skill) {
    // In the first step the trigger is down, so the plan ends and the trigger goes up. In the next
    // step it is already up, and the new plan is left to run.
    auto interruptOnce = [this](bool& trigger) { return trigger || Interrupt(trigger); };
    switch (skill.basedata.idSkill) {
        case TypeManager::IDSKILL_ATTACK:
            // Raised without an interrupt: the running plan is allowed to finish, and raising it
            // again in later steps does no harm.
            baseUnit->Triggers().attackSkillTrigger = true;
            return true;
        case TypeManager::IDSKILL_SUMMON_NEAR:
        case TypeManager::IDSKILL_DROP_BOX:
            return interruptOnce(baseUnit->Triggers().activeSkillTuTat);
        case TypeManager::IDSKILL_JUMP_TO_RANGER:
            return interruptOnce(baseUnit->Triggers().attackSkillTrigger);
        case TypeManager::IDSKILL_FIRST_ATTACK:
            baseUnit->motitionData.ActiveAddSpeedBySkill(baseUnit->motitionData.moveSpeed);
            return interruptOnce(baseUnit->Triggers().firstAttackTrigger);
        case TypeManager::IDSKILL_BUFF_HEAL_AREA:
            // This one needs no plan, so it books its own use before the healing starts. With a
            // countDown above 0 the skill is then not ready, and the timer stops asking.
            skill.ActiveSkill();
            baseUnit->otherHelp->ActiveBuffHealArea(skill.Attack());
            baseUnit->actionUnit->HealAction();
            baseUnit->actionUnit->ActiveEffect(0, false, skill.indexAnimLink);
            return true;
        default:
            return false;
    }
}

void ControlSkillUnit::AnswerLink() {
    OtherHelpUnit& executor = *baseUnit->otherHelp;
    // An unset baseUnit means that no other unit has handed a skill over.
    if (!executor.infoSkillIntoTrigger.baseUnit) return;
    // Busy with a skill of its own, the unit throws on the side.
    bool isBusy = baseUnit->Plans().TypeActionNow() == TypeManager::ACTION_ACTIVE_SKILL;
    // The flag marks the handed-over skill as the one to carry out. On the side road it is put
    // back afterwards; on the animated road it stays up for the animation event to find.
    bool wasLinked = std::exchange(executor.triggerSkillInto, true);
    if (isBusy || executor.infoSkillIntoTrigger.indexAnimLink < 0) {
        // The side throw counts its events from 0 and must not spoil the unit's own count. If the
        // own skill has reached 2, the throw starts at 0 and 2 is restored after it.
        int ownEvents = std::exchange(mCountEventSkill, 0);
        ActiveSkillTrigger();
        mCountEventSkill = ownEvents;
        executor.triggerSkillInto = wasLinked;
        return;
    }
    mCountEventSkill = 0;
    Interrupt(baseUnit->Triggers().activeSkillTuTat);
    baseUnit->baseUnitData.SetRangeSkillCheck(-1, -1, -1, -1);  // from wherever it stands
}

bool ControlSkillUnit::RangeSkillActive(InfoSkillUnitData& skill) {
    if (!CanAct()) return false;
    switch (skill.basedata.idSkill) {
        case TypeManager::IDSKILL_ACTIVE_NOW:
            // An animated skill waits for its plan, while one without an animation takes effect
            // within this call.
            if (skill.indexAnimLink >= 0) return Interrupt(baseUnit->Triggers().activeSkillTuTat);
            ActiveSkillTrigger(skill);
            return true;
        case TypeManager::IDSKILL_ATTACK_SKILL_TU_TAT:
            return StartAimedSkill();
        case TypeManager::IDSKILL_SELF_EXPLOSION:
            BlowUp(skill);
            return true;
        default:
            return false;
    }
}

void ControlSkillUnit::BlowUp(const InfoSkillUnitData& skill) {
    MainGamePlay& battle = *MainGamePlay::Instance;
    baseUnit->otherHelp->ActiveAllExplosion(skill.Attack(), true);
    battle.controlPoolsGP->ShowExplosion1(baseUnit->baseUnitData.position - engine::Vec3{0, 0, 0.05f},
                                          baseUnit->trMySelf->SeenAside());
    battle.cameraShake->ShakeCameraLarge();
    // Comes last, because the blast and its picture still need the living unit's attack data and
    // position.
    baseUnit->actionUnit->DieBienMatLuon();
}
