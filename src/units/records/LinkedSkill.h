#pragma once
#include "units/records/DamageIntoUnit.h"
#include "units/records/InfoSkillUnitData.h"

// What a leader has its followers throw, with its own strength.
struct LinkedSkill {
    InfoSkillUnitData skill;
    DamageIntoUnit damage;
    InfoBlow attack;
    engine::Vec3 posTarget;
    int keyTarget = -1;
};
