#include "units/projectiles/BulletController.h"

#include <algorithm>
#include <cmath>

#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/scene/RegisterComponent.h"
#include "model/ConfigGP.h"
#include "model/design/BattleTables.h"
#include "units/projectiles/ShotPicture.h"
#include "units/unit/BaseUnit.h"

REGISTER_COMPONENT(BulletController)

namespace {
// The bullets of emitters and of guns that are picked up, in the order of their pools.
constexpr int kBulletOfPool[] = {TypeManager::ID_TYPE_GUN_BASIC,
                                 TypeManager::ID_TYPE_GUN_REVOLVER,
                                 TypeManager::ID_TYPE_GUN_RIFLE,
                                 TypeManager::ID_TYPE_GUN_SHOTGUN_MEO,
                                 TypeManager::ID_BULLET_RED_BULLET,
                                 TypeManager::ID_GUN_CROSSBOW,
                                 TypeManager::ID_GUN_SOL,
                                 TypeManager::ID_GUN_LUNA,
                                 TypeManager::ID_GUN_DESOLATOR,
                                 TypeManager::ID_GUN_HAVOC,
                                 TypeManager::ID_GUN_SHREDDER,
                                 TypeManager::ID_BULLET_SOL_EXPLOSION,
                                 TypeManager::ID_BULLET_LUNA_EXPLOSION};

int PoolOfBullet(int idBulletGun) {  // from 1; 0 for none
    const int* found = std::ranges::find(kBulletOfPool, idBulletGun);
    return found == std::end(kBulletOfPool) ? 0 : int(found - kBulletOfPool) + 1;
}

// Just behind a unit that stands on the same line.
engine::Vec3 InDepthOfField(engine::Vec2 place) { return {place, place.y + Config::tamZBullet}; }
}  // namespace

void BulletController::OnCreate() { picture = GetComponent<ShotPicture>(); }

BulletController* BulletController::Take(int idBulletGun) {
    int pool = PoolOfBullet(idBulletGun);
    return pool ? MainGamePlay::Instance->controlPoolsGP->SpawnBullet(pool) : nullptr;
}

void BulletController::SetInfoBullet(const BulletShot& newShot) {
    MainGamePlay::Instance->listBulletController.push_back(this);
    shot = newShot;
    shot.infoDamage.idBulletGun = shot.idBulletGun;
    shot.timefakeHeight = std::max(shot.timefakeHeight, ConfigGP::timeFakeHeightBullet);
    countTimeFake = shot.isFakeHeight ? shot.timefakeHeight : 0;
    countJumpNow = countXuyenNow = 0;
    keyDicJustHit = -1;
    listKeyIgnoreXuyen.clear();
    if (trRotateImg) trRotateImg->SetLocalScale({1 + shot.bonusSize, 1 + shot.bonusSize});
    RaisePicture(shot.heightImg);
    StartLeg(shot.posStart, shot.direction);
    UpdatePosition(0);
    picture->Begin(shot.ends);
}

void BulletController::StartLeg(engine::Vec3 start, engine::Vec2 direction) {
    basedata = {.position = start,
                .directionBullet = direction,
                .angleDirection = std::atan2(direction.y, direction.x) * engine::kRadiansToDegrees,
                .begin = start,
                .timer = BulletControlerData::interval + 1,  // so that it looks ahead at once
                .isFirstActive = true};
    if (trRotateImg) trRotateImg->SetLocalAngle(basedata.angleDirection);
    shot.infoDamage.hesoBulletDmg = GetRateDmgBonusBullet();
}

void BulletController::RaisePicture(float height) {
    if (!trHeightImg) return;
    engine::Vec3 place = trHeightImg->LocalPosition();
    trHeightImg->SetLocalPosition({place.x, height, place.z});
}

void BulletController::UpdatePosition(float deltaTime) {
    GetObject()->SetPosition(InDepthOfField(basedata.position));
    if (countTimeFake <= 0) return;
    countTimeFake = std::max(countTimeFake - deltaTime, 0.f);
    RaisePicture(shot.heightImg * countTimeFake / shot.timefakeHeight);
}

float BulletController::GetRateDmgBonusBullet() const {
    float perPierce = std::max(shot.rateBaseDmgPiercing - shot.rateDmgPiercing, 0.f);
    return shot.rateDmgExtraShot * std::pow(shot.rateDmgBounce, float(countJumpNow)) *
           std::pow(perPierce, float(countXuyenNow));
}

bool BulletController::Ignores(int keyUnit) const {
    return keyUnit > 0 && (keyUnit == keyDicJustHit || std::ranges::count(listKeyIgnoreXuyen, keyUnit) > 0);
}

void BulletController::ActiveHit(const BaseUnit* unit) {
    ControlPoolsGP& pools = *MainGamePlay::Instance->controlPoolsGP;
    const engine::Object& struck = unit ? *unit->trMySelf : *GetObject();
    const engine::Vec3 point =
        engine::Vec3{basedata.pointHitRaycast, struck.Position().z} + struck.SeenAside();
    if (MainGamePlay::Instance->allInfoGuns->GetBullet(shot.idBulletGun))
        pools.ShowBulletHitUnit(shot.infoDamage.idUnit, shot.idGun, point, basedata.angleDirection, false,
                                shot.heightImg);
    else
        ShowFlash(point);
    keyDicJustHit = unit ? unit->Key() : -1;
}

void BulletController::ShowFlash(engine::Vec3 point) {
    if (!PoolOfBullet(shot.idBulletGun)) return;
    MainGamePlay::Instance->controlPoolsGP->ShowBulletHit(
        shot.idGun, shot.idBulletGun, shot.infoDamage.isCrit, point, basedata.angleDirection, false);
}

void BulletController::ActiveJump(engine::Vec2 directionNew) {
    ++countJumpNow;
    StartLeg(GetObject()->Position(), directionNew);
}

void BulletController::ActiveXuyen(int keyDicMainVuaHit) {
    ++countXuyenNow;
    listKeyIgnoreXuyen.push_back(keyDicMainVuaHit);
    StartLeg(GetObject()->Position(), basedata.directionBullet);
}

void BulletController::ActiveHitWall() {
    ShowFlash(InDepthOfField(basedata.position) + GetObject()->SeenAside());
    DestroyBullet();
}

void BulletController::DestroyBullet() {
    MainGamePlay& battle = *MainGamePlay::Instance;
    std::erase(battle.listBulletController, this);
    battle.controlPoolsGP->Release(this);
}
