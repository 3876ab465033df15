#pragma once
#include "model/design/unit/InfoUnit.h"

// A unit of a running battle in numbers: its design, and what the player's progress and the battle make of
// it. Every unit has a record of its own.
struct InfoUnitData {
    InfoUnitData() = default;
    explicit InfoUnitData(const InfoUnit& basedata);

    InfoUnit basedata;
    int atkMeleeBase = 0, atkRangeBase = 0;
    int rankUnit = 0, level = 0;
    int idDataUnit = 0;       // the hero or vehicle skill of the player that it stands for
    bool dataIsUnit = false;  // a hero
    float rateTeamDmg = 0;

    // The place of an attack; -1 when the unit has none at all.
    int GetIndexInfoAttackUnit(int index) const { return basedata.arrInfoAttackUnit.empty() ? -1 : index; }
};
