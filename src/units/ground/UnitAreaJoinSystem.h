#pragma once
#include <vector>

#include "engine/physics/BoxIndex.h"
#include "units/ground/BaseArea.h"

class BaseUnit;
struct InfoAreaJoinData;

// Finds the ground areas that a unit stands in, and lets fire, thunder and healing tick on it.
class UnitAreaJoinSystem {
public:
    void UpdateCheckJoinArea(int keyBaseUnit);
    void UpdateAllSurFace(BaseUnit* unit, InfoAreaJoinData& join, float deltaTime);
    void NoteAreasChanged() { mIsIndexed = false; }

private:
    struct Patch {
        BaseArea::Footprint footprint;
        size_t kind;
    };
    void IndexAreas();
    void JoinAreasUnder(BaseUnit& unit);

    // Both by the areas' places in the battle's listSurface.
    std::vector<Patch> mPatches;
    engine::BoxIndex mAreas;
    bool mIsIndexed = false;
};
