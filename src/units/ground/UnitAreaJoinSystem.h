#pragma once
#include <vector>

#include "engine/physics/BoxIndex.h"

class BaseUnit;
struct InfoAreaJoinData;

// Finds the ground areas that a unit stands in, and lets fire, thunder and healing tick on it.
class UnitAreaJoinSystem {
public:
    void UpdateCheckJoinArea(int keyBaseUnit);
    void UpdateAllSurFace(BaseUnit* unit, InfoAreaJoinData& join, float deltaTime);
    void NoteAreasChanged() { mIsIndexed = false; }

private:
    void FindAreasNear(const BaseUnit& unit);

    engine::BoxIndex mAreas;  // by their places in the battle's listSurface
    bool mIsIndexed = false;
    std::vector<size_t> mNear;
};
