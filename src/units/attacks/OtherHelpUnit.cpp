/*
 * Turns a blow of the animation, or of a skill, into one concrete attack and passes it on to be
 * dealt. AttackActive and ActiveAttackBySkill both end in AttackActiveDmg, which looks up the row
 * for the blow, copies it, shakes and lunges, shows the effect and lets Deal choose between the
 * melee box and the gun. The CreateDmgIntoTarget overloads build the record of a hit from the
 * unit's current numbers through DmgUnitHelper. OnCreate has to run first, because it finds the
 * baseUnit and actionUnit that the rest relies on.
 */
#include "units/attacks/OtherHelpUnit.h"

#include "ai/plans/ControlPlanAI.h"
#include "battle/camera/CameraShake.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"
#include "model/design/Rows.h"
#include "units/damage/DmgUnitHelper.h"
#include "units/movement/ControlArcUnit.h"
#include "units/skills/ControlSkillUnit.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"

REGISTER_COMPONENT(OtherHelpUnit)

OtherHelpUnit::OtherHelpUnit()
    : controlHeightUnit(std::make_unique<ControlHeightUnit>()),
      controlAngleUnit(std::make_unique<ControlAngleUnit>()) {}

// Defined here because the header only declares ControlHeightUnit and ControlAngleUnit, and
// unique_ptr needs the complete types to delete them.
OtherHelpUnit::~OtherHelpUnit() = default;

void OtherHelpUnit::OnCreate() {
    actionUnit = GetComponent<ActionUnit>();
    baseUnit = GetComponent<BaseUnit>();
    actionUnit->ActiveDmgUnitSkill.Add({this, &OtherHelpUnit::ActiveDmgUnitSkill});
    actionUnit->DropRdItemUnitDie.Add({this, &OtherHelpUnit::ActiveDropItemDie});
    controlHeightUnit->Init(baseUnit, trHeightUnit);
    controlAngleUnit->Init(baseUnit, trRotateUnit);
    if (attackColl) attackColl->GetObject()->SetActive(false);
    SetActiveNoti(false);
}

void OtherHelpUnit::ResetPool() {
    triggerSkillInto = false;
    // Both timers stop here, or a burst or reload begun in the last use could run on into the next
    // one.
    eCtBrustBullet.Stop();
    ecdReload.Stop();
    HideReloadIcon();
    indexBulletPosWillFire = 0;
    listKeyTargetActiveOnHit.clear();
    if (bodyColl) bodyColl->SetEnabled(true);
    controlHeightUnit->ResetPool();
    controlAngleUnit->ResetPool();
}

void OtherHelpUnit::SetActiveNoti(bool shown) {
    if (objNoti) objNoti->SetActive(shown);
}

engine::Vec3 OtherHelpUnit::Position() const { return baseUnit->baseUnitData.position; }

engine::Vec2 OtherHelpUnit::GroundBelow() const { return Position() + baseUnit->trMySelf->SeenAside(); }

engine::Vec2 OtherHelpUnit::Facing() const { return {baseUnit->baseUnitData.facingRight ? 1.f : -1.f, 0}; }

const InfoAttackUnit& OtherHelpUnit::AttackById(int idAttack, bool isDataOutMy) const {
    return DmgUnitHelper::AttackById(baseUnit->infoUnit, idAttack, isDataOutMy);
}

const InfoAttackUnit& OtherHelpUnit::AttackOfEvent(const InfoAttackUnit& attack, int countEventAttack) const {
    // Without an entry for this event the attack itself is dealt. With arrIndexEventAttack {4, 0},
    // event 0 gives attack 4, event 1 the all-zero attack, and event 2 falls back to the whole
    // one. A negative count becomes huge in the cast and falls back too.
    if (size_t(countEventAttack) >= attack.arrIndexEventAttack.size()) return attack;
    return AttackById(attack.arrIndexEventAttack[size_t(countEventAttack)], attack.isDataOutMy);
}

void OtherHelpUnit::AttackActive(int countEventAttack) {
    const BaseUnitData& data = baseUnit->baseUnitData;
    const InfoSkillUnitData* skill = nullptr;
    if (baseUnit->controlSkillUnit)
        skill = baseUnit->controlSkillUnit->allSkillUnitData.ByKey(data.keySkillOnAttack);
    // A blow that a skill has broken off swings on for a step or two. It must not deal that skill's attack.
    if (skill && skill->typeSkillCurr != TypeManager::SKILL_TYPE_COUNT_ATTACK &&
        baseUnit->Plans().TypeActionNow() != TypeManager::ACTION_ACTIVE_SKILL)
        return;
    // isSkill is false even when a skill supplies the percentage, so the unit's attack goes into
    // the hit unscaled and percentDmgBase only travels along in the record.
    AttackActiveDmg(countEventAttack, data.indexAttackUse, false, skill ? skill->basedata.percentDmgBase : 1,
                    data.indexAttackUseDataOutMy);
    MainGamePlay::Instance->ActiveAttackUnit(baseUnit, true, data.indexAttackUse, countEventAttack);
}

void OtherHelpUnit::ActiveAttackBySkill(int countEventSkill, int indexAttack, bool isDataOutMy,
                                        float percentDmgBase) {
    AttackActiveDmg(countEventSkill, indexAttack, true, percentDmgBase, isDataOutMy);
}

void OtherHelpUnit::AttackActiveDmg(int countEventAttack, int indexAttack, bool isSkill, float percentDmgBase,
                                    bool isDataOutMy) {
    // Event 0 opens a new attack, so everybody may be hit again, while later events keep the list.
    // An attack with a negative index clears it too, as the test comes after.
    if (countEventAttack == 0) listKeyTargetActiveOnHit.clear();
    if (indexAttack < 0) return;
    InfoUnitData& infoUnit = baseUnit->infoUnit;
    infoUnit.ActiveDelayAttack(isDataOutMy ? 0 : indexAttack);
    // From index to id: indexAttack 2 asks for id 3, and DmgUnitHelper takes the 1 off again. With
    // the havoc gun the index no longer matters, since one fixed row of the added attacks stands
    // in for whatever was asked, a skill's attack included.
    const InfoAttackUnit& whole = infoUnit.idGunUse == TypeManager::ID_GUN_HAVOC
                                      ? AttackById(Config::ID_ATTACK_OUT_MY_DATA_GUN_HAVOC, true)
                                      : AttackById(indexAttack + 1, isDataOutMy);
    // An attack with a timeStopAtk repeats its first event: event 3 picks the row and the lunge of
    // event 0, but does not clear the list of those already hit.
    int event = whole.timeStopAtk > 0 ? 0 : countEventAttack;
    const InfoAttackUnit& attack = AttackOfEvent(whole, event);
    // Compared by address, so the lookups must go on returning references; a copy would not match.
    if (&attack == &InfoAttackUnit::defauntData) return;  // this blow of the animation deals nothing

    // A copy, since idBulletGun may change while the row itself must not. Only a whole attack
    // takes its idGun for the bullets; a row chosen by the event keeps its own idBulletGun.
    InfoBlow blow = attack;
    if (&attack == &whole) blow.idBulletGun = blow.idGun;
    ShakeAndLunge(attack, event);
    ShowEffect(blow);
    Deal(blow, isSkill, percentDmgBase);
}

void OtherHelpUnit::Deal(const InfoBlow& attack, bool isSkill, float percentDmgBase) {
    switch (attack.typeAttack) {
        case TypeManager::ATTACK_TYPE_MELEE:
        case TypeManager::ATTACK_TYPE_MELEE_KNOCKBACK:
            return ActiveMeleeAttack(attack, isSkill, percentDmgBase);
        case TypeManager::ATTACK_TYPE_RANGE:
            return ActiveRangeAttack(attack, isSkill, percentDmgBase);
        case TypeManager::ATTACK_TYPE_EXPLOTION:
        case TypeManager::ATTACK_TYPE_EXPLOTION_ALL:
        case TypeManager::ATTACK_TYPE_EXPLOTION_DELETE:
            // A blast that names a gun is fired from it; one with idGun 0 goes off in the box
            // beside the unit.
            return attack.idGun >= 1 ? ActiveRangeAttack(attack, isSkill, percentDmgBase)
                                     : ActiveMeleeAttack(attack, isSkill, percentDmgBase);
        default:
            engine::Log::Error("chua co active type attack nay : " + std::to_string(attack.typeAttack));
    }
}

void OtherHelpUnit::Shake(const InfoBlow& attack) {
    if (attack.typeShake >= 1) MainGamePlay::Instance->cameraShake->ShakeCameraByType(attack.typeShake);
}

void OtherHelpUnit::ShakeAndLunge(const InfoAttackUnit& attack, int countEventAttack) {
    Shake(attack);
    // There is one distance per event: with a single entry, event 1 still shakes the camera but
    // does not lunge.
    if (size_t(countEventAttack) >= attack.distanceForeAttack.size()) return;
    actionUnit->AddMoreMove(baseUnit->motitionData.directionAttack,
                            attack.distanceForeAttack[size_t(countEventAttack)],
                            RowAt(attack.timeForeAttack, countEventAttack, "time of a lunge"));
}

void OtherHelpUnit::ShowEffect(const InfoBlow& attack) {
    if (attack.idEffect < 1) return;
    MainGamePlay::Instance->SpawnEffectAtk(
        attack.idEffect, attack.effectScaleX, Position() + baseUnit->posLocalImg,
        baseUnit->baseUnitData.facingRight, baseUnit->trMySelf->SeenAside());
}

DamageIntoUnit OtherHelpUnit::CreateDmgIntoTarget(int typeVatThe, int typeHitAtk, const InfoBlow& attack,
                                                  bool isSkill, float percentDmgBase) const {
    // A blast has no direction: it pushes everybody away from its middle.
    engine::Vec2 direction = typeVatThe == TypeManager::VATTHE_EXPLOSION ? engine::Vec2{} : Facing();
    return DmgUnitHelper::GetDmgIntoUnit(
        {baseUnit->Key(), typeHitAtk, typeVatThe, direction, Position(), isSkill, percentDmgBase},
        baseUnit->infoUnit, baseUnit->controlSkillUnit, attack);
}

DamageIntoUnit OtherHelpUnit::CreateDmgIntoTarget(const InfoBlow& attack, bool isSkill,
                                                  float percentDmgBase) const {
    // The unit's own InfoMySelf says whom the hit concerns, except that ATTACK_TYPE_EXPLOTION_ALL
    // is widened to HIT_ATTACK_ALL and so reaches the unit's own side as well.
    const InfoVatTheData& own = infoAttack->basedata;
    bool hitsAll = attack.typeAttack == TypeManager::ATTACK_TYPE_EXPLOTION_ALL;
    return CreateDmgIntoTarget(own.typeVatThe, hitsAll ? TypeManager::HIT_ATTACK_ALL : own.typeHit, attack,
                               isSkill, percentDmgBase);
}

DamageIntoUnit OtherHelpUnit::CreateDmgIntoTarget(const InfoBlow& attack, bool isSkill,
                                                  engine::Vec2 directHit, float percentDmgBase) const {
    const InfoVatTheData& own = infoAttack->basedata;
    return DmgUnitHelper::GetDmgIntoUnit(
        {baseUnit->Key(), own.typeHit, own.typeVatThe, directHit, Position(), isSkill, percentDmgBase},
        baseUnit->infoUnit, baseUnit->controlSkillUnit, attack);
}

DamageIntoUnit OtherHelpUnit::CreatePoweredDmg(const InfoBlow& attack, bool isSkill,
                                               float percentDmgBase) const {
    DamageIntoUnit damage = CreateDmgIntoTarget(attack, isSkill, percentDmgBase);
    // Filled in afterwards because DmgUnitHelper does not set hesoPWDMG; records made by
    // CreateDmgIntoTarget alone keep its default.
    damage.hesoPWDMG = baseUnit->infoUnit.ratePWDMG;
    return damage;
}
