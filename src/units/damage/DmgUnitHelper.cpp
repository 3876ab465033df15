/*
 * Builds the records that carry a hit from attacker to victim. A unit's attack is copied together
 * with its bonuses, its damage over time and the explosion it may set off, so that later steps can
 * work from the record without asking the unit again. Simpler overloads serve hits with a plain
 * strength, and another derives a follow-up hit from an earlier one, which GetExplosion uses.
 * BeginHit starts each record, and the overloads differ in what they add to it.
 */
#include "units/damage/DmgUnitHelper.h"

#include "battle/loop/MainGamePlay.h"
#include "model/design/unit/InfoUnitData.h"
#include "units/skills/ControlSkillUnit.h"

namespace {
// The position and direction in origin are not read here; a caller has to put them into attack
// itself. The gun ids are copied out of the blow.
DamageIntoUnit BeginHit(const HitOrigin& origin, const InfoAttackUnitData& attack) {
    DamageIntoUnit hit;
    hit.mKeyDicUnit = origin.keyDicUnit;
    hit.typeHit = origin.typeHit;
    hit.typeVatThe = origin.typeVatThe;
    hit.infoAttack = attack;
    hit.idGun = attack.baseData.idGun;
    hit.idBulletGun = attack.baseData.idBulletGun;
    return hit;
}

// The damage over time comes from the same place and attacker as the hit itself.
void AddDamageOverTime(DamageIntoUnit& hit, const InfoBlow& overTime) {
    hit.indexAttackDPS = hit.infoAttack.baseData.indexAttackDPS;
    if (hit.indexAttackDPS < 1) return;
    // Copying the whole attack first keeps its position, direction and bonuses; only the blow is
    // exchanged. infoAttack must therefore be complete by now.
    hit.infoAttackDPS = hit.infoAttack;
    hit.infoAttackDPS.baseData = overTime;
}

int ShareOfSkill(int withoutWeapons, int attack, float percentDmgBase) {
    // A skill builds on the attack without weapons where there is one: 80 without weapons, 120
    // with them and a share of 1.5 give 120. If the first is 0, the 120 counts and gives 180.
    // Fractions are cut off, so 25 at 0.5 gives 12.
    return int(float(withoutWeapons >= 1 ? withoutWeapons : attack) * percentDmgBase);
}
}  // namespace

const InfoAttackUnit& DmgUnitHelper::AttackById(const InfoUnitData& infoUnit, int idAttack,
                                                bool isDataOutMy) {
    // Ids count from 1 and the table from 0, so id 3 reads index 2 and id 0 means no attack.
    if (idAttack < 1) return InfoAttackUnit::defauntData;
    return MainGamePlay::Instance->GetInfoAttackUnit(infoUnit, idAttack - 1, isDataOutMy);
}

DamageIntoUnit DmgUnitHelper::GetDmgIntoUnit(const HitOrigin& origin, const InfoUnitData& infoUnit,
                                             ControlSkillUnit* controlSkillUnit, const InfoBlow& infoAttack) {
    EffectsHitOnDmg effects;
    // A unit without a ControlSkillUnit hits with the default, untouched effects.
    if (controlSkillUnit) effects = controlSkillUnit->allSkillUnitData.GetEffectsHitOnDmg();
    return GetDmgIntoUnit(origin, infoUnit, effects, infoAttack);
}

DamageIntoUnit DmgUnitHelper::GetDmgIntoUnit(const HitOrigin& origin, const InfoUnitData& infoUnit,
                                             const EffectsHitOnDmg& arrEffectHitOnDmg,
                                             const InfoBlow& infoAttack) {
    DamageIntoUnit hit = BeginHit(origin, {.baseData = infoAttack,
                                           .posStart = origin.posStartHit,
                                           .rateDamBonus = infoUnit.rateDamBonus,
                                           .rateBonusCrit = infoUnit.rateBonusCritDmg,
                                           .directionHit = origin.directionHit,
                                           .atkToMeleeUnit = infoUnit.atkToMeleeUnit,
                                           .atkToRangedUnit = infoUnit.atkToRangedUnit,
                                           .atkToFlyUnit = infoUnit.atkToFlyUnit,
                                           .atkToNomralUnit = infoUnit.atkToNomralUnit,
                                           .atkToBossUnit = infoUnit.atkToBossUnit});
    hit.idUnit = infoUnit.basedata.id;
    int melee = hit.atkMeleeBaseNotMultiWepaonAbility = infoUnit.atkMeleeBaseNotMultiWepaonAbility;
    int range = hit.atkRangeBaseNotMultiWepaonAbility = infoUnit.atkRangeBaseNotMultiWepaonAbility;
    // Only a skill's hit is scaled here. An ordinary one takes the full attack, weapons included,
    // whatever percentDmgBase says.
    hit.baseDmgAtkMelee =
        origin.isSkill ? ShareOfSkill(melee, infoUnit.atkMelee, origin.percentDmgBase) : infoUnit.atkMelee;
    hit.baseDmgAtkRange =
        origin.isSkill ? ShareOfSkill(range, infoUnit.atkRange, origin.percentDmgBase) : infoUnit.atkRange;
    hit.isSkill = origin.isSkill;
    hit.percentDmgBase = origin.percentDmgBase;
    // Nothing is rolled here: the unit's flag is read, so hits built while it stays set are all
    // critical, unless their attack forbids it.
    hit.isCrit = infoUnit.isWillCritAttack && !infoAttack.isNotCritDmg;
    hit.tileCrit = infoUnit.tileCrit;
    hit.arrEffectHitOnDmg = arrEffectHitOnDmg;

    bool isAdded = infoAttack.isDataOutMy;
    // Despite its name, indexAttackDPS is used as an id that counts from 1. The linked attacks are
    // looked up in the same table as the blow, own or added.
    AddDamageOverTime(hit, AttackById(infoUnit, infoAttack.indexAttackDPS, isAdded));
    hit.indexAttackExplosion = infoAttack.indexAttackExplosion;
    hit.infoAttackExplosion = AttackById(infoUnit, hit.indexAttackExplosion, isAdded);
    // Taken from the explosion's row and not from the blow's. If the blow sets off attack 5, and
    // row 5 names 7, the explosion leaves the damage of attack 7. Without an explosion the
    // all-zero attack gives 0 here, and the next lookup ends in the same default.
    hit.indexAttacExplosionDPS = hit.infoAttackExplosion.indexAttackDPS;
    hit.infoAttackExplosionDPS = AttackById(infoUnit, hit.indexAttacExplosionDPS, isAdded);
    return hit;
}

DamageIntoUnit DmgUnitHelper::GetDmgIntoUnit(const HitOrigin& origin, const InfoBlow& infoAttack) {
    // No unit stands behind this hit, so both rates are 1, which leaves a product unchanged, and
    // the strength comes from the attack's own damAttack, cut to a whole number.
    InfoAttackUnitData attack{.baseData = infoAttack,
                              .posStart = origin.posStartHit,
                              .rateDamBonus = 1,
                              .rateBonusCrit = 1,
                              .directionHit = origin.directionHit};
    return GetDmgIntoUnit(origin, int(infoAttack.damAttack), attack, {});
}

DamageIntoUnit DmgUnitHelper::GetDmgIntoUnit(const HitOrigin& origin, int baseAtk,
                                             const InfoAttackUnitData& infoAttack,
                                             const EffectsHitOnDmg& arrEffectHitOnDmg) {
    DamageIntoUnit hit = BeginHit(origin, infoAttack);
    // The one strength fills both the melee and the range fields, so it holds whichever of them is
    // read.
    hit.baseDmgAtkMelee = hit.baseDmgAtkRange = baseAtk;
    hit.atkMeleeBaseNotMultiWepaonAbility = hit.atkRangeBaseNotMultiWepaonAbility = baseAtk;
    hit.arrEffectHitOnDmg = arrEffectHitOnDmg;
    return hit;
}

DamageIntoUnit DmgUnitHelper::GetDmgIntoUnit(const DamageIntoUnit& cause, const HitAfterHit& next) {
    // Starts from a copy of the cause, so the attacker's bonuses carry over while blow and
    // position are replaced. The direction is emptied, since the old one belonged to the first
    // hit. Attacker, side and isCrit stay those of the cause.
    InfoAttackUnitData attack = cause.infoAttack;
    attack.baseData = next.infoAttack;
    attack.posStart = next.posStartHit;
    attack.directionHit = {};
    DamageIntoUnit hit = BeginHit(
        {.keyDicUnit = cause.mKeyDicUnit, .typeHit = cause.typeHit, .typeVatThe = cause.typeVatThe}, attack);
    hit.idUnit = cause.idUnit;
    hit.baseDmgAtkMelee = int(float(next.atkMelee) * next.percentDmgBase);
    hit.baseDmgAtkRange = int(float(next.atkRange) * next.percentDmgBase);
    hit.atkMeleeBaseNotMultiWepaonAbility = cause.atkMeleeBaseNotMultiWepaonAbility;
    hit.atkRangeBaseNotMultiWepaonAbility = cause.atkRangeBaseNotMultiWepaonAbility;
    hit.isSkill = next.isSkill;
    hit.percentDmgBase = next.percentDmgBase;
    hit.isCrit = cause.isCrit;
    hit.arrEffectHitOnDmg = cause.arrEffectHitOnDmg;
    AddDamageOverTime(hit, next.infoAttackDPS);
    return hit;
}

// Needs no unit, because the cause already carries the explosion and its damage over time. That
// holds only for a cause built from an InfoUnitData, as the other overloads do not fill those
// fields. The hit returned here does not have them filled either.
DamageIntoUnit DmgUnitHelper::GetExplosion(const DamageIntoUnit& cause, engine::Vec3 posStartHit) {
    return GetDmgIntoUnit(cause, {.atkMelee = cause.baseDmgAtkMelee,
                                  .atkRange = cause.baseDmgAtkRange,
                                  .infoAttack = cause.infoAttackExplosion,
                                  .infoAttackDPS = cause.infoAttackExplosionDPS,
                                  .posStartHit = posStartHit,
                                  .isSkill = cause.isSkill,
                                  .percentDmgBase = cause.percentDmgBase});
}
