/*
 * Queues what is to enter the battle and releases it step by step, and also starts and clears
 * bullets. Orders go into records that UpdateListElementInfoSpawnUnit carries out once they are
 * ready, then empties and keeps for reuse. The same queue answers whether enemies are still to
 * come, which the checks for a finished battle depend on.
 */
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
    // Ownership moves to the queue and leaves a null pointer behind, which the next line removes.
    listElementInfoSpawnUnit.push_back(std::move(listElementInfoSpawnUnitSave.back()));
    listElementInfoSpawnUnitSave.pop_back();
    return *listElementInfoSpawnUnit.back();
}

void BattleMainGame::AddElementInfoSpawnUnit(SummonOrder order, float delayTime) {
    GetElementInfoSpawnUnit().SetInfo(std::move(order), delayTime);
}

void BattleMainGame::AddElementInfoSpawnUnit(int idUnit, engine::Vec3 posStart, int idGroup) {
    // With no delay the order is ready at once, but the unit still appears only when the queue is
    // next walked.
    GetElementInfoSpawnUnit().SetInfo(UnitOrder{idUnit, posStart, idGroup}, 0);
}

void BattleMainGame::CreateUnitSoulSkill(SoulSkillOrder order, float delayTime) {
    // Must read the order before std::move hands its contents to the record.
    SetInfoCreateUnitSoulSkill(order.idItemDrop, order.isRight, order.posStart);
    GetElementInfoSpawnUnit().SetInfo(std::move(order), delayTime);
}

void BattleMainGame::AddElementInfoSpawnSurfaceArea(SurfaceOrder order, float delayTime) {
    // The areas with which this one is to keep time count a step more before it begins to.
    order.countTimeSwichAreaSave -= deltaTime;
    GetElementInfoSpawnUnit().SetInfo(order, delayTime);
}

// What is ordered meanwhile stands behind the walk, and comes a step later.
void BattleMainGame::UpdateListElementInfoSpawnUnit() {
    countEnemyWaitSpawn = 0;
    // Walking backwards keeps the index right: erasing entry i shifts only entries already
    // visited, and new orders are appended behind them. Ready orders are therefore carried out
    // newest first.
    for (size_t i = listElementInfoSpawnUnit.size(); i-- > 0;) {
        if (!listElementInfoSpawnUnit[i]->isActiveSpawn) {
            countEnemyWaitSpawn += listElementInfoSpawnUnit[i]->BringsEnemy();
            continue;
        }
        // Taken out of the queue before it acts, since spawning can append orders and so move the
        // list's storage.
        std::unique_ptr<ElementInfoSpawnUnit> order = std::move(listElementInfoSpawnUnit[i]);
        listElementInfoSpawnUnit.erase(listElementInfoSpawnUnit.begin() + long(i));
        order->ActiveSpawnUnit();
        order->ResetPool();
        // Joins the spare records only now, so an order placed during the spawn cannot overwrite
        // the one being carried out.
        listElementInfoSpawnUnitSave.push_back(std::move(order));
    }
}

bool BattleMainGame::isClearAllEnemyUnit() const {
    return listEnemyInBattle.empty() &&
           std::ranges::none_of(listElementInfoSpawnUnit, &ElementInfoSpawnUnit::BringsEnemy);
}

bool BattleMainGame::IsEnemyDue() const {
    return std::ranges::any_of(listElementInfoSpawnUnit, [](const auto& order) {
        // Only orders whose delay has run out count here, unlike in isClearAllEnemyUnit.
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
    // An unknown id, or a point of another kind, ends at the zero position, which a caller cannot
    // tell from a real point there.
    return {};
}

void BattleMainGame::SpawnBulletUnit(BulletShot shot) {
    constexpr float kHeightOfChest = 0.55f;
    BulletController* bullet = BulletController::Take(shot.idBulletGun);
    if (!bullet) return;
    shot.ends = ShotEnds::At(Footwork::GroundOf(GetUnitDic(shot.infoDamage.mKeyDicUnit)));
    shot.heightImg = kHeightOfChest;
    bullet->SetInfoBullet(shot);
}

void BattleMainGame::ClearBullet(int indexTag, bool isIgnore) {
    for (size_t i = listBulletController.size(); i-- > 0;) {
        BulletController* bullet = listBulletController[i];
        // A negative tag clears every bullet. Otherwise isIgnore turns the choice round: with tag
        // 2, false clears the bullets of race 2, and true spares them and clears the others.
        if (indexTag < 0 || (bullet->shot.raceUnitFire == indexTag) != isIgnore) bullet->ActiveHitWall();
    }
}
