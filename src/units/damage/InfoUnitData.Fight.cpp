#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "model/Config.h"
#include "model/design/Rows.h"
#include "model/design/TypeManager.h"
#include "model/design/unit/Harm.h"
#include "model/design/unit/InfoUnitData.h"
#include "units/records/DamageIntoUnit.h"

namespace {
float CritFactorOfLuck(int luck) { return 1.25f + float(luck) * 0.01f; }

// What an attacker adds against this kind of target.
int BonusAgainst(const InfoUnit& target, const InfoAttackUnitData& attack) {
    auto when = [](bool holds, float bonus) { return holds && bonus > 0 ? int(bonus) : 0; };
    return when(target.typeInBattle == TypeManager::TYPE_UNIT_IN_BATTLE_BOSS, attack.atkToBossUnit) +
           when(target.typeMove == TypeManager::TYPE_UNIT_MOVE_FLY, attack.atkToFlyUnit) +
           when(target.combatType == TypeManager::TYPE_COMBAT_MELEE, attack.atkToMeleeUnit) +
           when(target.typeInBattle == TypeManager::TYPE_UNIT_IN_BATTLE_NORMAL, attack.atkToNomralUnit) +
           when(target.combatType == TypeManager::TYPE_COMBAT_RANGE, attack.atkToRangedUnit);
}

int StrengthAgainst(const InfoUnit& target, const DamageIntoUnit& hit) {
    const InfoAttackUnitData& attack = hit.infoAttack;
    const InfoBlow& blow = attack.baseData;
    int damage = std::max(hit.baseDmgAtkMelee, hit.baseDmgAtkRange) + BonusAgainst(target, attack);
    damage = int(blow.damRateAttack * float(damage));
    if (hit.isCrit && !target.isBaseNormal) damage = int(attack.rateBonusCrit * float(damage));
    if (blow.rdMinDam != 0 && blow.rdMaxDam != 0)
        damage += engine::Random::Range(blow.rdMinDam, blow.rdMaxDam);
    if (blow.rateDamBySkill > 0) damage = int(blow.rateDamBySkill * float(damage));
    return int(hit.hesoDamXuyen * float(damage));
}
}  // namespace

float InfoUnitData::GetRateBonusCritDmg() const {
    return bonusCritDmgBoost +
           (Config::IsWorldMode(Config::typeModeInGame) ? critDmg : CritFactorOfLuck(luck));
}

void InfoUnitData::CheckCrit() {
    if (tileCrit > 0) isWillCritAttack = engine::Random::Range(0, 100) < tileCrit;
}

void InfoUnitData::ActiveDelayAttack(int indexAttack) {
    if (basedata.arrInfoAttackUnit.empty() || indexAttack < 0) return;
    int type = RowAt(basedata.arrInfoAttackUnit, indexAttack, "attack").typeAttack;
    float pause = type == TypeManager::ATTACK_TYPE_RANGE ? atkSpeedRange
                  : Harm::IsBlow(type)                   ? atkSpeedMelee
                                                         : 0;
    if (amountBurst > 0)
        pause = pause * float(amountBurst) + pause / (bonusAtkSpeedBurst + 1) * float(amountBurst - 1);
    updateTimeSpeedAttack = isJustAtiveAttackInAnim = true;
    timeWaitAttackMain = timeWaitAttack = pause * rateSpeedAttack;
}

int InfoUnitData::GetIndexDam(int indexDamage, int typeRaceDamage) const {
    if (typeRaceDamage != TypeManager::ATTACK_RACE_CRIT_NORMAL) return indexDamage;
    return Config::IsWorldMode(Config::typeModeInGame) ? indexDamage * 2
                                                       : int(CritFactorOfLuck(luck) * float(indexDamage));
}

int InfoUnitData::GetDamPhaiNhan(const DamageIntoUnit& hit) const {
    const InfoBlow& blow = hit.infoAttack.baseData;
    int damage =
        int((float(hit.damAddMore) + float(StrengthAgainst(basedata, hit)) * hit.infoAttack.rateDamBonus) *
            hit.hesoPWDMG * hit.hesoMoreDam * hit.hesoBulletDmg);
    damage = Harm::Left(damage, blow, basedata, meleeArmor);
    if (ratePWResDMG > 0 && blow.raceAttack != TypeManager::ATTACK_RACE_REGEN_HEAL)
        damage -= int(ratePWResDMG * float(damage));
    return blow.damAttack > 0 ? std::max(damage, 1) : damage;
}

int InfoUnitData::GetHpRegenEndStage() const {
    float share = percentRegenHpEndRound + bonusPercentRegenHpEndRoundBoost;
    float healed = valueRegenHpEndRound + share * float(basedata.hp);
    return int(healed + healingEffency * healed);
}

int InfoUnitData::GetHpRegenKillEnemy(int hpEnemyBase) const {
    return int(std::nearbyint(bonusPercentRegenHpKillBoost * float(hpEnemyBase)));
}

int InfoUnitData::GetHpRegenHPMySelfByKillEnemy() const {
    if (bonusPercentRegenHpKillBoost <= 0) return 0;
    int health = basedata.hp + hpAdd + hpLevelBonus + int(sizeHpBonus * float(basedata.hp));
    return std::max(GetHpRegenKillEnemy(health), 1);
}

int InfoUnitData::GetTypeDieNormal() const {
    const std::vector<int>& ways = basedata.arrTypeDie;
    if (ways.empty()) return TypeManager::TYPE_DIE_NORMAL_STAND;
    if (ways.size() == 1) return ways[0];
    auto weightOf = [&](size_t way) { return RowAt(basedata.arrRateTypeDie, int(way), "weight of a death"); };
    int total = 0;
    for (size_t way = 0; way < ways.size(); ++way) total += weightOf(way);
    int drawn = engine::Random::Range(0, total);
    for (size_t way = 0; way < ways.size(); ++way)
        if ((drawn -= weightOf(way)) < 0) return ways[way];
    return TypeManager::TYPE_DIE_NORMAL_STAND;
}

bool InfoUnitData::UseRivive() {
    if (countRivive >= indexRivive) return false;
    ++countRivive;
    return true;
}
