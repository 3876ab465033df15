#pragma once
#include <map>
#include <memory>
#include <vector>

#include "engine/base/RecycledList.h"
#include "engine/physics/Collider.h"
#include "model/design/unit/InfoGun.h"
#include "units/damage/InfoMySelf.h"
#include "units/effects/KeyedTimer.h"
#include "units/records/DamageIntoUnit.h"
#include "units/records/InfoSkillUnitData.h"

class ActionUnit;
class BaseUnit;
class BulletController;
class ControlAngleUnit;
class ControlHeightUnit;
class EffectAnimPlay;
struct BulletShot;
struct LinkedSkill;

// Carries out a unit's attacks. When the animation reaches a blow, it finds the attack that the blow stands
// for and the bodies in its reach, and queues a hit on each, or fires the gun. It works out no damage itself:
// that is the victim's business in the next step. It also keeps the unit's clips and does what its skills do
// to others.
//
// An "id" of an attack counts from 1 and an "index" from 0; isDataOutMy looks it up in the table of added
// attacks instead of the unit's own. percentDmgBase is a skill's share of the unit's attack.
class OtherHelpUnit : public engine::Component {
public:
    OtherHelpUnit();
    ~OtherHelpUnit() override;

    engine::Ref<engine::Collider> attackColl, bodyColl;
    engine::Ref<InfoMySelf> infoAttack;  // its typeHit and typeVatThe go into every hit
    // Where shots start, flash and drop their shells; with several, the shots take turns.
    std::vector<engine::Ref<engine::Object>> posBullet, posBulletMuzzle, posBulletShell;
    engine::Ref<engine::Object> posDropItemDie, posMountForUnit;
    engine::Ref<engine::Object> trHeightUnit, trRotateUnit, trAnimUnit;
    engine::Ref<engine::Object> objNoti;  // the mark over a free mount
    FIELDS(OtherHelpUnit, attackColl, bodyColl, infoAttack, posBullet, posBulletMuzzle, posBulletShell,
           posDropItemDie, posMountForUnit, trHeightUnit, trRotateUnit, trAnimUnit, objNoti)

    ActionUnit* actionUnit = nullptr;
    BaseUnit* baseUnit = nullptr;
    std::unique_ptr<ControlHeightUnit> controlHeightUnit;
    std::unique_ptr<ControlAngleUnit> controlAngleUnit;

    // OtherHelpUnit.cpp: from a blow of the animation to an attack, and the records of its hits.
    void OnCreate() override;
    void ResetPool();
    void SetActiveNoti(bool shown);
    void AttackActive(int countEventAttack);
    void AttackActiveDmg(int countEventAttack, int indexAttack, bool isSkill, float percentDmgBase,
                         bool isDataOutMy);
    void ActiveAttackBySkill(int countEventSkill, int indexAttack, bool isDataOutMy, float percentDmgBase);
    void ShowEffect(const InfoBlow& attack);
    // The all-zero attack for the id 0, and after a line in the log for one that the unit lacks.
    const InfoAttackUnit& AttackById(int idAttack, bool isDataOutMy) const;
    DamageIntoUnit CreateDmgIntoTarget(const InfoBlow& attack, bool isSkill, float percentDmgBase) const;
    DamageIntoUnit CreateDmgIntoTarget(int typeVatThe, int typeHitAtk, const InfoBlow& attack, bool isSkill,
                                       float percentDmgBase) const;
    DamageIntoUnit CreateDmgIntoTarget(const InfoBlow& attack, bool isSkill, engine::Vec2 directHit,
                                       float percentDmgBase) const;

    // OtherHelpUnit.Melee.cpp: whatever hits in a box beside the unit.
    void ActiveMeleeAttack(const InfoBlow& attack, bool isSkill, float percentDmgBase);
    void ActiveMeleeAttackByDmg(int countEventAttack, const DamageIntoUnit& damage, const InfoBlow& attack);
    bool CheckVatTheUnitTarget(const InfoMySelf& body, const InfoBlow& attack) const;

    // OtherHelpUnit.Guns.cpp: clips, and the two ways to fill them. An unknown gun changes nothing.
    std::map<int, InfoGun> dicInfoGun;  // indexBullet is what is left in the clip
    float heightGunStartModeAuto = 0;   // of the muzzle above the unit's feet
    InfoGun* GetGun(int idGun);
    void SetupGunForUnit();
    void AddGun(int idGun);
    void AddIndexBulletIntoGun(int idGun, int indexBullet);
    void CheckBulletGun(int idGun);                    // an empty clip starts a reload
    void ReloadAddBullet(int idGun, int indexBullet);  // the end of the AI's reload
    void ActiveDropAllBulletToReload();
    void UpdateHeightImgBullet();

    // OtherHelpUnit.Shots.cpp: each kind of gun.
    int indexBulletPosWillFire = 0;
    void ActiveRangeAttack(const InfoBlow& attack, bool isSkill, float percentDmgBase);
    void ActiveFireBulletBrust(const InfoBlow& attack);  // a burst of volleys from the gun in hand

    // OtherHelpUnit.Skills.cpp: what skills do to others, and what falls from the dead.
    engine::Vec3 firstPosTargetOfSkill;
    DamageIntoUnit infoDamageSkill;  // what a thrown item carries, or what a linked unit is to throw
    InfoAttackUnit infoAttackUnitSkill;
    bool triggerSkillInto = false;  // the unit performs infoSkillIntoTrigger for another
    InfoSkillUnitData infoSkillIntoTrigger;
    engine::Vec3 posTargetTriggerSkillInto;
    int keyTargetSkillIntoUnit = 0;

    struct ItemDamage {
        const InfoAttackUnit& attack;
        DamageIntoUnit damage;
        engine::Vec3 posTarget;
    };
    void SetTriggerSkillIntoUnit(const LinkedSkill& linked);
    void SetInfoDmgUnitSkill(const DamageIntoUnit& damage, const InfoBlow& attack);
    void ActiveDmgUnitSkill(int countEventAttack);
    void ActiveDmgUnitSkillCuongChe();  // the item has met a wall (cuong che: forced)
    // indexAttack is the attack that shakes and lunges with the throw; -1 for none.
    void ActiveSkillDropItem(const InfoSkillItemDrop& item, bool isDataOutMy, int countEventAttack,
                             int indexAttack, bool isSkill, float percentDmgBase);
    ItemDamage GetInfoDMG(int idAtkItem, bool isDataOutMy, bool isSkill, float percentDmgBase) const;
    void SkillTauntActive();
    void ActiveFanAttack(const InfoBlow& attack);
    void ActiveAllExplosion(const InfoBlow& attack, bool isSkill);
    void ActiveBuffHealArea(const InfoBlow& attack);
    void ActiveBuffHealMyself(const InfoBlow& attack);
    void ActiveDmgArea(const InfoBlow& attack);
    void ActiveDropItemDie();
    void ActiveDieExolotion();

private:
    engine::Vec3 Position() const;
    engine::Vec2 GroundBelow() const;  // its picture, which may sit on a mount: for what falls off it
    engine::Vec2 Facing() const;
    const InfoAttackUnit& AttackOfEvent(const InfoAttackUnit& attack, int countEventAttack) const;
    void Deal(const InfoBlow& attack, bool isSkill, float percentDmgBase);
    void Shake(const InfoBlow& attack);
    void ShakeAndLunge(const InfoAttackUnit& attack, int countEventAttack);
    // With what the power-up adds.
    DamageIntoUnit CreatePoweredDmg(const InfoBlow& attack, bool isSkill, float percentDmgBase) const;

    // Each fills sHits, and says whether there are any.
    bool FindInBox(engine::Vec2 center, engine::Vec2 size, unsigned mask);
    bool FindInReach(const InfoBlow& attack, unsigned mask);
    void CheckAddDmgOnHit(const DamageIntoUnit& damage, const InfoBlow& attack);
    void FollowUp(const DamageIntoUnit& damage, const InfoBlow& attack);
    void QueueOnAllFound(const DamageIntoUnit& damage);

    void TakeRounds(int idGun, int rounds);
    bool Refill(InfoGun& gun, int rounds);
    void StartTimedReload(const InfoGun& gun);
    void UpdateCdBullet(float rateTime);
    void ShowRounds(const InfoGun& gun);
    void AutoReloadBulletDone();
    void HideReloadIcon();

    engine::Vec3 Muzzle() const;
    InfoMySelf* CheckGanNhat(engine::Vec2 direction, const InfoBlow& attack);  // gan nhat: nearest
    void ActiveBulletShootGun(const InfoBlow& attack);
    void ActiveBuletOneBullet(const InfoBlow& attack);
    void ActiveBulletSniper(const InfoBlow& attack, bool isSkill, float percentDmgBase);
    void ActivePiercingBullet(const InfoBlow& attack, bool isSkill, float percentDmgBase);
    void ActiveBulletDirectionTargetUnitMorrowglen(const InfoBlow& attack, bool isSkill,
                                                   float percentDmgBase);
    void FireStraight(const InfoBlow& attack, bool isSkill, float percentDmgBase);
    void ContinueBurst();
    int CountOfVolley(int bullets) const;  // with the extra shots of a run through a world
    void ActiveExplosionDmgEnemy(const InfoBlow& attack);
    void CompleteBrustCountTime();
    void ActiveBulletDirectionTargetUseGun(const InfoGun& gun, const InfoBlow& attack);
    BulletShot PrepareShot(int idGun, const InfoBlow& attack, bool isSkill, float percentDmgBase) const;
    BulletController* FireInLane(const InfoGun& gun, const InfoBlow& attack, float aside);
    void EjectShell(const BulletController& bullet);
    void FireBulletUpdateChangePos();

    engine::Vec3 TargetOfLinkedSkill() const;
    DamageIntoUnit CreateDmgForAll(const InfoBlow& attack, bool isSkill) const;
    engine::Vec3 StartOfPieces() const;

    static inline std::vector<engine::Hit> sHits;        // of the last query; one list keeps the room for all
    engine::RecycledList<int> listKeyTargetActiveOnHit;  // whom this attack has hit already
    KeyedTimer ecdReload, eCtBrustBullet;
    int mIdGunReloading = 0;
    engine::Ref<EffectAnimPlay> iconReloadGun;
    InfoBlow infoAttackUnitBrust;
    int mShotsLeftOfBurst = 0;
};
