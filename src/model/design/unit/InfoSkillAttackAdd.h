#pragma once
#include <vector>

#include "model/design/DesignFile.h"
#include "model/design/unit/InfoAttackUnit.h"
#include "model/design/unit/InfoSkillUnit.h"

// Skills and attacks that belong to no unit: a design, a stage or a world adds them to any.
struct InfoSkillAttackAdd {
    std::vector<InfoAttackUnit> arrInfoAttackUnit;
    std::vector<InfoSkillUnit> arrInfoSkillUnit;
    FIELDS(InfoSkillAttackAdd, arrInfoAttackUnit, arrInfoSkillUnit)

    const InfoSkillUnit& GetInfoSkillAdd(int id) const;
    const InfoAttackUnit& GetInfoAttackAdd(int id) const;
    // Attacks are addressed by their place; -1 when the table has none at all.
    int GetIndexInfoAttackUnit(int index) const { return arrInfoAttackUnit.empty() ? -1 : index; }
    int GetIndexInfoSkillUnit(int id) const;  // -1 for none
};

// The resource "Datas/DataInfoGuns/InfoSkillAttackAdd".
struct SetInfoSkillAttackAddScriptable : DesignFile {
    InfoSkillAttackAdd infoSkillAttackAdd;
    FIELDS(SetInfoSkillAttackAddScriptable, infoSkillAttackAdd)
};
