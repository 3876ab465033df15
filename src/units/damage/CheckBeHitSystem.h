#pragma once
#include "engine/base/RecycledList.h"
#include "units/damage/HarmlessHits.h"
#include "units/records/DamageIntoUnit.h"

class BaseUnit;

// Turns the hits that wait on a unit into lost or regained health:
//
//     for (const DamageIntoUnit& hit : checkBeHitSystem.CheckVaChamAll(unit)) unit.BeHitActive(hit);
//
// A hit of its own side, or one that it is immune to, evades or dodges, changes nothing.
class CheckBeHitSystem {
public:
    // Empties the unit's queue, the last hit first (va cham: hit). Gives the hits that it took, in the order
    // in which they came and each with its damageNhan; they last until the next call.
    const engine::RecycledList<DamageIntoUnit>& CheckVaChamAll(BaseUnit& unit);

    // Whether a body of this kind and side feels that kind of hit at all.
    static bool TakesHit(int typeVatThe, int idGroup, int typeHit);

private:
    bool CheckHit(DamageIntoUnit& hit, BaseUnit& unit);
    bool CheckSkillBeHit(BaseUnit& unit, const DamageIntoUnit& hit);

    engine::RecycledList<DamageIntoUnit> mHits;
    HarmlessHits mHarmlessHits;
};
