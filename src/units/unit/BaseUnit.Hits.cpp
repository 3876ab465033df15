/*
 * Plays out a blow on the unit that takes it, once the damage has been taken from its health.
 * BeHitActive refreshes the health display, pushes the unit, then lets it flinch or die, and last
 * hangs on shields, statuses and lasting damage. Stun and Chill slow or hold the unit through its
 * motion and show the matching status through the hub. Healing and changes of the health maximum
 * are here too, and end in the same display refresh.
 */
#include "units/unit/BaseUnit.h"
#include "ai/plans/ControlPlanAI.h"
#include "battle/loop/MainGamePlay.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/damage/SystemDamPerS.h"
#include "units/movement/ControlArcUnit.h"
#include "units/movement/MotionUnit.h"
#include "units/overhead/HpBarUnit.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BrainUnit.h"

// Expects hp to be lowered already; nothing here subtracts the damage. The order matters: the side
// of the blow and the share of health are worked out first, because the push, the flinch and the
// death read them.
void BaseUnit::BeHitActive(const DamageIntoUnit& damInfo) {
    // Once the battle is finished, a base no longer reacts to blows.
    if (IsBase() && Config::stageGamePlay == Config::STAGE_GAMEPLAY_FINISH) return;
    const InfoBlow& blow = damInfo.infoAttack.baseData;
    posStartHit = damInfo.infoAttack.posStart;
    // True when the blow started to the left of the unit. The wind death later flies and tilts by
    // it.
    isHuongMinhSoVoiAttack = posStartHit.x < baseUnitData.position.x;
    tileMauCon = unitHpData.Share();
    RefreshHpDisplay();
    CheckTriggerActiveEventWave(TypeManager::TYPE_TRIGGERWAVE_RATE_HP, tileMauCon);
    CheckTriggerTalkHelp(TypeManager::TYPE_TRIGGERWAVE_RATE_HP, tileMauCon);
    if (!IsBase()) BePushed(damInfo);
    CheckEffectHit(damInfo);

    // Living units and those already dying flinch. BeHitToDie is for the one blow that finds hp at
    // 0 or less while isHpZero is not yet set.
    if (unitHpData.hp > 0 || isHpZero)
        Flinch(damInfo);
    else if (!BeHitToDie(damInfo))
        return;
    // Who is immune already may be so for longer than the shield would last: he has just been revived.
    if (float seconds = infoUnit.bonusTimeInvincibleShieldBoost;
        seconds > 0 && !baseUnitData.isImmDmgBonus && damInfo.damageNhan > 0 &&
        blow.raceAttack != TypeManager::ATTACK_RACE_REGEN_HEAL)
        ActiveImmbonus(seconds);

    // Nobody is seen to burn in a fire that does not hurt him.
    bool isOnlySeen = blow.raceAttack == TypeManager::ATTACK_RACE_FIRE ||
                      blow.raceAttack == TypeManager::ATTACK_RACE_POISON;
    if (!damInfo.isHarmless || !isOnlySeen)
        CheckAddEffectBeAttack(blow.raceAttack, blow.timeActiveEffect, blow.valueActiveEffect);
    // Ice must not hold the dying.
    if (unitHpData.hp < 1) actionUnit->SetTimeScale(1);
    // Lasting damage is built on the larger of the two base attacks: melee 40 and range 25 give
    // 40.
    if (blow.indexAttackDPS >= 1)
        systemDPS->SetInfoDMG(*this, std::max(damInfo.baseDmgAtkMelee, damInfo.baseDmgAtkRange),
                              damInfo.infoAttackDPS, damInfo.mKeyDicUnit, damInfo.arrEffectHitOnDmg);
}

// Full resistance stops a push, and halves a throw.
void BaseUnit::BePushed(const DamageIntoUnit& damInfo) {
    constexpr float kHighestThrowStart = 2;
    const InfoBlow& blow = damInfo.infoAttack.baseData;
    int resist = infoUnit.knockBackResist;
    // While it attacks, a unit adds the resistance of its own attack: 30 of its own and 50 from
    // the attack make 80. A negative value counts as 0, and the sum is held between 0 and 100 so
    // the factors below cannot turn a push around.
    if (blow.distanceKnockBack > 0 && baseUnitData.actionState == TypeManager::UNIT_STATE_ATTACK &&
        baseUnitData.indexAttackUse >= 0) {
        const InfoBlow& own = MainGamePlay::Instance->GetInfoAttackUnit(infoUnit, baseUnitData.indexAttackUse,
                                                                        baseUnitData.indexAttackUseDataOutMy);
        resist += std::max(own.rateResKnockBack, 0);
    }
    resist = std::clamp(resist, 0, 100);

    if (blow.distanceKnockBack > 0 && blow.timeKnockBack != 0 && resist < 100) {
        engine::Vec2 direction = damInfo.infoAttack.directionHit;
        // A direction of almost no length cannot steer a push, so it is taken from where the blow
        // started to where the unit stands.
        if (direction.SquaredLength() < 1e-10f)
            direction = Config::GetDirection(posStartHit, baseUnitData.position, baseUnitData.facingRight);
        // Resistance 80 leaves a fifth of the way: a push of 5 becomes 1.
        motionUnit->ActiveKnockBack(direction, blow.distanceKnockBack * (1 - 0.01f * float(resist)),
                                    blow.timeKnockBack);
    }
    // A unit already at height 2 or more is not thrown again, which keeps repeated blows from
    // lifting it without end. The peak is reckoned from the present height: from 1, a throw of 4
    // against resistance 80 loses 40 percent and reaches 3.4.
    if (float height = baseUnitData.heightGravity; blow.distanceForeHeight > 0 && height < kHighestThrowStart)
        otherHelp->controlHeightUnit->SetInfo(height, 0,
                                              height + blow.distanceForeHeight * (1 - 0.005f * float(resist)),
                                              blow.timeForeHeight, 0.5f);
}

void BaseUnit::Flinch(const DamageIntoUnit& damInfo) {
    const InfoBlow& blow = damInfo.infoAttack.baseData;
    ShowDamage(damInfo);
    // Nothing breaks off what a dying unit does.
    if (!isHpZero) {
        // Being hit costs stamina just while the unit is regenerating it, and blows of the MYSELF
        // type cost none.
        if (blow.typeAttack != TypeManager::ATTACK_TYPE_MYSELF && infoUnit.infoStaminaUnit.isRegenStamina)
            SpendStamina(infoUnit.infoStaminaUnit.staminaUseBeHit);
        if (blow.raceAttack != TypeManager::ATTACK_RACE_REGEN_HEAL) {
            actionUnit->HitAction(tileMauCon);
            // Stun and lightning break off a plan even in units that do not react to blows and in
            // plans that a blow may not end.
            bool breaksAll = blow.raceAttack == TypeManager::ATTACK_RACE_STUN ||
                             blow.raceAttack == TypeManager::ATTACK_RACE_LIGHTING;
            if (breaksAll || (infoUnit.basedata.isBeHit && !Plans().NotEndByBeHit())) {
                // The plan is ended before the trigger is raised, so the hit reaction has nothing
                // left to wait for.
                EndPlan();
                Triggers().beHitTrigger = true;
            }
        }
    }
    MainGamePlay::Instance->ActiveUnitBeHit(this, damInfo);
    MainGamePlay::Instance->SoundUnitBeHit(this, damInfo);
}

void BaseUnit::ShowDamage(const DamageIntoUnit& damInfo) {
    // Blows below 1 show no number. Harmless ones move the bar without one.
    if (damInfo.damageNhan < 1) return;
    if (damInfo.isHarmless) return hpbar->SetValueBarHP(unitHpData);
    float way = damInfo.infoAttack.directionHit.x;
    // The number flies the way of the blow. A blow with no sideways part sends it right for a foe
    // and left for an ally.
    hpbar->ChangeBarHp(unitHpData, damInfo.damageNhan, way != 0 ? way > 0 : !IsAlly(), damInfo.isCrit,
                       damInfo.infoAttack.baseData.raceAttack, baseUnitData.indexTag);
}

// Races not listed leave no status. Freeze is a chill with time scale 0, so the unit stands still;
// cold slows it to the scale the blow brings. Lightning stuns for the blow's time while its sparks
// show for 0.3 seconds.
void BaseUnit::CheckAddEffectBeAttack(int raceAttack, float timeEffect, float value) {
    constexpr float kThunderSeconds = 0.3f, kHealingSeconds = 2;
    switch (raceAttack) {
        case TypeManager::ATTACK_RACE_FIRE:
            return ShowStatus(TypeManager::TYPE_EFFECT_BURN_FIRE, timeEffect);
        case TypeManager::ATTACK_RACE_POISON:
            return ShowStatus(TypeManager::TYPE_EFFECT_POISION, timeEffect);
        case TypeManager::ATTACK_RACE_REGEN_HEAL:
            return ShowStatus(TypeManager::TYPE_EFFECT_REGEN_HP, kHealingSeconds);
        case TypeManager::ATTACK_RACE_STUN:
            return Stun(timeEffect);
        case TypeManager::ATTACK_RACE_LIGHTING:
            Stun(timeEffect);
            return ShowStatus(TypeManager::TYPE_EFFECT_THUNDER, kThunderSeconds);
        case TypeManager::ATTACK_RACE_FREEZE:
            return Chill(TypeManager::TYPE_EFFECT_FREEZE, 0, timeEffect, infoUnit.freezeResistCurent);
        case TypeManager::ATTACK_RACE_COLD:
            return Chill(TypeManager::TYPE_EFFECT_COLD, value, timeEffect, infoUnit.coldResistCurrent);
    }
}

void BaseUnit::Stun(float seconds) {
    // Neither the stun nor its sign may reach a unit that cannot be stunned or is dying.
    if (infoUnit.basedata.isNotBeStun || isHpZero) return;
    motionUnit->ActiveSetStun(seconds);
    ShowStatus(TypeManager::TYPE_EFFECT_STUN, seconds);
}

void BaseUnit::Chill(int typeEffect, float timeScale, float seconds, float resist) {
    // Resistance shortens the time, not the strength: 25 turns 4 seconds into 3, and 100 leaves
    // none. A negative one does not lengthen it.
    if (resist > 0) seconds *= 1 - resist / 100;
    // What it shrugs off must not cut short the cold that already holds it.
    if (seconds <= 0) return;
    motionUnit->ActiveSetTimeScale(timeScale, seconds);
    ShowStatus(typeEffect, seconds);
}

void BaseUnit::ShowStatus(int typeEffect, float seconds) {
    // The freeze anchor is the default, so cold, which has no case below, shares it.
    engine::Vec2 anchor = posEffectBeFreeze;
    switch (typeEffect) {
        case TypeManager::TYPE_EFFECT_POISION:
            anchor = posEffectPoision;
            break;
        case TypeManager::TYPE_EFFECT_BURN_FIRE:
            anchor = posEffectBurnFire;
            break;
        case TypeManager::TYPE_EFFECT_THUNDER:
            anchor = posEffectBeThunder;
            break;
        case TypeManager::TYPE_EFFECT_STUN:
            anchor = posEffectBeStun;
            break;
        case TypeManager::TYPE_EFFECT_REGEN_HP:
            anchor = posEffectRegenHp;
            break;
    }
    actionUnit->ActiveEffectOnUnit(otherHelp->trHeightUnit, typeEffect, seconds, anchor);
}

void BaseUnit::ActiveImmbonus(float time) {
    // The running timer must stop first, or its end would cut the new immunity short. A time of 0
    // or less simply ends the immunity.
    CtImmBonus.Stop();
    baseUnitData.isImmDmgBonus = time > 0;
    if (time > 0) CtImmBonus.Start(time, {this, [this] { baseUnitData.isImmDmgBonus = false; }});
}

void BaseUnit::RegenhpByValue(int value) {
    // The bonus comes on top: 100 with an efficiency of 0.25 heals 125.
    Heal(value + (infoUnit.healingEffency > 0 ? int(float(value) * infoUnit.healingEffency) : 0));
}

void BaseUnit::RegenhpMyself(float tilePhanTramHp) { Heal(int(float(unitHpData.maxHp) * tilePhanTramHp)); }

void BaseUnit::KillEnemy() {
    if (int amount = infoUnit.GetHpRegenHPMySelfByKillEnemy(); amount > 0) RegenhpByValue(amount);
}

void BaseUnit::Heal(int amount) {
    // Health stops at the maximum, but the bar is told the full amount: 95 of 100 healed by 20
    // ends at 100 and passes on 20.
    unitHpData.hp = std::min(unitHpData.maxHp, unitHpData.hp + amount);
    hpbar->ChangeBarHp(unitHpData, amount, !baseUnitData.facingRight, false,
                       TypeManager::ATTACK_RACE_REGEN_HEAL, baseUnitData.indexTag);
    RefreshHpDisplay();
}

void BaseUnit::RefreshHP() {
    unitHpData.SetMax(infoUnit.hp);
    // A lowered maximum takes health with it: 80 under a new maximum of 60 becomes 60.
    unitHpData.hp = std::min(unitHpData.hp, unitHpData.maxHp);
    RefreshHpDisplay();
}
