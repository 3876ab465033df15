#include "model/design/unit/InfoSkillAttackAdd.h"

#include <algorithm>

const InfoSkillUnit& InfoSkillAttackAdd::GetInfoSkillAdd(int id) const {
    int index = GetIndexInfoSkillUnit(id);
    return index >= 0 ? arrInfoSkillUnit[size_t(index)] : InfoSkillUnit::defauntData;
}

const InfoAttackUnit& InfoSkillAttackAdd::GetInfoAttackAdd(int id) const {
    auto found = std::ranges::find(arrInfoAttackUnit, id, &InfoAttackUnit::id);
    return found != arrInfoAttackUnit.end() ? *found : InfoAttackUnit::defauntData;
}

int InfoSkillAttackAdd::GetIndexInfoSkillUnit(int id) const {
    auto found = std::ranges::find(arrInfoSkillUnit, id, &InfoSkillUnit::id);
    return found != arrInfoSkillUnit.end() ? int(found - arrInfoSkillUnit.begin()) : -1;
}
