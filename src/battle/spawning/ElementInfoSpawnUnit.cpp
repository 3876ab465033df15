/*
 * Holds one spawn order until it is due and then carries it out. SetInfo stores the order and
 * either marks it ready or leaves the wait to CountTimeFinish. The queue looks at isActiveSpawn
 * and calls ActiveSpawnUnit, where std::visit picks the CarryOut overload for the kind of order
 * held. A new kind needs its own overload, and a branch in BringsEnemy if it can bring foes.
 */
#include "battle/spawning/ElementInfoSpawnUnit.h"

#include <optional>

#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/CountTimeFinish.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/spawning/UnitFactory.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "units/projectiles/ShotPicture.h"
#include "units/unit/BaseUnit.h"

namespace {

// An empty record does nothing, but std::visit needs an overload for this alternative as well.
void CarryOut(std::monostate) {}

void CarryOut(const SummonOrder& order) {
    bool jumpsIn = order.typeAppearSummon == TypeManager::TYPE_APPEAR_SUMMON_UNIT_JUMP;
    bool digsOut = order.typeAppearSummon == TypeManager::TYPE_APPEAR_SUMMON_UNIT_DIG;
    // An unknown way of appearing is refused before anything is spawned, whereas an unknown skill
    // type further down is logged when the unit already stands.
    if (!jumpsIn && !digsOut && order.typeAppearSummon != TypeManager::TYPE_APPEAR_SUMMON_UNIT_STAND)
        return engine::Log::Error("Error : " + std::to_string(order.typeAppearSummon));
    // A jumper starts from where it was summoned; the others appear right at their final place.
    BaseUnit* unit = UnitFactory::SpawmUnit(order.idUnit, jumpsIn ? order.posStart : order.posFinal);
    if (!unit) return;
    unit->SetInfoUnit(order.infoUnit, order.indexInAmount, false, jumpsIn, false);
    if (digsOut) unit->LeapOutOfGround();
    if (order.typeSkillSummonUnit == TypeManager::TYPE_SKILL_SUMMON_UNIT_CLONE)
        unit->SetCountClone(order);
    else if (order.typeSkillSummonUnit != TypeManager::TYPE_SKILL_SUMMON_UNIT_NEW)
        engine::Log::Error("Error : " + std::to_string(order.typeSkillSummonUnit));
}

void CarryOut(const UnitOrder& order) {
    if (BaseUnit* unit = UnitFactory::SpawmUnit(order.idUnit, order.posStart))
        unit->SetInfoUnitGetData(order.idUnit, order.idGroup);
}

std::optional<engine::Vec2> StartOfCarrier(const SoulSkillOrder& order) {
    engine::Vec2 start = order.posStart, target = order.posFinal;
    // Only the x offset is mirrored: an offset of 2 becomes +2 when facing right and -2 when
    // facing left, while y stays the same.
    engine::Vec2 ahead{order.isRight ? order.kcXCompareStart : -order.kcXCompareStart, order.kcYCompareStart};
    switch (order.typeItemMove) {
        case TypeManager::TYPE_ITEM_MOVE_NOW_TARGET:
            return target + ahead;
        case TypeManager::TYPE_ITEM_MOVE_NOW_TARGET_RANDOM:
            // Lands up to 4 to either side of the target and up to 1 above or below it; the offset
            // in the order is not used.
            return target + engine::Vec2{engine::Random::Range(-4.f, 4.f), engine::Random::Range(-1.f, 1.f)};
        case TypeManager::TYPE_ITEM_MOVE_TO_FOLLOW_MYSELF:
            return start;
        case TypeManager::TYPE_ITEM_MOVE_DIRECTION_TO_TARGET:
        case TypeManager::TYPE_ITEM_MOVE_STAND_MY_FACING:
        case TypeManager::TYPE_ITEM_MOVE_TO_TARGET:
        case TypeManager::TYPE_ITEM_MOVE_TO_FOLLOW_LOCK_TARGET:
        case TypeManager::TYPE_ITEM_MOVE_DIRECTION_TO_TARGET_ROCKET:
            return start + ahead;
    }
    engine::Log::Error("Chua co loai typeItemMove nay : " + std::to_string(order.typeItemMove));
    // No start means no carrier: CarryOut then returns without spawning.
    return std::nullopt;
}

void CarryOut(const SoulSkillOrder& order) {
    std::optional<engine::Vec2> start = StartOfCarrier(order);
    BaseUnit* carrier = start ? UnitFactory::SpawmUnit(Config::ID_UNIT_SOUL_SKILL, *start) : nullptr;
    if (!carrier) return;
    carrier->GetComponent<ShotPicture>()->Begin(order.ends);
    carrier->SetInfoUnitGetData(Config::ID_UNIT_SOUL_SKILL, TypeManager::TAG_INDEX_SOUL);
    carrier->SetInfoUnitChangeToSkill(order);
}

void CarryOut(const SurfaceOrder& order) { MainGamePlay::Instance->controlPoolsGP->CreateSurface(order); }

}  // namespace

void ElementInfoSpawnUnit::SetInfo(Order order, float delay) {
    mOrder = std::move(order);
    isActiveSpawn = delay <= 0;
    // The callback keeps this record's address, so the record must not move or be destroyed while
    // it waits. The queue holds records by unique_ptr, so shifting its entries leaves them in
    // place.
    if (!isActiveSpawn)
        CountTimeFinish::mInstance->SetInfo(delay, {this, &ElementInfoSpawnUnit::ActiveSpawnDelayDone});
}

void ElementInfoSpawnUnit::ActiveSpawnUnit() const {
    std::visit([](const auto& order) { CarryOut(order); }, mOrder);
}

bool ElementInfoSpawnUnit::BringsEnemy() const {
    // Soul skills, surfaces and empty records keep side 0 and so count as no enemy, which relies
    // on 0 being neither of the two tags below.
    int side = 0;
    if (const auto* summon = std::get_if<SummonOrder>(&mOrder)) side = summon->infoUnit.typeTag;
    if (const auto* unit = std::get_if<UnitOrder>(&mOrder)) side = unit->idGroup;
    return side == TypeManager::TAG_INDEX_ENEMY || side == TypeManager::TAG_INDEX_ZOMBIE;
}
