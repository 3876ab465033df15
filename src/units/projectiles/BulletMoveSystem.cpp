#include "units/projectiles/BulletMoveSystem.h"

#include <algorithm>
#include <cmath>

#include "battle/loop/MainGamePlay.h"
#include "battle/spawning/ControlGroupArmy.h"
#include "engine/base/Log.h"
#include "model/ConfigGP.h"
#include "units/damage/DmgUnitHelper.h"
#include "units/damage/InfoMySelf.h"
#include "units/projectiles/BulletController.h"
#include "units/projectiles/ShotPicture.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

namespace {
bool MayBounceTo(const BaseUnit& unit, const BulletController& bullet) {
    const BaseUnitData& data = unit.baseUnitData;
    int side = bullet.shot.raceUnitFire;
    if (!data.isShowInBattle || unit.IsDead() || data.keyDicMain == bullet.basedata.keyUnitBeHit)
        return false;
    if (unit.IsBase() || data.myRace == side || data.myRace == TypeManager::TAG_INDEX_SOUL) return false;
    const auto& alliances = MainGamePlay::Instance->controlGroupArmy->listAllAlly;
    return std::ranges::count(alliances, std::pair{side, data.myRace}) == 0;
}

// The nearer the better; a step across the lane counts more than one along it.
const BaseUnit* FindBounceTarget(const BulletController& bullet, engine::Vec2 from) {
    const BulletShot& shot = bullet.shot;
    const BaseUnit* best = nullptr;
    float bestScore = -1;
    for (const BrainUnit* brain : MainGamePlay::Instance->listBrainUnit) {
        const BaseUnit& unit = *brain->baseUnit;
        if (!MayBounceTo(unit, bullet)) continue;
        const InfoVatTheData& body = unit.infoMyself->basedata;
        float gapX = std::max(std::abs(unit.baseUnitData.position.x - from.x) - body.widthHalf, 0.f);
        float gapY = std::max(std::abs(unit.baseUnitData.position.y - from.y) - body.zObjectHalf, 0.f);
        if (gapX > shot.kcFindX || gapY > shot.kcFindY) continue;
        float score = 10 * (1 - gapX / shot.kcFindX) + 10 * (1 - gapY / (0.6f * shot.kcFindY));
        if (score > bestScore) {
            best = &unit;
            bestScore = score;
        }
    }
    return best;
}

bool IsInWall(engine::Vec3 place) {
    int cell = MainGamePlay::Instance->GetTypeNodeFindingpath(place);
    return cell < 0 || cell == TypeManager::NODE_FINDPATH_WALL;
}

bool IsOffTheField(engine::Vec3 place) {
    constexpr engine::Rect field{{ConfigGP::xMinOutMap, ConfigGP::yMinOutMap},
                                 {ConfigGP::xMaxOutMap, ConfigGP::yMaxOutMap}};
    return !field.Contains(place);
}
}  // namespace

void BulletMoveSystem::UpdateBulletMoseSystem(std::vector<BulletController*>& listBulletController,
                                              float deltaTime) {
    // From the last to the first, since those that end leave the list.
    for (size_t i = listBulletController.size(); i-- > 0;) Move(*listBulletController[i], deltaTime);
}

void BulletMoveSystem::Move(BulletController& bullet, float deltaTime) {
    BulletControlerData& flight = bullet.basedata;
    engine::Vec3 before = flight.position;
    bool hadHit = flight.hasHit;
    float interval = std::max(flight.interval, deltaTime);
    if (!hadHit && flight.timer >= interval) {
        LookAhead(bullet, bullet.shot.speed * interval);
        flight.position = flight.begin;
        flight.timer = 0;
    }
    flight.timer += deltaTime;
    flight.position += engine::Vec3(flight.directionBullet * (bullet.shot.speed * deltaTime));

    if (flight.hasHit && flight.timer >= flight.timeTillImpact)
        Arrive(bullet, before);
    else if (!hadHit && IsInWall(flight.position))
        bullet.ActiveHitWall();
    else if (IsOffTheField(flight.position))
        bullet.DestroyBullet();
}

void BulletMoveSystem::LookAhead(BulletController& bullet, float distance) {
    BulletControlerData& flight = bullet.basedata;
    if (!std::exchange(flight.isFirstActive, false))
        flight.begin += engine::Vec3(flight.directionBullet * distance);
    engine::Queries::BoxCast(flight.begin, {}, flight.directionBullet, distance, bullet.shot.layoutHit,
                             mHits);
    for (const engine::Hit& hit : mHits) {
        const InfoMySelf* body = InfoMySelf::Of(hit);
        int key = body && (body->IsUnit() || body->IsBase()) ? body->basedata.keyDicMain : -1;
        if (bullet.Ignores(key)) continue;
        flight.hasHit = true;
        flight.timeTillImpact = bullet.shot.speed != 0 ? 1 / bullet.shot.speed * hit.distance : 0;
        flight.pointHitRaycast = hit.point;
        flight.keyUnitBeHit = key;
        bullet.picture->TurnTo(MainGamePlay::Instance->GetUnitDic(key));
        return;
    }
}

void BulletMoveSystem::Arrive(BulletController& bullet, engine::Vec3 before) {
    const BulletShot& shot = bullet.shot;
    int key = bullet.basedata.keyUnitBeHit;
    if (BaseUnit* unit = MainGamePlay::Instance->GetUnitDic(key)) {
        unit->infoMyself->AddDmgIntoVT(shot.infoDamage);
        bullet.ActiveHit(unit);
    } else {
        // No fault: whom the bullet saw may have vanished since.
        if (key > 0) engine::Log::Info("Error move bullet ko co' unit nay : " + std::to_string(key));
        bullet.ActiveHit(nullptr);
    }
    if (shot.infoDamage.indexAttackExplosion > 0) Burst(bullet);

    bool mayBounce = bullet.countJumpNow < shot.countJumpBullet;
    if (const BaseUnit* next = mayBounce ? FindBounceTarget(bullet, before) : nullptr) {
        engine::Vec2 direction = engine::Vec2(next->baseUnitData.position - before).Normalized();
        bullet.ActiveJump(direction == engine::Vec2{} ? engine::Vec2{1, 0} : direction);
    } else if (shot.amountXuyen >= 1) {
        bullet.ActiveXuyen(key);
    } else {
        bullet.DestroyBullet();
    }
}

void BulletMoveSystem::Burst(const BulletController& bullet) {
    engine::Vec2 point = bullet.basedata.pointHitRaycast;
    DamageIntoUnit blast = DmgUnitHelper::GetExplosion(bullet.shot.infoDamage, point);
    const InfoBlow& attack = blast.infoAttack.baseData;
    engine::Queries::BoxCast(point, attack.sizeColl, {}, 0, bullet.shot.layoutHit, mHits);
    for (const engine::Hit& hit : mHits) {
        InfoMySelf* body = InfoMySelf::Of(hit);
        if (body && !(body->IsBase() && attack.isNotActiveOnBase)) body->AddDmgIntoVT(blast);
    }
}
