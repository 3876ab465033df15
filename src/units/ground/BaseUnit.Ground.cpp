#include "units/unit/BaseUnit.h"
#include "ai/plans/ControlPlanAI.h"
#include "engine/base/Log.h"
#include "units/ground/BaseArea.h"
#include "units/unit/BrainUnit.h"

namespace {

// Notes that the unit stands in an area of some kind; true when it has just stepped in.
bool StepsIn(bool& touchesNow, bool& stoodIn) {
    touchesNow = true;
    return !std::exchange(stoodIn, true);
}

// True when it has just stepped out. The next pass begins untouched.
bool StepsOut(bool& touchesNow, bool& stoodIn) {
    bool stays = std::exchange(touchesNow, false);
    return std::exchange(stoodIn, stays) && !stays;
}

}  // namespace

// Of several areas of one kind, the first into which it stepped counts for as long as it stays in any.
void BaseUnit::StandIn(const BaseArea& area) {
    const InfoSurfaceArea& design = area.infoSurfaceArea.basedata;
    InfoAreaJoinData& join = infoAreaJoinData;
    // The time is full from the start, so the first tick comes at once.
    auto startTicks = [&](InfoBlow& attack, float& period, float& gathered, int typeEffect) {
        attack = design.infoAttack;
        period = gathered = design.secondsPerDam;
        ShowStatus(typeEffect, period);
    };
    switch (area.id) {
        case TypeManager::ID_AREA_SURFACE_OIL:
            if (StepsIn(join.isTriggerSurfaceOilNew, join.isTriggerSurfaceOil))
                motitionData.tileSpeedChange = design.value1;
            break;
        case TypeManager::ID_AREA_SURFACE_SMALL_FIRE:
            if (design.infoAttack.damAttack <= 0) break;
            [[fallthrough]];
        case TypeManager::ID_AREA_SURFACE_FIRE:
            if (StepsIn(join.isTriggerSurfaceFireNew, join.isTriggerSurfaceFire))
                startTicks(join.infoDamFirearea, join.timePerDamFire, join.countTimePerDamFire,
                           TypeManager::TYPE_EFFECT_BURN_FIRE);
            break;
        case TypeManager::ID_AREA_SURFACE_WATER:
            StepsIn(join.isTriggerSurfaceWaterNew, join.isTriggerSurfaceWater);
            break;
        case TypeManager::ID_AREA_SURFACE_ICE:
            if (StepsIn(join.isTriggerSurfaceIceNew, join.isTriggerSurfaceIce))
                infoUnit.rateSpeedAttack = design.value1;
            break;
        case TypeManager::ID_AREA_SURFACE_THUNDER:
            if (StepsIn(join.isTriggerSurfaceThunderNew, join.isTriggerSurfaceThunder))
                startTicks(join.infoAttackThunder, join.timePerDamThunder, join.countTimePerDamThunder,
                           TypeManager::TYPE_EFFECT_THUNDER);
            break;
        case TypeManager::ID_AREA_SURFACE_MEDKIT:
            if (baseUnitData.myRace == TypeManager::TAG_INDEX_ALLY &&
                StepsIn(join.isTriggerSurfaceMedkitNew, join.isTriggerSurfaceMedkit))
                startTicks(join.infoAttackMedkit, join.timePerDamMedkit, join.countTimePerDamMedkit,
                           TypeManager::TYPE_EFFECT_REGEN_HP);
            break;
        case TypeManager::ID_AREA_SURFACE_SMOKE:
        case TypeManager::ID_AREA_SURFACE_LIGHTING:
            break;
        default:
            engine::Log::Error("**** ko co id surface***** : " + std::to_string(area.id));
    }
}

// Outside a pass, as on the way into the pool, this leaves every area.
void BaseUnit::CheckDeActiveSurfaceArea() {
    InfoAreaJoinData& join = infoAreaJoinData;
    if (StepsOut(join.isTriggerSurfaceOilNew, join.isTriggerSurfaceOil)) motitionData.tileSpeedChange = 1;
    if (StepsOut(join.isTriggerSurfaceIceNew, join.isTriggerSurfaceIce)) infoUnit.rateSpeedAttack = 1;
    StepsOut(join.isTriggerSurfaceWaterNew, join.isTriggerSurfaceWater);
    StepsOut(join.isTriggerSurfaceFireNew, join.isTriggerSurfaceFire);
    StepsOut(join.isTriggerSurfaceThunderNew, join.isTriggerSurfaceThunder);
    StepsOut(join.isTriggerSurfaceMedkitNew, join.isTriggerSurfaceMedkit);
}

// ---- Waiting in front of a fire

// Whether the way is free of fires to wait at. Heroes of this game walk through them all.
bool BaseUnit::CheckTriggerOnAllAreaFire() { return true; }

void BaseUnit::OffActiveAIFire() {
    baseUnitData.isActiveAIFire = false;
    StopWaitAreaFire();
}

void BaseUnit::StopWaitAreaFire() {
    if (!waitAreaFire) return;
    Triggers().waitOffFireTrigger = false;
    waitAreaFire->hideAction.Remove({this, &BaseUnit::AreaFireWaitHide});
    waitAreaFire = nullptr;
}

void BaseUnit::AreaFireWaitHide() { triggerMethodBaseUnitData.areaFireWaitHide = true; }

void BaseUnit::AreaFireWaitHideTrigger() {
    ControlPlanAI& plans = Plans();
    plans.triggerCheckActionAI.waitOffFireTrigger = false;
    if (waitAreaFire && !plans.NotEndByAreaFireWaitHide()) EndPlan();
    waitAreaFire = nullptr;
    CheckTriggerOnAllAreaFire();
}
