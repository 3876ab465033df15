#include "units/ground/UnitAreaJoinSystem.h"

#include <array>
#include <span>

#include "battle/loop/MainGamePlay.h"
#include "units/damage/DmgUnitHelper.h"
#include "units/damage/InfoMySelf.h"
#include "units/unit/BaseUnit.h"

namespace {

constexpr size_t kKindsOfPatch = TypeManager::ID_AREA_SURFACE_MEDKIT + 1;

bool FeelsGround(const BaseUnit& unit) {
    return !unit.IsDead() && unit.baseUnitData.myRace != TypeManager::TAG_INDEX_SOUL && !unit.IsBase();
}

// Its id, or 0 for an unknown one and for a fire that only glows, which must not stand in for one that burns.
size_t KindOfPatch(const BaseArea& area) {
    bool onlyGlows = area.id == TypeManager::ID_AREA_SURFACE_SMALL_FIRE &&
                     area.infoSurfaceArea.basedata.infoAttack.damAttack <= 0;
    return onlyGlows || size_t(area.id) >= kKindsOfPatch ? 0 : size_t(area.id);
}

void TickOnUnit(BaseUnit& unit, const InfoBlow& attack, int typeEffect, float period, float& gathered,
                float deltaTime) {
    gathered += deltaTime;
    if (gathered < period) return;
    gathered -= period;
    unit.infoMyself->AddDmgIntoVT(
        DmgUnitHelper::GetDmgIntoUnit({.typeHit = TypeManager::HIT_ATTACK_ALL,
                                       .typeVatThe = TypeManager::VATTHE_AREA_SURFACE,
                                       .posStartHit = unit.baseUnitData.position},
                                      attack));
    unit.ShowStatus(typeEffect, period);
}

}  // namespace

void UnitAreaJoinSystem::UpdateCheckJoinArea(int keyBaseUnit) {
    const MainGamePlay& game = *MainGamePlay::Instance;
    BaseUnit* unit = game.GetUnitDic(keyBaseUnit);
    if (!unit || !FeelsGround(*unit)) return;
    if (!game.listSurface.empty()) JoinAreasUnder(*unit);
    unit->CheckDeActiveSurfaceArea();
}

void UnitAreaJoinSystem::IndexAreas() {
    mPatches.clear();
    for (const BaseArea* area : MainGamePlay::Instance->listSurface)
        mPatches.push_back({area->GetFootprint(), KindOfPatch(*area)});
    mAreas.Update(mPatches.size(), [&](size_t place) {
        const BaseArea::Footprint& footprint = mPatches[place].footprint;
        return engine::Rect::Around(footprint.center, footprint.half * 2);
    });
}

// Of each kind only the oldest, since a heap of fires burns no more than one; and those in the order of age.
void UnitAreaJoinSystem::JoinAreasUnder(BaseUnit& unit) {
    constexpr float kMargin = 0.01f;  // so that rounding leaves the last word to the footprint
    if (!std::exchange(mIsIndexed, true)) IndexAreas();
    const engine::Vec2 feet = unit.baseUnitData.position;
    const float widthHalf = unit.infoMyself->basedata.widthHalf;
    const size_t none = mPatches.size();
    std::array<size_t, kKindsOfPatch> oldest;
    oldest.fill(none);
    const float reach = widthHalf + kMargin;
    mAreas.ForEachNear(feet.x - reach, feet.x + reach, [&](size_t place, const engine::Rect&) {
        const auto& [footprint, kind] = mPatches[place];
        if (place < oldest[kind] && footprint.Holds(feet, widthHalf)) oldest[kind] = place;
    });
    std::span found(oldest.begin(), std::remove(oldest.begin(), oldest.end(), none));
    std::ranges::sort(found);
    for (size_t place : found) unit.StandIn(*MainGamePlay::Instance->listSurface[place]);
}

void UnitAreaJoinSystem::UpdateAllSurFace(BaseUnit* unit, InfoAreaJoinData& join, float deltaTime) {
    if (unit->IsDead()) return;
    if (join.isTriggerSurfaceFire)
        TickOnUnit(*unit, join.infoDamFirearea, TypeManager::TYPE_EFFECT_BURN_FIRE, join.timePerDamFire,
                   join.countTimePerDamFire, deltaTime);
    if (join.isTriggerSurfaceThunder)
        TickOnUnit(*unit, join.infoAttackThunder, TypeManager::TYPE_EFFECT_THUNDER, join.timePerDamThunder,
                   join.countTimePerDamThunder, deltaTime);
    if (join.isTriggerSurfaceMedkit)
        TickOnUnit(*unit, join.infoAttackMedkit, TypeManager::TYPE_EFFECT_REGEN_HP, join.timePerDamMedkit,
                   join.countTimePerDamMedkit, deltaTime);
}
