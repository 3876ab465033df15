/*
 * Runs a unit's skills for one step: first those that wait for a foe in range, then the timers of
 * its skills. A range skill goes off when the unit is free, the skill's own conditions hold and a
 * foe stands within its box. CheckConditionSkillFast serves those conditions and those of other
 * skills by way of InfoSkillUnitData.
 */
#include "units/skills/SkillUpdateUnitSystem.h"

#include "ai/conditions/ConditionCheck.h"
#include "ai/plans/ControlPlanAI.h"
#include "ai/targets/UnitFindTargetSystem.h"
#include "battle/loop/MainGamePlay.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

namespace {

bool IsBusyWithSkill(const BaseUnit& unit) {
    const ControlPlanAI& plans = unit.Plans();
    // A unit has one current skill, so one that still waits for its plan must keep that place.
    const TriggerCheckActionAI& waits = plans.triggerCheckActionAI;
    return unit.baseUnitData.actionState == TypeManager::UNIT_STATE_ACTIVE_SKILL || waits.activeSkillTuTat ||
           waits.touchSkillTuTat || waits.attackSkillTrigger || waits.evadeTrigger ||
           waits.immExplosionTrigger || waits.blinkTargetBackTrigger ||
           plans.TypeActionNow() == TypeManager::ACTION_ACTIVE_SKILL ||
           plans.khActive.typeKH == TypeManager::KEHOACH_ACTIVE_SKILL_TU_TAT;
}

}  // namespace

void SkillUpdateUnitSystem::UpdateSkillUnit(BaseUnit& baseUnit, float deltaTime) {
    ControlSkillUnit* skills = baseUnit.controlSkillUnit;
    if (!skills) return;
    if (skills->isHasRangeSkill) {
        const int last = indexRangeJustActive,
                  count = int(skills->allSkillUnitData.KeysOf(TypeManager::SKILL_TYPE_IN_RANGE).size());
        for (int index = 0; index < count; ++index)
            if (index != last) CheckActiveSkillRange(baseUnit, index);
        // The skill that went off last is asked last, so that it cannot crowd out the others. With
        // three skills and last = 1 the order is 0, 2, 1, and 1 is skipped if 0 or 2 has just gone
        // off.
        if (last >= 0 && last < count && indexRangeJustActive == last) CheckActiveSkillRange(baseUnit, last);
    }
    skills->UpdateTimeSkill(deltaTime);
}

void SkillUpdateUnitSystem::CheckActiveSkillRange(BaseUnit& baseUnit, int index) {
    ControlSkillUnit& skills = *baseUnit.controlSkillUnit;
    // Tested anew for each index, because a skill set off earlier in the same step may have killed
    // the unit or made it busy.
    if (!skills.CanAct() || IsBusyWithSkill(baseUnit)) return;
    AllSkillInfoSkillUnitData& all = skills.allSkillUnitData;
    InfoSkillUnitData& skill = *all.ByKey(all.KeysOf(TypeManager::SKILL_TYPE_IN_RANGE)[size_t(index)]);
    if (!skill.CheckUse(baseUnit.baseUnitData)) return;

    const MainGamePlay& battle = *MainGamePlay::Instance;
    const engine::Vec2 size = skill.basedata.sizeCollActive;
    // A size of -1 falls back on the unit's own search distance, separately for each axis. The box
    // reaches that far to both sides, so x = 5 covers a width of 10.
    const float x = size.x == -1 ? baseUnit.infoUnit.kcAutoFindX : size.x;
    const float y = size.y == -1 ? baseUnit.infoUnit.kcAutoFindY : size.y;
    const BaseUnit* foe =
        battle.GetUnitDic(battle.unitFindTargetSystem->GetTargetInRangeGanNhat(baseUnit, -x, x, -y, y));
    if (!foe) return;

    // The foe is recorded before the skill starts, since an aimed skill takes its aim from the
    // unit's data.
    if (skill.basedata.isDataOutMy)
        baseUnit.baseUnitData.SetPositionTargetAttackSkillOutMy(foe->baseUnitData.position, foe->Key());
    skills.RangeSkillActive(skill);
    skills.SetCurrentSkill(skill);
    indexRangeJustActive = index;
}

bool SkillUpdateUnitSystem::CheckConditionSkillFast(BaseUnit& baseUnit, const InfoSkillUnitData& skill,
                                                    const std::vector<ListConditionAction>& groups) {
    // Unconditional groups need no check to be built. An empty list would give false here, but
    // Hold answers true for it before calling.
    if (ConditionCheck::IsUnconditional(groups)) return !groups.empty();
    const InfoSkillUnit& design = skill.basedata;
    std::vector<TargetChange> targetChanges;
    ConditionCheck check{.unit = baseUnit,
                         .targetChanges = targetChanges,
                         .countTime = baseUnit.Plans().khActive.countTimeActiveKH,
                         .indexSkillCheck = skill.indexAnimLink,
                         .keySkill = skill.keySkillInList,
                         .isDataOutMy = design.isDataOutMy};
    // Without an attack of its own the skill leaves indexAttack at its default.
    if (design.idAttack >= 1)
        check.indexAttack = MainGamePlay::Instance->GetIndexInfoAttackUnit(baseUnit.infoUnit, design.idAttack,
                                                                           design.isDataOutMy);
    const bool holds = check.AnyGroupHolds(groups);
    // Changes of target are collected during the test and applied after it, so they cannot sway
    // the test itself. They are applied whether or not the conditions hold.
    for (const TargetChange& change : targetChanges) change.Apply();
    return holds;
}
