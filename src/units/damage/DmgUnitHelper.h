#pragma once
#include "units/records/DamageIntoUnit.h"

class ControlSkillUnit;
struct InfoUnitData;

// Builds the record of a hit. keyDicUnit is the key of who deals it, or -1; typeHit says whose attack it is
// and typeVatThe what kind of body deals it.
class DmgUnitHelper {
public:
    // From a unit, with the skills that ride on its hits. It may have no skills at all.
    static DamageIntoUnit GetDmgIntoUnit(int keyDicUnit, int typeHit, const InfoUnitData& infoUnit,
                                         ControlSkillUnit* controlSkillUnit, int typeVatThe,
                                         const InfoBlow& infoAttack, engine::Vec2 directionHit,
                                         engine::Vec3 posStartHit, bool isSkill, float percentDmgBase);
    // From a unit's numbers.
    static DamageIntoUnit GetDmgIntoUnit(int keyDicUnit, int typeHit, const InfoUnitData& infoUnit,
                                         const EffectsHitOnDmg& arrEffectHitOnDmg, int typeVatThe,
                                         const InfoBlow& infoAttack, engine::Vec2 directionHit,
                                         engine::Vec3 posStartHit, bool isSkill, float percentDmgBase);
    // From an attack alone, as strong as its damAttack: what the ground does.
    static DamageIntoUnit GetDmgIntoUnit(int keyDicUnit, int typeHit, int typeVatThe,
                                         const InfoBlow& infoAttack, engine::Vec2 directionHit,
                                         engine::Vec3 posStartHit);
    // From a given strength. The attack brings its place, direction, rates and bonuses along.
    static DamageIntoUnit GetDmgIntoUnit(int keyDicUnit, int baseAtk, int typeHit, int typeVatThe,
                                         const InfoAttackUnitData& infoAttack,
                                         const EffectsHitOnDmg& arrEffectHitOnDmg);
    // What follows from another hit, with that one's attacker, luck, rates and effects, and without a
    // direction. Its strength is always atkMelee and atkRange times percentDmgBase.
    static DamageIntoUnit GetDmgIntoUnit(const DamageIntoUnit& cause, int atkMelee, int atkRange,
                                         const InfoBlow& infoAttack, const InfoBlow& infoAttackDPS,
                                         engine::Vec3 posStartHit, bool isSkill, float percentDmgBase);

    // Counted from 1. The all-zero attack for 0, and after a line in the log for one that is not there.
    static const InfoAttackUnit& AttackById(const InfoUnitData& infoUnit, int idAttack, bool isDataOutMy);
    // The blast that a hit sets off.
    static DamageIntoUnit GetExplosion(const DamageIntoUnit& cause, engine::Vec3 posStartHit);
};
