/*
 * Holds one skill of one unit: its own copy of the design, its cooldown, its stack of uses and the
 * time its effect lasts. LendTo or SetInfo must bind it to a unit before it is asked or used,
 * since most methods reach through baseUnit. CheckUse tells whether it may go off, ActiveSkill
 * books a use and starts the clocks, and UpdateCountdown moves them on. A timed skill that is
 * ready asks its unit from there to be set off.
 */
#include "units/records/InfoSkillUnitData.h"

#include <algorithm>

#include "model/design/Rows.h"
#include "model/design/TypeManager.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/skills/SkillUpdateUnitSystem.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"

InfoSkillUnitData::InfoSkillUnitData(const InfoSkillUnit& design)
    : basedata(design), typeSkillCurr(design.typeSkill), countStackCanUse(design.stack) {
    basedata.percentDmgBase = 1;
}

// ---- Setting up

int InfoSkillUnitData::FindFreeSlot() const {
    const InfoUnitData& unit = baseUnit->infoUnit;
    const std::vector<int>& slots = unit.basedata.arrIdSlotSkillAdd;
    // Takes the first slot that is both unoccupied and allowed for this skill. The two slot lists
    // of the unit are read side by side, so they must be equally long.
    for (size_t slot = 0; slot < slots.size(); ++slot)
        if (!unit.arrIndexSlotSkillAddActive[slot] &&
            std::ranges::count(basedata.arrCanSlotSkillAdd, slots[slot]))
            return int(slot);
    return -1;
}

void InfoSkillUnitData::LendTo(BaseUnit& unit) {
    baseUnit = &unit;
    indexAnimLink = basedata.indexSkill;
    // An indexSkill of 0 means that the animation comes from a free slot. With slot ids {4, 7},
    // the first taken and both allowed, slot 1 gives indexAnimLink 7. With no slot free it is -1,
    // which stands for no animation.
    if (indexAnimLink != 0) return;
    int slot = FindFreeSlot();
    indexAnimLink = slot < 0 ? -1 : unit.infoUnit.basedata.arrIdSlotSkillAdd[size_t(slot)];
}

void InfoSkillUnitData::SetInfo(BaseUnit& unit) {
    LendTo(unit);
    // LendTo only looks for a slot, while this call occupies it. Nothing has been booked in
    // between, so the second search finds the same slot.
    if (basedata.indexSkill == 0 && indexAnimLink >= 0) unit.infoUnit.AddSkillIntoSlotByIndex(FindFreeSlot());
}

void InfoSkillUnitData::SetLevel(int newLevel) {
    level = newLevel;
    RefreshInfoLevelSkill();
    // Effects on damage that were gathered with the old level's values must be gathered again.
    if (baseUnit && baseUnit->controlSkillUnit)
        baseUnit->controlSkillUnit->allSkillUnitData.ForgetEffectsHitOnDmg();
}

void InfoSkillUnitData::RefreshInfoLevelSkill() {
    const std::vector<InfoAbilityLevelSkill>& rows = basedata.infoLevelSkill.infoAbilityLevelSkills;
    if (level <= 0 || rows.empty() || rows[0].values.empty()) return;
    // Levels above the table use its last column: with 5 values, level 1 reads column 0 and level
    // 7 reads column 4. The width is taken from the first row, so the other rows must be as long.
    // Level 0 or below keeps the design's own values.
    int column = std::min(level, int(rows[0].values.size())) - 1;
    for (const InfoAbilityLevelSkill& row : rows) {
        float value = RowAt(row.values, column, "value for a skill's level");
        int kind = row.typeAbilityLU;
        if (kind == TypeManager::TYPE_ABILITY_LU_COUNTDOWN) basedata.countDown = value;
        if (kind == TypeManager::TYPE_ABILITY_LU_DMG_BASE) basedata.percentDmgBase = value;
        if (kind == TypeManager::TYPE_ABILITY_LU_AMOUNT_ITEM_DROP) basedata.stack = int(value);
        if (kind == TypeManager::TYPE_ABILITY_LU_SIZE_COLL_ACTIVE_X) basedata.sizeCollActive.x = value;
        if (kind == TypeManager::TYPE_ABILITY_LU_SIZE_COLL_ACTIVE_Y) basedata.sizeCollActive.y = value;
    }
}

void InfoSkillUnitData::SetupFirstCd() {
    if (basedata.firstCountDown > 0) ActiveCountDownSkill(basedata.firstCountDown);
}

// ---- Whether it may go off

bool InfoSkillUnitData::CheckCanActiveSkill() const {
    // A skill with a stack ignores isCdDone, so it can spend its remaining uses while the cooldown
    // is still bringing others back.
    return basedata.stack > 0 ? countStackCanUse > 0 && !isActiveCdDelayStack : isCdDone;
}

bool InfoSkillUnitData::Hold(const std::vector<ListConditionAction>& groups) const {
    return groups.empty() || SkillUpdateUnitSystem::CheckConditionSkillFast(*baseUnit, *this, groups);
}

bool InfoSkillUnitData::CheckActive(const BaseUnitData&) const { return Hold(basedata.listDkActive); }

bool InfoSkillUnitData::CheckUse(const BaseUnitData& unitData) const {
    // The conditions are asked only once the cheap tests have passed. That also matters because
    // testing them can change the unit's targets.
    if (!CheckCanActiveSkill() || isDangControl || !Hold(basedata.listDkUseSkill)) return false;
    return typeSkillCurr != TypeManager::SKILL_TYPE_COUNT_ATTACK ||
           unitData.countAttackUnit >= int(basedata.value);
}

const InfoAttackUnit& InfoSkillUnitData::Attack() const {
    return baseUnit->otherHelp->AttackById(basedata.idAttack, basedata.isDataOutMy);
}

// ---- A use, and the time after it

void InfoSkillUnitData::ActiveSkill() {
    baseUnit->GoalTargetChangeRangeRefresh();
    ++countUseSkill;
    // A negative countDown marks a skill for a single use, and clearing isActive stops its clocks
    // except for an effect still running. A countDown of 0 makes it ready again at once.
    if (basedata.countDown < 0) {
        SetValueCanActive(false);
        isActive = false;
    } else if (basedata.countDown > 0) {
        ActiveCountDownSkill(basedata.countDown);
    } else {
        ActiveCountDownSkillDone();
    }
    ActiveTime();
    if (basedata.stack <= 0) return;
    // The use is taken after any refill above. With countDown 0 and a stack of 3, the first use
    // leaves 2, and the next refills to 3 and leaves 2 again.
    --countStackCanUse;
    // Starts the pause between two uses of a stack. A pause already running keeps the time it has
    // counted.
    if (!std::exchange(isActiveCdDelayStack, true)) cdDelayStack = 0;
}

void InfoSkillUnitData::SetValueCanActive(bool ready) {
    isCdDone = ready;
    if (typeSkillCurr == TypeManager::SKILL_TYPE_TOUCH_SKILL) baseUnit->SetValueTouchSkill(ready);
}

void InfoSkillUnitData::ActiveCountDownSkill(float seconds) {
    SetValueCanActive(false);
    countTimeCdUse = seconds;
}

void InfoSkillUnitData::ActiveCountDownSkillDone() {
    SetValueCanActive(true);
    countTimeCdUse = 0;
    if (countStackCanUse >= basedata.stack) return;
    // An amountCdStack of 0 or less refills the whole stack. Otherwise the gain is capped: 2 left
    // of 3 with a gain of 2 makes 3, not 4.
    int regained = basedata.amountCdStack > 0 ? basedata.amountCdStack : basedata.stack;
    countStackCanUse = std::min(countStackCanUse + regained, basedata.stack);
}

void InfoSkillUnitData::ActiveTime() {
    countTimeActiveSkill = 0;
    isActiveTime = basedata.timeActive > 0;
    if (isActiveTime) SetEffectOnUnit(true);
}

// What the skill does to its own unit while it lasts. Some count their start as one more use.
void InfoSkillUnitData::SetEffectOnUnit(bool on) {
    BaseUnitData& unit = baseUnit->baseUnitData;
    // Skills with isDataOutMy are told apart by id instead of idSkill, so they must leave before
    // the switch.
    if (basedata.isDataOutMy) {
        if (basedata.id != TypeManager::ID_SKILL_ADD_HIDE) return;
        if (!on) return baseUnit->UnHideAndDontAttack();
        baseUnit->HideAndDontAttack(basedata.value);
        ++countUseSkill;
        return;
    }
    switch (basedata.idSkill) {
        case TypeManager::IDSKILL_EVADE_MELEE:
        case TypeManager::IDSKILL_IMMUTE_DMG:
            unit.isImmDmg = on;
            countUseSkill += on;
            break;
        case TypeManager::IDSKILL_BUFF:
            // A value of 0.5 sets the rate to 1.5, and the end puts it back to 1 rather than to
            // what it was before.
            baseUnit->infoUnit.SetRateAttackBonus(on ? basedata.value + 1 : 1);
            countUseSkill += on;
            if (!on) baseUnit->actionUnit->EndActiveBuffSkill();
            break;
        case TypeManager::IDSKILL_IMMUTE_DMG_MELEE:
            unit.isImmDmgMelee = on;
            break;
        case TypeManager::IDSKILL_IMMUTE_DMG_RANGE:
            unit.isImmDmgRange = on;
            break;
        case TypeManager::IDSKILL_IMMUTE_DMG_EXPLOSION:
            unit.isImmDmgExplosion = on;
            break;
    }
}

void InfoSkillUnitData::UpdateActiveTime(float deltaTime) {
    if (!isActiveTime || (countTimeActiveSkill += deltaTime) < basedata.timeActive) return;
    isActiveTime = false;
    countTimeActiveSkill = 0;
    SetEffectOnUnit(false);
}

void InfoSkillUnitData::UpdateCountdown(float deltaTime) {
    if (!isActive) {
        // A skill for a single use is spent, but what it has begun still ends.
        if (basedata.countDown < 0) UpdateActiveTime(deltaTime);
        return;
    }
    if (isActiveCdDelayStack && (cdDelayStack += deltaTime) >= basedata.delayStack)
        isActiveCdDelayStack = false;
    if (!isCdDone && countTimeCdUse > 0 && (countTimeCdUse -= deltaTime) <= 0) ActiveCountDownSkillDone();
    UpdateActiveTime(deltaTime);
    // Checked last, so a cooldown that ends in this step lets the skill go off in the same step.
    if (typeSkillCurr == TypeManager::SKILL_TYPE_TIME_ACTIVE && CheckCanActiveSkill())
        baseUnit->controlSkillUnit->CheckSKillActive(TypeManager::SKILL_TYPE_TIME_ACTIVE);
}
