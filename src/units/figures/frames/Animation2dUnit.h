#pragma once
#include <string>

#include "units/figures/AnimationUnitBase.h"

namespace engine {
class FrameAnimator;
}

// Shows a unit that is drawn in frames, by the FrameAnimator on its object. The names are those of its states
// and triggers; an empty one plays nothing. The states tell their moments by calls that are named as the
// methods of AnimationUnitBase: "ActiveAttack", "EndAnimAttackActive" and so on.
class Animation2dUnit : public AnimationUnitBase {
public:
    FIELDS(Animation2dUnit, idle, die, hit, run, disobey, idle_onMount, appear, charge, tired, triggerHit,
           triggerFxCold, triggerFxColdEnd, triggerFxInvi, triggerFxInviEnd)

    std::string idle = "idle", die = "die", hit, run = "run", disobey = "disobey",
                idle_onMount = "idle_onMount";
    std::string appear = "appear", charge = "charge", tired = "tired";
    std::string triggerHit = "fxHit", triggerFxCold = "fxCold", triggerFxColdEnd = "fxColdEnd";
    std::string triggerFxInvi = "fxInvi", triggerFxInviEnd = "fxInviEnd";

protected:
    void AwakeActive() override;
    void ResetPool() override;
    void SetTimeScale(float value) override;

    void IdleActive() override;
    void RunActive() override { Play(run); }
    void TiredActive() override { Play(tired); }
    void AppearActive() override { Play(appear); }
    void ChargeActive() override { Play(charge); }
    void DisobeyActive() override { Play(disobey); }
    void BeHitActive() override { Play(hit); }
    void DieActive(float) override { Play(die); }
    void HitUnit(float) override { Trigger(triggerHit); }
    void ActiveBeFreeze() override { Trigger(triggerFxCold); }
    void ActiveBeCold() override { Trigger(triggerFxCold); }
    void EffectNormal() override { Trigger(triggerFxColdEnd); }
    void ActiveInvi() override { Trigger(triggerFxInvi); }
    void UnActiveInvi() override { Trigger(triggerFxInviEnd); }

    void Play(const std::string& state);
    void Trigger(const std::string& trigger);
    // The direction to a target that is worth turning to: not the unit's own place, nor the same as last
    // time.
    bool Aim(engine::Vec3 myPos, engine::Vec3 posTarget, float heightHalf, bool isMyRight,
             engine::Vec2& direction);

private:
    void Called(const std::string& name, int value);
    void ActiveDropItemUnitDie();

    engine::FrameAnimator* animator = nullptr;
    engine::Vec3 oldPosMy, oldPosTarget;
};

// With one attack.
class AnimUnit5 : public Animation2dUnit {
public:
    FIELDS_WITH_BASE(AnimUnit5, Animation2dUnit, attackMelee1)
    std::string attackMelee1 = "attack1";

protected:
    void AttackUnit(int idAttack, bool isOutDataMy, bool isUseSkillOnAttack, engine::Object* target) override;
};

// With two attacks, five skills of its own, and the links 1001 and 1002 for added ones.
class AnimUnitE1 : public Animation2dUnit {
public:
    FIELDS_WITH_BASE(AnimUnitE1, Animation2dUnit, attackMelee1, attackMelee2, skill1, skill2, skill3, skill4,
                     skill5, skill1001, skill1002)
    std::string attackMelee1 = "attack1", attackMelee2 = "attack2";
    std::string skill1 = "skill1", skill2 = "skill2", skill3 = "skill3", skill4 = "skill4", skill5 = "skill5";
    std::string skill1001 = "skill1001", skill1002 = "skill1002";

protected:
    void AttackUnit(int idAttack, bool isOutDataMy, bool isUseSkillOnAttack, engine::Object* target) override;
    void SkillkUnit(const InfoSkillUnitData& infoSkill, BaseUnit* unit) override;
    virtual const std::string& Skill1002() const { return skill1002; }
};

// Idles, charges and plays the link 1002 in eight directions, counted against the clock from the right.
class AnimUnitEPigBoss : public AnimUnitE1 {
public:
    FIELDS_WITH_BASE(AnimUnitEPigBoss, AnimUnitE1, idle_8, attack_1_8, charge_1_8)
    using States = std::vector<std::string>;
    States idle_8{"idle", "idle", "idle", "idle", "idle2", "idle3", "idle4", "idle5"};
    States attack_1_8{"skill1002", "skill1002", "skill1002", "skill1002",
                      "skill1003", "skill1004", "skill1005", "skill1006"};
    States charge_1_8{"charge", "charge", "charge", "charge", "charge2", "charge3", "charge4", "charge5"};

protected:
    void SetupInfo() override;
    void ResetPool() override;
    void IdleActive() override { Play(Facing(idle_8)); }
    void ChargeActive() override { Play(Facing(charge_1_8)); }
    const std::string& Skill1002() const override { return Facing(attack_1_8); }

private:
    const std::string& Facing(const States& states) const;
    void LookTargetPosition(engine::Vec3 myPos, engine::Vec3 posTarget, float heightHalf, bool isMyRight);
    float angleLook = 0;
};
