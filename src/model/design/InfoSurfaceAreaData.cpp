/*
 * Prepares ground areas for a battle: a kind is found by its id for the caller to copy, and a
 * record gets its level and its campaign bonus here.
 */
#include "model/design/InfoSurfaceAreaData.h"

#include "engine/base/Log.h"
#include "model/design/TypeManager.h"
#include "model/economy/LogicAPI.h"

void InfoSurfaceAreaData::SetLevel(int newLevel) {
    level = newLevel;
    if (basedata.id < TypeManager::ID_AREA_SURFACE_OIL || basedata.id > TypeManager::ID_AREA_SURFACE_MEDKIT)
        engine::Log::Error("****Chua co setup level cho id nay : " + std::to_string(basedata.id));
}

void InfoSurfaceAreaData::SetBonusAtkMap() {
    // Each call builds on the damage already raised. The bonus is asked for a whole number, 12 for
    // 12.7, while the fraction stays in damAttack.
    for (InfoAttackUnit* attack :
         {&basedata.infoAttack, &basedata.infoAttackActive, &basedata.infoAttackDrop})
        attack->damAttack += float(LogicAPI::GetAtkBonusSurfaceArea(int(attack->damAttack)));
}

int AllInfoSurfaceAreaData::GetIndexInfoSurfaceArea(int id) const {
    for (size_t i = 0; i < arrInfoSurFaceData.size(); ++i)
        if (arrInfoSurFaceData[i].basedata.id == id) return int(i);
    return -1;
}

const InfoSurfaceAreaData& AllInfoSurfaceAreaData::GetInfoSurfaceAreaNew(int id) const {
    // Static, so the returned reference outlives the call.
    static const InfoSurfaceAreaData none;
    int index = GetIndexInfoSurfaceArea(id);
    return index >= 0 ? arrInfoSurFaceData[size_t(index)] : none;
}
