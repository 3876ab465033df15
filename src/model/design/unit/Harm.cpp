/*
 * Works out how much of a fighter's attack gets through to a victim. Harm::Share looks at the
 * usual attack and at the skills had from the start; both go through ShareOfAttack down to
 * ShareOf, which gives 0 for blows that cannot count and leaves resistance and armour to
 * Harm::Left. The public questions can also be asked one by one. Nothing is kept between calls:
 * results rest on the arguments and the unit designs.
 */
#include "model/design/unit/Harm.h"

#include <algorithm>

#include "model/design/TypeManager.h"

namespace {

// The fraction is cut off: 55 at 50 percent leaves 27. A negative percent makes the damage grow.
int Resisted(int damage, float percent) {
    return percent == 0 ? damage : int((100 - percent) * 0.01f * float(damage));
}

float ShareOf(const InfoBlow& blow, int attack, const InfoUnit& victim) {
    // Turning away an attack below 1 also keeps the division below from zero.
    if (attack < 1 || blow.raceAttack == TypeManager::ATTACK_RACE_REGEN_HEAL ||
        Harm::PassesThrough(blow.raceAttack, victim) || Harm::IsOnlyFeltOnce(blow.typeAttack, victim))
        return 0;
    // Attack 40 with rate 1.5 is 60; a range resistance of 50 leaves 30 and armour 6 leaves 24, a
    // share of 0.6.
    const int damage = Harm::Left(int(blow.damRateAttack * float(attack)), blow, victim);
    return std::max(float(damage) / float(attack), 0.f);
}

// Attacks are named by their place, counted from 1.
const InfoAttackUnit* AttackOf(const InfoUnit& fighter, int id) {
    const auto& attacks = fighter.arrInfoAttackUnit;
    // The test for id < 1 comes first, so that no negative number is cast to size_t. Of three
    // attacks, 3 is the last and 4 gives null.
    return id < 1 || size_t(id) > attacks.size() ? nullptr : &attacks[size_t(id - 1)];
}

// What the best of its blows brings home.
float ShareOfAttack(const InfoUnit& fighter, int id, int attack, const InfoUnit& victim) {
    const InfoAttackUnit* whole = AttackOf(fighter, id);
    if (!whole) return 0;
    // An attack that lists blows is judged by these alone. Their own lists are not followed, so an
    // attack may name itself without an endless loop.
    if (whole->arrIndexEventAttack.empty()) return ShareOf(*whole, attack, victim);
    float best = 0;
    for (int blow : whole->arrIndexEventAttack)
        if (const InfoAttackUnit* dealt = AttackOf(fighter, blow))
            best = std::max(best, ShareOf(*dealt, attack, victim));
    return best;
}

float ShareOfSkill(const InfoUnit& fighter, const InfoSkillUnit& skill, int attack, const InfoUnit& victim) {
    // Where a skill drops things, their attacks count in place of its idAttack.
    float best = skill.infoItemDrops.empty() ? ShareOfAttack(fighter, skill.idAttack, attack, victim) : 0;
    for (const InfoSkillItemDrop& item : skill.infoItemDrops)
        best = std::max(best, ShareOfAttack(fighter, item.idAtkItem, attack, victim));
    if (skill.idSkill != TypeManager::IDSKILL_SUMMON_NEAR) return best;
    // A summoned unit strikes with its first attack and a part of the caller's strength:
    // addStatCloneAtk 0.5 and a share of 0.8 give 0.4. Its skills are not asked, so units that
    // summon each other cause no recursion.
    for (int called : skill.idUnit)
        best =
            std::max(best, skill.addStatCloneAtk *
                               ShareOfAttack(SetInfoUnitScriptable::Of(called).infoUnit, 1, attack, victim));
    return best;
}

// Those of a steering hand are the player's own doing.
bool HasFromStart(const InfoSkillUnit& skill) {
    return !skill.disnable && !skill.isDataOutMy && skill.listDkActive.empty() &&
           skill.typeSkill != TypeManager::SKILL_TYPE_LINK_BUTTON &&
           skill.typeSkill != TypeManager::SKILL_TYPE_INTO_UNIT_LINK;
}

}  // namespace

bool Harm::IsBlow(int typeAttack) {
    return typeAttack == TypeManager::ATTACK_TYPE_MELEE ||
           typeAttack == TypeManager::ATTACK_TYPE_MELEE_KNOCKBACK;
}

int Harm::Left(int damage, const InfoBlow& blow, const InfoUnit& victim, int meleeArmor) {
    // The element goes before the kind of attack: a fire strike meets fireResist but neither
    // meleeResist nor armour.
    switch (blow.raceAttack) {
        case TypeManager::ATTACK_RACE_FIRE:
            return Resisted(damage, victim.fireResist);
        case TypeManager::ATTACK_RACE_POISON:
            return Resisted(damage, victim.poisonResist);
        case TypeManager::ATTACK_RACE_THUNDER:
            return damage;
    }
    // Armour comes off after the percentage: 60 at 50 percent with armour 6 and meleeArmor 4
    // leaves 20.
    if (IsBlow(blow.typeAttack)) return Resisted(damage, victim.meleeResist) - (victim.armor + meleeArmor);
    if (blow.typeAttack == TypeManager::ATTACK_TYPE_RANGE)
        return Resisted(damage, victim.rangeResist) - victim.armor;
    return damage;
}

bool Harm::PassesThrough(int raceAttack, const InfoUnit& victim, float freezeResistAdd) {
    // Nothing short of 100 counts here: freezeResist 60 passes only with 40 added.
    return (raceAttack == TypeManager::ATTACK_RACE_THUNDER && victim.thunderResist == 100) ||
           (raceAttack == TypeManager::ATTACK_RACE_FREEZE && victim.freezeResist + freezeResistAdd == 100);
}

bool Harm::IsOnlyFeltOnce(int typeAttack, const InfoUnit& victim) {
    // A protection must have at least this timeActive to count as lasting to the end.
    constexpr float kLongestBattle = 300;
    return std::ranges::any_of(victim.arrInfoSkillUnit, [&](const InfoSkillUnit& skill) {
        if (skill.typeSkill != TypeManager::SKILL_TYPE_PASS_BE_ATTACK || !HasFromStart(skill) ||
            skill.timeActive < kLongestBattle)
            return false;
        switch (skill.idSkill) {
            case TypeManager::IDSKILL_IMMUTE_DMG:
                return true;
            case TypeManager::IDSKILL_IMMUTE_DMG_MELEE:
                return typeAttack == TypeManager::ATTACK_TYPE_MELEE;
            case TypeManager::IDSKILL_IMMUTE_DMG_RANGE:
                return typeAttack == TypeManager::ATTACK_TYPE_RANGE;
            case TypeManager::IDSKILL_IMMUTE_DMG_EXPLOSION:
                return typeAttack == TypeManager::ATTACK_TYPE_EXPLOTION;
        }
        return false;
    });
}

float Harm::Share(const InfoUnit& fighter, int attack, const InfoUnit& victim) {
    float ofSkills = 0;
    for (const InfoSkillUnit& skill : fighter.arrInfoSkillUnit)
        if (HasFromStart(skill)) ofSkills = std::max(ofSkills, ShareOfSkill(fighter, skill, attack, victim));
    // Beside many blows in one attack the single one of a skill counts for less.
    const InfoAttackUnit* usual = AttackOf(fighter, 1);
    // A skill share of 0.9 beside three blows becomes 0.3, and 0.15 after the halving below.
    if (usual && usual->arrIndexEventAttack.size() > 1) ofSkills /= float(usual->arrIndexEventAttack.size());
    // The cap comes before the halving, so skills bring at most 0.5. Without a first attack they
    // decide alone.
    return std::max(ShareOfAttack(fighter, 1, attack, victim), std::min(ofSkills, 1.f) / 2);
}
