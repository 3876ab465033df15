#include <algorithm>

#include "battle/loop/MainGamePlay.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/damage/DmgUnitHelper.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"

bool OtherHelpUnit::FindInBox(engine::Vec2 center, engine::Vec2 size, unsigned mask) {
    engine::Queries::BoxCast(center, size, {}, 0, mask, sHits);
    return !sHits.empty();
}

// The offset of an attack's box counts in sizes of that box, and turns with the unit.
bool OtherHelpUnit::FindInReach(const InfoBlow& attack, unsigned mask) {
    engine::Vec2 offset = attack.sizeColl * attack.offsetColl * engine::Vec2{Facing().x, 1};
    return FindInBox(engine::Vec2(Position()) + offset, attack.sizeColl, mask);
}

void OtherHelpUnit::QueueOnAllFound(const DamageIntoUnit& damage) {
    for (const engine::Hit& hit : sHits) {
        InfoMySelf* body = InfoMySelf::Of(hit);
        if (body && (body->IsUnit() || body->IsBase() || body->IsArea())) body->AddDmgIntoVT(damage);
    }
}

void OtherHelpUnit::ActiveMeleeAttack(const InfoBlow& attack, bool isSkill, float percentDmgBase) {
    if (!FindInReach(attack, baseUnit->GetLayerTarget(true, attack.isNotActiveOnBase, true))) return;
    // Whom it was meant for comes first, or the barrier would take every blow at those who stand in it.
    auto meant = std::ranges::find_if(sHits, [this](const engine::Hit& hit) {
        const InfoMySelf* body = InfoMySelf::Of(hit);
        return body && !body->IsArea() &&
               body->basedata.keyDicMain == baseUnit->baseUnitData.keyTargetAttackUnit;
    });
    if (meant != sHits.end()) std::rotate(sHits.begin(), meant, meant + 1);
    CheckAddDmgOnHit(CreatePoweredDmg(attack, isSkill, percentDmgBase), attack);
}

void OtherHelpUnit::ActiveMeleeAttackByDmg(int countEventAttack, const DamageIntoUnit& damage,
                                           const InfoBlow& attack) {
    if (countEventAttack == 0) listKeyTargetActiveOnHit.clear();
    Shake(attack);
    ShowEffect(attack);
    unsigned mask = baseUnit->GetLayerTarget(true, attack.isNotActiveOnBase, true);
    if (attack.typeAttack == TypeManager::ATTACK_TYPE_EXPLOTION_ALL)
        mask = BattleMainGame::layerMaskDamageAll;
    if (FindInReach(attack, mask)) CheckAddDmgOnHit(damage, attack);
}

bool OtherHelpUnit::CheckVatTheUnitTarget(const InfoMySelf& body, const InfoBlow& attack) const {
    int side = body.basedata.idGroup;
    if (side == TypeManager::TAG_INDEX_SOUL) return false;
    return side != baseUnit->baseUnitData.myRace ||
           attack.typeAttack == TypeManager::ATTACK_TYPE_EXPLOTION_ALL;
}

void OtherHelpUnit::CheckAddDmgOnHit(const DamageIntoUnit& damage, const InfoBlow& attack) {
    bool hitsEachOnce = attack.maxActiveDmgOnUnit > 0;
    int struck = 0;
    for (const engine::Hit& hit : sHits) {
        InfoMySelf* body = InfoMySelf::Of(hit);
        if (!body || (attack.isNotActiveOnBase && body->IsBase())) continue;
        int key = body->basedata.keyDicMain;
        if (hitsEachOnce && listKeyTargetActiveOnHit.contains(key)) continue;
        // The ground feels every blow, and does not count as a target.
        if (body->IsArea()) {
            body->AddDmgIntoVT(damage);
            continue;
        }
        bool hasEnough = attack.indexTargetGetDam > 0 && struck >= attack.indexTargetGetDam;
        if (hasEnough || !CheckVatTheUnitTarget(*body, attack)) continue;
        body->AddDmgIntoVT(damage);
        ++struck;
        if (hitsEachOnce) listKeyTargetActiveOnHit.push_back(key);
    }
    if (struck > 0) FollowUp(damage, attack);
}

void OtherHelpUnit::FollowUp(const DamageIntoUnit& damage, const InfoBlow& attack) {
    if (attack.typeAttack == TypeManager::ATTACK_TYPE_EXPLOTION_DELETE) actionUnit->DieBienMatLuon();
    if (damage.indexAttackExplosion < 1) return;
    DamageIntoUnit blast = DmgUnitHelper::GetExplosion(damage, Position());
    ActiveMeleeAttackByDmg(0, blast, blast.infoAttack.baseData);
}
