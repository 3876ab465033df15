#include "units/unit/BaseUnit.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/effects/Placing.h"
#include "battle/loop/MainGamePlay.h"
#include "units/damage/InfoMySelf.h"
#include "units/effects/players/EffectAnimPlay.h"
#include "units/movement/MotionUnit.h"
#include "units/overhead/HpBarUnit.h"
#include "units/overhead/markers/LineDirecAtk.h"
#include "units/overhead/markers/RangeAtkCB.h"
#include "units/records/DamageIntoUnit.h"
#include "units/records/EffectOrder.h"
#include "units/unit/ActionUnit.h"

void BaseUnit::ActiveHelpAttack(const InfoBlow& infoAtk, engine::Vec2 directionAtk) {
    if (infoAtk.typeHelpActiveAttack == TypeManager::HELP_ACTIVE_ATTACK_NONE) return;
    HideWarnings();
    // Red ground tells whoever steers a hero to flee. Where nobody does, the wind-up says enough.
    if (infoAtk.typeHelpActiveAttack != TypeManager::HELP_ACTIVE_ATTACK_WARNING_1 &&
        MainGamePlay::IsArmyBattle())
        return;
    ControlPoolsGP& pools = *MainGamePlay::Instance->controlPoolsGP;
    MotionUnit& holder = *motionUnit;
    engine::Vec3 place = baseUnitData.position;
    bool isRight = baseUnitData.facingRight;
    // A warning that has gone by itself may be another unit's next.
    auto keep = [&holder](auto& kept, auto* warning) {
        kept = warning;
        if (warning) warning->actionHide = {&holder, [&kept] { kept = nullptr; }};
        return warning != nullptr;
    };
    switch (infoAtk.typeHelpActiveAttack) {
        case TypeManager::HELP_ACTIVE_ATTACK_DIRECTION:
            if (keep(holder.lineDirecAtk, pools.ShowLineDirecAtk(place, directionAtk, trMySelf, isRight)))
                holder.lineDirecAtk->SetInfo(infoAtk.timeHelpActiveAttack);
            break;
        case TypeManager::HELP_ACTIVE_ATTACK_AREA:
            if (keep(holder.rangeAreaAtk, pools.ShowRangeAtkCB(place, directionAtk, trMySelf, isRight)))
                holder.rangeAreaAtk->SetInfo(infoAtk.timeHelpActiveAttack, infoAtk.sizeColl,
                                             infoAtk.offsetColl);
            break;
        case TypeManager::HELP_ACTIVE_ATTACK_WARNING_1:
            if (keep(holder.effectWarningSkill1,
                     pools.ShowEffectWarningSkillBoss(trMySelf, hpbar->MainOb().LocalPosition(), isRight)))
                holder.effectWarningSkill1->ShowFor(infoAtk.timeHelpActiveAttack);
            break;
    }
}

void BaseUnit::ChangeActiveHelpAttack(const InfoBlow& infoAtk, engine::Vec2 directionAtk) {
    if (infoAtk.typeHelpActiveAttack == TypeManager::HELP_ACTIVE_ATTACK_WARNING_1) actionUnit->ChargeAction();
    if (infoAtk.typeHelpActiveAttack == TypeManager::HELP_ACTIVE_ATTACK_DIRECTION && motionUnit->lineDirecAtk)
        motionUnit->lineDirecAtk->ChangeDirection(directionAtk, baseUnitData.facingRight);
}

void BaseUnit::HideWarnings() {
    auto hide = [](auto& kept) {
        if (kept) std::exchange(kept, nullptr)->Hide();
    };
    hide(motionUnit->lineDirecAtk);
    hide(motionUnit->rangeAreaAtk);
    hide(motionUnit->effectWarningSkill1);
}

void BaseUnit::ActiveEffectOnUnit(int countEventEffect, bool isAttack, int idAttackOrSkill) {
    MainGamePlay::Instance->CreateEffect({.keyDicMain = Key(),
                                          .idUnit = idUnit,
                                          .isAttack = isAttack,
                                          .index = idAttackOrSkill,
                                          .pos = trMySelf->SeenPosition(),
                                          .isRight = baseUnitData.facingRight,
                                          .indexEvent = countEventEffect});
}

void BaseUnit::ShowWord(const char* word, engine::Color color, float scale) const {
    engine::Vec3 above = trMySelf->SeenPosition() + engine::Vec3{0, infoMyself->basedata.heightObject};
    MainGamePlay::Instance->controlPoolsGP->ShowTxtNode(above, word, color, scale);
}

void BaseUnit::CheckEffectHit(const DamageIntoUnit& damInfo) {
    const InfoBlow& blow = damInfo.infoAttack.baseData;
    if (blow.typeAttack == TypeManager::ATTACK_TYPE_MYSELF || damInfo.isHarmless) return;
    engine::Vec3 place = trMySelf->SeenPosition();
    const bool fromLeft = posStartHit.x <= place.x;
    // A base is struck all across the lane, and hides what is shown behind its edge.
    const float edge = Placing::Forward(!fromLeft) * infoMyself->basedata.widthHalf;
    if (IsBase()) place = {place.x + edge, posStartHit.y, posStartHit.z};
    MainGamePlay::Instance->CreateEffect({.keyDicMain = damInfo.mKeyDicUnit,
                                          .idUnit = damInfo.idUnit,
                                          .isAttack = !damInfo.isSkill,
                                          .index = blow.indexAttack,
                                          .isHit = true,
                                          .pos = place,
                                          .isRight = fromLeft});
    // In a crowd a splash at every hit would hide the fight.
    if (damInfo.isCrit || unitHpData.hp <= 0) CheckEffectHitBlood(blow.typeAttack, damInfo.isCrit);
    CheckEffectBulletHitArmor(blow.typeAttack);
}

// An armoured unit sparks until a third of its health is left, and bleeds from then on.

void BaseUnit::CheckEffectHitBlood(int typeAttack, bool isCrit) {
    if (infoUnit.basedata.isNotBlood) return;
    bool isMelee = typeAttack == TypeManager::ATTACK_TYPE_MELEE ||
                   typeAttack == TypeManager::ATTACK_TYPE_MELEE_KNOCKBACK;
    if (!isMelee && typeAttack != TypeManager::ATTACK_TYPE_RANGE) return;
    if (IsArmourWhole(isMelee ? infoUnit.basedata.meleeResist : infoUnit.basedata.rangeResist)) return;
    ControlPoolsGP& pools = *MainGamePlay::Instance->controlPoolsGP;
    if (isCrit)
        pools.ShowHitBloodCrit(trMySelf->SeenPosition(), typeAttack, isHuongMinhSoVoiAttack);
    else
        pools.ShowHitBlood(trMySelf->SeenPosition(), typeAttack, isHuongMinhSoVoiAttack);
    pools.ShowBlood(trMySelf->SeenPosition(), isHuongMinhSoVoiAttack);
}

void BaseUnit::CheckEffectBulletHitArmor(int typeAttack) {
    if (typeAttack == TypeManager::ATTACK_TYPE_RANGE && IsArmourWhole(infoUnit.basedata.rangeResist))
        MainGamePlay::Instance->controlPoolsGP->ShowBulletHItArmor(trMySelf->SeenPosition(),
                                                                   isHuongMinhSoVoiAttack);
}
