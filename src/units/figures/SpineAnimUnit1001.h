#pragma once
#include "units/figures/SpineUnit.h"

// Shows the food truck. Its gun follows its target on a track of its own, it gets sooty and smokes in two
// stages as it is beaten, and it goes up in explosions. This plain one plays its rage once, and dies in
// silence.
class SpineAnimUnit1001 : public SpineUnit {
public:
    FIELDS_WITH_BASE(SpineAnimUnit1001, SpineUnit, attackRange1, attackRage, nameSkin, objTarget, smoke1,
                     smoke2, effectSkill, effectSkill2)

    std::string attackRange1 = "attackRange1", attackRage = "attackRage";
    std::string nameSkin = "1";  // its damaged skins are named so, with DMG_1 and DMG_2 behind; none if empty
    engine::Ref<engine::Object> objTarget;                  // at which the gun aims
    engine::Ref<engine::Object> smoke1, smoke2;             // of the two stages
    engine::Ref<engine::Object> effectSkill, effectSkill2;  // of the rage
    int stateHit = 0;                                       // 0 whole, 1 damaged, 2 badly
    bool isActiveSkill = false;

    void UpdateMe(float deltaTime) override;
    void ResetGun();

protected:
    void SetupInfo() override;
    void ResetPool() override;
    void IdleActive() override;
    void HitUnit(float tileHp) override;
    void AttackUnit(int idAttack, bool isOutDataMy, bool isUseSkillOnAttack, engine::Object* target) override;
    void SkillkUnit(const InfoSkillUnitData& infoSkill, BaseUnit* unit) override;
    void DieActive(float timeDie) override;

    virtual void Fire(engine::Object* target);
    virtual void StartRage();
    virtual void EndRage();
    virtual void ShowHit();
    virtual bool IsLoud() const { return false; }
    void ShowFan(bool on);

private:
    void ExplosionDie();

    engine::Ref<engine::Object> targetLock;
    KeyedTimer eCd;
};

// The truck of the game: its rage is a fan that blows for some seconds and hits again and again.
class SpineAnimUnit1001Basic : public SpineAnimUnit1001 {
public:
    FIELDS_WITH_BASE(SpineAnimUnit1001Basic, SpineAnimUnit1001)

protected:
    void StartRage() override;
    void EndRage() override;
    bool IsLoud() const override { return true; }

private:
    void ActiveSkillRage();
    void CompActiveSkill();
    KeyedTimer eCtSkill, eCtSkillActive;  // its next hit, and its end
};

// A vehicle whose gun is a figure of its own, and whose rage is one animation that tells of its end.
class SpineAnimUnit1001_2 : public SpineAnimUnit1001 {
public:
    FIELDS_WITH_BASE(SpineAnimUnit1001_2, SpineAnimUnit1001, skeletonGun1, attack_1_out)
    SpineAnimUnit1001_2() { nameSkin.clear(); }

    engine::Ref<engine::SkeletonRenderer> skeletonGun1;
    std::string attack_1_out;  // of the gun, a second after its shot

protected:
    void SetupInfo() override;
    void Fire(engine::Object* target) override;
    void StartRage() override;
    void ShowHit() override;
    bool IsLoud() const override { return true; }

private:
    void CompAnimation_skill();
};
