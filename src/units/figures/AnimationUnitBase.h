#pragma once
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"
#include "units/effects/KeyedTimer.h"

class ActionUnit;
class BaseUnit;
class EffectOnUnit;
struct InfoSkillUnitData;

// Shows a unit. It stands on a child of the unit's object, plays what the unit's hub says that the unit does,
// and tells the hub the moments of its animations: when a blow falls, and when it is over. It also keeps the
// statuses that hang on the unit, and the look that they give it.
class AnimationUnitBase : public engine::Component {
public:
    FIELDS(AnimationUnitBase)

    float timeScale = 1;
    bool isDie = false;
    std::vector<engine::Ref<EffectOnUnit>> listEffectOnUnit;  // the oldest first

    void OnCreate() override { AwakeActive(); }
    void OnStart() override { StartActive(); }
    // In each frame, also between the battle's steps.
    virtual void UpdateMe(float deltaTime);

protected:
    virtual void AwakeActive();
    virtual void SetupInfo();  // joins the hub
    virtual void StartActive();
    virtual void ResetPool();
    virtual void SetTimeScale(float value) { timeScale = value; }

    // What the unit does.
    virtual void IdleActive() {}
    virtual void RunActive() {}
    virtual void TiredActive() {}
    virtual void AppearActive() {}
    virtual void ChargeActive() {}
    virtual void DisobeyActive() {}
    virtual void BeHitActive() {}
    virtual void HitUnit(float /*tileHp*/) {}
    virtual void AttackUnit(int idAttack, bool isOutDataMy, bool isUseSkillOnAttack, engine::Object* target);
    virtual void SkillkUnit(const InfoSkillUnitData& infoSkill, BaseUnit* unit);
    virtual void DieActive(float /*timeDie*/) {}

    // How it looks.
    virtual void SetRank(int /*rank*/) {}
    virtual void SetColorNormal(bool /*isChangeColor*/, engine::Color /*normal*/, engine::Color /*black*/) {}
    virtual void SetOpacity(float /*opacity*/) {}
    virtual void ActiveBePoision() {}
    virtual void ActiveBeBurnFire() {}
    virtual void ActiveBeFreeze() {}
    virtual void ActiveBeCold() {}
    virtual void ActiveBeThunder() {}
    virtual void ActiveInvi() {}
    virtual void UnActiveInvi() {}
    virtual void EffectNormal() {}

    // Moments of an animation.
    void ActiveAttack();
    void ActiveSkill();
    void ActiveEffect();
    void EndAnimAttackActive();
    void EndAnimSkillActive();
    void EndAnimAppearActive();
    void EndAnimChargeActive();
    static void LogUnknown(const char* kind, int id);  // of an "attack" or "skill" without animation
    void ActiveFaceDie();                              // the corpse begins to fade (face: fade)

    ActionUnit* actionUnit = nullptr;
    BaseUnit* baseUnit = nullptr;

private:
    void BeginAction(bool isAttack, int id);
    void ActiveWaitFace(float timeDie);
    void UpdateFace(float deltaTime);

    void ActiveEffectOnUnit(engine::Object* parent, int typeEffect, float time, engine::Vec2 pos);
    void CheckAddEffect(engine::Object* parent, int typeEffect, engine::Vec2 pos, float time);
    void ActiveDoneEffect(int typeEffect);
    void ActiveEventEffect(int typeEffect, int index);
    EffectOnUnit* FindEffect(int typeEffect) const;
    EffectOnUnit* LeadingEffect() const;
    void ShowLook(int typeEffect);
    void ResetEffect();
    void ResetListEffectOnUnit();

    int CountEventAttack = 0, CountEventEffect = 0;  // moments so far in this attack or skill
    bool isAttackEffect = false;
    int idAttackOrSkill = 0;
    KeyedTimer ctEffect;  // runs while it is cold

    static constexpr float timeFace = 0.75f;
    bool isWaitFace = false, isFaceDie = false;
    float timeWaitFace = 0, countTimeFace = 0;
};
