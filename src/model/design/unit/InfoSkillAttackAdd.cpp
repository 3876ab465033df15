/*
 * Looks up added skills and attacks by id. An unknown id yields the shared default design, never
 * null, where GetIndexInfoSkillUnit answers -1 for a missing skill.
 */
#include "model/design/unit/InfoSkillAttackAdd.h"

#include "model/design/Rows.h"

const InfoSkillUnit& InfoSkillAttackAdd::GetInfoSkillAdd(int id) const {
    const InfoSkillUnit* skill = FindRow(arrInfoSkillUnit, &InfoSkillUnit::id, id);
    return skill ? *skill : InfoSkillUnit::defauntData;
}

const InfoAttackUnit& InfoSkillAttackAdd::GetInfoAttackAdd(int id) const {
    const InfoAttackUnit* attack = FindRow(arrInfoAttackUnit, &InfoAttackUnit::id, id);
    return attack ? *attack : InfoAttackUnit::defauntData;
}

int InfoSkillAttackAdd::GetIndexInfoSkillUnit(int id) const {
    return IndexOfRow(arrInfoSkillUnit, &InfoSkillUnit::id, id);
}
