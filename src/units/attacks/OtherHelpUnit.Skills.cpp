#include "units/attacks/OtherHelpUnit.h"
#include "ai/targets/UnitFindTargetSystem.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/spawning/ElementInfoSpawnUnit.h"
#include "engine/base/Random.h"
#include "model/ConfigMethod.h"
#include "units/figures/Footwork.h"
#include "units/projectiles/ShotPicture.h"
#include "units/records/LinkedSkill.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"

namespace {
constexpr engine::Vec2 kReachOfTaunt{6.4f, 4.8f};

bool IsBlast(int typeAttack) {
    return typeAttack == TypeManager::ATTACK_TYPE_EXPLOTION ||
           typeAttack == TypeManager::ATTACK_TYPE_EXPLOTION_ALL ||
           typeAttack == TypeManager::ATTACK_TYPE_EXPLOTION_DELETE;
}

ShotEnds EndsOfItem(const BaseUnit& thrower, int typeItemMove, int keyTarget) {
    const BaseUnit* target = MainGamePlay::Instance->GetUnitDic(keyTarget);
    const engine::Vec2 own = Footwork::GroundOf(&thrower);
    switch (typeItemMove) {
        case TypeManager::TYPE_ITEM_MOVE_STAND_MY_FACING:
            return ShotEnds::At(own);
        case TypeManager::TYPE_ITEM_MOVE_TO_FOLLOW_MYSELF:
            return {own, own, 0, thrower.Key()};
        case TypeManager::TYPE_ITEM_MOVE_NOW_TARGET:
        case TypeManager::TYPE_ITEM_MOVE_NOW_TARGET_RANDOM:
            return ShotEnds::At(target && target->footwork ? target->footwork->Post() : engine::Vec2{});
        default:
            return ShotPicture::Towards(target, thrower.baseUnitData.position, own);
    }
}
}  // namespace

// ---- What a thrown item or a linked unit carries

void OtherHelpUnit::SetTriggerSkillIntoUnit(const LinkedSkill& linked) {
    infoSkillIntoTrigger = linked.skill;
    infoSkillIntoTrigger.LendTo(*baseUnit);
    SetInfoDmgUnitSkill(linked.damage, linked.attack);
    posTargetTriggerSkillInto = linked.posTarget;
    keyTargetSkillIntoUnit = linked.keyTarget;
}

void OtherHelpUnit::SetInfoDmgUnitSkill(const DamageIntoUnit& damage, const InfoBlow& attack) {
    infoDamageSkill = damage;
    static_cast<InfoBlow&>(infoAttackUnitSkill) = attack;
}

void OtherHelpUnit::ActiveDmgUnitSkill(int countEventAttack) {
    InfoAttackUnitData& carried = infoDamageSkill.infoAttack;
    if (IsBlast(carried.baseData.typeAttack)) {
        carried.posStart = Position();
        carried.directionHit = {};
    }
    ActiveMeleeAttackByDmg(countEventAttack, infoDamageSkill, infoAttackUnitSkill);
}

void OtherHelpUnit::ActiveDmgUnitSkillCuongChe() { FollowUp(infoDamageSkill, infoAttackUnitSkill); }

// ---- Throwing

OtherHelpUnit::ItemDamage OtherHelpUnit::GetInfoDMG(int idAtkItem, bool isDataOutMy, bool isSkill,
                                                    float percentDmgBase) const {
    const InfoAttackUnit& attack = AttackById(idAtkItem, isDataOutMy);
    const BaseUnitData& data = baseUnit->baseUnitData;
    ItemDamage item{attack, CreatePoweredDmg(attack, isSkill, percentDmgBase),
                    attack.isDataOutMy ? data.positionTargetAttackSkillOutMy : data.positionTargetAttack};
    item.damage.idWeponUse = baseUnit->infoUnit.idGunUse;
    return item;
}

// When the target has fallen meanwhile, the followers' items scatter round the place where it stood.
engine::Vec3 OtherHelpUnit::TargetOfLinkedSkill() const {
    if (keyTargetSkillIntoUnit <= 0) return posTargetTriggerSkillInto;
    const BaseUnit* target = MainGamePlay::Instance->GetUnitDic(keyTargetSkillIntoUnit);
    if (target && !target->IsDead()) return target->baseUnitData.position;
    return posTargetTriggerSkillInto +
           engine::Vec3{engine::Random::Range(-2.f, 2.f), engine::Random::Range(-2.f, 2.f)};
}

void OtherHelpUnit::ActiveSkillDropItem(const InfoSkillItemDrop& item, bool isDataOutMy, int countEventAttack,
                                        int indexAttack, bool isSkill, float percentDmgBase) {
    if (countEventAttack == 0) listKeyTargetActiveOnHit.clear();
    if (indexAttack >= 0) {
        if (!isDataOutMy) baseUnit->infoUnit.ActiveDelayAttack(indexAttack);
        ShakeAndLunge(AttackOfEvent(AttackById(indexAttack + 1, isDataOutMy), countEventAttack),
                      countEventAttack);
    }
    ItemDamage load = triggerSkillInto
                          ? ItemDamage{infoAttackUnitSkill, infoDamageSkill, TargetOfLinkedSkill()}
                          : GetInfoDMG(item.idAtkItem, isDataOutMy, isSkill, percentDmgBase);
    int typeItemUnitMove = item.typeItemUnitMove ? item.typeItemUnitMove : TypeManager::TYPE_UNIT_MOVE_GROUND;
    const BaseUnitData& data = baseUnit->baseUnitData;
    const int keyTarget = triggerSkillInto ? keyTargetSkillIntoUnit : data.keyTargetAttackUnit;
    MainGamePlay::Instance->CreateUnitSoulSkill({.idGroupAtk = data.myRace,
                                                 .isRight = data.facingRight,
                                                 .idItemDrop = item.typeItem,
                                                 .posStart = Position(),
                                                 .posFinal = load.posTarget,
                                                 .typeItemMove = item.typeItemMove,
                                                 .timeMoveItem = item.timeMoveItem,
                                                 .typeItemUnitMove = typeItemUnitMove,
                                                 .speedMoveItem = item.sppedMoveItem,
                                                 .infoDamage = load.damage,
                                                 .infoAttackUnit = load.attack,
                                                 .kcXCompareStart = item.kcXCompareStart,
                                                 .kcYCompareStart = item.kcYCompareStart,
                                                 .timeActiveDMG = item.timeActiveDMG,
                                                 .ends = EndsOfItem(*baseUnit, item.typeItemMove, keyTarget)},
                                                item.delayDropItem);
}

// ---- All around the unit

void OtherHelpUnit::SkillTauntActive() {
    MainGamePlay& battle = *MainGamePlay::Instance;
    FindInBox(Position(), kReachOfTaunt, baseUnit->GetLayerTarget(false, true, true));
    for (const engine::Hit& hit : sHits) {
        const InfoMySelf* body = InfoMySelf::Of(hit);
        BaseUnit* foe = body && body->IsUnit() ? battle.GetUnitDic(body->basedata.keyDicMain) : nullptr;
        if (!foe) continue;
        battle.unitFindTargetSystem->LockTarget(*foe, baseUnit->Key());
        engine::Delegate<void()> release{foe, &BaseUnit::ClearLockTarget};
        if (!baseUnit->actionRvLockTarget.Has(release)) baseUnit->actionRvLockTarget.Add(release);
    }
}

void OtherHelpUnit::ActiveFanAttack(const InfoBlow& attack) {
    if (!FindInBox(Position(), attack.sizeColl, baseUnit->GetLayerTarget(false, true, false))) return;
    DamageIntoUnit damage =
        CreateDmgIntoTarget(TypeManager::VATTHE_EXPLOSION, infoAttack->basedata.typeHit, attack, false, 1);
    if (attack.indexTargetGetDam <= 0) return QueueOnAllFound(damage);
    damage.hesoPWDMG = baseUnit->infoUnit.ratePWDMG;
    for (int chosen : ConfigMethod::GetListRd(int(sHits.size()), attack.indexTargetGetDam)) {
        InfoMySelf* body = InfoMySelf::Of(sHits[size_t(chosen)]);
        if (body && (body->IsUnit() || body->IsArea())) body->AddDmgIntoVT(damage);
    }
}

// A hit that every side takes: the layers alone decide whom it reaches.
DamageIntoUnit OtherHelpUnit::CreateDmgForAll(const InfoBlow& attack, bool isSkill) const {
    return CreateDmgIntoTarget(TypeManager::VATTHE_EXPLOSION, TypeManager::HIT_ATTACK_ALL, attack, isSkill,
                               1);
}

void OtherHelpUnit::ActiveAllExplosion(const InfoBlow& attack, bool isSkill) {
    bool hitsBases = attack.typeAttack == TypeManager::ATTACK_TYPE_EXPLOTION_ALL;
    if (FindInReach(attack,
                    hitsBases ? BattleMainGame::layerMaskDamageAll : BattleMainGame::layerMaskDamageAllUnit))
        QueueOnAllFound(CreateDmgForAll(attack, isSkill));
}

void OtherHelpUnit::ActiveBuffHealArea(const InfoBlow& attack) {
    int side = baseUnit->baseUnitData.indexTag;
    int layer = side == TypeManager::TAG_INDEX_ENEMY    ? Config::LAYER_MASK_ENEMY
                : side == TypeManager::TAG_INDEX_ZOMBIE ? Config::LAYER_MASK_ZOMBIE
                                                        : Config::LAYER_MASK_ALLY;
    if (FindInReach(attack, 1u << layer)) QueueOnAllFound(CreateDmgForAll(attack, false));
}

void OtherHelpUnit::ActiveBuffHealMyself(const InfoBlow& attack) {
    baseUnit->infoMyself->AddDmgIntoVT(CreateDmgForAll(attack, false));
}

void OtherHelpUnit::ActiveDmgArea(const InfoBlow& attack) {
    if (FindInReach(attack, BattleMainGame::layerMaskOfDameAllyMeleeNotBase))
        QueueOnAllFound(CreateDmgForAll(attack, false));
}

// ---- What falls from the dead

void OtherHelpUnit::ActiveDropItemDie() {
    MainGamePlay& battle = *MainGamePlay::Instance;
    const BaseUnitData& data = baseUnit->baseUnitData;
    const engine::Vec2 ground = GroundBelow();
    if (const InfoItemDieData* pieces = battle.GetInfoItemDieData(data.idUnit))
        battle.controlPoolsGP->spawnDropItemDie(*pieces, data.directionVangItemDie, StartOfPieces(), ground.x,
                                                ground.y, data.facingRight);
}

void OtherHelpUnit::ActiveDieExolotion() {
    MainGamePlay& battle = *MainGamePlay::Instance;
    const BaseUnitData& data = baseUnit->baseUnitData;
    const engine::Vec2 ground = GroundBelow();
    if (const InfoItemDieData* pieces = battle.GetInfoItemDieExplosionData(data.idUnit))
        battle.controlPoolsGP->spawnDropAllPartDie(*pieces, data.directionVangItemDie, StartOfPieces(),
                                                   ground.x, ground.y, data.facingRight);
}

engine::Vec3 OtherHelpUnit::StartOfPieces() const {
    return (posDropItemDie ? *posDropItemDie : *baseUnit->trMySelf).SeenPosition();
}
