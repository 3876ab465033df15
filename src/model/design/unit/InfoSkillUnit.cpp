/*
 * Searches the numbers that grow with a skill's level for one ability type.
 */
#include "model/design/unit/InfoSkillUnit.h"

#include "model/design/Rows.h"

int InfoLevelSkill::GetIndexAbilityLevelSkill(int typeAbilityLU) const {
    return IndexOfRow(infoAbilityLevelSkills, &InfoAbilityLevelSkill::typeAbilityLU, typeAbilityLU);
}
