#pragma once
#include <memory>
#include <vector>

#include "model/design/unit/InfoAttackUnit.h"
#include "model/design/unit/InfoSkillUnit.h"

// A skill that rides on every hit of its owner.
struct EffectHitOnDmg {
    int idEffect = 0;  // the id of the skill
    int myRace = 0;    // its owner's side
    InfoBlow infoAttackEffect;
    InfoSkillUnit infoSkillUnit;
};

// Those of one attacker. All its hits share the list, which may outlive it; walk it with a for loop.
class EffectsHitOnDmg {
public:
    EffectsHitOnDmg() = default;
    explicit EffectsHitOnDmg(std::vector<EffectHitOnDmg> effects)
        : mEffects(std::make_shared<const std::vector<EffectHitOnDmg>>(std::move(effects))) {}

    size_t size() const { return mEffects ? mEffects->size() : 0; }
    const EffectHitOnDmg* begin() const { return mEffects ? mEffects->data() : nullptr; }
    const EffectHitOnDmg* end() const { return begin() + size(); }

private:
    std::shared_ptr<const std::vector<EffectHitOnDmg>> mEffects;
};

// One hit on its way: a blow, a bullet, a blast or a tick of poison. DmgUnitHelper builds it, a copy waits on
// each body that it reaches, and the next step makes a number of it. It holds all that the victim needs, for
// the attacker may be gone by then, and a copy allocates nothing.
struct DamageIntoUnit {
    int damageNhan = 0;       // what the victim lost, once it has taken the hit (nhan: receive)
    bool isHarmless = false;  // next to nothing, which the player has been told

    // Who deals it.
    int mKeyDicUnit = -1, idUnit = -1;
    int typeVatThe = 0;  // a VATTHE_ of TypeManager
    int typeHit = 0;     // whose attack it is: a HIT_ of TypeManager
    int idGun = 0, idBulletGun = 0, idWeponUse = 0;

    // How hard.
    int baseDmgAtkMelee = 0, baseDmgAtkRange = 0;  // the larger one counts
    int atkMeleeBaseNotMultiWepaonAbility = 0, atkRangeBaseNotMultiWepaonAbility = 0;
    bool isSkill = false;
    float percentDmgBase = 1;  // a skill's share of the attack
    bool isCrit = false;
    int tileCrit = 0;
    int damAddMore = 0;
    // Factors (he so): any other, the power-up's, a shot's that went through others, and a bullet's.
    float hesoMoreDam = 1, hesoPWDMG = 1, hesoDamXuyen = 1, hesoBulletDmg = 1;

    // The attack and what follows it, each with its number counted from 1; 0 for none.
    InfoAttackUnitData infoAttack, infoAttackDPS;
    InfoBlow infoAttackExplosion, infoAttackExplosionDPS;
    int indexAttackDPS = 0, indexAttackExplosion = 0, indexAttacExplosionDPS = 0;
    EffectsHitOnDmg arrEffectHitOnDmg;

    // Ground areas that set each other off change back at the same time (dong bo: in step).
    float timeSwichAreaDongBoSave = -1;
};
