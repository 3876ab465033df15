#include "battle/loop/MainGamePlay.h"
#include "battle/camera/CameraShake.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/effects/LookOfItem.h"
#include "battle/effects/Placing.h"
#include "battle/effects/PoolTemplates.h"
#include "battle/spawning/ElementInfoSpawnUnit.h"
#include "model/design/BattleTables.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "model/sound/SoundManager.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/effects/players/AnimSpineEffectPlay.h"
#include "units/movement/ControlArcUnit.h"
#include "units/records/EffectOrder.h"
#include "units/unit/BaseUnit.h"

namespace {

// What an attack record's idEffect shows, if that is a skeletal effect.
struct EffectOfAttack {
    int idEffect;
    engine::Ref<engine::Object> PoolTemplates::*effect;
    float up = 0;
};
constexpr EffectOfAttack kEffectsOfAttacks[] = {
    {TypeManager::ID_EFFECT_EXPLOSION_FLY, &PoolTemplates::mEffectExplosionFly},
    {TypeManager::ID_EFFECT_EXPLOSION_MAGIC_FIRE, &PoolTemplates::mEffectU3_1, 0.5f},
    {TypeManager::ID_EFFECT_EXPLOSION_MAGIC_TIM, &PoolTemplates::mEffectU18_1, 0.5f},
    {TypeManager::ID_EFFECT_EXPLOSION_MAGIC_1, &PoolTemplates::mEffectExplosionMagic1},
    {TypeManager::ID_EFFECT_EXPLOSION_MAGIC_2, &PoolTemplates::mEffectExplosionMagic2, -2},
};

void ShowHit(ControlPoolsGP& pools, const EffectOfHit& hit, const EffectOrder& order) {
    constexpr float kHeight = 0.6f;
    const engine::Vec3 pos = order.pos;
    if (hit.effect)
        pools.ActiveSpineAnimEffect(hit.effect, Placing::InFront(pos, kHeight), hit.angle, order.isRight);
    if (!hit.idGun) return;
    engine::Vec3 spot = Placing::Scatter({-0.7f, 0.3f}, {0.7f, 1.5f});
    pools.ShowBulletHitUnit(order.idUnit, hit.idGun, {pos.x + spot.x, pos.y, pos.z}, 0, order.isRight,
                            spot.y);
}

}  // namespace

void MainGamePlay::CreateEffect(const EffectOrder& order) {
    if (order.idUnit < 1) return;  // a ground area is nobody's
    const SetInfoUnitScriptable& design = managerInfoUnit->GetDesign(order.idUnit);
    if (order.isHit) {
        for (const EffectOfHit& row : design.hits)
            if (row.Has(order.isAttack, order.index)) ShowHit(*controlPoolsGP, row, order);
        return;
    }
    for (const EffectOfMove& row : design.effects) {
        if (!row.Has(order.isAttack, order.index) || row.indexEvent != order.indexEvent) continue;
        engine::Vec3 place = Placing::InFront(order.pos, row.offset.y);
        place.x += row.offset.x * Placing::Forward(order.isRight);
        BaseUnit* bearer = row.isAttached ? GetUnitDic(order.keyDicMain) : nullptr;
        if (bearer) place = place - bearer->trMySelf->SeenAside();  // it shares that as a child
        AnimSpineEffectPlay* effect =
            controlPoolsGP->ActiveSpineAnimEffect(row.effect, place, row.angle, order.isRight);
        if (!effect) continue;
        effect->SetScale(row.scale);
        if (bearer) effect->SetParent(bearer->otherHelp->trHeightUnit, bearer->baseUnitData.heightGravity);
    }
}

void MainGamePlay::SpawnEffectAtk(int idEffect, float /*scale*/, engine::Vec3 pos, bool isRight,
                                  engine::Vec3 shift) {
    if (idEffect == TypeManager::ID_EFFECT_EXPLOSION_BOOMB ||
        idEffect == TypeManager::ID_EFFECT_EXPLOSION_FLY) {
        cameraShake->ShakeCameraLarge();
        SoundManager::PlayInBattle(IDs::SOUND_CB_ENEMY_EXPLOSION);
    }
    if (idEffect == TypeManager::ID_EFFECT_EXPLOSION_BOOMB) controlPoolsGP->ShowExplosion1(pos, shift);
    if (idEffect == TypeManager::ID_EFFECT_EXPLOSION_POISON_FLY)
        controlPoolsGP->ShowExplosionPoisonFly(pos + shift);
    for (const EffectOfAttack& row : kEffectsOfAttacks)
        if (row.idEffect == idEffect)
            controlPoolsGP->ActiveSpineAnimEffect(controlPoolsGP->Templates().*row.effect,
                                                  pos + shift + engine::Vec3{0, row.up}, 0, isRight);
}

BulletController* MainGamePlay::CreateBulletControler(int idUnit, int idGun, float& speed) {
    const BulletOfGun* bullet = allInfoGuns->GetBullet(idGun);
    if (!bullet || !bullet->IsFor(idUnit)) return nullptr;
    speed = bullet->speed;
    return controlPoolsGP->SpawnBullet(bullet->pool);
}

bool MainGamePlay::SetInfoAnimSkillUnit(const SoulSkillOrder& order, BaseUnit& carrier, float timeMove,
                                        engine::Vec2& scale) {
    const LookOfItem* look = LookOfItem::Of(order.idItemDrop);
    if (!look) return false;
    carrier.posLocalImg = look->offset;
    if (look->turnsOffset) carrier.posLocalImg.x *= Placing::Forward(carrier.baseUnitData.facingRight);
    const float size = look->ScaleFor(order.infoDamage.idUnit);
    scale = {size, size};
    const float height = look->thrownFrom + look->sinksFrom;
    if (height <= 0) return false;

    carrier.baseUnitData.heightGravity = height;
    ControlHeightUnit& flight = *carrier.otherHelp->controlHeightUnit;
    if (look->sinksFrom > 0) {
        flight.SetInfo(height, 0, 0, timeMove, 1);
    } else {
        flight.SetInfo(height, 0, height + 2, timeMove, 0.5f);
        carrier.otherHelp->controlAngleUnit->SetInfo(carrier.baseUnitData.angleUnitRender, -60, 60, timeMove);
    }
    return true;
}

void MainGamePlay::ActiveFanSkill(bool isActive) {
    if (std::exchange(isFanActive, isActive) != isActive) actionFanActive(isActive);
}
