/*
 * Keeps the damage-over-time effects that run on one unit. SetInfoDMG works out the damage of a
 * tick once, from the living record of the attacker or else from baseAtk, and stores it with two
 * countdowns. UpdateSystem runs both down and queues the stored hit on the unit itself.
 */
#include "units/damage/SystemDamPerS.h"

#include "battle/loop/MainGamePlay.h"
#include "units/damage/DmgUnitHelper.h"
#include "units/damage/InfoMySelf.h"
#include "units/unit/BaseUnit.h"

void SystemDamPerS::SetInfoDMG(BaseUnit& victim, int baseAtk, const InfoAttackUnitData& infoAttackUnit,
                               int keyDicUnitDMG, const EffectsHitOnDmg& arrEffectHitOnDmg) {
    HitOrigin origin{.typeHit = TypeManager::HIT_ATTACK_MYSELF, .typeVatThe = TypeManager::VATTHE_DISEASES};
    const InfoBlow& blow = infoAttackUnit.baseData;
    ElementDamPerS element{.countTimeActive = blow.timeActiveDPS, .countTimeDPS = blow.firstTimeActiveDPS};
    if (const BaseUnit* attacker = MainGamePlay::Instance->GetUnitDic(keyDicUnitDMG)) {
        origin.keyDicUnit = keyDicUnitDMG;
        element.tick = DmgUnitHelper::GetDmgIntoUnit(origin, attacker->infoUnit, arrEffectHitOnDmg, blow);
    } else {
        element.tick = DmgUnitHelper::GetDmgIntoUnit(origin, baseAtk, infoAttackUnit, arrEffectHitOnDmg);
        element.tick.infoAttack.directionHit = {};
    }
    // Set along with each new element, since UpdateSystem uses baseUnit without a null check.
    baseUnit = &victim;
    listCountTime.push_back(element);
}

void SystemDamPerS::UpdateSystem(float deltaTime) {
    // Walks from the back, so after an erase the next step down still lands on an element not yet
    // visited.
    for (auto place = listCountTime.end(); place != listCountTime.begin();) {
        ElementDamPerS& element = *--place;
        element.countTimeActive -= deltaTime;
        element.countTimeDPS -= deltaTime;
        if (element.countTimeDPS <= 0) {
            // Adds the period instead of resetting, so the overshoot is kept: at -0.02 with a
            // period of 0.5, the next tick is due in 0.48.
            element.countTimeDPS += element.tick.infoAttack.baseData.timeDPS;
            element.tick.infoAttack.posStart = baseUnit->baseUnitData.position;
            baseUnit->infoMyself->AddDmgIntoVT(element.tick);
        }
        // Checked after the tick, so one that falls due in the effect's last step still counts.
        if (element.countTimeActive <= 0) place = listCountTime.erase(place);
    }
}
