#include <algorithm>

#include "battle/camera/CameraShake.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/figures/Footwork.h"
#include "units/projectiles/BulletController.h"
#include "units/projectiles/ShotPicture.h"
#include "units/unit/BaseUnit.h"

namespace {
constexpr float kSecondsInBurst = 0.14f;  // between two of its shots, for who has no gun in hand

using Points = std::vector<engine::Ref<engine::Object>>;

engine::Vec3 PointOr(const Points& points, int index, engine::Vec3 otherwise) {
    return size_t(index) < points.size() ? points[size_t(index)]->Position() : otherwise;
}

// The guns that are picked up, up to the given one, leave shells.
bool LeavesShells(int id, int last) {
    return (id >= TypeManager::ID_TYPE_GUN_BASIC && id <= TypeManager::ID_TYPE_GUN_RIFLE) ||
           (id >= TypeManager::ID_TYPE_GUN_SHOTGUN_MEO && id <= last);
}

// How many spacings a bullet of a volley flies beside the middle: 0, 1, -1, 2 or 0.5, -0.5, 1.5.
float LaneOf(int bullet, int count) {
    if (count % 2 == 1) return float((bullet + 1) / 2) * (bullet % 2 == 1 ? 1.f : -1.f);
    return (float(bullet / 2) + 0.5f) * (bullet % 2 == 0 ? 1.f : -1.f);
}
}  // namespace

engine::Vec3 OtherHelpUnit::Muzzle() const { return PointOr(posBullet, indexBulletPosWillFire, Position()); }

void OtherHelpUnit::FireBulletUpdateChangePos() {
    if (size_t(++indexBulletPosWillFire) >= posBullet.size()) indexBulletPosWillFire = 0;
}

void OtherHelpUnit::ActiveRangeAttack(const InfoBlow& attack, bool isSkill, float percentDmgBase) {
    const InfoGun* gun = GetGun(attack.idGun);
    if (!gun) return;
    switch (gun->typeGun) {
        case TypeManager::ID_GUN_SHOOTGUN:
            ActiveBulletShootGun(attack);
            return TakeRounds(gun->id, attack.indexBullet);
        case TypeManager::ID_GUN_ONE_BULLET:
            return ActiveBuletOneBullet(attack);
        case TypeManager::ID_GUN_SNIPER:
        case TypeManager::ID_GUN_PISTOL:
        case TypeManager::ID_TYPE_GUN_U3:
            ActiveBulletSniper(attack, isSkill, percentDmgBase);
            return TakeRounds(gun->id, attack.indexBullet);
        case TypeManager::ID_GUN_BULLET_DIRECTION:
            ActiveBulletDirectionTargetUnitMorrowglen(attack, isSkill, percentDmgBase);
            return TakeRounds(gun->id, 1);
        case TypeManager::ID_GUN_EXPLOSION:
            return ActiveExplosionDmgEnemy(attack);
        default:
            engine::Log::Error("chua co type bullet nay : " + std::to_string(gun->typeGun));
    }
}

// ---- Guns that hit at once

// Bodies are found by their footprints, so the shot runs along the ground. It passes over bases.
InfoMySelf* OtherHelpUnit::CheckGanNhat(engine::Vec2 direction, const InfoBlow& attack) {
    engine::Queries::BoxCast(Position(), attack.sizeColl, direction, attack.rangeBullet,
                             baseUnit->GetLayerTarget(false, attack.isNotActiveOnBase, false), sHits);
    for (const engine::Hit& hit : sHits)
        if (InfoMySelf* body = InfoMySelf::Of(hit); body && !body->IsBase()) return body;
    return nullptr;
}

void OtherHelpUnit::ActiveBulletShootGun(const InfoBlow& attack) {
    for (float degrees : {0.f, 8.f, -8.f}) {
        engine::Vec2 direction = engine::Affine::Place({}, degrees, {1, 1}).Direction(Facing());
        if (InfoMySelf* body = CheckGanNhat(direction, attack))
            body->AddDmgIntoVT(CreatePoweredDmg(attack, false, 1));
    }
}

void OtherHelpUnit::ActiveBuletOneBullet(const InfoBlow& attack) {
    const BaseUnitData& data = baseUnit->baseUnitData;
    // A steered hero follows nobody: each press of the button aims anew.
    BaseUnit* target = MainGamePlay::Instance->GetUnitDic(baseUnit->IsControlled() ? data.keyTargetAttackUnit
                                                                                   : data.keyDicMainTarget);
    if (target && !baseUnit->IsDead()) target->infoMyself->AddDmgIntoVT(CreatePoweredDmg(attack, false, 1));
}

void OtherHelpUnit::ActiveBulletSniper(const InfoBlow& attack, bool isSkill, float percentDmgBase) {
    if (attack.isXuyen) return ActivePiercingBullet(attack, isSkill, percentDmgBase);
    if (InfoMySelf* body = CheckGanNhat(Facing(), attack))
        body->AddDmgIntoVT(CreatePoweredDmg(attack, isSkill, percentDmgBase));
}

// Each of the first three things in its way takes half of the shot's strength away.
void OtherHelpUnit::ActivePiercingBullet(const InfoBlow& attack, bool isSkill, float percentDmgBase) {
    engine::Queries::BoxCast(Position(), attack.sizeColl, Facing(), attack.rangeBullet,
                             baseUnit->GetLayerTarget(true, attack.isNotActiveOnBase, true), sHits);
    DamageIntoUnit damage = CreatePoweredDmg(attack, isSkill, percentDmgBase);
    int struck = 0;
    for (size_t place = 0; place < sHits.size(); ++place) {
        InfoMySelf* body = InfoMySelf::Of(sHits[place]);
        if (!body) continue;
        if (attack.indexTargetGetDam > 0 && CheckVatTheUnitTarget(*body, attack)) {
            if (!body->IsUnit() || struck >= attack.indexTargetGetDam) continue;
            ++struck;
        }
        damage.hesoDamXuyen = 1.f / float(1 << std::min<size_t>(place, 3));
        body->AddDmgIntoVT(damage);
    }
}

void OtherHelpUnit::ActiveExplosionDmgEnemy(const InfoBlow& attack) {
    const BaseUnitData& data = baseUnit->baseUnitData;
    if (attack.idEffectAtPosTarget > 0) {
        MainGamePlay& battle = *MainGamePlay::Instance;
        const engine::Vec2 shift = Footwork::GroundOf(battle.GetUnitDic(data.keyTargetAttackUnit));
        battle.SpawnEffectAtk(attack.idEffectAtPosTarget, 1, data.positionTargetAttack, data.facingRight,
                              {shift, shift.y});
    }
    if (FindInBox(data.positionTargetAttack, attack.sizeColl, baseUnit->GetLayerTarget(false, true, true)))
        QueueOnAllFound(CreateDmgIntoTarget(attack, false, 1));
}

// ---- Guns whose bullets fly

BulletShot OtherHelpUnit::PrepareShot(int idGun, const InfoBlow& attack, bool isSkill,
                                      float percentDmgBase) const {
    const InfoUnitData& unit = baseUnit->infoUnit;
    BulletShot shot{.idGun = idGun,
                    .idBulletGun = attack.idBulletGun,
                    .infoDamage = CreatePoweredDmg(attack, isSkill, percentDmgBase),
                    .posStart = Position(),
                    .direction = Facing(),
                    .layoutHit = unsigned(baseUnit->GetLayerTarget(false, attack.isNotActiveOnBase, false)),
                    .raceUnitFire = baseUnit->baseUnitData.myRace,
                    .heightImg = heightGunStartModeAuto,
                    .bonusSize = unit.bonusOnMountSizeBullet,
                    .rateDmgExtraShot = unit.rateDmgExtraShot,
                    .countJumpBullet = unit.bonusBounce,
                    .rateDmgBounce = unit.rateDmgBounce,
                    .kcFindX = unit.rangeFindTargetBounce,
                    .kcFindY = unit.rangeFindTargetBounce,
                    .amountXuyen = unit.bonusPiercing,
                    .rateBaseDmgPiercing = unit.rateBaseDmgPiercing,
                    .rateDmgPiercing = unit.rateDmgPiercing};
    shot.infoDamage.isCrit = unit.isWillCritAttack;
    return shot;
}

void OtherHelpUnit::ActiveBulletDirectionTargetUnitMorrowglen(const InfoBlow& attack, bool isSkill,
                                                              float percentDmgBase) {
    FireStraight(attack, isSkill, percentDmgBase);
    mShotsLeftOfBurst = baseUnit->infoUnit.bonusBrustShot;
    if (mShotsLeftOfBurst < 1) return;
    infoAttackUnitBrust = attack;
    eCtBrustBullet.Start(kSecondsInBurst, {this, &OtherHelpUnit::ContinueBurst});
}

void OtherHelpUnit::ContinueBurst() {
    if (baseUnit->IsDead()) return;
    FireStraight(infoAttackUnitBrust, false, 1);
    if (--mShotsLeftOfBurst > 0) eCtBrustBullet.Start(kSecondsInBurst, {this, &OtherHelpUnit::ContinueBurst});
}

void OtherHelpUnit::FireStraight(const InfoBlow& attack, bool isSkill, float percentDmgBase) {
    constexpr float kBetweenLanes = 0.24f;
    MainGamePlay& battle = *MainGamePlay::Instance;
    int count = CountOfVolley(1);
    for (int i = 0; i < count; ++i) {
        float speed = 20;
        BulletController* bullet =
            battle.CreateBulletControler(baseUnit->baseUnitData.idUnit, attack.idGun, speed);
        if (i == 0) battle.SoundBulletFire(attack.idGun);
        if (!bullet) return;
        BulletShot shot = PrepareShot(attack.idGun, attack, isSkill, percentDmgBase);
        shot.speed = speed;
        shot.posStart.y += LaneOf(i, count) * kBetweenLanes;
        // It is seen to leave the barrel.
        shot.ends =
            ShotPicture::Towards(battle.GetUnitDic(baseUnit->baseUnitData.keyTargetAttackUnit), Position(),
                                 Footwork::GroundOf(baseUnit) + engine::Vec2{Muzzle().x - Position().x, 0});
        bullet->SetInfoBullet(shot);
        if (i == 0 && LeavesShells(attack.idGun, TypeManager::ID_GUN_SHREDDER)) EjectShell(*bullet);
    }
    FireBulletUpdateChangePos();
}

void OtherHelpUnit::EjectShell(const BulletController& bullet) {
    ControlPoolsGP& pools = *MainGamePlay::Instance->controlPoolsGP;
    int idGun = bullet.shot.idGun;
    bool isRight = baseUnit->baseUnitData.facingRight;
    pools.ShowMuzzle(idGun, PointOr(posBulletMuzzle, indexBulletPosWillFire, Muzzle()),
                     bullet.basedata.angleDirection, isRight, GetObject());
    float size = 1;
    if (idGun == TypeManager::ID_TYPE_GUN_REVOLVER) size = 1.5f;
    if (idGun == TypeManager::ID_TYPE_GUN_SHOTGUN_MEO) size = 2;
    const engine::Vec2 ground = GroundBelow();
    pools.spawnBulletShell(
        PointOr(posBulletShell, indexBulletPosWillFire, Muzzle()) + baseUnit->trMySelf->SeenAside(), ground.x,
        ground.y, isRight, {size, size});
}

void OtherHelpUnit::ActiveFireBulletBrust(const InfoBlow& attack) {
    infoAttackUnitBrust = attack;
    CompleteBrustCountTime();
}

void OtherHelpUnit::CompleteBrustCountTime() {
    InfoUnitData& unit = baseUnit->infoUnit;
    const InfoGun* gun = GetGun(unit.idGunUse);
    if (!gun) return;
    ActiveBulletDirectionTargetUseGun(*gun, infoAttackUnitBrust);
    ++unit.countBurst;
    TakeRounds(gun->id, 1);
    if (gun->indexBullet > 0 && unit.countBurst < unit.amountBurst)
        eCtBrustBullet.Start(unit.atkSpeedRange / (unit.bonusAtkSpeedBurst + 1),
                             {this, &OtherHelpUnit::CompleteBrustCountTime});
    else
        unit.countBurst = 0;
}

int OtherHelpUnit::CountOfVolley(int bullets) const {
    const InfoUnitData& unit = baseUnit->infoUnit;
    int volleys = 1;
    for (int draw = 0; draw < unit.bonusExtraShot; ++draw)
        if (engine::Random::Range(0, 100) < unit.rateExtraShot) ++volleys;
    return bullets * volleys;
}

// One volley: bullets side by side along the unit's aim.
void OtherHelpUnit::ActiveBulletDirectionTargetUseGun(const InfoGun& gun, const InfoBlow& attack) {
    int count = CountOfVolley(gun.amountBulletFire);
    for (int i = 0; i < count; ++i) {
        BulletController* bullet = FireInLane(gun, attack, LaneOf(i, count) * gun.distanceBulletFire);
        if (bullet && i == 0 && LeavesShells(attack.idBulletGun, TypeManager::ID_BULLET_LUNA_EXPLOSION))
            EjectShell(*bullet);
        FireBulletUpdateChangePos();
    }
    MainGamePlay& battle = *MainGamePlay::Instance;
    engine::Vec2 recoil = -baseUnit->awarenessUnitData.directionLookAt;
    if (baseUnit->Key() == battle.keyUnitControl)
        battle.cameraShake->ShakeCameraCustom(gun.shakeDuration, gun.shakeAmount, recoil.x, recoil.y);
}

BulletController* OtherHelpUnit::FireInLane(const InfoGun& gun, const InfoBlow& attack, float aside) {
    MainGamePlay& battle = *MainGamePlay::Instance;
    const InfoUnitData& unit = baseUnit->infoUnit;
    BulletController* bullet = BulletController::Take(attack.idBulletGun);
    if (!bullet) return nullptr;
    battle.SoundBulletFire(attack.idBulletGun);
    bullet->GetObject()->SetLocalScale({unit.percentBaseSizeBullet, unit.percentBaseSizeBullet});

    engine::Vec2 aim = baseUnit->awarenessUnitData.directionLookAt;
    engine::Vec3 muzzle = Muzzle();
    BulletShot shot = PrepareShot(gun.id, attack, false, 1);
    shot.posStart = {muzzle.x - aside * aim.y, Position().y, muzzle.z};
    shot.heightImg = muzzle.y - Position().y + aside * aim.x;
    shot.direction = aim;
    if (float spread = gun.accuracy + unit.bonusOnMountAccuracy; spread != 0)
        shot.direction = Config::GetDirectionByDirection(aim, engine::Random::Range(-spread, spread));
    shot.speed = gun.speedBullet;
    shot.isFakeHeight = true;
    float way = engine::Vec2(baseUnit->baseUnitData.positionTargetAttack - Position()).Length();
    shot.timefakeHeight = gun.speedBullet > 0 ? way / gun.speedBullet : 0;
    shot.infoDamage.isCrit = engine::Random::Range(0, 100) < unit.tileCrit;
    bullet->SetInfoBullet(shot);
    return bullet;
}
