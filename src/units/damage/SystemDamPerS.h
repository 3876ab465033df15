#pragma once
#include "engine/base/Blocks.h"
#include "engine/base/RecycledList.h"
#include "units/records/DamageIntoUnit.h"

class BaseUnit;

// One poison or fire that works on a unit.
struct ElementDamPerS {
    DamageIntoUnit tick;        // as strong as the attacker was when it began
    float countTimeActive = 0;  // left of it
    float countTimeDPS = 0;     // until the next tick
};

// The damage over time on one unit. Each tick is a hit that the unit queues on itself. Every hit starts an
// effect of its own; none merges with another.
class SystemDamPerS : public engine::InBlocks {
public:
    // baseAtk counts when there is no attacker under the key.
    void SetInfoDMG(BaseUnit& victim, int baseAtk, const InfoAttackUnitData& infoAttackUnit,
                    int keyDicUnitDMG, const EffectsHitOnDmg& arrEffectHitOnDmg);
    void UpdateSystem(float deltaTime);  // at most one tick of each
    void ResetPool() { listCountTime.clear(); }

    engine::RecycledList<ElementDamPerS> listCountTime;

private:
    BaseUnit* baseUnit = nullptr;
};
