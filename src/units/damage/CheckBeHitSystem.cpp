/*
 * Decides which of the hits waiting on a unit count, and applies those to its health.
 * CheckVaChamAll drains the queue; TakesHit first sorts out hits by kind and side, then CheckHit
 * goes through immunities, skills and the dodge before it works out the damage. Health has
 * therefore already changed when the caller receives the accepted hits. They stand in one list
 * that serves every unit, so they must be used before the next unit is checked.
 */
#include "units/damage/CheckBeHitSystem.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "model/design/TypeManager.h"
#include "model/design/unit/Harm.h"
#include "units/damage/InfoMySelf.h"
#include "units/damage/ManagerCollision.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/BaseUnit.h"

static bool Dodges(const BaseUnit& unit) {
    float chance = unit.infoUnit.dogeChancCurrent;
    // The fraction of the chance is dropped: 25.9 counts as 25, and 0.5 passes the first test but
    // never dodges.
    if (chance <= 0 || engine::Random::Range(0, 100) >= int(chance)) return false;
    unit.ShowWord("MISS");
    return true;
}

bool CheckBeHitSystem::TakesHit(int typeVatThe, int idGroup, int typeHit) {
    bool isUnit = typeVatThe == TypeManager::VATTHE_UNIT;
    if (!isUnit && typeVatThe != TypeManager::VATTHE_BARRIER_MISSION) return false;
    if (idGroup < TypeManager::TAG_INDEX_ALLY || idGroup > TypeManager::TAG_INDEX_ZOMBIE) return false;
    switch (typeHit) {
        // The constant names the side that strikes, so a hit of the allies is felt by everybody
        // but allies. Area and self hits ignore the side but leave barriers alone, and an unknown
        // typeHit is felt by nobody.
        case TypeManager::HIT_ATTACK_ALLY:
            return idGroup != TypeManager::TAG_INDEX_ALLY;
        case TypeManager::HIT_ATTACK_ENEMY:
            return idGroup != TypeManager::TAG_INDEX_ENEMY;
        case TypeManager::HIT_ATTACK_ZOMBIE:
            return idGroup != TypeManager::TAG_INDEX_ZOMBIE;
        case TypeManager::HIT_ATTACK_AREA:
        case TypeManager::HIT_ATTACK_MYSELF:
            return isUnit;
        default:
            return typeHit == TypeManager::HIT_ATTACK_ALL;
    }
}

const engine::RecycledList<DamageIntoUnit>& CheckBeHitSystem::CheckVaChamAll(BaseUnit& unit) {
    unit.unitHpData.isChangeHp = false;
    mHits.clear();
    const InfoMySelf& body = *unit.infoMyself;
    // Taken one by one, since a skill that answers a hit may change the queue.
    auto& queue = body.quanLyVaCham->listVaChamDoiTuanTu;
    while (!queue.empty()) {
        // Each hit goes to the front, which restores the order of arrival: from A, B, C the list
        // grows as C, then B C, then A B C. Health still changes in the order C, B, A. At 90 of
        // 100, a blow of 20 followed in the queue by a heal of 20 gives 100 first and then 80.
        mHits.TakeLastOf(queue);
        DamageIntoUnit& hit = mHits.front();
        if (!TakesHit(body.basedata.typeVatThe, body.basedata.idGroup, hit.typeHit) || !CheckHit(hit, unit))
            mHits.erase(mHits.begin());
    }
    return mHits;
}

bool CheckBeHitSystem::CheckHit(DamageIntoUnit& hit, BaseUnit& unit) {
    const InfoBlow& blow = hit.infoAttack.baseData;
    if (unit.baseUnitData.isImmDmgBonus) return false;
    if (Harm::PassesThrough(blow.raceAttack, unit.infoUnit.basedata, unit.infoUnit.freezeResistAdd)) {
        mHarmlessHits.Show(unit, hit);
        return false;
    }
    // Comes before the dodge, so a hit that a skill or immunity stops shows no MISS. Healing
    // passes through this check too, but skips the dodge.
    if (CheckSkillBeHit(unit, hit)) return false;
    bool heals = blow.raceAttack == TypeManager::ATTACK_RACE_REGEN_HEAL;
    if (!heals && Dodges(unit)) return false;

    // Armour that is stronger than a blow does not turn it into healing.
    hit.damageNhan = std::max(unit.infoUnit.GetDamPhaiNhan(hit), 0);
    // Marked only after damageNhan is set, because IsOne is given the whole hit. A base never has
    // its hits marked as harmless.
    hit.isHarmless = !unit.IsBase() && HarmlessHits::IsOne(hit);
    if (hit.isHarmless) mHarmlessHits.Show(unit, hit);
    UnitHpData& health = unit.unitHpData;
    // Healing stops at maxHp, but harm has no floor: 10 health less 25 leaves -15.
    health.hp = heals ? std::min(health.hp + hit.damageNhan, health.maxHp) : health.hp - hit.damageNhan;
    health.isChangeHp = true;
    return true;
}

bool CheckBeHitSystem::CheckSkillBeHit(BaseUnit& unit, const DamageIntoUnit& hit) {
    const int typeAttack = hit.infoAttack.baseData.typeAttack,
              raceAttack = hit.infoAttack.baseData.raceAttack;
    BaseUnitData& data = unit.baseUnitData;
    // Noted before the tests, so a hit that is blocked or evaded below leaves its type here as
    // well.
    data.typeAttackBeHitNow = typeAttack;
    data.raceAttackBeHitNow = raceAttack;
    if (data.isImmDmg) return true;
    if ((typeAttack == TypeManager::ATTACK_TYPE_MELEE && data.isImmDmgMelee) ||
        (typeAttack == TypeManager::ATTACK_TYPE_RANGE && data.isImmDmgRange) ||
        (typeAttack == TypeManager::ATTACK_TYPE_EXPLOTION && data.isImmDmgExplosion)) {
        // A parry has no animation, and the player must see why nothing happens.
        if (Harm::IsOnlyFeltOnce(typeAttack, unit.infoUnit.basedata))
            mHarmlessHits.Show(unit, hit);
        else
            unit.ShowWord("BLOCK");
        return true;
    }
    return unit.controlSkillUnit && unit.controlSkillUnit->CheckEvadeHit(typeAttack, raceAttack);
}
