#include <algorithm>

#include "battle/loop/BattleMainGame.h"
#include "battle/spawning/ElementInfoSpawnUnit.h"
#include "battle/stage/ControlStageBase.h"
#include "units/figures/Footwork.h"
#include "units/projectiles/BulletController.h"

// A spent record or a new one, already at the end of the queue.
ElementInfoSpawnUnit& BattleMainGame::GetElementInfoSpawnUnit() {
    if (listElementInfoSpawnUnitSave.empty())
        return *listElementInfoSpawnUnit.emplace_back(std::make_unique<ElementInfoSpawnUnit>());
    listElementInfoSpawnUnit.push_back(std::move(listElementInfoSpawnUnitSave.back()));
    listElementInfoSpawnUnitSave.pop_back();
    return *listElementInfoSpawnUnit.back();
}

void BattleMainGame::AddElementInfoSpawnUnit(const InfoEnemyWave& infoUnit, int indexInAmount,
                                             engine::Vec3 posStart, engine::Vec3 posFinal, int idUnit,
                                             int typeAppearSummon, int typeSkillSummonUnit, int countClone,
                                             float addStatCloneHp, float addStatCloneAtk,
                                             float addStatCloneSpeed, float addStatCloneAtkSpeed,
                                             float addStatCloneSize, float sizeUnitMainSummon,
                                             float delayTime) {
    GetElementInfoSpawnUnit().SetInfo(
        SummonOrder{infoUnit, indexInAmount, posStart, posFinal, idUnit, typeAppearSummon,
                    typeSkillSummonUnit, countClone, addStatCloneHp, addStatCloneAtk, addStatCloneSpeed,
                    addStatCloneAtkSpeed, addStatCloneSize, sizeUnitMainSummon},
        delayTime);
}

void BattleMainGame::AddElementInfoSpawnUnit(int idUnit, engine::Vec3 posStart, int idGroup) {
    GetElementInfoSpawnUnit().SetInfo(UnitOrder{idUnit, posStart, idGroup}, 0);
}

void BattleMainGame::CreateUnitSoulSkill(bool isRight, int idGroupAtk, int idItemDrop, engine::Vec3 startPos,
                                         engine::Vec3 posTarget, int typeItemMove, float timeMoveItem,
                                         int typeItemUnitMove, float speedMoveItem,
                                         const DamageIntoUnit& infoDamage, const InfoBlow& infoAttackUnit,
                                         float delayTime, float kcXCompareStart, float kcYCompareStart,
                                         float timeActiveDMG, const ShotEnds& ends) {
    SetInfoCreateUnitSoulSkill(idItemDrop, isRight, startPos);
    GetElementInfoSpawnUnit().SetInfo(
        SoulSkillOrder{true, idGroupAtk, isRight, idItemDrop, startPos, posTarget, typeItemMove, timeMoveItem,
                       typeItemUnitMove, speedMoveItem, infoDamage, infoAttackUnit, kcXCompareStart,
                       kcYCompareStart, timeActiveDMG, ends},
        delayTime);
}

void BattleMainGame::AddElementInfoSpawnSurfaceArea(float delayTime, int idSurface, engine::Vec3 pos,
                                                    bool isNow, int level, int idSwichFrom, float timeHideAdd,
                                                    int indexImg, float countTimeBeforeAreaSave,
                                                    float countTimeSwichAreaSave, BaseArea* firstSwichArea) {
    // The areas with which this one is to keep time count a step more before it begins to.
    GetElementInfoSpawnUnit().SetInfo(
        SurfaceOrder{idSurface, pos, isNow, level, idSwichFrom, timeHideAdd, indexImg,
                     countTimeBeforeAreaSave, countTimeSwichAreaSave - deltaTime, firstSwichArea},
        delayTime);
}

// What is ordered meanwhile stands behind the walk, and comes a step later.
void BattleMainGame::UpdateListElementInfoSpawnUnit() {
    countEnemyWaitSpawn = 0;
    for (size_t i = listElementInfoSpawnUnit.size(); i-- > 0;) {
        if (!listElementInfoSpawnUnit[i]->isActiveSpawn) {
            countEnemyWaitSpawn += listElementInfoSpawnUnit[i]->BringsEnemy();
            continue;
        }
        std::unique_ptr<ElementInfoSpawnUnit> order = std::move(listElementInfoSpawnUnit[i]);
        listElementInfoSpawnUnit.erase(listElementInfoSpawnUnit.begin() + long(i));
        order->ActiveSpawnUnit();
        order->ResetPool();
        listElementInfoSpawnUnitSave.push_back(std::move(order));
    }
}

bool BattleMainGame::isClearAllEnemyUnit() const {
    return listEnemyInBattle.empty() &&
           std::ranges::none_of(listElementInfoSpawnUnit, &ElementInfoSpawnUnit::BringsEnemy);
}

bool BattleMainGame::IsEnemyDue() const {
    return std::ranges::any_of(listElementInfoSpawnUnit, [](const auto& order) {
        return order->isActiveSpawn && order->BringsEnemy();
    });
}

engine::Vec3 BattleMainGame::GetPosSpawnUnit(int idPos) const {
    for (const InfoPosSpawn& point : controlStage->infoStage.arrInfoPosSpawn) {
        if (point.id != idPos) continue;
        engine::Vec3 pos = point.GetPosSpawn();  // which logs a kind that it does not know
        if (point.type == TypeManager::TYPE_SPAWN_POS_SINGLE ||
            point.type == TypeManager::TYPE_SPAWN_POS_RANDOM)
            return pos;
    }
    return {};
}

void BattleMainGame::SpawnBulletUnit(int idGun, int idBulletGun, engine::Vec2 scale,
                                     const DamageIntoUnit& infoDamage, engine::Vec3 startBullet,
                                     engine::Vec2 directionHit, float /*angle*/, float speedBullet,
                                     int raceUnitFire, int layoutTarget) {
    constexpr float kHeightOfChest = 0.55f;
    BulletController* bullet = BulletController::Take(idBulletGun);
    if (!bullet) return;
    bullet->GetObject()->SetLocalScale(scale);
    bullet->SetInfoBullet({.idGun = idGun,
                           .idBulletGun = idBulletGun,
                           .infoDamage = infoDamage,
                           .posStart = startBullet,
                           .direction = directionHit,
                           .speed = speedBullet,
                           .layoutHit = unsigned(layoutTarget),
                           .raceUnitFire = raceUnitFire,
                           .ends = ShotEnds::At(Footwork::GroundOf(GetUnitDic(infoDamage.mKeyDicUnit))),
                           .heightImg = kHeightOfChest});
}

void BattleMainGame::ClearBullet(int indexTag, bool isIgnore) {
    for (size_t i = listBulletController.size(); i-- > 0;) {
        BulletController* bullet = listBulletController[i];
        if (indexTag < 0 || (bullet->shot.raceUnitFire == indexTag) != isIgnore) bullet->ActiveHitWall();
    }
}
