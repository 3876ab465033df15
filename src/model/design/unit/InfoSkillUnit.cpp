#include "model/design/unit/InfoSkillUnit.h"

#include <algorithm>

int InfoLevelSkill::GetIndexAbilityLevelSkill(int typeAbilityLU) const {
    auto found =
        std::ranges::find(infoAbilityLevelSkills, typeAbilityLU, &InfoAbilityLevelSkill::typeAbilityLU);
    return found != infoAbilityLevelSkills.end() ? int(found - infoAbilityLevelSkills.begin()) : -1;
}
