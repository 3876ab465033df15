#include "units/ground/UnitAreaJoinSystem.h"

#include "battle/loop/MainGamePlay.h"
#include "units/damage/DmgUnitHelper.h"
#include "units/damage/InfoMySelf.h"
#include "units/ground/BaseArea.h"
#include "units/unit/BaseUnit.h"

namespace {

bool FeelsGround(const BaseUnit& unit) {
    const BaseUnitData& data = unit.baseUnitData;
    return !unit.IsDead() && data.myRace != TypeManager::TAG_INDEX_SOUL &&
           data.idUnit != Config::ID_CB_BASE_ALLY && data.idUnit != Config::ID_CB_BASE_ZOMBIE;
}

void TickOnUnit(BaseUnit& unit, const InfoBlow& attack, int typeEffect, float period, float& gathered,
                float deltaTime) {
    gathered += deltaTime;
    if (gathered < period) return;
    gathered -= period;
    unit.infoMyself->AddDmgIntoVT(DmgUnitHelper::GetDmgIntoUnit(-1, TypeManager::HIT_ATTACK_ALL,
                                                                TypeManager::VATTHE_AREA_SURFACE, attack, {},
                                                                unit.baseUnitData.position));
    unit.ShowStatus(typeEffect, period);
}

}  // namespace

void UnitAreaJoinSystem::UpdateCheckJoinArea(int keyBaseUnit) {
    const MainGamePlay& game = *MainGamePlay::Instance;
    BaseUnit* unit = game.GetUnitDic(keyBaseUnit);
    if (!unit || !FeelsGround(*unit)) return;
    unit->RSEffectSurface();
    FindAreasNear(*unit);
    for (size_t place : mNear)
        if (BaseArea* area = game.listSurface[place]; area->CheckCollUnit(unit)) unit->AddAreaJoin(area);
    unit->CheckActiveSurfaceArea();
}

// The oldest first. With a margin, so that rounding leaves the last word to the area.
void UnitAreaJoinSystem::FindAreasNear(const BaseUnit& unit) {
    constexpr float kMargin = 0.01f;
    const std::vector<BaseArea*>& areas = MainGamePlay::Instance->listSurface;
    if (!std::exchange(mIsIndexed, true))
        mAreas.Update(areas.size(), [&](size_t place) {
            const InfoSurfaceAreaData& area = areas[place]->infoSurfaceArea;
            return engine::Rect::Around({area.xCenterArea, area.yCenterArea}, area.boxSize);
        });
    mNear.clear();
    engine::Vec2 feet{2 * unit.infoMyself->basedata.widthHalf + kMargin, kMargin};
    mAreas.ForEachTouching(engine::Rect::Around(unit.baseUnitData.position, feet),
                           [&](size_t place, const engine::Rect&) { mNear.push_back(place); });
    std::ranges::sort(mNear);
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
