#include "battle/effects/ControlPoolsGP.h"
#include "battle/effects/Placing.h"
#include "battle/effects/PoolTemplates.h"
#include "battle/spawning/ElementInfoSpawnUnit.h"
#include "engine/base/Log.h"
#include "model/design/TypeManager.h"
#include "units/ground/AreaKinds.h"

namespace {

// Depths, added to y: puddles lie under all shadows, and smoke hangs among the units.
constexpr float kDepthOfPuddles = 800, kDepthOfSmoke = 500 - 0.05f;

engine::Vec3 AtDepth(engine::Vec3 pos, float depth) { return {pos.x, pos.y, pos.y + depth}; }

void Lay(BaseArea* area, const SurfaceOrder& order) {
    if (!area) return;
    const BaseArea::InfoAreaSwitch info{.id = order.idSwichFrom,
                                        .level = order.levelSurface,
                                        .indexImg = order.indexImg,
                                        .timeSwichAreaDongBoSave = order.countTimeSwichAreaSave,
                                        .countTimeBeforeAreaSave = order.countTimeBeforeAreaSave,
                                        .timeHide = order.timeHideAdd};
    // What is not there at once falls first, and begins when it has landed.
    if (order.isNowSurface)
        area->ActiveAreaNow(info, order.firstSwichArea);
    else if (auto* falling = dynamic_cast<AreaDropped*>(area))
        falling->SetInfo(info);
}

}  // namespace

void ControlPoolsGP::CreateSurface(const SurfaceOrder& order) {
    switch (order.idSurface) {
        case TypeManager::ID_AREA_SURFACE_OIL:
            return CreateAreaOil(order);
        case TypeManager::ID_AREA_SURFACE_FIRE:
            return CreateAreaFire1(order);
        case TypeManager::ID_AREA_SURFACE_SMALL_FIRE:
            return ShowSmallFire1(order.posSurface, order.levelSurface);
        case TypeManager::ID_AREA_SURFACE_WATER:
            return CreateAreaWater(order);
        case TypeManager::ID_AREA_SURFACE_ICE:
            return CreateAreaIce(order);
        case TypeManager::ID_AREA_SURFACE_SMOKE:
            return CreateAreaSmoke(order);
        case TypeManager::ID_AREA_SURFACE_LIGHTING:
            return CreateLighting(order);
        case TypeManager::ID_AREA_SURFACE_THUNDER:
            return CreateAreaThunder(order);
        case TypeManager::ID_AREA_SURFACE_MEDKIT:
            return CreateAreaMedkit(order);
        default:
            engine::Log::Error("********* Chua co create cho area surface nay : " +
                               std::to_string(order.idSurface));
    }
}

void ControlPoolsGP::CreateAreaOil(const SurfaceOrder& order) {
    Lay(Take(mTemplates->mAreaOil, AtDepth(order.posSurface, kDepthOfPuddles)), order);
}

void ControlPoolsGP::CreateAreaMedkit(const SurfaceOrder& order) {
    Lay(Take(mTemplates->mAreaMedkit, order.posSurface), order);
}

void ControlPoolsGP::CreateAreaFire1(const SurfaceOrder& order) {
    Lay(Take(mTemplates->mAreaFire1, AtDepth(order.posSurface, kDepthOfPuddles)), order);
}

void ControlPoolsGP::CreateAreaWater(const SurfaceOrder& order) {
    Lay(Take(mTemplates->mAreaWater, AtDepth(order.posSurface, kDepthOfPuddles)), order);
}

void ControlPoolsGP::CreateAreaIce(const SurfaceOrder& order) {
    Lay(Take(mTemplates->mAreaIce, AtDepth(order.posSurface, kDepthOfPuddles)), order);
}

void ControlPoolsGP::CreateAreaThunder(const SurfaceOrder& order) {
    Lay(Take(mTemplates->mAreaThunder, AtDepth(order.posSurface, kDepthOfPuddles)), order);
}

void ControlPoolsGP::CreateAreaSmoke(const SurfaceOrder& order) {
    Lay(Take(mTemplates->mAreaSmoke, AtDepth(order.posSurface, kDepthOfSmoke)), order);
}

void ControlPoolsGP::CreateLighting(const SurfaceOrder& order) {
    Lay(Take(mTemplates->mLighting, AtDepth(order.posSurface, 0)), order);
}

void ControlPoolsGP::ShowSmallFire1(Vec3 pos, int level) {
    Lay(Take(mTemplates->mSmallFire, Placing::InFront(pos)), {.levelSurface = level, .timeHideAdd = 30});
}
