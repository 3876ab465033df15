/*
 * Starts a unit's battle record from its design. The constructor keeps the whole design in
 * basedata and copies out values that the battle record holds separately; health, attack speeds
 * and move speed stay at 0 here.
 */
#include "model/design/unit/InfoUnitData.h"

#include "model/design/Rows.h"

InfoUnitData::InfoUnitData(const InfoUnit& design) : basedata(design) {
    isCanControl = design.isCanControl;
    rankUnit = design.rank;
    typeMoveUnit = design.typeMove;
    combatType = design.combatType;
    // One flag for each slot, all false: no slot is taken yet.
    arrIndexSlotSkillAddActive.resize(design.arrIdSlotSkillAdd.size());
    SetAtkBase(design.atkMeleeBase, design.atkRangeBase);
    atkToMeleeUnit = design.atkToMeleeUnit;
    atkToRangedUnit = design.atkToRangedUnit;
    atkToFlyUnit = design.atkToFlyUnit;
    atkToNomralUnit = design.atkToNomralUnit;
    atkToBossUnit = design.atkToBossUnit;
    kcAutoFindX = design.rangeAttackX;
    kcAutoFindY = design.rangeAttackY;
    kcFindTargetX = design.kcFindTargetX;
    kcFindTargetY = design.kcFindTargetY;
    critDmg = design.critDmg;
    knockBackResist = design.knockBackResist;
}

void InfoUnitData::SetAtkBase(int melee, int range) {
    // All three start equal, so a new base also replaces whatever weapons had added to the first.
    atkMeleeBase = atkMeleeBaseNotMultiWepaon = atkMeleeBaseNotMultiWepaonAbility = melee;
    atkRangeBase = atkRangeBaseNotMultiWepaon = atkRangeBaseNotMultiWepaonAbility = range;
}

int InfoUnitData::GetIndexInfoSkillUnit(int id) const {
    return IndexOfRow(basedata.arrInfoSkillUnit, &InfoSkillUnit::id, id);
}
