#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/RecycledList.h"
#include "engine/scene/Object.h"
#include "model/Config.h"
#include "model/design/stage/InfoEnemyWave.h"
#include "model/design/unit/InfoUnitData.h"
#include "units/effects/KeyedTimer.h"
#include "units/records/AwarenessUnitData.h"
#include "units/records/BaseUnitData.h"
#include "units/records/BoPhatSkill.h"
#include "units/records/CheckMoveColl.h"
#include "units/records/ControlPlanAIData.h"
#include "units/records/InfoAreaJoinData.h"
#include "units/records/InfoPathfindingUnit.h"
#include "units/records/MotitionData.h"
#include "units/records/TriggerMethodBaseUnitData.h"
#include "units/records/UnitAllLinkUnitData.h"
#include "units/records/UnitHpData.h"
#include "units/unit/BrainUnit.h"

class ActionUnit;
class BaseArea;
class ControlSkillUnit;
class EffectPWBuff;
class FieldTap;
class Footwork;
class HpBarUnit;
class InfoMySelf;
class MotionUnit;
class OtherHelpUnit;
class ShowRangeAttack;
class SystemDamPerS;
class UpdateZ;
struct DamageIntoUnit;
struct InfoSkillUnitData;
struct LinkedSkill;
struct SoulSkillOrder;
struct SummonOrder;
struct TriggerCheckActionAI;

// Everything that fights carries one: heroes, devils, the truck, the devils' base, and the carriers of what
// is thrown. It holds the records on which the battle's systems work and knows the unit's other components.
//
// A unit is created once and lives many lives: it is set up, plays, dies or vanishes, is removed at the end
// of a step and waits in its pool, where nothing of its last life remains. On the field it may be out of play
// (dead, riding, hidden, not yet landed): then nobody can see it as a target or hit it.
class BaseUnit final : public engine::Component {
public:
    FIELDS(BaseUnit, idUnit, firstFacingRight, infoMyself, hpbar, shadownUnit, targetHold, iconTouchSkill,
           btnSkill, posEffectPoision, posEffectBurnFire, posEffectBeThunder, posEffectBeStun,
           posEffectBeFreeze, posEffectRegenHp, posPWEffect, wIconPW)
    BaseUnit();
    ~BaseUnit() override;

    // Of its template.
    int idUnit = 1;
    bool firstFacingRight = true;
    engine::Ref<InfoMySelf> infoMyself;  // its body
    engine::Ref<HpBarUnit> hpbar;
    engine::Ref<engine::Object> shadownUnit;
    engine::Ref<engine::Object> iconTouchSkill,
        targetHold;  // of a skill that the player taps; where it will land
    engine::Ref<FieldTap> btnSkill;
    // Where statuses and the row of power-up icons hang.
    engine::Vec2 posEffectPoision{0.08f, 0.76f}, posEffectBurnFire{0.06f, 1.26f},
        posEffectBeThunder{-0.05f, 1.03f};
    engine::Vec2 posEffectBeStun{0, 1.6f}, posEffectBeFreeze{0, 0.6f}, posEffectRegenHp{0, 1.2f};
    engine::Vec2 posPWEffect{0, 2.5f};
    float wIconPW = 0.65f;

    // Its companions on the same object.
    engine::Object* trMySelf = nullptr;
    ActionUnit* actionUnit = nullptr;
    MotionUnit* motionUnit = nullptr;
    BrainUnit* brainUnit = nullptr;
    OtherHelpUnit* otherHelp = nullptr;
    UpdateZ* updateZ = nullptr;
    ControlSkillUnit* controlSkillUnit = nullptr;  // may be none
    Footwork* footwork = nullptr;                  // none for bases and thrown things
    std::unique_ptr<SystemDamPerS> systemDPS;

    InfoUnitData infoUnit;
    BaseUnitData baseUnitData;
    UnitHpData unitHpData;
    TrangThaiBeHitData trangThaiBeHitData;
    MotitionData motitionData;
    AwarenessUnitData awarenessUnitData;
    CheckMoveColl checkMoveColl;
    ControlPlanAIData controlPlanAIData;
    TriggerMethodBaseUnitData triggerMethodBaseUnitData;
    InfoPathfindingUnit infoPathfindingUnit;

    // Those whose target it is, and those whose locked target. They are told when it leaves play.
    engine::RecycledList<engine::Ref<BaseUnit>> followers;
    engine::Event<> actionRvLockTarget;

    bool IsDead() const { return trangThaiBeHitData.isDie; }
    bool IsAlly() const { return baseUnitData.indexTag == TypeManager::TAG_INDEX_ALLY; }
    bool IsFoe() const {
        return baseUnitData.indexTag == TypeManager::TAG_INDEX_ENEMY ||
               baseUnitData.indexTag == TypeManager::TAG_INDEX_ZOMBIE;
    }
    bool IsBase() const;        // a building whose fall decides the battle, like the truck and the barrier
    bool IsControlled() const;  // the player steers it, and the HUD shows it
    int Key() const { return baseUnitData.keyDicMain; }

    // Its AI, and what waits there for an answer.
    ControlPlanAI& Plans() const { return *brainUnit->controlPlanAI; }
    TriggerCheckActionAI& Triggers() const;
    void EndPlan() { controlPlanAIData.SetCuongCheEndKH(*this); }  // it chooses anew at the next tick

    // ---- BaseUnit.SetUp.cpp: its creation, and the start of each life ----
    bool isSetInfoEnd = false;

    void OnCreate() override;
    // As a stage describes it; indexInAmount picks its fixed key, if the entry has any.
    void SetInfoUnit(const InfoEnemyWave& info, int indexInAmount, bool isStartEnemy, bool appearSummonActive,
                     bool isArmyPlayer);
    // As the player's army knows it.
    void SetInfoUnitGetData(int id, int idGroup);
    void SetBaseMission();
    void SetScaleSizeUnit(float scale);
    void FadeShadow(float opacity);
    void ChangeGroup(int idGroup);
    void GoalTargetChangeRangeRefresh();
    // The layers that its attacks hit.
    int GetLayerTarget(bool isMelee, bool isNotActiveOnBase, bool isActiveOnArea) const;
    static std::string GetStringTag(int typeTag);

    // ---- BaseUnit.Actions.cpp: what it notes of its own deeds ----
    engine::Vec3 posStartSkill;

    // Counts an attack; a skill that is due may put its own in its place.
    void CheckConvertAttack(int& idAttack, bool& isOutDataMy, bool& isUseSkillOnAttack);
    void ActiveAttackUnit(int countEventAttack);
    void CheckActiveRegenStamina();

    // ---- BaseUnit.Step.cpp: in and out of play, the step, and the way back into the pool ----
    bool mMoveJoinBattle = false;  // it has reached the field
    bool isDieAc = false;          // it is removed at the end of this step

    void HideInBattle();
    void UnHideInBattle();
    // A skill hides it; it walks faster by that share meanwhile.
    void HideAndDontAttack(float bonusMove);
    void UnHideAndDontAttack();
    void SetNotFindTarget();
    void UnSetNotFindTarget() { baseUnitData.isNotFindTarget = false; }
    void ClearTarget();  // it has left play
    void ClearLockTarget() { baseUnitData.isLockTarget = false; }
    bool CheckCollUnit(engine::Vec2 posCenter, float halfWidth, float halfHeight) const;
    void UpdateMe(float deltaTime);
    void UpdateMeSystemDPS(float deltaTime);
    void LateUpdateBase();
    void LateUpdateUnitDelay() { baseUnitData.ResetLateUpdate(); }

    // ---- BaseUnit.Hits.cpp: what a hit does besides its damage, and healing ----
    engine::Vec3 posStartHit;             // of the last hit
    float tileMauCon = 0;                 // the share of health that it left
    bool isHuongMinhSoVoiAttack = false;  // it came from the left

    // For each hit that it took in this step, after all of them were subtracted.
    void BeHitActive(const DamageIntoUnit& damInfo);
    void CheckAddEffectBeAttack(int raceAttack, float timeEffect, float value);
    // Shows a TYPE_EFFECT_ of TypeManager at its place on the unit.
    void ShowStatus(int typeEffect, float seconds);
    void ActiveImmbonus(float time);
    void RegenhpByValue(int value);
    void RegenhpMyself(float tilePhanTramHp);  // a share of its full health
    void RefreshHP();
    void KillEnemy();

    // ---- BaseUnit.Death.cpp ----
    bool isHpZero = false;  // its death is being dealt with

    void HelpDieActive();
    void DieBienMatLuon() { DieBienMatLuonActive(); }  // it vanishes at once
    void DieBienMatLuonActive();
    void DeleteUnit() { triggerMethodBaseUnitData.deleteUnit = true; }
    void DeleteUnitTrigger();
    void ReviceUnit(float tileHp, float timeImm);
    // To rise from a face death with full health (HS, hoi sinh: revive): the request, and its answer.
    void HsUnit() { triggerMethodBaseUnitData.SetHsUnit(); }
    void ActiveHsUnit();

    // ---- BaseUnit.Ground.cpp: the areas in which it stands ----
    InfoAreaJoinData infoAreaJoinData;
    engine::Ref<BaseArea> waitAreaFire;

    // A pass: each area in which it stands, and then it leaves all others.
    void StandIn(const BaseArea& area);
    void CheckDeActiveSurfaceArea();
    void OffActiveAIFire();
    void StopWaitAreaFire();  // forgets the fire in front of which it waits, if any
    void AreaFireWaitHide();
    void AreaFireWaitHideTrigger();
    bool CheckTriggerOnAllAreaFire();

    // ---- BaseUnit.Mount.cpp: rider and mount ----
    UnitAllLinkUnitData unitAllLinkUnitData;

    void AddLinkUnit(int typeLink, int posLink, float timeLink, int keyDicUnitLink);
    void RemoveLinkUnit(int typeLink);
    // The other of rider and mount; none without a link, or when that one is gone.
    BaseUnit* MountPartner() const;
    void RideOnMountActive();
    void RideOnMountDone();
    void WaitRideOnMountActive();
    void WaitRideOnMountDone();
    void DisobeyMountActive();
    void DisobeyMountDone();
    void DropOutMountActive();
    void DropOutMountDone();
    void RefrestShowRangeAttackOnMySelft();

    // ---- BaseUnit.Steering.cpp: in the player's hand; guns; skills that are tapped ----
    bool isTouchSkill = true, isHoldSkill = false;
    engine::Ref<ShowRangeAttack> showRangeAttack;

    void ActiveModeControlUnit(int typeControl);
    void ActiveJoystick();
    void RemoveActiveJoyStickOnMount();  // ends the steering, on a mount or not
    void ActiveCameraFollow();
    void RemoveCameraFollow() { motitionData.RemoveCameraFollow(); }
    void RefrestShowRangeAttack(bool changeSize);
    void UseGun(int pId);
    void SetupTouchSkill();
    void DropHandTutPerk();
    void StartTouchSkill();
    void TouchEventSkill() { triggerMethodBaseUnitData.touchEventSkill = true; }
    void TouchEventSkillTrigger();
    void SetValueTouchSkill(bool value);
    void RefrestUISkillTouch(bool isActive);
    void ChangeSkillAuto();
    void ChangeSkillUnAuto();

    // ---- BaseUnit.PowerUps.cpp: power-ups, fear, and the triggers that a stage hangs on it ----
    bool isPWSpeed = false, isPWDMG = false, isPWProtect = false;
    bool isFear = false, isBeFear = false;  // it is afraid; it can be
    bool isTalkHelp = false;

    void BuffSpeedUp();
    void BuffDMG();
    void BuffProtect();
    void AddEffectPW(EffectPWBuff* effect);
    void RemoveEffectPW(int idPW);
    void CheckActiveFear(bool fear);
    // For a TYPE_TRIGGERWAVE_ of TypeManager; whether any trigger answered.
    bool CheckTriggerActiveEventWave(int type, float value);
    bool CheckTriggerTalkHelp(int type, float value);
    void StopTalkHelp();

    // ---- BaseUnit.Summons.cpp: what skills make of it ----
    std::vector<BoPhatSkill> listBoPhatSkill;
    engine::Vec3 posLocalImg;  // where a carrier shows its item

    // Makes a carrier the item that a skill throws.
    void SetInfoUnitChangeToSkill(const SoulSkillOrder& order);
    void SetCountClone(const SummonOrder& order);
    void SetScaleStatUnit(float rateHp, float rateAtk, float rateSpeed, float rateSpeedAtk);
    void ActiveWaitAppear();
    void LeapOutOfGround();
    // Another unit's skill makes this one follow with a skill of its own, after the delay.
    void ActiveSkillIntoUnit(const LinkedSkill& linked, float delaySkillLink);
    void AddSkillIntoUnit(const InfoSkillAddIntoUnitData& entry);
    void AddBoPhatIntoUnit(const BoPhatSkillData& boPhatSkillData,
                           const std::vector<InfoSkillItemDrop>& infoItemDrops, bool isDataOutMy);
    void ClearBoPhatOnUnit() { listBoPhatSkill.clear(); }

    // ---- BaseUnit.Warnings.cpp: what is seen of blows, before and after ----
    void ActiveHelpAttack(const InfoBlow& infoAtk, engine::Vec2 directionAtk);
    void ChangeActiveHelpAttack(const InfoBlow& infoAtk, engine::Vec2 directionAtk);
    void HideWarnings();
    void ShowWord(const char* word, engine::Color color = {}, float scale = 1) const;  // "MISS"
    void CheckEffectHitBlood(int typeAttack, bool isCrit);
    void CheckEffectBulletHitArmor(int typeAttack);

private:
    static constexpr float kTenth = 0.1f;  // designs count speeds in tenths of a unit a second

    // SetUp
    void JoinHub();
    void SetInfoUnitActive(const InfoEnemyWave& info, bool isStartEnemy, bool isArmyPlayer,
                           int indexInAmount);
    void SetupLookOfBase(int idSkin);
    void SetLayerOtherHelp(int idGroup);
    void SetInfoUnitData(bool isBoss, int keyDicUnit);
    void SetupBody(bool isBoss);
    void SetupWalking();
    void SetupSkills();
    int ChooseGoal() const;
    void RefreshMoveSpeed();
    void ActiveFirstSpawm();
    // For what is asked of a unit before its set-up has ended.
    engine::Routine WhenSetUp(std::function<void()> call);
    engine::Vec2 mSizeOfPicture, mSizeOfShadow;  // as the template has them
    float mHeightOfBar = 0;

    // Actions
    void SwitchToAttack(int idAttack, bool isOutDataMy, bool isUseSkillOnAttack, engine::Object* target);
    void ActiveSkillUnit(int countEventAttack);
    void SpendStamina(int cost);

    // Step
    void EnterLists();
    void LeaveLists();
    void DropOwnTarget();
    void UpdateCountTimeDelay(float deltaTime);
    void ResetPoolUnit();
    void ResetCompanions();

    // Hits
    void BePushed(const DamageIntoUnit& damInfo);
    void Flinch(const DamageIntoUnit& damInfo);
    void ShowDamage(const DamageIntoUnit& damInfo);
    void Stun(float seconds);
    void Chill(int typeEffect, float timeScale, float seconds, float resist);
    void Heal(int amount);
    KeyedTimer CtImmBonus;

    // Death
    bool BeHitToDie(const DamageIntoUnit& damInfo);  // false for a mount that throws its rider instead
    void Fall(const DamageIntoUnit& damInfo);
    void FallByKind(const DamageIntoUnit& damInfo);
    void ReleaseSouls(const DamageIntoUnit& damInfo);
    void UnitDie(float timeDie);
    void DieWind();
    void UpdateMove(float rate);
    KeyedTimer mEct;        // of the wind that carries it off
    engine::Vec2 posStart;  // where that took hold of it

    // Mount
    void LeaveSeat();
    void LoseMountPartner();
    void ThrowRider();

    // Steering
    void LeaveControl();
    void EndSteering();
    void StartMoveJoy(engine::Vec3 position);
    void SwipeMoveJoy(engine::Vec2 direction);
    void EndMoveJoy(engine::Vec3 position);
    void RefreshHpDisplay();
    void RefreshGunDisplay();
    void UpdateTouchSkill();
    void DropHeldSkill();
    engine::Ref<engine::Object> handTutPerk;
    int mIdSkillHold = 0;

    // PowerUps
    void SetupFearAndPowerUps();
    void ListenToFear();
    void EndPowerUps();
    void SetPosListEffect();
    void ActiveTalkHelp();
    void TalkHelp();
    std::vector<engine::Ref<EffectPWBuff>> listEffectPW;
    std::vector<DKTriggerWave> listTriggerEventWave, listDkTalkHelp;  // that have not answered yet
    KeyedTimer ectTalkHelp;
    bool mIsHelpOnRight = false;

    // Summons
    float AimSkillItem(int typeItemMove, engine::Vec2 posTarget, float timeMoveItem, int keyThrower);
    void AppearSummonUnitJumpActive();
    void CompleteCTSkillIntoUnit();
    KeyedTimer ctSkillIntoUnit;

    // Warnings
    void ActiveEffectOnUnit(int countEventEffect, bool isAttack, int idAttackOrSkill);
    void CheckEffectHit(const DamageIntoUnit& damInfo);
    bool IsArmourWhole(float resist) const { return resist > 0 && tileMauCon > Config::tileMatKhang; }
};
