#include "battle/effects/ControlPoolsGP.h"
#include "battle/effects/Placing.h"
#include "battle/effects/PoolTemplates.h"
#include "engine/base/Log.h"
#include "model/design/TypeManager.h"
#include "units/ground/AreaKinds.h"

namespace {

// Depths, added to y: puddles lie under all shadows, and smoke hangs among the units.
constexpr float kDepthOfPuddles = 800, kDepthOfSmoke = 500 - 0.05f;

engine::Vec3 AtDepth(engine::Vec3 pos, float depth) { return {pos.x, pos.y, pos.y + depth}; }

void Lay(BaseArea* area, bool isNow, const BaseArea::InfoAreaSwitch& info, BaseArea* replaced = nullptr) {
    if (area && isNow) area->ActiveAreaNow(info, replaced);
}

// What is not there at once falls first, and begins when it has landed.
void LayOrDrop(BaseArea* area, bool isNow, const BaseArea::InfoAreaSwitch& info) {
    if (auto* falling = dynamic_cast<AreaDropped*>(area); falling && !isNow) falling->SetInfo(info);
    Lay(area, isNow, info);
}

}  // namespace

void ControlPoolsGP::CreateSurface(int idSurface, Vec3 pos, bool isNow, int level, int id, float timeHideAdd,
                                   int indexImg, float countTimeBeforeAreaSave, float countTimeSwichAreaSave,
                                   BaseArea* firstSwichArea) {
    switch (idSurface) {
        case TypeManager::ID_AREA_SURFACE_OIL:
            return CreateAreaOil(pos, isNow, level, id, timeHideAdd);
        case TypeManager::ID_AREA_SURFACE_FIRE:
            return CreateAreaFire1(pos, isNow, level, id, timeHideAdd, firstSwichArea);
        case TypeManager::ID_AREA_SURFACE_SMALL_FIRE:
            return ShowSmallFire1(pos, level);
        case TypeManager::ID_AREA_SURFACE_WATER:
            return CreateAreaWater(pos, isNow, level, id, timeHideAdd, indexImg, countTimeBeforeAreaSave);
        case TypeManager::ID_AREA_SURFACE_ICE:
            return CreateAreaIce(pos, isNow, level, id, timeHideAdd, indexImg);
        case TypeManager::ID_AREA_SURFACE_SMOKE:
            return CreateAreaSmoke(pos, isNow, level, id, timeHideAdd);
        case TypeManager::ID_AREA_SURFACE_LIGHTING:
            return CreateLighting(pos, isNow, level, id, timeHideAdd);
        case TypeManager::ID_AREA_SURFACE_THUNDER:
            return CreateAreaThunder(pos, isNow, level, id, timeHideAdd, indexImg, countTimeBeforeAreaSave,
                                     countTimeSwichAreaSave);
        case TypeManager::ID_AREA_SURFACE_MEDKIT:
            return CreateAreaMedkit(pos, isNow, level, id, timeHideAdd);
        default:
            engine::Log::Error("********* Chua co create cho area surface nay : " +
                               std::to_string(idSurface));
    }
}

void ControlPoolsGP::CreateAreaOil(Vec3 pos, bool isNow, int level, int id, float timeHideAdd) {
    LayOrDrop(Take(mTemplates->mAreaOil, AtDepth(pos, kDepthOfPuddles)), isNow,
              {.id = id, .level = level, .timeHide = timeHideAdd});
}

void ControlPoolsGP::CreateAreaMedkit(Vec3 pos, bool isNow, int level, int id, float timeHideAdd) {
    LayOrDrop(Take(mTemplates->mAreaMedkit, pos), isNow, {.id = id, .level = level, .timeHide = timeHideAdd});
}

void ControlPoolsGP::CreateAreaFire1(Vec3 pos, bool isNow, int level, int id, float timeHideAdd,
                                     BaseArea* firstSwichArea) {
    Lay(Take(mTemplates->mAreaFire1, AtDepth(pos, kDepthOfPuddles)), isNow,
        {.id = id, .level = level, .timeHide = timeHideAdd}, firstSwichArea);
}

void ControlPoolsGP::CreateAreaWater(Vec3 pos, bool isNow, int level, int id, float timeHideAdd, int indexImg,
                                     float countTimeBeforeAreaSave) {
    Lay(Take(mTemplates->mAreaWater, AtDepth(pos, kDepthOfPuddles)), isNow,
        {id, level, indexImg, -1, countTimeBeforeAreaSave, timeHideAdd});
}

void ControlPoolsGP::CreateAreaIce(Vec3 pos, bool isNow, int level, int id, float timeHideAdd, int indexImg) {
    Lay(Take(mTemplates->mAreaIce, AtDepth(pos, kDepthOfPuddles)), isNow,
        {.id = id, .level = level, .indexImg = indexImg, .timeHide = timeHideAdd});
}

void ControlPoolsGP::CreateAreaThunder(Vec3 pos, bool isNow, int level, int id, float timeHideAdd,
                                       int indexImg, float countTimeBeforeAreaSave,
                                       float countTimeSwichAreaSave) {
    Lay(Take(mTemplates->mAreaThunder, AtDepth(pos, kDepthOfPuddles)), isNow,
        {id, level, indexImg, countTimeSwichAreaSave, countTimeBeforeAreaSave, timeHideAdd});
}

void ControlPoolsGP::CreateAreaSmoke(Vec3 pos, bool isNow, int level, int id, float timeHideAdd) {
    Lay(Take(mTemplates->mAreaSmoke, AtDepth(pos, kDepthOfSmoke)), isNow,
        {.id = id, .level = level, .timeHide = timeHideAdd});
}

void ControlPoolsGP::CreateLighting(Vec3 pos, bool isNow, int level, int id, float timeHideAdd) {
    Lay(Take(mTemplates->mLighting, AtDepth(pos, 0)), isNow,
        {.id = id, .level = level, .timeHide = timeHideAdd});
}

void ControlPoolsGP::ShowSmallFire1(Vec3 pos, int level) {
    Lay(Take(mTemplates->mSmallFire, Placing::InFront(pos)), true, {.level = level, .timeHide = 30});
}
