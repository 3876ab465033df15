#pragma once
#include "units/records/DamageIntoUnit.h"

class ControlSkillUnit;
struct InfoUnitData;

// Who deals a hit, from where, and with how much of its strength.
struct HitOrigin {
    int keyDicUnit = -1;
    int typeHit = 0;     // whose attack it is: a HIT_ATTACK_ of TypeManager
    int typeVatThe = 0;  // what kind of body deals it: a VATTHE_
    engine::Vec2 directionHit;
    engine::Vec3 posStartHit;
    bool isSkill = false;
    float percentDmgBase = 1;
};

// What another hit sets off. Its strength is always atkMelee and atkRange times percentDmgBase.
struct HitAfterHit {
    int atkMelee = 0, atkRange = 0;
    const InfoBlow& infoAttack;
    const InfoBlow& infoAttackDPS;
    engine::Vec3 posStartHit;
    bool isSkill = false;
    float percentDmgBase = 1;
};

// Builds the record of a hit.
class DmgUnitHelper {
public:
    // From a unit, with the skills that ride on its hits. It may have no skills at all.
    static DamageIntoUnit GetDmgIntoUnit(const HitOrigin& origin, const InfoUnitData& infoUnit,
                                         ControlSkillUnit* controlSkillUnit, const InfoBlow& infoAttack);
    // From a unit's numbers.
    static DamageIntoUnit GetDmgIntoUnit(const HitOrigin& origin, const InfoUnitData& infoUnit,
                                         const EffectsHitOnDmg& arrEffectHitOnDmg,
                                         const InfoBlow& infoAttack);
    // From an attack alone, as strong as its damAttack: what the ground does.
    static DamageIntoUnit GetDmgIntoUnit(const HitOrigin& origin, const InfoBlow& infoAttack);
    // From a given strength. The attack brings its place, direction, rates and bonuses along.
    static DamageIntoUnit GetDmgIntoUnit(const HitOrigin& origin, int baseAtk,
                                         const InfoAttackUnitData& infoAttack,
                                         const EffectsHitOnDmg& arrEffectHitOnDmg);
    // What follows from another hit, with that one's attacker, luck, rates and effects, and without a
    // direction.
    static DamageIntoUnit GetDmgIntoUnit(const DamageIntoUnit& cause, const HitAfterHit& next);

    // Counted from 1. The all-zero attack for 0, and after a line in the log for one that is not there.
    static const InfoAttackUnit& AttackById(const InfoUnitData& infoUnit, int idAttack, bool isDataOutMy);
    // The blast that a hit sets off.
    static DamageIntoUnit GetExplosion(const DamageIntoUnit& cause, engine::Vec3 posStartHit);
};
